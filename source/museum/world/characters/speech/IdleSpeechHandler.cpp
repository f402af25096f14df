#include "museum/world/characters/speech/IdleSpeechHandler.h"

#include "engine/base/Smoothing.h"
#include "engine/scene/World.h"
#include "engine/space/Camera.h"
#include "museum/world/characters/look/CharacterLook.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kScaleSeconds = 0.25f;

bool IsWithin(Vec2 place, Vec2 margin) {
  return place == glm::clamp(place, margin, 1.f - margin);
}

}  // namespace

void IdleSpeechHandler::ShowMessage(std::string message, SpaceNode* targetTransform, float duration) {
  if (!IsActiveAndEnabled()) return;
  StopRoutines();
  StartRoutine(Show(std::move(message), targetTransform ? targetTransform : speaker_.Get(), duration));
}

void IdleSpeechHandler::Hush() {
  if (!SpeechBubbleContainer->IsActiveSelf()) return;
  StopRoutines();
  StartRoutine(Leave());
}

Routine IdleSpeechHandler::Show(std::string message, Ref<SpaceNode> speaker, float duration) {
  doScale_ = false;
  if (SpeechBubbleContainer->IsActiveSelf()) co_await ScaleTo(0);
  speaker_ = speaker;
  SpeechBubbleScaler->SetScale(0);
  SpeechBubbleContainer->SetActive(true);
  Write(std::move(message));
  if (IsSpeakerSeen()) co_await ScaleTo(1);

  doScale_ = true;
  co_await Seconds{duration};
  co_await Leave();
}

Routine IdleSpeechHandler::Leave() {
  doScale_ = false;
  co_await ScaleTo(0);
  SpeechBubbleContainer->SetActive(false);
  speaker_ = nullptr;
}

Routine IdleSpeechHandler::ScaleTo(float scale) {
  return Zelbrook::Utils::Tween::Start(kScaleSeconds, SpeechBubbleScaler->Scale().x, scale,
                                       [this](float now) { SpeechBubbleScaler->SetScale(now); });
}

void IdleSpeechHandler::Write(std::string message) {
  SpeechText->SetText(std::move(message));
  const Vec2 size = glm::ceil(SpeechText->PreferredSize(widestLine)) + 1.f;
  SpeechText->Self().SetSize(size);
  Positioner->BubbleMove->SetSize(size + 2.f * padding);
  Positioner->OvalSize = size / 2.f;
  Positioner->SetRotationFraction(TurnToSpeaker());
}

void IdleSpeechHandler::OnLateFrame() {
  if (doScale_) {
    const float step = static_cast<float>(GameClock().delta) / kScaleSeconds;
    SpeechBubbleScaler->SetScale(
        MoveTowards(SpeechBubbleScaler->Scale().x, IsSpeakerSeen() ? 1.f : 0.f, step));
  }
  if (!speaker_) return;
  SpeechBubbleContainer->SetWorldPosition(speaker_->WorldPosition());
  Positioner->Rotation = TurnToSpeaker();
}

// Its routine ends with the museum being hidden, and would leave the bubble up for good.
void IdleSpeechHandler::OnDisable() {
  if (SpeechBubbleContainer) SpeechBubbleContainer->SetActive(false);
}

std::optional<Vec2> IdleSpeechHandler::SpeakerInView() const {
  if (!speaker_ || !Camera::Main()) return std::nullopt;
  return Vec2(Camera::Main()->WorldToViewport(speaker_->WorldPosition()));
}

bool IdleSpeechHandler::IsSpeakerSeen() const {
  const auto place = SpeakerInView();
  if (!place || !IsWithin(*place, Vec2(0))) return false;
  const auto* look = speaker_->GetInParents<CharacterLook>();
  return !look || look->Opacity() > 0;
}

float IdleSpeechHandler::TurnToSpeaker() const {
  const auto place = SpeakerInView();
  if (!place || IsWithin(*place, SpeechBubbleMargin)) return SpeechBubbleCalloutPositioner::kDown;
  return glm::degrees(std::atan2(place->x - 0.5f, place->y - 0.5f)) / 360;
}

}  // namespace Vantorel::Museum
