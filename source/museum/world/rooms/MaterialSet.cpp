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

void Covering::PutOn(MeshMaterial& material) const {
  material.texture = texture;
  material.tiling = tiling;
}

void MaterialSet::MakeMaterials(const MeshMaterial& first, const MeshMaterial& second) {
  Materials = {first.Copy(), second.Copy()};
  HighlightedMaterials = {first.Copy(), second.Copy()};
  for (const MaterialRef& material : HighlightedMaterials) material->color = kHighlight;
}

void MaterialSet::Cover(int slot, Covering covering, bool skipTransition) {
  const Covering before = std::exchange(latest_.at(slot), covering);
  if (covering == before && sweeps_[slot].Running()) return;
  const bool wasBare = !before.texture;
  if (skipTransition || wasBare) {
    sweeps_[slot].Stop();
    Show(slot, covering);
  } else if (!sweeps_[slot].Running()) {
    sweeps_[slot] =
        Zelbrook::Utils::CoroutineDirector::StartCoroutine(SweepAndShow(slot, covering == before));
  }
}

Routine MaterialSet::SweepAndShow(int slot, bool isThere) {
  co_await (isThere ? Admire(slot) : Sweep(slot, latest_[slot]));
  Show(slot, latest_[slot]);
}

void MaterialSet::Scatter(Modelling::StructuralPart& part, const std::string& effect, Vec3 aside) {
  constexpr double kSeconds = 5;
  const Box bounds = part.Renderer().mesh->Bounds();
  const Ref<Node> scattered(Template::Load(effect)->Copy(part.Self()));
  std::vector<SpaceParticles*> all;
  scattered->GetAllInChildren(all);
  for (SpaceParticles* particles : all) {
    particles->Self().SetWorldPosition(part.Bounds().Centre() + aside);
    particles->boxSize = bounds.Size();
    particles->rate *= std::max(bounds.Size().x, bounds.Size().z);
    particles->PlaySelf();
  }
  After(kSeconds, [scattered] {
    if (scattered) scattered->Destroy();
  });
}

void MaterialSet::OnDestroy() {
  for (const auto& sweep : sweeps_) sweep.Stop();
}

void MaterialSet::PlayTransitionSound(const SoundRef& sound) {
  double& disabledUntil = Shared<TransitionSounds>().disabledUntil;
  if (GameClock().now < disabledUntil) return;
  disabledUntil = GameClock().now + kSecondsBetweenSounds;
  if (auto* bank = SoundEffectBank::Instance(); bank && sound) bank->Play(sound);
}

}  // namespace Vantorel::Museum
