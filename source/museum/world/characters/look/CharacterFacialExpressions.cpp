/*
 * Chooses eyes, brows and mouth from up to three moods, and lets timed routines vary them. The
 * mood of the whole-body animation comes before the felt one, and that before the mood of a
 * reaction; without any, the resting face shows. A change of the animation's mood or the felt mood
 * sets the whole face at once. The routines ask for the current mood again after their waits, so
 * they follow such changes. Talking and listening share one routine handle, so starting one stops
 * the other.
 */
#include "museum/world/characters/look/CharacterFacialExpressions.h"

#include "engine/base/Random.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Shared.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Shortest and longest times in seconds.
constexpr Vec2 kBetweenBlinks{2.5f, 5}, kBeforeFirstGlance{5, 10}, kBetweenGlances{5, 15},
    kGlanceSeconds{1.5f, 2.5f}, kPauseBetweenVariations{0.9f, 1.6f}, kVariationSeconds{0.6f, 1.1f};
constexpr double kBlinkSeconds = 0.15;
constexpr int kMinGlances = 2, kMaxGlances = 3;
// Seconds between two mouths. Talk starts at a random place in this list and then goes round it in
// order.
constexpr std::array kTalkingPauses{0.1, 0.1, 0.1, 0.2, 0.3, 0.3, 0.1, 0.1, 0.2, 0.1,
                                    0.1, 0.1, 0.2, 0.1, 0.1, 0.1, 0.1, 0.2, 0.3};

double RandomDuration(Vec2 shortestAndLongest) {
  return Shared<Random>().Between(shortestAndLongest.x, shortestAndLongest.y);
}

// The count must be above zero. Talk ensures this, since it asks for an expression only if there
// are some.
size_t RandomIndex(size_t count) {
  return Shared<Random>().Below(static_cast<int>(count));
}

// Returns a slight variation of the face: a wide smile becomes smaller, and the brows rise or fall a little.
MoodFace VaryFace(MoodFace face) {
  // The first four entries form two pairs that swap with each other, while a single raised brow
  // only goes down.
  static const std::map<BrowState, BrowState> kBrows{{BrowState::Normal, BrowState::Neutral2},
                                                     {BrowState::Neutral2, BrowState::Normal},
                                                     {BrowState::Concern1, BrowState::GentleSad},
                                                     {BrowState::GentleSad, BrowState::Concern1},
                                                     {BrowState::OneRaised, BrowState::Neutral1}};
  if (const auto brows = kBrows.find(face.Brows); brows != kBrows.end()) face.Brows = brows->second;
  if (face.Mouth == MouthState::WideSmile) face.Mouth = MouthState::Normal;
  return face;
}

// Returns the face that a character shows after a moment of surprise: wide eyes become normal, and a wide
// open mouth closes. Other faces stay the same.
MoodFace SoftenExpression(MoodFace face) {
  if (face.Eyes == EyeState::Surprise) face.Eyes = EyeState::Normal;
  if (face.Mouth == MouthState::OpenWide2) face.Mouth = MouthState::Pursed;
  return face;
}

// Returns true once per wait and then draws the next wait at random. A value set to 0 from
// outside, as BlinkNow does, makes the next call return true.
bool CountDown(double& secondsLeft, Vec2 nextWait) {
  secondsLeft -= GameClock().delta;
  if (secondsLeft > 0) return false;
  secondsLeft = RandomDuration(nextWait);
  return true;
}

// Returns null if there is no such mood, or if it has no face.
const Mood* FindMoodWithFace(const std::string& name) {
  const Mood* mood = Mood::Find(name);
  return mood && mood->face ? mood : nullptr;
}

}  // namespace

void CharacterFacialExpressions::OnCreate() {
  character_ = Self().GetInParents<CharacterLook>();
  auto* animator = Self().Get<Animator>();
  if (!animator) return;
  animator->onEnter.Subscribe(*this, [this, animator](const std::string& enteredState) {
    // The handler gets only the name of the entered state. Comparing it with the state of the body
    // tells whether a small animation on another layer has begun.
    const std::string animationOfBody = animator->CurrentState();
    const bool isReactionOfListener = enteredState != animationOfBody;
    ShowFaceForAnimation(enteredState, isReactionOfListener);
  });
}

