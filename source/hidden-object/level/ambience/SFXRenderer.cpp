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

void SwapLeftAndRight(Particles& emitter) {
  emitter.sidewaysForce = Negated(emitter.sidewaysForce);
  emitter.rotation = Negated(emitter.rotation);
  emitter.direction = {180 - emitter.direction.high, 180 - emitter.direction.low};
}

}  // namespace

SFXRenderer& SFXRenderer::CreateOn(RectNode& effectsLayer) {
  constexpr Vec4 kNoMargins(0);
  if (auto* oldRenderer = effectsLayer.GetInChildren<SFXRenderer>()) oldRenderer->Self().Destroy();
  auto& node = effectsLayer.AddChild<RectNode>("Ambience");
  node.Fill();
  node.SetClipping(kNoMargins);
  auto& renderer = node.Add<SFXRenderer>();
  if (auto* scene = effectsLayer.GetInParents<SceneView>()) {
    scene->onFlipped.Subscribe(renderer, [&renderer](Flip flip) {
      if (flip == Flip::HORIZONTAL) {
        renderer.FlipHorizontal();
      } else {
        renderer.FlipVertical();
      }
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
  const DIR randomDirection = random.Below(2) ? DIR::RL : DIR::LR;
  plan_ = EmitterPlan::ForEffect(level.sfx, level.sfxOption, randomDirection, Self().Size());
  if (plan_.sfxType == SFX_TYPE::NONE) return;

  effect_ = Template::Load("hidden-object/level/ambience/" + plan_.templateName)->Copy(Self()).As<RectNode>();
  if (plan_.sfxType == SFX_TYPE::RAYS) {
    if (level.sfxOption.empty()) level.sfxOption = "Top Left";
    effect_->Get<SFXRays>()->Show(level.sfxOption);
  }
  if (plan_.sfxType == SFX_TYPE::RAIN) effect_->SetTurn(random.Between(-kMaxRainAngle, kMaxRainAngle));
  for (Particles* emitter : EmittersOf(effect_.Get())) ConfigureParticles(*emitter);
  if (plan_.fpsCheckOn) StartRoutine(ReduceParticlesWhileFrameRateIsLow());
}

void SFXRenderer::ConfigureParticles(Particles& emitter) const {
  emitter.boxSize = plan_.size;
  emitter.shapePosition = plan_.position;
  const bool fillsOnlyStripOfPicture = plan_.rate > 0;
  if (fillsOnlyStripOfPicture) {
    emitter.rate = plan_.rate;
    emitter.maxCount /= 2;
  }
  if (plan_.reversed) SwapLeftAndRight(emitter);
}

void SFXRenderer::destroyCurrentSFX() {
  StopRoutines();
  if (effect_) effect_->Destroy();
}

void SFXRenderer::MirrorVisualEffect(Vec2 scale) {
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
  blackOut_.UndoAll();
  constexpr Color kGrey{0.5f, 0.5f, 0.5f, 1}, kBlack{0, 0, 0, 1};
  if (blackOutScene) CoverBackgroundWith(effect == SFX_TYPE_STR::Smoke ? kGrey : kBlack);
  RenderFromSFXPanel();
}

void SFXRenderer::CoverBackgroundWith(const Color& cover) {
  SceneView& scene = *Self().GetInParents<SceneView>();
  blackOut_.Hide(scene.background->Self());
  auto* image = Self().Get<Image>();
  if (!image) image = &Self().Add<Image>();
  image->tapTarget = false;
  image->SetAlpha(0);
  blackOut_.SetColor(*image, cover);
}

// Reduces the number of particles step by step until the frame rate is high enough.
Routine SFXRenderer::ReduceParticlesWhileFrameRateIsLow() {
  constexpr double kSecondsBetweenSteps = 2, kMeasuringSeconds = 0.5;
  do {
    co_await RealSeconds{kSecondsBetweenSteps - kMeasuringSeconds};
    const Clock start = GameClock();
    co_await RealSeconds{kMeasuringSeconds};
    const Clock end = GameClock();
    const double framesPerSecond = (end.frame - start.frame) / (end.realNow - start.realNow);
    const bool isFastEnough = std::lround(framesPerSecond) > kSlowFrameRate;
    if (isFastEnough) co_return;
    Particles& emitter = *effect_->Get<Particles>();
    const float particlesPerUnitOfRate = static_cast<float>(emitter.maxCount) / emitter.rate;
    emitter.maxCount -= RoundToInt(particlesPerUnitOfRate);
    --emitter.rate;
  } while (effect_->Get<Particles>()->rate > kMinParticleRate);
}

}  // namespace HiddenObject::sfx
