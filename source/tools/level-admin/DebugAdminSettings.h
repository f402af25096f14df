#pragma once

#include "engine/canvas/Button.h"
#include "hidden-object/core/state/PlayMode.h"
#include "hidden-object/presentation/popups/PopUp.h"
#include "tools/level-admin/AdminValues.h"

namespace Tools::DebugAdmin {

// The developers' panel over a level, which stands still meanwhile; a long press on the title of the level's
// settings opens it. Branches and outside services have their own components beside it.
class DebugAdminSettings : public Engine::Widget, public HiddenObject::PopUp {
 public:
  Engine::Ref<Engine::Button> adminTab, infoTab;
  Engine::Ref<Engine::RectNode> adminPage, infoPage, rows;
  Engine::Ref<Engine::Text> buildTxt, trackTxt, playModeTxt, quickSolveTxt, infoTxt;
  std::vector<HiddenObject::PowerUpType> boosters;  // three
  FIELDS(adminTab, infoTab, adminPage, infoPage, rows, buildTxt, trackTxt, playModeTxt, quickSolveTxt,
         infoTxt, boosters)
  METHODS(ShowAdmin, ShowInfo, CopyInfo, LoadLevel, PreviousPlayMode, NextPlayMode, ReloadWithPlayMode,
          ToggleQuickSolve, ForceDEVBranch, TuneHunt, TuneEffect, GoBack, Close)

  void Open(const Request& request) override { settingsPanel_ = request.settingsPanel; }
  void onIntValUpdated(ROWType type, int val, const std::function<void()>& confirm = {});

  void ShowAdmin() { ShowTab(true); }
  void ShowInfo() { ShowTab(false); }
  void CopyInfo();

  // Both do nothing while the level's row holds no number.
  void LoadLevel();
  void ReloadWithPlayMode();
  void PreviousPlayMode() { SelectPlayMode(playModeIDX_ - 1); }
  void NextPlayMode() { SelectPlayMode(playModeIDX_ + 1); }
  void ToggleQuickSolve();
  void ForceDEVBranch();

  void TuneHunt();
  void TuneEffect();
  // Closes, unless the back key is meant for something that is being typed.
  void GoBack();
  void Close() { Self().Destroy(); }

 private:
  void OnStart() override;
  void MakeRows();
  void ShowTab(bool adminMode);
  void SelectPlayMode(int index);
  void ShowQuickSolve();

  std::vector<AdminValue> values_;
  Engine::Ref<InputRow> levelRow_;
  int playModeIDX_ = 0;
  HiddenObject::PlayMode selectedPlayMode_ = HiddenObject::PlayMode::NORMAL;
  Engine::Ref<Engine::Component> settingsPanel_;
};

}  // namespace Tools::DebugAdmin