void CharacterFacialExpressions::ShowFaceForAnimation(const std::string& animation,
                                                      bool isReactionOfListener) {
  const auto moodName = Faces.find(animation);
  // An animation without an entry gives null, which ends the mood of the animation before it.
  const Mood* mood = moodName == Faces.end() ? nullptr : FindMoodWithFace(moodName->second);
  if (isReactionOfListener) {
    if (ShowsFeelings && IsActiveAndEnabled()) StartRoutine(ShowReactionMood(mood));
  } else if (std::exchange(animationMood_, mood) != mood) {
    ShowFaceOfCurrentMood();
  }
}

Routine CharacterFacialExpressions::ShowReactionMood(const Mood* mood) {
  constexpr double kReactionDelay = 0.5;
  co_await Seconds{kReactionDelay};
  // The mood is stored even while the animation has one of its own. It can then show once that
  // mood ends.
  if (std::exchange(reactionMood_, mood) != mood && !animationMood_) ShowFaceOfCurrentMood();
}

void CharacterFacialExpressions::RunTalk(float duration) {
  // The old routine stops even if no new one can start, so two routines never move the mouth at
  // once.
  talking_.Stop();
  if (IsActiveAndEnabled()) talking_ = StartRoutine(Talk(duration));
}

void CharacterFacialExpressions::Feel(const std::string& mood) {
  constexpr double kSeconds = 25;
  const Mood* feeling = ShowsFeelings ? FindMoodWithFace(mood) : nullptr;
  feltMoodEnds_ = GameClock().now + kSeconds;
  // Feeling the same mood again prolongs it without setting the face anew.
  if (std::exchange(feltMood_, feeling) != feeling) ShowFaceOfCurrentMood();
}

void CharacterFacialExpressions::Listen(const std::string& moodWhileListening) {
  constexpr double kSecondsBeforeSoftening = 1.8;
  talking_.Stop();
  animationMood_ = nullptr;
  Feel(moodWhileListening);
  // Feel sets the face only if the felt mood changes, but the mood of the animation has just been
  // cleared too, and the mouth may have stopped half open.
  ShowFaceOfCurrentMood();
  if (IsActiveAndEnabled()) talking_ = StartRoutine(VaryFaceUntilMoodEnds(kSecondsBeforeSoftening));
}

void CharacterFacialExpressions::OnStart() {
  // Without these first waits, both countdowns would start at 0 and run out in the first frame.
  nextBlink_ = RandomDuration(kBetweenBlinks);
  nextEyeMovement_ = RandomDuration(kBeforeFirstGlance);
  ShowFaceOfCurrentMood();
}

void CharacterFacialExpressions::OnDisable() {
  reactionMood_ = nullptr;
  if (character_) ShowFaceOfCurrentMood();
}

void CharacterFacialExpressions::OnFrame() {
  if (feltMood_ && !GameClock().IsInFuture(feltMoodEnds_)) Feel("");
  if (CountDown(nextBlink_, kBetweenBlinks)) StartRoutine(Blink());
  // While wandering is off, the countdown stands still, because CountDown isn't called.
  if (EnableEyeWandering && CountDown(nextEyeMovement_, kBetweenGlances)) StartRoutine(EyesWander());
}

MoodFace CharacterFacialExpressions::FaceOfCurrentMood() const {
  // Moods are stored only if FindMoodWithFace found a face for them, so the face needs no check
  // here.
  if (const Mood* mood = animationMood_ ? animationMood_ : feltMood_) return *mood->face;
  if (reactionMood_) return {reactionMood_->face->Eyes, reactionMood_->face->Brows, RestingMouthState};
  return {RestingEyeState, RestingBrowState, RestingMouthState};
}

void CharacterFacialExpressions::ShowFaceOfCurrentMood() {
  const MoodFace face = FaceOfCurrentMood();
  // Must come before ShowEyes, which would otherwise only remember the new eyes. A blink that is
  // still waiting then shows the same eyes again when it ends.
  blinking_ = false;
  ShowEyes(face.Eyes);
  character_->SetBrows(face.Brows);
  character_->SetMouth(face.Mouth);
}

// During a blink, the new eyes are only remembered, and Blink shows them when the lids open.
void CharacterFacialExpressions::ShowEyes(EyeState state) {
  currentEyeState_ = state;
  if (!blinking_) character_->SetEyes(state);
}

Routine CharacterFacialExpressions::Blink() {
  blinking_ = true;
  character_->SetEyes(EyeState::Blink);
  co_await Seconds{kBlinkSeconds};
  blinking_ = false;
  ShowEyes(currentEyeState_);
}

