/*
 * Runs the admin window over a level: one tab edits numbers of the game and reloads the level, the
 * other shows information for bug reports. OnStart() builds the rows from the list of admin
 * values, and each edit comes back through onIntValUpdated(), which calls the matching setter.
 * Changes of level or play mode take effect when LoadLevel() reloads the scene and closes the
 * window.
 */
#include "tools/level-admin/DebugAdminSettings.h"

#include "engine/application/Version.h"
#include "engine/canvas/Image.h"
#include "engine/input/Clipboard.h"
#include "engine/scene/Template.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/Music.h"
#include "hidden-object/level/HOGGame.h"
#include "hidden-object/level/hud/SettingsCoreGame.h"
#include "tools/level-admin/GameInformation.h"
#include "tools/level-tuning/HuntConfigPanel.h"
#include "tools/level-tuning/LocalLevelDatabase.h"
#include "tools/level-tuning/SFXConfigPanel.h"

namespace Tools::DebugAdmin {

using namespace Engine;
using namespace HiddenObject;

namespace {

using enum PlayMode;
constexpr std::array playModes{TEXT,  SHADOW, MIRROR, UPSIDE_DOWN, BACKWARD, ANAGRAM,
                               MIXED, SWITCH, HUNT,   NIGHT,       RACE,     INVISIBLE_INK};

const Color kSelectedLabel{0.949f, 0.722f, 0.055f, 1}, kOtherLabel{0.74f, 0.55f, 0.13f, 0.5f};
const Color kSelectedTab{0.8196f, 0.6039f, 0.1176f, 0.47f}, kOtherTab = kSelectedTab.WithAlpha(0.2f);

// The selected tab can't be clicked, as its page is already open.
void ShowTabSelected(Button& tab, bool shown) {
  tab.SetInteractable(!shown);
  tab.Self().Get<Image>()->SetColor(shown ? kSelectedTab : kOtherTab);
  tab.Self().GetInChildren<Text>()->SetColor(shown ? kSelectedLabel : kOtherLabel);
}

void PauseLevelWhileOpen(DebugAdminSettings& window) {
  Shared<GameSO>().showingPopUp.SetFor(window);
}

}  // namespace

void DebugAdminSettings::OnStart() {
  PauseLevelWhileOpen(*this);
  FillEmptyLocalLevelDatabase();
  AddRows();
  ShowCurrentSettings();
  // The cast gives null if there is no such panel, and then nothing is animated.
  if (auto* settings = dynamic_cast<SettingsCoreGame*>(settingsPanel_.Get())) settings->AnimateOut();
  ShowAdmin();
  infoTxt->SetText(DescribeGameForBugReport());
}

void DebugAdminSettings::ShowCurrentSettings() {
  const PlayMode mode = AssetsManager::Instance().currentPlayMode;
  playModeIDX_ = static_cast<int>(mode);
  playModeTxt->SetText(EnumText(mode));
  trackTxt->SetPlainText("Level track: " + Shared<Music>().gameTrack);
  buildTxt->SetText(fmt::format("Build: {}", AppVersion()));
  UpdateQuickSolveLabel();
}

void DebugAdminSettings::AddRows() {
  // Stored in a member because onIntValUpdated() searches it later. The rows receive the numbers
  // as they are now.
  values_ = ListValuesOfAdminPanel(boosters);
  for (const AdminValue& value : values_) {
    auto& row = Template::Load("tools/input-row")->Copy<InputRow>(*rows);
    row.Self().name = value.label;
    row.init(value.label, value.get(), std::bind_front(&DebugAdminSettings::onIntValUpdated, this),
             value.type);
    if (value.type == ROWType::LEVEL) levelRow_ = row;
  }
}

void DebugAdminSettings::onIntValUpdated(ROWType changedRow, int newValue,
                                         const std::function<void()>& flashRowToConfirm) {
  // The result is used without a check for the end, so only types that are in `values_` may be
  // passed. LoadLevel() passes no function to flash the row.
  std::ranges::find(values_, changedRow, &AdminValue::type)->set(newValue);
  if (flashRowToConfirm) flashRowToConfirm();
}

void DebugAdminSettings::ShowAdminOrInfoTab(bool showAdmin) {
  adminPage->SetActive(showAdmin);
  infoPage->SetActive(!showAdmin);
  ShowTabSelected(*adminTab, showAdmin);
  ShowTabSelected(*infoTab, !showAdmin);
}

void DebugAdminSettings::CopyInfo() {
  // This is the text made in OnStart(), so it describes the game when the window opened.
  SetClipboard(infoTxt->text);
}

void DebugAdminSettings::LoadLevel() {
  const auto level = levelRow_->getVal();
  if (!level) return;
  // Applies a number that was typed but not yet confirmed. With level 12 active, 15 in the field
  // sets the level first, while 12 only reloads. Without a valid number, the window stays open.
  if (*level != metagame::Api::GetLevel()) onIntValUpdated(ROWType::LEVEL, *level);
  Ref(HOGGame::Instance())->reloadGameScene();
  Close();
}

void DebugAdminSettings::ReloadWithPlayMode() {
  // Checked here too, because LoadLevel() would return without reloading and the forced mode would
  // remain set.
  if (!levelRow_->getVal()) return;
  AssetsManager::Instance().forcedPlayMode = selectedPlayMode_;
  LoadLevel();
}

void DebugAdminSettings::SelectPlayMode(int index) {
  // Has to be an int: compared with an unsigned size, -1 would count as larger than the last
  // index. With 12 modes, 12 wraps to 0 and -1 to 11.
  constexpr int kLast = playModes.size() - 1;
  playModeIDX_ = index > kLast ? 0 : index < 0 ? kLast : index;
  selectedPlayMode_ = playModes[playModeIDX_];
  playModeTxt->SetText(EnumText(selectedPlayMode_));
}

void DebugAdminSettings::ToggleQuickSolve() {
  Shared<GameSO>().quickSolveOn = !Shared<GameSO>().quickSolveOn;
  UpdateQuickSolveLabel();
}

void DebugAdminSettings::UpdateQuickSolveLabel() {
  quickSolveTxt->SetText(Shared<GameSO>().quickSolveOn ? "Quick Solve On" : "Quick Solve Off");
}

void DebugAdminSettings::ForceDEVBranch() {
  AssetsManager::Instance().DEBUG_ForceDevTrack();
}

void DebugAdminSettings::TuneHunt() {
  showHuntConfig();
  Close();
}

void DebugAdminSettings::TuneEffect() {
  showSfxConfig();
  Close();
}

void DebugAdminSettings::GoBack() {
  std::vector<TextInput*> inputs;
  Self().GetAllInChildren(inputs);
  // While someone types in a field, going back must not close the window. The fields are collected
  // at each call, so the rows created from the template are included.
  if (std::ranges::none_of(inputs, &TextInput::HasFocus)) Close();
}

}  // namespace Tools::DebugAdmin
