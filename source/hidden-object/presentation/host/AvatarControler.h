#pragma once

#include "engine/base/Maths.h"
#include "engine/motion/Motion.h"
#include "engine/scene/Shared.h"

namespace Engine {
class Node;
}

namespace HiddenObject {

class Armature;

// Voru, the host: she slides in from an edge of the screen, talks, claps or looks sad, and slides out again.
// Her voice is the AudioManager's.
//
//   Shared<AvatarControler>().SlideIn(Pos::BOTTOM_LEFT, Seq::HAPPY);
class AvatarControler : public Engine::Object {
 public:
  // LEVEL_COMPLETE is the bottom left too, but on a narrow screen she makes room there for a level's panel.
  enum class Pos { BOTTOM_LEFT, BOTTOM_RIGHT, GUESS_PANEL_LEFT, LEVEL_COMPLETE };
  enum class Seq { TALKING, HAPPY, SAD };

  static constexpr char ANIM_Idle[] = "Idle", ANIM_RaiseFiner[] = "RaiseFinger", ANIM_Talking[] = "Talking",
                        ANIM_GoingBack[] = "GoingBack", ANIM_Clapping[] = "clapping", ANIM_Sad[] = "sad";
  static constexpr double slide_in_speed = 0.4, slide_out_speed = 0.3;

  static AvatarControler& Instance() { return Engine::Shared<AvatarControler>(); }
  AvatarControler();

  // She talks from her arrival until that many seconds after the call; a negative time lets her talk on.
  void SlideIn(Pos where, Seq what, float stopTalkingAfterSec = -1);
  void SlideOut();
  // On the tray, without a slide; she leaves by herself.
  void ShowShortClap();
  // Shows or hides her at once.
  void ToggleAvatar(bool on);
  // Out of sight, while something lies over what she stands beside.
  void StepAside(bool aside);
  // For a screen that would cover her; it holds until she is hidden.
  void StandInFrontOf(const Engine::Node& node);
  // Also while she is on her way there.
  bool StandsAt(Pos where) const { return staying_ && pos == where; }

  // With 0 she talks until she is told to stop.
  void StartTalking(float stopTalkingAfterSec);
  void stopTalking();
  void playShortClapThenTalk();
  void PlayIdle();
  const Armature& arm() const { return *arm_; }

  // Where she is at present, in units of a hidden-object canvas from its bottom left.
  Pos pos = Pos::BOTTOM_LEFT;
  float realWid = 0, realHei = 0;
  Engine::Vec2 startPos{0, 0}, targetPos{0, 0};

 private:
  void position(Pos where);
  void Place(float progress);
  Engine::Motion Slide(float to, double seconds, Engine::Ease ease);
  void playSeq(Seq seq);
  void Later(double seconds, std::function<void()> call);

  Engine::Ref<Armature> arm_;
  int ownOrder_ = 0;
  float progress_ = 0;  // from startPos to targetPos
  bool staying_ = false;
  Engine::Motion moveTween_, later_;
};

}  // namespace HiddenObject
