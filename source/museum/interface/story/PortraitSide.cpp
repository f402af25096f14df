#include "museum/interface/story/PortraitSide.h"

#include "engine/base/Random.h"
#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/Shared.h"
#include "museum/data/content/RenoDatabase.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kSlideSeconds = 0.25, kEmphasisSeconds = 0.3;
constexpr float kSunkenPivot = 0.25f, kListeningPlateScale = 0.75f;
constexpr float kPlatePadding = 40, kMinPlateWidth = 150;
constexpr double kBreathSeconds = 3.6, kBlinkSeconds = 0.12, kMouthShapeSeconds = 0.1;
// Each portrait is painted with a mouth, for example with a laugh. This mouth is visible for this many
// seconds after the character has stopped speaking. Then a picture of the mouth at rest covers it.
constexpr double kMouthRestDelay = 0.35;
// While a character listens, the mouth painted in the portrait is visible for this many seconds from the
// start of the other character's line. Then a picture of the mouth at rest covers it.
constexpr double kMouthRestDelayAfterListening = 1.5;
constexpr float kBreathDepth = 0.014f, kMinBlinkInterval = 2, kMaxBlinkInterval = 5;
// Indexes in PortraitSide::Parts, the pictures that cover parts of the portrait. Only kPaintedMouth has no
// such picture: it stands for the mouth that is painted in the portrait itself.
constexpr size_t kClosedEyes = 0, kHalfOpenMouth = 1, kRoundMouth = 2, kMouthAtRest = 3, kPaintedMouth = 4;
constexpr std::array kMouthShapes{kHalfOpenMouth, kRoundMouth,    kPaintedMouth, kHalfOpenMouth,
                                  kPaintedMouth,  kPaintedMouth,  kRoundMouth,   kHalfOpenMouth,
                                  kPaintedMouth,  kHalfOpenMouth, kRoundMouth,   kPaintedMouth,
                                  kHalfOpenMouth, kMouthAtRest,   kMouthAtRest};

}  // namespace

auto PortraitSide::FindPortrait(const CharacterDefinition& character, int moodId) -> std::optional<Portrait> {
  const auto& moods = character.DialogueSlideStates;
  const auto mood = std::ranges::find(moods, moodId, &DialogueSlideState::StateId);
  if (mood == moods.end()) return std::nullopt;
  const auto* picture = RenoDatabase::AssetDefinition(
      mood->AssetId,
      fmt::format("Referenced from the character state with ID {} on character '{}' with ID {}", moodId,
                  character.Name, character.CharacterId));
  if (!picture) return std::nullopt;
  Portrait portrait{*picture};
  for (const AssetId id : mood->PartAssetIds) {
    if (const auto* part = RenoDatabase::AssetDefinition(id)) portrait.parts.push_back(*part);
  }
  return portrait;
}

void PortraitSide::OnCreate() {
  restingPivot_ = Self().Pivot();
  // All portraits are drawn looking to the right. Mirror the one on the right side, so that the characters
  // look at each other.
  if (restingPivot_.x < 0.5f) return;
  for (const auto& portrait : {CharacterImage, FadeImage}) portrait->Self().SetScale({-1, 1});
}

// Moves the portrait: breathing, gestures, blinking and speaking.
void PortraitSide::OnFrame() {
  const double now = GameClock().now;
  const bool isSpeaking = mouthMovesSince_.has_value();
  Posture posture = acting_.AdvancePosture(now, static_cast<float>(GameClock().delta), isSpeaking);
  posture.rise += ShoulderRiseFromBreathing(now);
  for (const auto& portrait : {CharacterImage, FadeImage}) portrait->SetPosture(posture);
  ScheduleNextBlink(now);
  BlinkAndMoveMouth(now, posture);
}

// Shows the pictures of closed eyes and of the current mouth shape over the portrait.
void PortraitSide::BlinkAndMoveMouth(double now, const Posture& posture) {
  const bool isBlinking = now >= nextBlinkTime_, isPortraitVisible = !isEmpty_ && !transition_.IsActive();
  const size_t mouth = ChooseMouth(now);
  for (size_t part = 0; part < Parts.size(); ++part) {
    const bool isNeeded = part == kClosedEyes ? isBlinking : part == mouth;
    Parts[part]->SetEnabled(isNeeded && part < partCount_ && isPortraitVisible);
    Parts[part]->SetPosture(posture);
  }
}

