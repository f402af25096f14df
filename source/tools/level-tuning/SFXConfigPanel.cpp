#include "tools/level-tuning/SFXConfigPanel.h"

#include "engine/canvas/Button.h"
#include "engine/scene/Template.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/level/HOGGame.h"
#include "hidden-object/level/ambience/SFXRenderer.h"
#include "hidden-object/level/panels/UIManager.h"
#include "hidden-object/presentation/kit/Action.h"
#include "tools/level-tuning/LevelDocumentStore.h"

namespace Tools {

using namespace Engine;
using namespace HiddenObject;

namespace {

constexpr char kNoEffect[] = "None";

LevelConfigVO& Record() {
  return AssetsManager::Instance().currentLevelConfigVo;
}

sfx::SFXRenderer& Effects() {
  return Ref(HOGGame::Instance())->getSFXRenderer();
}

}  // namespace

void SFXPicker::OnStart() {
  for (const Node* child : Self().Children()) {
    child->Get<Button>()->onClick.Subscribe(*this, [this, value = child->name] {
      if (onSelected) onSelected(value);
    });
  }
}

void SFXConfigPanel::OnStart() {
  sfxTypesPicker->onSelected = [this](const std::string& effect) { Choose(effect, ""); };
  sfxOptionsPicker->onSelected = [this](const std::string& option) { Choose(Record().sfx, option); };
  ShowChoice();
  ShowBusy(false);
}

void SFXConfigPanel::Choose(const std::string& effect, const std::string& option) {
  Record().sfx = effect;
  Record().sfxOption = option;
  if (effect == kNoEffect) {
    Effects().destroyCurrentSFX();
  } else {
    Effects().RenderFromSFXPanel();
  }
  ShowChoice();
}

void SFXConfigPanel::FlipVertical() {
  Effects().FlipVertical();
}

void SFXConfigPanel::FlipHorizontal() {
  Effects().FlipHorizontal();
}

void SFXConfigPanel::Save() {
  ShowBusy(true);
  const auto onSaved = Guarded(*this, [this](const Services::Outcome& outcome) {
    ShowBusy(false);
    status_txt->SetPlainText(outcome.Succeeded() ? "Saved" : "Not saved: " + outcome.error);
  });
  LevelDocumentStore().saveSFX(Record(), onSaved);
  ReportInformation("Save : {} | {}", Record().sfx, Record().sfxOption);
}

void SFXConfigPanel::ShowChoice() {
  const LevelConfigVO& level = Record();
  status_txt->SetPlainText(fmt::format("{} {}", level.sfx.empty() ? kNoEffect : level.sfx, level.sfxOption));
}

void SFXConfigPanel::ShowBusy(bool busy) {
  busyIco->SetActive(busy);
  save_btn->SetActive(!busy);
}

void showSfxConfig() {
  Template::Load("tools/sfx-config")->Copy(Ref(HOGGame::Instance())->panels->Self());
}

}  // namespace Tools
