#pragma once

#include "engine/canvas/Widget.h"
#include "hidden-object/core/state/PlayerActivityFlag.h"
#include "hidden-object/presentation/panels/DisabledClone.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

// A panel in front of a backdrop. It grows to its full size when it opens, and usually pauses the level until
// it is closed. To create a panel, derive a class from this one. Or give the panel's node two components:
// this one, and one of your own. Use the template "hidden-object/popups/alert" as a model: its root is as
// large as the screen and contains a backdrop and a "hidden-object/panels/frame".
class ModalPanel : public Engine::Widget {
 public:
  // The flag that is set while the panel exists. The flags are members of GameSO, the shared state of a
  // level, and each of them pauses the level. `Nothing` sets no flag. Use it for a question that appears in
  // front of another window, such as whether to quit.
  enum class Holds { Nothing, PopUp, Panel, Store };

  Engine::Ref<Engine::RectNode> panel;
  Engine::Ref<DisabledClone> backdrop;  // optional
  // Seconds for growing and shrinking, and the delay before the panel shrinks. With 0 seconds the panel
  // appears or disappears at once.
  double inSeconds = 0.35, outSeconds = 0.4, outDelay = 0;
  // Seconds from the start of closing until the backdrop begins to fade. If this is set, the panel is
  // destroyed when the backdrop has faded out. Otherwise the backdrop fades while the panel shrinks.
  std::optional<double> backdropOutDelay;
  bool fadesOut = false;
  bool backdropCloses = true;
  // The sounds for opening and closing. A click is played together with `soundOut`, so the panel's buttons
  // need no sound of their own.
  std::optional<AudioManager::PANELS> soundIn = AudioManager::PANELS::POPUP_APPEAR,
                                      soundOut = AudioManager::PANELS::POPUP_DISAPEAR;
  Holds holds = Holds::PopUp;
  FIELDS(panel, backdrop, inSeconds, outSeconds, outDelay, backdropOutDelay, fadesOut, backdropCloses,
         soundIn, soundOut, holds)

  // Closes the panel: blocks its buttons, shrinks it, destroys its node, and then calls `onDone` and
  // `onClosed`. Only the first call has an effect. `onDone` must not use the panel, because the node is
  // already destroyed.
  void AnimateOut(Action onDone = {});
  // Closes the panel without an animation of its own: it stays visible until the transition overlay covers
  // the screen.
  void CloseBehindTransition(Action onDone);
  bool closingDown() const { return closingDown_; }

  // Called for a tap on the backdrop or on the close button.
  virtual void Dismiss() { AnimateOut(); }
  METHODS(Dismiss)

  Action onClosed;

 protected:
  // A class that overrides OnCreate or OnStart must also call the function of this class.
  void OnCreate() override;
  void OnStart() override;
  // Called when the panel has reached its full size.
  virtual void OnShown() {}

 private:
  Zelbrook::Vtui::PlayerActivity PlayerActivityWhileOpen() const;
  bool TryBeginClosing();
  void ScaleOut(const Action& onDone);
  void DestroyAndCallBack(const Action& onDone);

  Engine::Ref<AudioManager> audio_ = AudioManager::Instance();
  Engine::Vec2 normalScale_{1, 1};
  Engine::Motion tween_;
  bool closingDown_ = false;
};

ENUM_NAMES(ModalPanel::Holds, Nothing, PopUp, Panel, Store)

}  // namespace HiddenObject