// Returns how far the breathing lifts the shoulders now. The two characters in a dialogue don't breathe in at
// the same time, because restingPivot_.x is different on the left and on the right side of the screen.
float PortraitSide::ShoulderRiseFromBreathing(double now) const {
  const double breaths = now / kBreathSeconds + restingPivot_.x * 0.4;
  const auto breath = static_cast<float>(std::sin(breaths * 2 * std::numbers::pi));
  return kBreathDepth * (0.5f + 0.5f * breath);
}

void PortraitSide::ScheduleNextBlink(double now) {
  const bool hasBlinked = now > nextBlinkTime_ + kBlinkSeconds;
  if (hasBlinked)
    nextBlinkTime_ = now + Shared<Engine::Random>().Between(kMinBlinkInterval, kMaxBlinkInterval);
}

size_t PortraitSide::ChooseMouth(double now) const {
  if (!mouthMovesSince_) return now > mouthRestTime_ ? kMouthAtRest : kPaintedMouth;
  const auto shape = static_cast<size_t>((now - *mouthMovesSince_) / kMouthShapeSeconds);
  return kMouthShapes[shape % kMouthShapes.size()];
}

void PortraitSide::BeginGestureForSpokenLine(bool isSpeaker) {
  acting_.BeginGestureForSpokenLine(mood_, isSpeaker);
  mouthRestTime_ = GameClock().now + kMouthRestDelayAfterListening;
}

PortraitSide::SecondsUntilArrival PortraitSide::UpdateCharacter(CharacterId actorId, int moodId) {
  constexpr double kNoArrivalDelay = 0;
  FinishTransition();
  HideEyelidsAndMouth();  // they belong to the previous portrait
  const bool hasActor = actorId > 0;
  if (!hasActor) {
    ClearSideOfDialogue();
    return kNoArrivalDelay;
  }
  const auto* character = RenoDatabase::CharacterDefinition(
      actorId, "Referenced from the 'actor id' field in the dialogue slide");
  if (!character) return kNoArrivalDelay;

  const bool isNewCharacter = std::exchange(actorId_, actorId) != actorId;
  const bool isNewMood = std::exchange(moodId_, moodId) != moodId;
  const bool wasSideEmpty = std::exchange(isEmpty_, false);
  PrepareNextPortrait(*character, moodId);
  if (isNewCharacter) return SlideInNextCharacter(wasSideEmpty);
  const bool canCrossFade = nextPortrait_ && isNewMood && !wasSideEmpty;
  canCrossFade ? CrossFadeToNextPortrait() : ShowNextPortrait();
  return kNoArrivalDelay;
}

void PortraitSide::HideEyelidsAndMouth() {
  for (const auto& part : Parts) part->SetEnabled(false);
}

void PortraitSide::PrepareNextPortrait(const CharacterDefinition& character, int moodId) {
  nextName_ = character.Name;
  const auto& moods = character.DialogueSlideStates;
  const auto mood = std::ranges::find(moods, moodId, &DialogueSlideState::StateId);
  mood_ = mood == moods.end() ? "" : mood->Name;
  nextPortrait_ = FindPortrait(character, moodId);
}

void PortraitSide::ClearSideOfDialogue() {
  isEmpty_ = true;
  CharacterImage->SetEnabled(false);
  UpdateNamePlate();
}

void PortraitSide::FinishTransition() {
  transition_.Kill();
  ShowNextPortrait();
  Self().SetPivot(restingPivot_);
}

// Loads the sprite sheet of the next portrait. FadeImage is hidden, so the picture isn't visible yet.
void PortraitSide::PreloadNextPortrait() {
  if (nextPortrait_) FadeImage->SetTextureAsset(nextPortrait_->picture);
}

// Returns the pivot that hides the portrait beyond the edge of the screen. The pivot is the point of the
// portrait that lies on this edge. For the character on the left, the pivot is on the right side of the
// portrait, so the whole portrait is to the left of the screen.
Vec2 PortraitSide::PivotOutsideScreen() const {
  const float innerEdge = 1 - restingPivot_.x;
  return {innerEdge, kSunkenPivot};
}

