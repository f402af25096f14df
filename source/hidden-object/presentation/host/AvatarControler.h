#pragma once

#include "engine/base/Maths.h"
#include "engine/motion/Motion.h"
#include "engine/scene/Shared.h"

namespace Engine {
class Node;
}

namespace HiddenObject {

class Armature;

// Controls the host, Voru, who explains the game in tutorials. The character slides in from an edge of the
// screen, talks, claps or looks sad, and slides out again. AudioManager plays the voice.
//
//   Shared<AvatarControler>().SlideIn(Pos::BOTTOM_LEFT, Seq::HAPPY);
class AvatarControler : public Engine::Object {
 public:
  // LEVEL_COMPLETE is also at the bottom left. On a narrow screen, the character is smaller there, to leave
  // space for the panel that shows the level's result.
  enum class Pos { BOTTOM_LEFT, BOTTOM_RIGHT, GUESS_PANEL_LEFT, LEVEL_COMPLETE };
  enum class Seq { TALKING, HAPPY, SAD };

  static constexpr char ANIM_Idle[] = "Idle", ANIM_RaiseFiner[] = "RaiseFinger", ANIM_Talking[] = "Talking",
                        ANIM_GoingBack[] = "GoingBack", ANIM_Clapping[] = "clapping", ANIM_Sad[] = "sad";
  static constexpr double slide_in_speed = 0.4, slide_out_speed = 0.3;

  static AvatarControler& Instance() { return Engine::Shared<AvatarControler>(); }
  AvatarControler();

  // Lets the character slide in. With TALKING, the character starts to talk on arrival and stops
  // `stopTalkingAfterSec` seconds after this call. If the value is negative, the character talks until
  // stopTalking is called.
  void SlideIn(Pos placeOnScreen, Seq animation, float stopTalkingAfterSec = -1);
  void SlideOut();
  // Shows the character for a short time, without sliding in. The character claps, and stands on the bar that
  // shows the things to find.
  void ShowShortClap();
  // Shows or hides the character at once, without an animation.
  void ToggleAvatar(bool on);
  // Hides the character until SetTemporarilyHidden(false) is called, for example while a store is open.
  void SetTemporarilyHidden(bool hidden);
  // Draws the character in front of this node, until the character disappears.
  void DrawInFrontOf(const Engine::Node& node);
  // Returns whether the character is at this position or still sliding there.
  bool IsAt(Pos placeOnScreen) const { return isPresent_ && pos == placeOnScreen; }

  // With 0 or a negative value, the character talks until stopTalking is called.
  void StartTalking(float stopTalkingAfterSec);
  void stopTalking();
  void playShortClapThenTalk();
  void PlayIdle();
  const Armature& arm() const { return *character_; }

  // The character's place and size on the screen. The character slides in from `startPos`, which is outside
  // the screen, to `targetPos`. Both positions are measured from the bottom left corner of the screen, in
  // canvas units. These units are scaled with the window.
  Pos pos = Pos::BOTTOM_LEFT;
  float realWid = 0, realHei = 0;
  Engine::Vec2 startPos{0, 0}, targetPos{0, 0};

 private:
  void StopCharacterAndRestoreDrawOrder();
  void ScaleAndMoveCharacterTo(Pos placeOnScreen);
  void UpdateStartAndTargetPosition();
  float CharacterScaleAt(Pos placeOnScreen) const;
  void SetSlideProgress(float progress);
  Engine::Motion AnimateSlideProgress(float endProgress, double seconds, Engine::Ease ease);
  void playSeq(Seq animation);
  void StartTalkingIfIdle();
  void ScheduleNextAnimation(double delaySeconds, std::function<void()> startAnimation);

  Engine::Ref<Armature> character_;
  int normalDrawOrder_ = 0;
  float progress_ = 0;  // 0 at startPos, 1 at targetPos
  bool isPresent_ = false;
  Engine::Motion moveTween_, delayedCall_;
};

}  // namespace HiddenObject
