/*
 * Keeps the wanted covering of each slot and brings the shared materials to it, at once or through
 * a coroutine. ChangeCovering stores the wish before it decides how to show it, and the coroutine
 * reads the wish again when its animation ends, so a later wish isn't lost. Both ways end in Show,
 * which also clears what an animation has left on the materials. The materials must have been
 * created before the first change.
 */
#include "museum/world/rooms/MaterialSet.h"

#include "engine/scene/Template.h"
#include "engine/space/SpaceParticles.h"
#include "museum/assets/sound/SoundEffectBank.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kSecondsBetweenSounds = 5;
constexpr Color kHighlight{1, 0.92156863f, 0.015686275f, 1};

struct TransitionSounds {
  double disabledUntil = 0;
};

}  // namespace

// Leaves the colour alone, so highlighted materials stay yellow when their covering changes.
void Covering::ApplyTo(MeshMaterial& material) const {
  material.texture = texture;
  material.tiling = tiling;
}

void MaterialSet::CreateMaterialsLike(const MeshMaterial& firstOriginal, const MeshMaterial& secondOriginal) {
  Materials = {firstOriginal.Copy(), secondOriginal.Copy()};
  HighlightedMaterials = {firstOriginal.Copy(), secondOriginal.Copy()};
  for (const MaterialRef& material : HighlightedMaterials) material->color = kHighlight;
}

void MaterialSet::ChangeCovering(int materialSlot, Covering wallpaperOrFlooring, bool skipTransition) {
  // `at` throws if the slot isn't 0 or 1, which protects the unchecked accesses to the arrays
  // below.
  const Covering previous = std::exchange(wantedCoverings_.at(materialSlot), wallpaperOrFlooring);
  const bool isUnchanged = wallpaperOrFlooring == previous, isFirst = !previous.texture;
  const bool isTransitionRunning = transitions_[materialSlot].Running();
  if (isUnchanged && isTransitionRunning) return;
  if (skipTransition || isFirst) return ShowWithoutTransition(materialSlot);
  // If B is requested while the change to A is running, nothing starts here. B is already stored,
  // and PlayTransitionOrEffect shows it after A's animation.
  const bool willAppearAfterRunningTransition = isTransitionRunning;
  if (!willAppearAfterRunningTransition)
    StartTransitionToWantedCovering(materialSlot, /*isCoveringAlreadyShown=*/isUnchanged);
}

void MaterialSet::ShowWithoutTransition(int materialSlot) {
  // Must come before Show, or the running animation would go on changing the materials afterwards.
  transitions_[materialSlot].Stop();
  Show(materialSlot, wantedCoverings_[materialSlot]);
}

void MaterialSet::StartTransitionToWantedCovering(int materialSlot, bool isCoveringAlreadyShown) {
  transitions_[materialSlot] = Zelbrook::Utils::CoroutineDirector::StartCoroutine(
      PlayTransitionOrEffect(materialSlot, isCoveringAlreadyShown));
}

Routine MaterialSet::PlayTransitionOrEffect(int materialSlot, bool isCoveringAlreadyShown) {
  if (isCoveringAlreadyShown) {
    co_await PlayEffectOnChosenCovering(materialSlot);
  } else {
    co_await PlayTransition(materialSlot, wantedCoverings_[materialSlot]);
  }
  Show(materialSlot, wantedCoverings_[materialSlot]);
}

void MaterialSet::EmitParticlesAllOver(Modelling::StructuralPart& part, const std::string& effectTemplate,
                                       Vec3 offset) {
  constexpr double kSecondsUntilDestroyed = 5;
  const Box bounds = part.Renderer().mesh->Bounds();
  const Ref<Node> effectNode(Template::Load(effectTemplate)->Copy(part.Self()));
  std::vector<SpaceParticles*> particleSystems;
  effectNode->GetAllInChildren(particleSystems);
  for (SpaceParticles* particles : particleSystems) {
    particles->Self().SetWorldPosition(part.Bounds().Centre() + offset);
    particles->boxSize = bounds.Size();
    // The longer horizontal side counts: on a floor of 6 by 4, a rate of 2 becomes 12.
    particles->rate *= std::max(bounds.Size().x, bounds.Size().z);
    particles->PlayWithoutChildren();
  }
  After(kSecondsUntilDestroyed, [effectNode] {
    if (effectNode) effectNode->Destroy();
  });
}

// The coroutines use this object's members, so they must not run on after it is destroyed.
void MaterialSet::OnDestroy() {
  for (const auto& transition : transitions_) transition.Stop();
}

void MaterialSet::PlayTransitionSound(const SoundRef& sound) {
  // One shared time for all sets: a sound at second 12 silences the others until second 17.
  double& disabledUntil = Shared<TransitionSounds>().disabledUntil;
  if (GameClock().now < disabledUntil) return;
  disabledUntil = GameClock().now + kSecondsBetweenSounds;
  if (auto* bank = SoundEffectBank::Instance(); bank && sound) bank->Play(sound);
}

}  // namespace Vantorel::Museum
