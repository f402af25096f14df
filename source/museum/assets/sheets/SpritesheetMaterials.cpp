/*
 * Makes copies of given materials that show the sheet's current texture, and keeps weak references
 * to them so that SetTexture can reach those still in use. Shared materials are also owned by a
 * map and live at least as long as this object.
 */
#include "museum/assets/sheets/SpritesheetMaterials.h"

#include "museum/assets/sheets/RenderingMode.h"

namespace Vantorel::Museum {

using namespace Engine;

SpritesheetMaterials::SpritesheetMaterials(std::string sheetName) : sheetName_(std::move(sheetName)) {
  // Gives texture_ a value before the first material is made.
  SetTexture(nullptr);
}

MaterialRef SpritesheetMaterials::GetShared(const MeshMaterial& original, const std::string& key,
                                            BlendMode blend, int order) {
  // Blend mode and order are part of the key, because CreateUnique builds them into the material.
  const std::string fullKey = key + fmt::format(".{0}@{1}", EnumText(blend), order);
  MaterialRef& material = sharedMaterials_[fullKey];
  if (!material) material = CreateUnique(original, fullKey, blend, order);
  return material;
}

MaterialRef SpritesheetMaterials::CreateUnique(const MeshMaterial& original, const std::string& suffix,
                                               BlendMode blend, int order) {
  const MaterialRef material = original.Copy();
  material->name = "Spritesheet-" + sheetName_ + "-" + suffix;
  material->texture = texture_;
  SetRenderingMode(*material, RenderingModeFor(blend), order);
  // Drops entries of destroyed materials; otherwise the list would grow with each unique one.
  std::erase_if(materials_, [](const auto& existing) { return existing.expired(); });
  materials_.push_back(material);
  return material;
}

void SpritesheetMaterials::SetTexture(std::shared_ptr<Texture> texture) {
  texture_ = texture ? std::move(texture) : std::make_shared<Texture>(Picture(1, 1));
  for (const auto& existing : materials_) {
    if (const MaterialRef material = existing.lock()) material->texture = texture_;
  }
}

}  // namespace Vantorel::Museum
