#include "museum/world/characters/speech/IdleSpeechHandler.h"

#include "engine/base/Smoothing.h"
#include "engine/scene/World.h"
#include "engine/space/Camera.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/props/PropDefinition.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kScaleSeconds = 0.25f;
constexpr float kScreenHeight = 1000;    // in units of the speech bubble's canvas
constexpr float kCharacterWidth = 0.8f;  // width of a character in units of the 3D world
constexpr float kHeadFraction = 0.4f;    // height of the head as a fraction of a character's height

Vec2 ScreenSize(const Camera& camera) {
  return {camera.Aspect() * kScreenHeight, kScreenHeight};
}

// Returns the areas of the screen in which the player sees characters. The speech bubble shouldn't cover
// them.
std::vector<CharacterOnScreen> FindCharactersOnScreen(const Camera& camera) {
  const Vec2 screen = ScreenSize(camera);
  const float widthOnScreen = kCharacterWidth * kScreenHeight / (2 * camera.size);
  const auto positionOnScreen = [&](const SpaceNode& node) {
    return Vec2(camera.WorldToViewport(node.WorldPosition())) * screen;
  };
  std::vector<CharacterOnScreen> visibleCharacters;
  const auto& charactersInMuseum = CharacterLocomotion::Running();
  for (const CharacterLocomotion* locomotion : charactersInMuseum) {
    const auto* character = locomotion->Self().Get<CharacterInstance>();
    const bool isVisible = character && character->Opacity() != 0;
    if (!isVisible) continue;
    const Vec2 feet = positionOnScreen(character->Self()),
               topOfHead = positionOnScreen(*character->SpeechBubbleConnector);
    const float height = topOfHead.y - feet.y, headHeight = height * kHeadFraction;
    const float left = feet.x - widthOnScreen / 2;
    visibleCharacters.push_back({.wholeCharacter = {left, topOfHead.y - height, widthOnScreen, height},
                                 .head = {left, topOfHead.y - headHeight, widthOnScreen, headHeight}});
  }
  return visibleCharacters;
}

// Returns whether the speaker is visible. A speaker near the lower edge of the picture doesn't count, because
// the bubble would be among the buttons there.
bool IsVisible(const SpaceNode& speaker) {
  constexpr Vec2 kLowerLeft{0, 0.15f}, kUpperRight{1, 1};
  if (!Camera::Main()) return false;
  const Vec2 inViewport(Camera::Main()->WorldToViewport(speaker.WorldPosition()));
  const bool isInPicture = inViewport == glm::clamp(inViewport, kLowerLeft, kUpperRight);
  const auto* look = speaker.GetInParents<CharacterLook>();
  return isInPicture && (!look || look->Opacity() > 0);
}

// Returns the smallest size in which the text has no more lines than at full width. This avoids a last line
// with a single word.
Vec2 FindCompactSize(Text& text, float maxWidth) {
  constexpr float kStep = 12;
  Vec2 best = text.PreferredSize(maxWidth);
  for (float width = best.x - kStep; width > 0; width -= kStep) {
    const Vec2 size = text.PreferredSize(width);
    const bool needsMoreLines = size.y > best.y, hasTooLongWord = size.x > width;
    if (needsMoreLines || hasTooLongWord) break;
    best = size;
  }
  return best;
}

// The position of a speech bubble relative to the speaker, at whom its tail points. The direction is a
// fraction of a full circle, and `distanceFactor` is a multiple of the tail's usual length.
struct BubblePosition {
  float directionToSpeaker, distanceFactor;
};

// Returns the first position with a low penalty. If there is none, returns the one with the lowest penalty.
// The current position is tried first, then the one straight above the speaker, and then others to the sides.
template <class PenaltyFunction>
BubblePosition FindBetterPosition(const BubblePosition& currentPosition, const PenaltyFunction& penaltyFor) {
  // With 0, the bubble is straight above the speaker.
  constexpr std::array kTriedFractionsOfCircle{0.f,   -0.06f, 0.06f, -0.09f, 0.09f, -0.12f, 0.12f, -0.16f,
                                               0.16f, -0.2f,  0.2f,  -0.25f, 0.25f, -0.3f,  0.3f};
  constexpr std::array kTriedDistanceFactors{1.f, 1.5f};
  constexpr float kLowPenalty = 0.1f;
  BubblePosition best = currentPosition;
  float lowestPenalty = penaltyFor(currentPosition);
  for (const float distanceFactor : kTriedDistanceFactors) {
    for (const float fractionOfCircle : kTriedFractionsOfCircle) {
      if (lowestPenalty <= kLowPenalty) return best;
      const float direction = SpeechBubbleCalloutPositioner::kDown + fractionOfCircle;
      const BubblePosition position{.directionToSpeaker = direction, .distanceFactor = distanceFactor};
      const float penalty = penaltyFor(position);
      if (penalty >= lowestPenalty) continue;
      lowestPenalty = penalty;
      best = position;
    }
  }
  return best;
}

}  // namespace

