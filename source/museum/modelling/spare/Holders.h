#pragma once

#include "engine/render/Mesh.h"
#include "engine/scene/Template.h"

namespace Vantorel::Modelling {

// A structure that a tool has made, with its meshes.
struct AssetHolder {
  std::shared_ptr<const Engine::Template> Template;
  std::vector<Engine::MeshRef> Meshes;
  FIELDS(Template, Meshes)
};

// Marks the node below which the structure tools keep their aids.
class StructureHelpers : public Engine::Component {};

}  // namespace Vantorel::Modelling
