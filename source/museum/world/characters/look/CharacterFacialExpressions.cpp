#include "museum/world/characters/look/CharacterFacialExpressions.h"

#include "engine/base/Random.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Shared.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Shortest and longest times in seconds.
constexpr Vec2 kBetweenBlinks{2.5f, 5}, kBeforeFirstWander{5, 10}, kBetweenWanders{5, 15},
    kOfALook{1.5f, 2.5f}, kBetweenStirs{0.9f, 1.6f}, kOfAStir{0.6f, 1.1f};
constexpr double kBlinkSeconds = 0.15;
constexpr int kFewestLooks = 2, kMostLooks = 3;
constexpr std::array kTalkingPauses{0.1, 0.1, 0.1, 0.2, 0.3, 0.3, 0.1, 0.1, 0.2, 0.1,
                                    0.1, 0.1, 0.2, 0.1, 0.1, 0.1, 0.1, 0.2, 0.3};

double Draw(Vec2 range) {
  return Shared<Random>().Between(range.x, range.y);
}

size_t DrawIndex(size_t count) {
  return Shared<Random>().Below(static_cast<int>(count));
}

// Returns a slight variation of the face: a wide smile becomes smaller, and the brows rise or fall a little.
MoodFace Stirred(MoodFace face) {
  static const std::map<BrowState, BrowState> kBrows{{BrowState::Normal, BrowState::Neutral2},
                                                     {BrowState::Neutral2, BrowState::Normal},
                                                     {BrowState::Concern1, BrowState::GentleSad},
                                                     {BrowState::GentleSad, BrowState::Concern1},
                                                     {BrowState::OneRaised, BrowState::Neutral1}};
  if (const auto brows = kBrows.find(face.Brows); brows != kBrows.end()) face.Brows = brows->second;
  if (face.Mouth == MouthState::WideSmile) face.Mouth = MouthState::Normal;
  return face;
}

// Returns the face without wide eyes and without a wide open mouth, which a character shows only for a
// moment.
MoodFace Relaxed(MoodFace face) {
  if (face.Eyes == EyeState::Surprise) face.Eyes = EyeState::Normal;
  if (face.Mouth == MouthState::OpenWide2) face.Mouth = MouthState::Pursed;
  return face;
}

bool RunsOut(double& secondsLeft, Vec2 nextWait) {
  secondsLeft -= GameClock().delta;
  if (secondsLeft > 0) return false;
  secondsLeft = Draw(nextWait);
  return true;
}

// Returns null if there is no such mood, or if it has no face.
const Mood* MoodCalled(const std::string& name) {
  const Mood* mood = Mood::Find(name);
  return mood && mood->face ? mood : nullptr;
}

}  // namespace

void CharacterFacialExpressions::OnCreate() {
  character_ = Self().GetInParents<CharacterLook>();
  auto* animator = Self().Get<Animator>();
  if (!animator) return;
  animator->onEnter.Subscribe(*this, [this, animator](const std::string& state) {
    const bool isReaction = state != animator->CurrentState();
    const auto face = Faces.find(state);
    const Mood* mood = face == Faces.end() ? nullptr : MoodCalled(face->second);
    if (isReaction) {
      if (ShowsFeelings && IsActiveAndEnabled()) StartRoutine(React(mood));
    } else if (std::exchange(mood_, mood) != mood) {
      Rest();
    }
  });
}

Routine CharacterFacialExpressions::React(const Mood* mood) {
  constexpr double kSecondsToTakeItIn = 0.5;
  co_await Seconds{kSecondsToTakeItIn};
  if (std::exchange(reaction_, mood) != mood && !mood_) Rest();
}

void CharacterFacialExpressions::RunTalk(float duration) {
  talking_.Stop();
  if (IsActiveAndEnabled()) talking_ = StartRoutine(Talk(duration));
}

void CharacterFacialExpressions::Feel(const std::string& mood) {
  constexpr double kSeconds = 25;
  const Mood* feeling = ShowsFeelings ? MoodCalled(mood) : nullptr;
  feelsUntil_ = GameClock().now + kSeconds;
  if (std::exchange(feeling_, feeling) != feeling) Rest();
}

void CharacterFacialExpressions::Listen(const std::string& mood) {
  constexpr double kSecondsInFull = 1.8;
  talking_.Stop();
  mood_ = nullptr;
  Feel(mood);
  Rest();
  if (IsActiveAndEnabled()) talking_ = StartRoutine(Relax(kSecondsInFull));
}