SpaceNode& IdleSpeechHandler::AddBubbleAnchor(SpaceNode& character) {
  auto* head = dynamic_cast<SpaceNode*>(character.FindDeep("Head"));
  if (!head) head = &character;
  std::vector<MeshRenderer*> partsOfHead;
  head->GetAllInChildren(partsOfHead);
  Vec3 top = head->WorldPosition();
  for (const MeshRenderer* part : partsOfHead) {
    const bool isProp = part->Self().GetInParents<PropDefinition>();
    if (!part->mesh || isProp) continue;
    const Box box = part->mesh->Bounds();
    const Vec3 crown{box.Centre().x, box.max.y, box.Centre().z};
    top.y = std::max(top.y, TransformPoint(part->Self().ToWorld(), crown).y);
  }
  const bool hasHead = head != &character;
  SpaceNode& chest = hasHead ? *head->ParentSpaceNode() : character;
  auto& anchor = chest.AddChild("SpeechBubbleConnector");
  anchor.SetWorldPosition(top);
  return anchor;
}

void IdleSpeechHandler::ShowMessage(std::string message, SpaceNode* targetTransform, float duration) {
  if (!IsActiveAndEnabled()) return;
  // A speaker who isn't visible doesn't interrupt one who is.
  if (speaker_ && targetTransform && IsVisible(*speaker_) && !IsVisible(*targetTransform)) return;
  StopRoutines();
  StartRoutine(Show(std::move(message), targetTransform ? targetTransform : speaker_.Get(), duration));
}

void IdleSpeechHandler::HideMessage() {
  if (!SpeechBubbleContainer->IsActiveSelf()) return;
  StopRoutines();
  StartRoutine(ShrinkAndHideSpeechBubble());
}

Routine IdleSpeechHandler::Show(std::string message, Ref<SpaceNode> speaker, float duration) {
  hidesWhileSpeakerIsInvisible_ = false;
  if (SpeechBubbleContainer->IsActiveSelf()) co_await ScaleBubbleTo(0);
  speaker_ = speaker;
  SpeechBubbleScaler->SetScale(0);
  SpeechBubbleContainer->SetActive(true);
  LayOutText(std::move(message));
  if (speaker_ && IsVisible(*speaker_)) co_await ScaleBubbleTo(1);

  hidesWhileSpeakerIsInvisible_ = true;
  co_await Seconds{duration};
  co_await ShrinkAndHideSpeechBubble();
}

Routine IdleSpeechHandler::ShrinkAndHideSpeechBubble() {
  hidesWhileSpeakerIsInvisible_ = false;
  co_await ScaleBubbleTo(0);
  SpeechBubbleContainer->SetActive(false);
  speaker_ = nullptr;
}

Routine IdleSpeechHandler::ScaleBubbleTo(float targetScale) {
  return Zelbrook::Utils::Tween::Start(kScaleSeconds, SpeechBubbleScaler->Scale().x, targetScale,
                                       [this](float now) { SpeechBubbleScaler->SetScale(now); });
}

void IdleSpeechHandler::LayOutText(std::string message) {
  SpeechText->SetText(std::move(message));
  const Vec2 size = glm::ceil(FindCompactSize(*SpeechText, widestLine)) + 1.f;
  SpeechText->Self().SetSize(size);
  Positioner->BubbleMove->SetSize(size + 2.f * padding);
  Positioner->OvalSize = size / 2.f;
  Positioner->Rotation = SpeechBubbleCalloutPositioner::kDown;
  Positioner->Stretch = 1;
  ChooseBubblePosition();
  Positioner->SetRotationFraction(Positioner->Rotation);
}

