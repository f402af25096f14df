#pragma once

#include "engine/canvas/Widget.h"
#include "hidden-object/core/state/Hold.h"
#include "hidden-object/presentation/panels/DisabledClone.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

// A panel over a backdrop that scales in when it starts, holds the level still while it is there, closes once
// and reports once. Derive from it, or put it beside a component of your own. "hidden-object/popups/alert" is
// the template to follow: a root as large as the screen, a backdrop and a "hidden-object/panels/frame".
class ModalPanel : public Engine::Widget {
 public:
  // Which flag of GameSO it holds. Without one it still has the player: it is a question over something else.
  enum class Holds { Nothing, PopUp, Panel, Store };

  Engine::Ref<Engine::RectNode> panel;
  Engine::Ref<DisabledClone> backdrop;  // optional
  // No time means at once.
  double inSeconds = 0.35, outSeconds = 0.4, outDelay = 0;
  // With this the backdrop fades by itself, that long after the closing has begun, and the panel is gone only
  // then.
  std::optional<double> backdropOutDelay;
  bool fadesOut = false;
  bool backdropCloses = true;
  // Played as it comes and as it goes, the latter with a click: its buttons need none of their own.
  std::optional<AudioManager::PANELS> soundIn = AudioManager::PANELS::POPUP_APPEAR,
                                      soundOut = AudioManager::PANELS::POPUP_DISAPEAR;
  Holds holds = Holds::PopUp;
  FIELDS(panel, backdrop, inSeconds, outSeconds, outDelay, backdropOutDelay, fadesOut, backdropCloses,
         soundIn, soundOut, holds)

  // Takes no more taps, scales out, destroys this node, and then runs `report` and `onClosed`. Only the first
  // call counts. Since the panel is gone by then, `report` must not use it.
  void AnimateOut(Action report = {});
  // The same, but it stays as it is until the transition overlay has covered the screen.
  void CloseBehindTransition(Action report);
  bool closingDown() const { return closingDown_; }

  // What the backdrop and a close button do.
  virtual void Dismiss() { AnimateOut(); }
  METHODS(Dismiss)

  Action onClosed;

 protected:
  // Who overrides these calls them too.
  void OnCreate() override;
  void OnStart() override;
  // It has scaled in.
  virtual void OnShown() {}

 private:
  Zelbrook::Vtui::Asker AskerOf() const;
  bool BeginClosing();
  void ScaleOut(const Action& report);
  void Finish(const Action& report);

  Engine::Ref<AudioManager> audio_ = AudioManager::Instance();
  Engine::Vec2 fullScale_{1, 1};
  Engine::Motion tween_;
  bool closingDown_ = false;
};

ENUM_NAMES(ModalPanel::Holds, Nothing, PopUp, Panel, Store)

}  // namespace HiddenObject