void CharacterFacialExpressions::OnStart() {
  nextBlink_ = Draw(kBetweenBlinks);
  nextEyeMovement_ = Draw(kBeforeFirstWander);
  Rest();
}

void CharacterFacialExpressions::OnDisable() {
  reaction_ = nullptr;
  if (character_) Rest();
}

void CharacterFacialExpressions::OnFrame() {
  if (feeling_ && !GameClock().IsBefore(feelsUntil_)) Feel("");
  if (RunsOut(nextBlink_, kBetweenBlinks)) StartRoutine(Blink());
  if (EnableEyeWandering && RunsOut(nextEyeMovement_, kBetweenWanders)) StartRoutine(EyesWander());
}

MoodFace CharacterFacialExpressions::RestingFace() const {
  if (const Mood* mood = mood_ ? mood_ : feeling_) return *mood->face;
  if (reaction_) return {reaction_->face->Eyes, reaction_->face->Brows, RestingMouthState};
  return {RestingEyeState, RestingBrowState, RestingMouthState};
}

void CharacterFacialExpressions::Rest() {
  const MoodFace face = RestingFace();
  blinking_ = false;
  Look(face.Eyes);
  character_->SetBrows(face.Brows);
  character_->SetMouth(face.Mouth);
}

void CharacterFacialExpressions::Look(EyeState state) {
  currentEyeState_ = state;
  if (!blinking_) character_->SetEyes(state);
}

Routine CharacterFacialExpressions::Blink() {
  blinking_ = true;
  character_->SetEyes(EyeState::Blink);
  co_await Seconds{kBlinkSeconds};
  blinking_ = false;
  Look(currentEyeState_);
}

Routine CharacterFacialExpressions::EyesWander() {
  if (WanderEyeStates.empty()) co_return;
  for (int looks = Shared<Random>().Between(kFewestLooks, kMostLooks + 1); looks > 0; --looks) {
    if (!mood_ && RestingFace().Eyes == RestingEyeState) Look(Shared<Random>().Pick(WanderEyeStates));
    co_await Seconds{Draw(kOfALook)};
  }
  Look(Relaxed(RestingFace()).Eyes);
}

// Returns the next mouth while the character talks. TalkingMouthStates suits only the usual mood, so happy,
// gentle and grave faces have mouths of their own.
MouthState CharacterFacialExpressions::MouthWhileTalking(size_t pair) const {
  constexpr std::array kHappy{MouthState::WideSmile, MouthState::OpenNeutral2, MouthState::WideSmile,
                              MouthState::OpenNeutral1};
  constexpr std::array kGentle{MouthState::Normal, MouthState::OpenNeutral1};
  const MouthState ownMouth = RestingFace().Mouth;
  if (ownMouth == MouthState::WideSmile) return kHappy[pair % kHappy.size()];
  if (!mood_ && !feeling_) return TalkingMouthStates[pair];
  if (ownMouth == MouthState::Normal) return kGentle[pair % kGentle.size()];
  const std::array grave{ownMouth, MouthState::Pursed, ownMouth, MouthState::SmallSad};
  return grave[pair % grave.size()];
}

Routine CharacterFacialExpressions::Talk(float duration) {
  const double end = GameClock().now + duration;
  const size_t pairs = std::min(TalkingMouthStates.size(), TalkingBrowStates.size());
  for (size_t pause = DrawIndex(kTalkingPauses.size()); pairs > 0 && GameClock().IsBefore(end); ++pause) {
    const size_t pair = DrawIndex(pairs);
    character_->SetBrows(mood_ || feeling_ ? RestingFace().Brows : TalkingBrowStates[pair]);
    character_->SetMouth(MouthWhileTalking(pair));
    co_await Seconds{kTalkingPauses[pause % kTalkingPauses.size()]};
  }
  co_await Relax(0);
}

// Lets the face alternate between two similar expressions until the mood ends. Another spoken line stops this
// routine earlier.
Routine CharacterFacialExpressions::Relax(double seconds) {
  co_await Seconds{seconds};
  Look(Relaxed(RestingFace()).Eyes);
  for (bool stirs = false; !stirs || GameClock().IsBefore(feelsUntil_); stirs = !stirs) {
    const MoodFace relaxed = Relaxed(RestingFace()), face = stirs ? Stirred(relaxed) : relaxed;
    character_->SetBrows(face.Brows);
    character_->SetMouth(face.Mouth);
    co_await Seconds{Draw(stirs ? kOfAStir : kBetweenStirs)};
  }
}

}  // namespace Vantorel::Museum
