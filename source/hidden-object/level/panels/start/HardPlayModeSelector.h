#pragma once

#include "engine/canvas/Text.h"
#include "engine/scene/Template.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/panels/widgets/BtnActivatorToggle.h"
#include "hidden-object/level/rules/HardModeReel.h"

namespace HiddenObject {

// The reel that picks the mode of a hard level. The first spin is free, each further one costs an
// advertisement.
class HardPlayModeSelector : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<Engine::RectNode> viewport, selectedModeDisplay;
  std::shared_ptr<const Engine::Template> scrollLinePrefab;
  Engine::Ref<Engine::Text> toggleBtnTxt, instructions_txt, selectedModeDisplayTxt;
  Engine::Ref<BtnActivatorToggle> watchBtn;
  // With a result on the reel, the big button takes that, and the panel's own, which would drop it, steps
  // aside.
  Engine::Ref<Engine::RectNode> toggleBtn, resultButtons, playButton;
  FIELDS(toggleBtn, resultButtons, playButton, viewport, selectedModeDisplay, scrollLinePrefab, toggleBtnTxt,
         instructions_txt, selectedModeDisplayTxt, watchBtn)

  // Start, stop or continue, whichever is next.
  void Toggle();
  void WatchAd();
  METHODS(Toggle, WatchAd)

  Engine::Event<PlayMode> OnPlayModeSelected;

 private:
  enum class State { Waiting, Spinning, Stopped };

  void OnStart() override;
  void OnFrame() override;
  void Restore();
  void StartScrolling();
  void StopScrolling();
  void onContinue();
  void Enter(State state);
  void ShowLines();
  void ShowSelection();
  std::string FreeSpinKey() const { return "HasHadFreeSelection_Level_" + std::to_string(levelID_); }
  std::string SelectionKey() const { return "SelectedPlayMode_Level_" + std::to_string(levelID_); }

  int levelID_ = 0;
  State state_ = State::Waiting;
  std::optional<HardModeReel> reel_;
  PlayMode selectedPlayMode_ = PlayMode::NORMAL;
  std::vector<Engine::Ref<Engine::Text>> lines_;
  Engine::Motion fade_;
};

}  // namespace HiddenObject
