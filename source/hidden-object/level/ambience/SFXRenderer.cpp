/*
 * Builds the ambient effect of a level from a template and adapts its emitters to the picture.
 * RenderFromSFXPanel() is the centre: it removes the old effect, turns the level's configuration
 * into settings, and creates and configures the new effect from them. The stored settings are used
 * again later, when the picture is flipped. For some effects a routine then watches the frame rate
 * and thins out the particles.
 */
#include "hidden-object/level/ambience/SFXRenderer.h"

#include "engine/base/Random.h"
#include "engine/canvas/Image.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/levels/LevelConfigVO.h"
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
  // Golden_Sparkles becomes "Golden Sparkles", the spelling by which the settings look up an
  // effect.
  std::string name = EnumText(value);
  std::ranges::replace(name, '_', ' ');
  return name;
}

VisualEffectSettings ChooseVisualEffect(const LevelConfigVO& level, Vec2 pictureSize) {
  // The direction is drawn again for each new effect, so the same level can show its clouds
  // drifting either way.
  const bool movesToLeft = Shared<Random>().Below(2);
  return VisualEffectSettings::ForEffect(level.sfx, level.sfxOption, movesToLeft ? DIR::RL : DIR::LR,
                                         pictureSize);
}

std::vector<Particles*> EmittersOf(const RectNode* effect) {
  std::vector<Particles*> emitters;
  if (effect) effect->GetAllInChildren(emitters);
  return emitters;
}

Particles::Range Negated(const Particles::Range& range) {
  // The ends change places so that `low` stays the smaller one: {2, 5} becomes {-5, -2}.
  return {-range.high, -range.low};
}

void SwapLeftAndRight(Particles& emitter) {
  emitter.sidewaysForce = Negated(emitter.sidewaysForce);
  emitter.rotation = Negated(emitter.rotation);
  // Mirrors the angles at the vertical axis, again with the ends exchanged: {30, 60} becomes {120,
  // 150}.
  emitter.direction = {180 - emitter.direction.high, 180 - emitter.direction.low};
}

// Also reduces the maximum number of particles, in the same proportion.
void ReduceRateByOne(Particles& emitter) {
  // The ratio must be taken before the rate changes. With a rate of 10 and a maximum of 200 it is
  // 20, which leaves 9 and 180.
  const float particlesPerUnitOfRate = static_cast<float>(emitter.maxCount) / emitter.rate;
  emitter.maxCount -= RoundToInt(particlesPerUnitOfRate);
  --emitter.rate;
}

}  // namespace

SFXRenderer& SFXRenderer::CreateOn(RectNode& visualEffectsLayer) {
  constexpr Vec4 kNoMargins(0);
  // An earlier renderer on this layer is destroyed first, so that two effects don't overlap.
  if (auto* oldRenderer = visualEffectsLayer.GetInChildren<SFXRenderer>()) oldRenderer->Self().Destroy();
  auto& node = visualEffectsLayer.AddChild<RectNode>("Ambience");
  node.FillParent();
  node.SetClipping(kNoMargins);
  auto& visualEffectRenderer = node.Add<SFXRenderer>();
  auto* levelPicture = visualEffectsLayer.GetInParents<SceneView>();
  if (levelPicture) visualEffectRenderer.FlipVisualEffectTogetherWith(*levelPicture);
  return visualEffectRenderer;
}

void SFXRenderer::FlipVisualEffectTogetherWith(SceneView& levelPicture) {
  levelPicture.onFlipped.Subscribe(*this, [this](Flip flip) {
    if (flip == Flip::HORIZONTAL) {
      FlipHorizontal();
    } else {
      FlipVertical();
    }
  });
}

void SFXRenderer::OnStart() {
  // RenderFromSFXPanel() may have been called before this point; the check avoids building the
  // effect a second time.
  if (!visualEffect_) RenderFromSFXPanel();
}

void SFXRenderer::RenderFromSFXPanel() {
  destroyCurrentSFX();
  LevelConfigVO& level = AssetsManager::Instance().currentLevelConfigVo;
  visualEffectSettings_ = ChooseVisualEffect(level, Self().Size());
  if (visualEffectSettings_.sfxType != SFX_TYPE::NONE) CreateVisualEffect();
  if (visualEffectSettings_.sfxType == SFX_TYPE::RAYS) ShowLightRays(level.sfxOption);
}

void SFXRenderer::CreateVisualEffect() {
  visualEffect_ = Template::Load("hidden-object/level/ambience/" + visualEffectSettings_.templateName)
                      ->Copy(Self())
                      .As<RectNode>();
  if (visualEffectSettings_.sfxType == SFX_TYPE::RAIN)
    visualEffect_->SetTurn(Shared<Random>().Between(-kMaxRainAngle, kMaxRainAngle));
  for (Particles* particles : EmittersOf(visualEffect_.Get())) ConfigureParticles(*particles);
  // This check is on only for fog and smoke that cover the whole scene.
  if (visualEffectSettings_.fpsCheckOn) StartRoutine(ReduceParticlesWhileFrameRateIsLow());
}

