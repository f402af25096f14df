#pragma once

#include "engine/routines/Routine.h"
#include "museum/world/characters/look/CharacterLook.h"
#include "museum/world/characters/look/Moods.h"

namespace Vantorel::Museum {

// Animates the face of a character: the eyes blink and wander, and mouth and brows move while the character
// talks.
class CharacterFacialExpressions : public Engine::Component {
 public:
  EyeState RestingEyeState = EyeState::Normal;
  MouthState RestingMouthState = MouthState::Normal;
  BrowState RestingBrowState = BrowState::Normal;
  bool EnableEyeWandering = true;
  std::vector<EyeState> WanderEyeStates{EyeState::LookDown1, EyeState::LookDown2,  EyeState::LookLeft1,
                                        EyeState::LookLeft2, EyeState::LookRight1, EyeState::LookRight2,
                                        EyeState::LookUp1,   EyeState::LookUp2};
  // While the character talks and has no mood, each mouth is shown with the brows at the same index. If
  // RestingMouthState is WideSmile, the character smiles while talking, and these mouths aren't used.
  std::vector<MouthState> TalkingMouthStates{
      MouthState::Normal,       MouthState::Normal,       MouthState::Normal,       MouthState::Normal,
      MouthState::Pursed,       MouthState::OpenNeutral1, MouthState::OpenNeutral1, MouthState::OpenNeutral2,
      MouthState::OpenNeutral2, MouthState::OpenNeutral3, MouthState::OpenNeutral3, MouthState::OpenWide1};
  std::vector<BrowState> TalkingBrowStates{
      BrowState::Normal,   BrowState::Normal,   BrowState::Normal,   BrowState::Normal,
      BrowState::Normal,   BrowState::Normal,   BrowState::Neutral1, BrowState::Neutral1,
      BrowState::Neutral2, BrowState::Neutral1, BrowState::Neutral2, BrowState::FurrowedRaised};
  // The moods that the face shows during animations. The keys are names of the animator's states, and the
  // values are names of moods. Entries for the animations in the component Acts are added automatically.
  //
  // Additional layers of the animator play small animations, such as nodding or reading a book, on top of the
  // main animation. Their moods change only the eyes and brows, and only while the character has no other
  // mood.
  std::map<std::string, std::string> Faces;
  // If false, the face shows a mood only during animations of the whole body, such as clapping. The function
  // Feel, and small animations such as nodding, then have no effect on the face.
  bool ShowsFeelings = true;
  FIELDS(RestingEyeState, RestingMouthState, RestingBrowState, EnableEyeWandering, WanderEyeStates,
         TalkingMouthStates, TalkingBrowStates, Faces, ShowsFeelings)

  void RunTalk(float duration);
  void BlinkNow() { nextBlink_ = 0; }
  // Shows the mood on the character's face for 25 seconds. While the current animation has a mood of its own,
  // the face shows that mood instead. The character's previous mood ends, even if the new one has no facial
  // expression or its name is empty.
  void Feel(const std::string& mood);
  std::string CurrentMood() const { return feltMood_ ? feltMood_->name : ""; }
  // Called when another character begins to speak. Stops the mouth movements of this character, and shows the
  // given mood on its face. If this character is still playing a gesture, the face no longer shows the mood
  // of that gesture.
  void Listen(const std::string& moodWhileListening);

 private:
  void OnCreate() override;
  void OnStart() override;
  // Resets the face, because hiding the museum may end the routines in the middle of a blink.
  void OnDisable() override;
  void OnFrame() override;

  // Returns whether the character feels a mood or its whole-body animation has one. The moods of small
  // animations, such as a listener's nod, don't count.
  bool HasMood() const { return animationMood_ || feltMood_; }
  MoodFace FaceOfCurrentMood() const;
  MouthState MouthWhileTalking(size_t expressionIndex) const;
  void ShowFaceOfCurrentMood();
  void ShowEyes(EyeState state);
  // Shows the mood that belongs to an animation. `isReactionOfListener` is false for animations of the whole
  // body. It is true for small animations that are played on top of them, such as a listener's nod.
  void ShowFaceForAnimation(const std::string& animation, bool isReactionOfListener);
  Engine::Routine ShowReactionMood(const Mood* mood);
  Engine::Routine Blink();
  Engine::Routine EyesWander();
  Engine::Routine Talk(float duration);
  Engine::Routine VaryFaceUntilMoodEnds(double delaySeconds);

  Engine::Ref<CharacterLook> character_;
  const Mood *animationMood_ = nullptr, *reactionMood_ = nullptr, *feltMood_ = nullptr;
  double feltMoodEnds_ = 0;
  Engine::RoutineHandle talking_;
  EyeState currentEyeState_ = EyeState::Normal;
  bool blinking_ = false;
  double nextBlink_ = 0, nextEyeMovement_ = 0;  // seconds until they begin
};

}  // namespace Vantorel::Museum
