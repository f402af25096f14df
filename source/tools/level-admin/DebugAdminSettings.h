#pragma once

#include "engine/canvas/Button.h"
#include "hidden-object/core/state/PlayMode.h"
#include "hidden-object/presentation/popups/PopUp.h"
#include "tools/level-admin/AdminValues.h"

namespace Tools::DebugAdmin {

// The developers' admin panel in a level. The level is paused while the panel is open. A long press on the
// title of the level's settings opens it. Some of its buttons are handled by two other components on the same
// node, BranchControls and ServiceControls.
class DebugAdminSettings : public Engine::Widget, public HiddenObject::PopUp {
 public:
  Engine::Ref<Engine::Button> adminTab, infoTab;
  Engine::Ref<Engine::RectNode> adminPage, infoPage, rows;
  Engine::Ref<Engine::Text> buildTxt, trackTxt, playModeTxt, quickSolveTxt, infoTxt;
  std::vector<HiddenObject::PowerUpType> boosters;  // the three boosters for the rows BOOSTER1 to BOOSTER3
  FIELDS(adminTab, infoTab, adminPage, infoPage, rows, buildTxt, trackTxt, playModeTxt, quickSolveTxt,
         infoTxt, boosters)
  METHODS(ShowAdmin, ShowInfo, CopyInfo, LoadLevel, PreviousPlayMode, NextPlayMode, ReloadWithPlayMode,
          ToggleQuickSolve, ForceDEVBranch, TuneHunt, TuneEffect, GoBack, Close)

  void Open(const Request& request) override { settingsPanel_ = request.settingsPanel; }
  void onIntValUpdated(ROWType changedRow, int newValue,
                       const std::function<void()>& flashRowToConfirm = nullptr);

  void ShowAdmin() { ShowAdminOrInfoTab(true); }
  void ShowInfo() { ShowAdminOrInfoTab(false); }
  void CopyInfo();

  // LoadLevel and ReloadWithPlayMode do nothing if the text in the row "Set Level" is not a number.
  void LoadLevel();
  void ReloadWithPlayMode();
  void PreviousPlayMode() { SelectPlayMode(playModeIDX_ - 1); }
  void NextPlayMode() { SelectPlayMode(playModeIDX_ + 1); }
  void ToggleQuickSolve();
  void ForceDEVBranch();

  void TuneHunt();
  void TuneEffect();
  // Handles the back key: closes the panel, unless a text field has the focus.
  void GoBack();
  void Close() { Self().Destroy(); }

 private:
  void OnStart() override;
  void AddRows();
  void ShowCurrentSettings();
  void ShowAdminOrInfoTab(bool showAdmin);
  void SelectPlayMode(int index);
  void UpdateQuickSolveLabel();

  std::vector<AdminValue> values_;
  Engine::Ref<InputRow> levelRow_;
  int playModeIDX_ = 0;
  HiddenObject::PlayMode selectedPlayMode_ = HiddenObject::PlayMode::NORMAL;
  Engine::Ref<Engine::Component> settingsPanel_;
};

}  // namespace Tools::DebugAdmin
