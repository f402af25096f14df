#pragma once

#include <map>

#include "engine/render/MeshMaterial.h"
#include "museum/assets/sheets/BlendMode.h"

namespace Vantorel::Museum {

// Creates the materials for one sprite sheet. When the sheet's texture changes, all of them get the new one.
class SpritesheetMaterials {
 public:
  explicit SpritesheetMaterials(std::string sheetName);

  Engine::MaterialRef GetShared(const Engine::MeshMaterial& original, const std::string& key, BlendMode blend,
                                int order);
  Engine::MaterialRef CreateUnique(const Engine::MeshMaterial& original, const std::string& suffix,
                                   BlendMode blend, int order);

  // Sets the texture of all materials. If it is null, the materials become transparent.
  void SetTexture(std::shared_ptr<Engine::Texture> texture);

 private:
  std::string sheetName_;
  std::shared_ptr<Engine::Texture> texture_;
  std::map<std::string, Engine::MaterialRef> sharedMaterials_;
  std::vector<std::weak_ptr<Engine::MeshMaterial>> materials_;
};

}  // namespace Vantorel::Museum
