#pragma once

#include "engine/base/Json.h"
#include "museum/modelling/model/MeshBatchContainer.h"

namespace Vantorel::Museum {

using MeshBatchRef = std::shared_ptr<const Modelling::MeshBatchContainer>;

// Builds the meshes that a content file such as "museum/rooms/meshes.json" describes. Parts of the file that
// can't be read are reported and left out.
MeshBatchRef LoadMeshBatch(const std::string& file);

}  // namespace Vantorel::Museum

template <>
struct Engine::JsonCodec<Vantorel::Museum::MeshBatchRef> {
  static void Read(JsonReader&, const Json& json, Vantorel::Museum::MeshBatchRef& value) {
    if (!json.is_string()) throw JsonProblem("expected the path of a mesh batch");
    value = Vantorel::Museum::LoadMeshBatch(json.get<std::string>());
  }
};