Routine CharacterFacialExpressions::EyesWander() {
  if (WanderEyeStates.empty()) co_return;
  for (int glances = Shared<Random>().Between(kMinGlances, kMaxGlances + 1); glances > 0; --glances) {
    // Asked before each glance, because a mood may have begun during the wait. Eyes that belong to
    // an expression don't wander.
    const bool hasUsualEyes = !animationMood_ && FaceOfCurrentMood().Eyes == RestingEyeState;
    if (hasUsualEyes) ShowEyes(Shared<Random>().Pick(WanderEyeStates));
    co_await Seconds{RandomDuration(kGlanceSeconds)};
  }
  // The mood may have changed during the glances, so the eyes go back to those of the present
  // mood, but without its first surprise.
  ShowEyes(SoftenExpression(FaceOfCurrentMood()).Eyes);
}

// Returns the next mouth while the character talks. TalkingMouthStates suits only the usual mood, so happy,
// gentle and grave faces have mouths of their own.
MouthState CharacterFacialExpressions::MouthWhileTalking(size_t expressionIndex) const {
  constexpr std::array kHappy{MouthState::WideSmile, MouthState::OpenNeutral2, MouthState::WideSmile,
                              MouthState::OpenNeutral1};
  constexpr std::array kGentle{MouthState::Normal, MouthState::OpenNeutral1};
  const MouthState restingMouth = FaceOfCurrentMood().Mouth;
  // Comes before the check for a mood, because the resting face may smile as well. Index 7 gives
  // kHappy[3], which is OpenNeutral1.
  if (restingMouth == MouthState::WideSmile) return kHappy[expressionIndex % kHappy.size()];
  // Needs no remainder, because Talk draws the index below the length of the shorter talking list.
  if (!HasMood()) return TalkingMouthStates[expressionIndex];
  if (restingMouth == MouthState::Normal) return kGentle[expressionIndex % kGentle.size()];
  const std::array grave{restingMouth, MouthState::Pursed, restingMouth, MouthState::SmallSad};
  return grave[expressionIndex % grave.size()];
}

Routine CharacterFacialExpressions::Talk(float duration) {
  const double endTime = GameClock().now + duration;
  // One index serves both lists, so the shorter one sets the limit. If either is empty, the mouth
  // doesn't move, and the routine goes straight on to the variations.
  const size_t expressionCount = std::min(TalkingMouthStates.size(), TalkingBrowStates.size());
  size_t pauseIndex = RandomIndex(kTalkingPauses.size());
  while (expressionCount > 0 && GameClock().IsInFuture(endTime)) {
    const size_t expressionIndex = RandomIndex(expressionCount);
    // A mood keeps its brows while the mouth moves; only a face without one gets brows from the
    // list.
    character_->SetBrows(HasMood() ? FaceOfCurrentMood().Brows : TalkingBrowStates[expressionIndex]);
    character_->SetMouth(MouthWhileTalking(expressionIndex));
    co_await Seconds{kTalkingPauses[pauseIndex % kTalkingPauses.size()]};
    ++pauseIndex;
  }
  // Runs as part of the same routine, so stopping `talking_` ends the variations too.
  co_await VaryFaceUntilMoodEnds(/*delaySeconds=*/0);
}

// Lets the face alternate between two similar expressions until the mood ends. This routine stops earlier if
// the character speaks again or is spoken to.
Routine CharacterFacialExpressions::VaryFaceUntilMoodEnds(double delaySeconds) {
  // Worked out anew at each use, so that a mood that changes during a wait shows in the next step.
  const auto softenedFace = [this] { return SoftenExpression(FaceOfCurrentMood()); };
  const auto isMoodStillFelt = [this] { return GameClock().IsInFuture(feltMoodEnds_); };
  const auto showBrowsAndMouth = [this](const MoodFace& face) {
    character_->SetBrows(face.Brows);
    character_->SetMouth(face.Mouth);
  };
  co_await Seconds{delaySeconds};
  ShowEyes(softenedFace().Eyes);
  showBrowsAndMouth(softenedFace());
  co_await Seconds{RandomDuration(kPauseBetweenVariations)};
  while (isMoodStillFelt()) {
    // Varies the softened face itself and not the last variation, so the changes don't add up.
    showBrowsAndMouth(VaryFace(softenedFace()));
    co_await Seconds{RandomDuration(kVariationSeconds)};
    // Each round ends on the softened face, so that is what stays when the loop ends.
    showBrowsAndMouth(softenedFace());
    co_await Seconds{RandomDuration(kPauseBetweenVariations)};
  }
}

}  // namespace Vantorel::Museum
