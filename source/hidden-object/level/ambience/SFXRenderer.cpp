#include "hidden-object/level/ambience/SFXRenderer.h"

#include "engine/base/Random.h"
#include "engine/canvas/Image.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/level/ambience/SFXRays.h"
#include "hidden-object/level/scene/SceneView.h"

namespace HiddenObject::sfx {

using namespace Engine;

namespace {

constexpr float kMaxRainAngle = 6;
constexpr int kSlowFrameRate = 34;
constexpr float kMinParticleRate = 4;

template <class Enum>
std::string NameInConfiguration(Enum value) {
  std::string name = EnumText(value);
  std::ranges::replace(name, '_', ' ');
  return name;
}

std::vector<Particles*> EmittersOf(const RectNode* effect) {
  std::vector<Particles*> emitters;
  if (effect) effect->GetAllInChildren(emitters);
  return emitters;
}

Particles::Range Negated(const Particles::Range& range) {
  return {-range.high, -range.low};
}

}  // namespace

SFXRenderer& SFXRenderer::CreateOn(RectNode& effects) {
  if (auto* earlier = effects.GetInChildren<SFXRenderer>()) earlier->Self().Destroy();
  auto& node = effects.AddChild<RectNode>("Ambience");
  node.Fill();
  node.SetClipping(Vec4(0));
  auto& renderer = node.Add<SFXRenderer>();
  if (auto* scene = effects.GetInParents<SceneView>()) {
    scene->onFlipped.Subscribe(renderer, [&renderer](Flip flip) {
      flip == Flip::HORIZONTAL ? renderer.FlipHorizontal() : renderer.FlipVertical();
    });
  }
  return renderer;
}

void SFXRenderer::OnStart() {
  if (!effect_) RenderFromSFXPanel();
}

void SFXRenderer::RenderFromSFXPanel() {
  destroyCurrentSFX();
  LevelConfigVO& level = AssetsManager::Instance().currentLevelConfigVo;
  auto& random = Shared<Random>();
  plan_ =
      EmitterPlan::ForEffect(level.sfx, level.sfxOption, random.Below(2) ? DIR::RL : DIR::LR, Self().Size());
  if (plan_.sfxType == SFX_TYPE::NONE) return;

  effect_ = Template::Load("hidden-object/level/ambience/" + plan_.templateName)->Copy(Self()).As<RectNode>();
  if (plan_.sfxType == SFX_TYPE::RAYS) {
    if (level.sfxOption.empty()) level.sfxOption = "Top Left";
    effect_->Get<SFXRays>()->Show(level.sfxOption);
  }
  if (plan_.sfxType == SFX_TYPE::RAIN) effect_->SetTurn(random.Between(-kMaxRainAngle, kMaxRainAngle));
  for (Particles* emitter : EmittersOf(effect_.Get())) ApplyPlan(*emitter);
  if (plan_.fpsCheckOn) StartRoutine(WatchFrameRate());
}

void SFXRenderer::ApplyPlan(Particles& particles) const {
  particles.boxSize = plan_.size;
  particles.shapePosition = plan_.position;
  if (plan_.rate > 0) {
    particles.rate = plan_.rate;
    particles.maxCount /= 2;  // the effect fills only a strip of the picture, which needs fewer particles
  }
  if (!plan_.reversed) return;
  particles.sidewaysForce = Negated(particles.sidewaysForce);
  particles.rotation = Negated(particles.rotation);
  particles.direction = {180 - particles.direction.high, 180 - particles.direction.low};
}

void SFXRenderer::destroyCurrentSFX() {
  StopRoutines();
  if (effect_) effect_->Destroy();
}

void SFXRenderer::FlipEffect(Vec2 scale) {
  using enum SFX_TYPE;
  constexpr std::array kSymmetricEffects{DUST, FIREFLIES, SPARKLES, GOLDEN_SPARKLES};
  if (effect_ && std::ranges::count(kSymmetricEffects, plan_.sfxType) == 0)
    effect_->SetScale(effect_->Scale() * scale);
}

void SFXRenderer::setPos(float x, float y) {
  for (Particles* emitter : EmittersOf(effect_.Get())) emitter->shapePosition = {x, y};
}

void SFXRenderer::TestSFX(SFX_TYPE_STR effect, SFX_OPTION_STR option, bool blackOutScene) {
  LevelConfigVO& level = AssetsManager::Instance().currentLevelConfigVo;
  level.sfx = NameInConfiguration(effect);
  level.sfxOption = option == SFX_OPTION_STR::None ? "" : NameInConfiguration(option);
  blackOut_.Restore();
  if (blackOutScene) BlackOut(effect == SFX_TYPE_STR::Smoke);
  RenderFromSFXPanel();
}

void SFXRenderer::BlackOut(bool grey) {
  SceneView& scene = *Self().GetInParents<SceneView>();
  blackOut_.Hide(scene.background->Self());
  auto* cover = Self().Get<Image>();
  if (!cover) cover = &Self().Add<Image>();
  cover->tapTarget = false;
  cover->SetAlpha(0);
  blackOut_.SetColor(*cover, grey ? Color{0.5f, 0.5f, 0.5f, 1} : Color{0, 0, 0, 1});
}

// Reduces the number of particles step by step until the frame rate is high enough.
Routine SFXRenderer::WatchFrameRate() {
  constexpr double kSecondsBetweenSteps = 2, kMeasuringSeconds = 0.5;
  do {
    co_await RealSeconds{kSecondsBetweenSteps - kMeasuringSeconds};
    const Clock start = GameClock();
    co_await RealSeconds{kMeasuringSeconds};
    const Clock end = GameClock();
    const double framesPerSecond = (end.frame - start.frame) / (end.realNow - start.realNow);
    if (std::lround(framesPerSecond) > kSlowFrameRate) co_return;
    Particles& emitter = *effect_->Get<Particles>();
    emitter.maxCount -= RoundToInt(static_cast<float>(emitter.maxCount) / emitter.rate);
    --emitter.rate;
  } while (effect_->Get<Particles>()->rate > kMinParticleRate);
}

}  // namespace HiddenObject::sfx