void SFXRenderer::ShowLightRays(std::string& nameOfLightOrigin) {
  // The reference leads into the shared configuration of the current level, so the default remains
  // there after the call.
  if (nameOfLightOrigin.empty()) nameOfLightOrigin = "Top Left";
  visualEffect_->Get<SFXRays>()->Show(nameOfLightOrigin);
}

void SFXRenderer::ConfigureParticles(Particles& particles) const {
  particles.boxSize = visualEffectSettings_.size;
  particles.shapePosition = visualEffectSettings_.position;
  // Only fog and smoke at the top or bottom have a rate of their own. For the other effects it is
  // 0, and the template's rate and maximum stay.
  const bool fillsOnlyStripOfPicture = visualEffectSettings_.rate > 0;
  if (fillsOnlyStripOfPicture) {
    particles.rate = visualEffectSettings_.rate;
    particles.maxCount /= 2;
  }
  if (visualEffectSettings_.reversed) SwapLeftAndRight(particles);
}

void SFXRenderer::destroyCurrentSFX() {
  // The frame rate routine uses `visualEffect_` after each wait, so it has to stop before the
  // effect is destroyed.
  StopRoutines();
  if (visualEffect_) visualEffect_->Destroy();
}

void SFXRenderer::MirrorVisualEffect(Vec2 mirrorScale) {
  using enum SFX_TYPE;
  constexpr std::array kSymmetricEffects{DUST, FIREFLIES, SPARKLES, GOLDEN_SPARKLES};
  // The scale is multiplied and not set, so a second flip along the same axis restores the first
  // state: -1 * -1 = 1.
  if (visualEffect_ && std::ranges::count(kSymmetricEffects, visualEffectSettings_.sfxType) == 0)
    visualEffect_->SetScale(visualEffect_->Scale() * mirrorScale);
}

void SFXRenderer::setPos(float particlesX, float particlesY) {
  for (Particles* emitter : EmittersOf(visualEffect_.Get()))
    emitter->shapePosition = {particlesX, particlesY};
}

void SFXRenderer::TestSFX(SFX_TYPE_STR visualEffect, SFX_OPTION_STR placeInPicture, bool hidesBackground) {
  LevelConfigVO& level = AssetsManager::Instance().currentLevelConfigVo;
  // RenderFromSFXPanel() reads the effect from the level's configuration, so the choice has to be
  // written there first. It stays there after the test.
  level.sfx = NameInConfiguration(visualEffect);
  level.sfxOption = placeInPicture == SFX_OPTION_STR::None ? "" : NameInConfiguration(placeInPicture);
  // Takes back the background change of an earlier test before a new one is made.
  blackOut_.UndoAll();
  constexpr Color kGrey{0.5f, 0.5f, 0.5f, 1}, kBlack{0, 0, 0, 1};
  if (hidesBackground) ReplaceBackgroundWithColor(visualEffect == SFX_TYPE_STR::Smoke ? kGrey : kBlack);
  RenderFromSFXPanel();
}

void SFXRenderer::ReplaceBackgroundWithColor(const Color& color) {
  SceneView& scene = *Self().GetInParents<SceneView>();
  blackOut_.Hide(scene.background->Self());
  auto* image = Self().Get<Image>();
  if (!image) image = &Self().Add<Image>();
  // The image lies over the picture and must not catch the taps meant for the items.
  image->tapTarget = false;
  image->SetAlpha(0);
  blackOut_.SetColor(*image, color);
}

// Reduces the number of particles step by step until the frame rate is high enough or only few particles are
// left.
Routine SFXRenderer::ReduceParticlesWhileFrameRateIsLow() {
  // One step takes 2 seconds: 1.5 of waiting and 0.5 of measuring.
  constexpr double kSecondsBetweenSteps = 2, kMeasuringSeconds = 0.5;
  do {
    co_await RealSeconds{kSecondsBetweenSteps - kMeasuringSeconds};
    const Clock start = GameClock();
    co_await RealSeconds{kMeasuringSeconds};
    const Clock end = GameClock();
    const double framesPerSecond = (end.frame - start.frame) / (end.realNow - start.realNow);
    // 17 frames in half a second are 34 per second, which still counts as slow; 35 ends the
    // routine for good.
    const bool isFastEnough = std::lround(framesPerSecond) > kSlowFrameRate;
    if (isFastEnough) co_return;
    // The effect's own node must have the emitter, since children aren't searched here. A rate of
    // 6 falls to 5 and then to 4, where the loop ends.
    ReduceRateByOne(*visualEffect_->Get<Particles>());
  } while (visualEffect_->Get<Particles>()->rate > kMinParticleRate);
}

}  // namespace HiddenObject::sfx