void IdleSpeechHandler::OnLateFrame() {
  const auto seconds = static_cast<float>(GameClock().delta);
  if (hidesWhileSpeakerIsInvisible_) {
    const float targetScale = speaker_ && IsVisible(*speaker_) ? 1 : 0;
    SpeechBubbleScaler->SetScale(
        MoveTowards(SpeechBubbleScaler->Scale().x, targetScale, seconds / kScaleSeconds));
  }
  if (!speaker_) return;
  MoveBubbleWithSpeaker(seconds);
  ChooseBubblePosition();
}

// Follows the speaker smoothly, so that steps and nods don't shake the bubble.
void IdleSpeechHandler::MoveBubbleWithSpeaker(float frameSeconds) {
  constexpr float kRate = 8;
  const bool isBubbleVisible = SpeechBubbleScaler->Scale().x > 0;
  const float fraction = isBubbleVisible ? std::min(kRate * frameSeconds, 1.f) : 1;
  SpeechBubbleContainer->SetWorldPosition(
      Mix(SpeechBubbleContainer->WorldPosition(), speaker_->WorldPosition(), fraction));
}

// The bubble must be hidden here, because the routine that would hide it later is stopped when the museum is
// hidden.
void IdleSpeechHandler::OnDisable() {
  if (SpeechBubbleContainer) SpeechBubbleContainer->SetActive(false);
}

// Chooses the bubble's position relative to the speaker. Moving text is hard to read, so a visible bubble
// only moves if it covers much of the characters or is among the buttons.
void IdleSpeechHandler::ChooseBubblePosition() {
  constexpr float kAcceptablePenalty = 1.2f;
  if (!speaker_ || !Camera::Main()) return;
  const Vec2 speakerInViewport(Camera::Main()->WorldToViewport(speaker_->WorldPosition()));
  const auto visibleCharacters = FindCharactersOnScreen(*Camera::Main());
  const auto penaltyFor = [&](const BubblePosition& position) {
    return PenaltyForPosition(position.directionToSpeaker, position.distanceFactor, speakerInViewport,
                              visibleCharacters);
  };
  const BubblePosition currentPosition{.directionToSpeaker = Positioner->Rotation,
                                       .distanceFactor = Positioner->Stretch};
  const bool isBubbleVisible = SpeechBubbleScaler->Scale().x > 0;
  const bool canStay = isBubbleVisible && penaltyFor(currentPosition) <= kAcceptablePenalty;
  if (canStay) return;
  const BubblePosition newPosition = FindBetterPosition(currentPosition, penaltyFor);
  Positioner->Rotation = newPosition.directionToSpeaker;
  Positioner->Stretch = newPosition.distanceFactor;
}

// Returns a penalty for a position of the bubble. The penalty is higher if the bubble would cover a larger
// part of the characters, and much higher if it would be among the buttons at the screen's edges.
float IdleSpeechHandler::PenaltyForPosition(float directionToSpeaker, float distanceFactor,
                                            Vec2 speakerInViewport,
                                            const std::vector<CharacterOnScreen>& visibleCharacters) const {
  constexpr float kMarginPenalty = 100;
  const Vec2 screen = ScreenSize(*Camera::Main()), size = Positioner->BubbleMove->Size();
  const Vec2 lowerLeft = speakerInViewport * screen +
                         Positioner->BubbleCentreFor(directionToSpeaker, distanceFactor) - size / 2.f;
  const Vec2 margin = SpeechBubbleMargin * screen;
  const Vec2 overlapWithButtons =
      glm::max(glm::max(margin - lowerLeft, lowerLeft + size - (screen - margin)), 0.f) / screen;

  const Rect bubble{lowerLeft.x, lowerLeft.y, size.x, size.y};
  float penalty = kMarginPenalty * (overlapWithButtons.x + overlapWithButtons.y);
  for (const CharacterOnScreen& character : visibleCharacters) {
    // The head belongs to both areas, so covering it adds more to the penalty than covering the legs.
    for (const Rect& area : {character.wholeCharacter, character.head}) {
      const Vec2 coveredFractions = bubble.Intersection(area).Size() / area.Size();
      penalty += coveredFractions.x * coveredFractions.y;
    }
  }
  return penalty;
}

}  // namespace Vantorel::Museum