PortraitSide::SecondsUntilArrival PortraitSide::SlideInNextCharacter(bool wasSideEmpty) {
  if (wasSideEmpty) {
    Self().SetPivot(PivotOutsideScreen());
    SlideInNextPortrait();
    return kSlideSeconds;
  }
  PreloadNextPortrait();
  transition_ = SlideByMovingPivotTo(PivotOutsideScreen()).OnEnd([this] { SlideInNextPortrait(); });
  const double secondsOutAndIn = 2 * kSlideSeconds;
  return secondsOutAndIn;
}

void PortraitSide::SlideInNextPortrait() {
  // If the new character has no portrait, the previous one must not stay visible.
  CharacterImage->SetEnabled(false);
  ShowNextPortrait();
  transition_ = SlideByMovingPivotTo(restingPivot_);
}

Motion PortraitSide::SlideByMovingPivotTo(Vec2 pivot) {
  return Animate(*this, Self().Pivot(), pivot, kSlideSeconds, [this](Vec2 now) { Self().SetPivot(now); })
      .Eased(Ease::QuadEaseInOut);
}

// The new portrait fades in over the old one, which stays opaque. If both were transparent, the background
// would shine through the head.
void PortraitSide::CrossFadeToNextPortrait() {
  FadeImage->SetTextureAsset(nextPortrait_->picture);
  FadeImage->SetEnabled(true);
  FadeImage->SetAlpha(0);
  transition_ = AlphaTo(*FadeImage, 1, CrossFadeDuration).Eased(Ease::QuadEaseInOut).OnEnd([this] {
    ShowNextPortrait();
  });
}

void PortraitSide::ShowNextPortrait() {
  if (!nextName_.empty()) CharacterName->SetPlainText(std::exchange(nextName_, {}));
  UpdateNamePlate();
  if (const auto portrait = std::exchange(nextPortrait_, std::nullopt)) {
    CharacterImage->SetTextureAsset(portrait->picture);
    CharacterImage->SetEnabled(true);
    partCount_ = std::min(portrait->parts.size(), Parts.size());
    for (size_t i = 0; i < partCount_; ++i) Parts[i]->SetTextureAsset(portrait->parts[i]);
  }
  HideCrossFadePicture();
}

void PortraitSide::HideCrossFadePicture() {
  FadeImage->SetEnabled(false);
  FadeImage->FreePreviousSheet();
}

void PortraitSide::SetCharacterTalking(bool talking) {
  talking_ = talking;
  UpdateNamePlate();
  RectNode& namePlate = *CharacterName->Self().ParentRect();
  const Color oldTint = Self().Tint(), newTint = talking ? CharacterTalkingColor : CharacterListeningColor;
  const float oldScale = Self().Scale().x,
              newScale = talking ? CharacterTalkingScale : CharacterListeningScale;
  const float oldPlateScale = namePlate.Scale().x, newPlateScale = talking ? 1 : kListeningPlateScale;
  emphasis_.Kill();
  emphasis_ =
      Animate(*this, 0.f, 1.f, kEmphasisSeconds, [=, this, namePlate = Ref(namePlate)](float fraction) {
        Self().SetTint(Mix(oldTint, newTint, fraction));
        Self().SetScale(Mix(oldScale, newScale, fraction));
        namePlate->SetScale(Mix(oldPlateScale, newPlateScale, fraction));
      }).Eased(TweenAnimationCurve);
}

void PortraitSide::SetPortraitMouthMoving(bool isMoving) {
  if (isMoving == mouthMovesSince_.has_value()) return;
  mouthRestTime_ = GameClock().now + kMouthRestDelay;
  mouthMovesSince_ = isMoving ? std::optional(GameClock().now) : std::nullopt;
}

void PortraitSide::UpdateNamePlate() {
  const bool isSpeaking = talking_ && !isEmpty_;
  for (const auto& graphic : ActorTalking) graphic->SetEnabled(isSpeaking);
  RectNode& plate = *CharacterName->Self().ParentRect();
  plate.SetActive(isSpeaking);
  plate.SetSize({std::max(CharacterName->PreferredSize().x + kPlatePadding, kMinPlateWidth), plate.Size().y});
}

}  // namespace Vantorel::Museum
