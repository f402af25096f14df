#pragma once

#include "engine/routines/Routine.h"
#include "museum/world/characters/look/CharacterLook.h"
#include "museum/world/characters/look/Moods.h"

namespace Vantorel::Museum {

// Keeps the face of the character on its node alive: she blinks, lets her eyes wander, and talks.
class CharacterFacialExpressions : public Engine::Component {
 public:
  EyeState RestingEyeState = EyeState::Normal;
  MouthState RestingMouthState = MouthState::Normal;
  BrowState RestingBrowState = BrowState::Normal;
  bool EnableEyeWandering = true;
  std::vector<EyeState> WanderEyeStates{EyeState::LookDown1, EyeState::LookDown2,  EyeState::LookLeft1,
                                        EyeState::LookLeft2, EyeState::LookRight1, EyeState::LookRight2,
                                        EyeState::LookUp1,   EyeState::LookUp2};
  // While she talks, a mouth is shown with the brows at the same index.
  std::vector<MouthState> TalkingMouthStates{
      MouthState::Normal,       MouthState::Normal,       MouthState::Normal,       MouthState::Normal,
      MouthState::Pursed,       MouthState::OpenNeutral1, MouthState::OpenNeutral1, MouthState::OpenNeutral2,
      MouthState::OpenNeutral2, MouthState::OpenNeutral3, MouthState::OpenNeutral3, MouthState::OpenWide1};
  std::vector<BrowState> TalkingBrowStates{
      BrowState::Normal,   BrowState::Normal,   BrowState::Normal,   BrowState::Normal,
      BrowState::Normal,   BrowState::Normal,   BrowState::Neutral1, BrowState::Neutral1,
      BrowState::Neutral2, BrowState::Neutral1, BrowState::Neutral2, BrowState::FurrowedRaised};
  // The moods that she shows in some states of the animator beside it; her acts add theirs. She also talks
  // with the brows of that mood. In the animator's layers are her answers to what she hears: only her eyes
  // and brows show those moods, and only while she feels nothing else, for her portrait doesn't change
  // either.
  std::map<std::string, std::string> Faces;
  bool ShowsFeelings = true;  // else nothing that is said moves her face
  FIELDS(RestingEyeState, RestingMouthState, RestingBrowState, EnableEyeWandering, WanderEyeStates,
         TalkingMouthStates, TalkingBrowStates, Faces, ShowsFeelings)

  void RunTalk(float duration);
  void BlinkNow() { nextBlink_ = 0; }
  // Has her show that mood while she is at rest, for a while. A name without a face ends the mood before.
  void Feel(const std::string& mood);
  std::string Feeling() const { return feeling_ ? feeling_->name : ""; }
  // Has her feel it while somebody else speaks: her mouth stops, and her gesture goes on without its face.
  void Listen(const std::string& mood);

 private:
  void OnCreate() override;
  void OnStart() override;
  // Puts her face to rest, since hiding the museum may end the routines in the middle of a blink.
  void OnDisable() override;
  void OnFrame() override;

  MoodFace RestingFace() const;
  MouthState MouthWhileTalking(size_t pair) const;
  void Rest();
  void Look(EyeState state);
  Engine::Routine React(const Mood* mood);
  Engine::Routine Blink();
  Engine::Routine EyesWander();
  Engine::Routine Talk(float duration);
  Engine::Routine Relax(double seconds);

  Engine::Ref<CharacterLook> character_;
  const Mood *mood_ = nullptr, *reaction_ = nullptr, *feeling_ = nullptr;
  double feelsUntil_ = 0;
  Engine::RoutineHandle talking_;
  EyeState currentEyeState_ = EyeState::Normal;
  bool blinking_ = false;
  double nextBlink_ = 0, nextEyeMovement_ = 0;  // seconds until then
};

}  // namespace Vantorel::Museum
