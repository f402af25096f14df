/*
 * Makes the materials of one sheet and lets Show change the texture of those still in use. Pooled
 * materials are shared and kept by the pool, while those from Unique belong to the caller.
 */
#include "museum/assets/sheets/SheetMaterials.h"

#include "museum/assets/sheets/RenderingMode.h"

namespace Vantorel::Museum {

using namespace Engine;

SheetMaterials::SheetMaterials(std::string sheetName) : sheetName_(std::move(sheetName)) {
  Show(nullptr);
}

MaterialRef SheetMaterials::Pooled(const MeshMaterial& pattern, const std::string& key, BlendMode blend,
                                   int order) {
  // The pattern isn't part of the key, so different patterns need different keys. Otherwise the
  // material made first is returned.
  const std::string fullKey = key + fmt::format(".{0}@{1}", EnumText(blend), order);
  MaterialRef& material = pooled_[fullKey];
  if (!material) material = Unique(pattern, fullKey, blend, order);
  return material;
}

MaterialRef SheetMaterials::Unique(const MeshMaterial& pattern, const std::string& suffix, BlendMode blend,
                                   int order) {
  const MaterialRef material = pattern.Copy();
  material->name = "Spritesheet-" + sheetName_ + "-" + suffix;
  material->texture = texture_;
  SetRenderingMode(*material, RenderingModeFor(blend), order);
  // Removes materials that no longer exist, so the list doesn't keep growing.
  std::erase_if(all_, [](const auto& made) { return made.expired(); });
  all_.push_back(material);
  return material;
}

void SheetMaterials::Show(std::shared_ptr<Texture> texture) {
  // A picture of one pixel stands in for a null texture, so materials have a texture from the
  // start.
  texture_ = texture ? std::move(texture) : std::make_shared<Texture>(Picture(1, 1));
  for (const auto& made : all_) {
    if (const MaterialRef material = made.lock()) material->texture = texture_;
  }
}

}  // namespace Vantorel::Museum
