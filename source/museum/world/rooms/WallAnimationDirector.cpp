/*
 * Prepares a material that holds two wallpapers and animates the border between them down a wall.
 */
#include "museum/world/rooms/WallAnimationDirector.h"

#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;

MaterialRef WallAnimationDirector::SetupTempMaterial(const MeshMaterial& base,
                                                     const Covering& covering) const {
  // The changes below go to a copy, so other walls that use the base material keep their look.
  const MaterialRef material = base.Copy();
  material->shader = WallFaceDualMaterial->shader;
  material->secondTexture = covering.texture;
  material->secondTiling = covering.tiling;
  material->sweep = 1;
  return material;
}

Routine WallAnimationDirector::RunTransition(Ref<MeshRenderer> wall, int materialSlot, MaterialRef material) {
  constexpr float kSweepSeconds = 1, kSecondsAfter = 1;
  if (wall) wall->SetMaterial(material, materialSlot);
  const auto setSweep = [&](float height) { material->sweep = height; };
  co_await Zelbrook::Utils::Tween::Start(kSweepSeconds, 1.f, 0.f, setSweep, {}, Ease::Linear);
  // The routine ends about 2 seconds after its start: 1 for the sweep and 1 for this pause.
  co_await Seconds{kSecondsAfter};
}

}  // namespace Vantorel::Museum
