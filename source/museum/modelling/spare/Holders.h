#pragma once

#include "engine/render/Mesh.h"
#include "engine/scene/Template.h"

namespace Vantorel::Modelling {

// A part of a building that was created by a tool, with its meshes.
struct AssetHolder {
  std::shared_ptr<const Engine::Template> Template;
  std::vector<Engine::MeshRef> Meshes;
  FIELDS(Template, Meshes)
};

// Marks the node under which the tools for buildings keep their helper objects.
class StructureHelpers : public Engine::Component {};

}  // namespace Vantorel::Modelling
