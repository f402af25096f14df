/*
 * Connects a slider to a live preview of the coins and to the level database. showHuntConfig
 * creates the panel and gives it the preview function, OnStart loads the current opacity, each
 * change of the slider updates the label and the coins, and Apply sends the chosen value to the
 * store.
 */
#include "tools/level-tuning/HuntConfigPanel.h"

#include "engine/scene/Template.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/level/HOGGame.h"
#include "hidden-object/level/hunt/HuntItems.h"
#include "hidden-object/level/panels/UIManager.h"
#include "hidden-object/presentation/kit/Action.h"
#include "tools/level-tuning/LevelDocumentStore.h"

namespace Tools {

using namespace Engine;
using namespace HiddenObject;

void HuntConfigPanel::OnStart() {
  // This precedes the subscription and raises no event, so opening the panel doesn't start a
  // preview. The label therefore has to be set separately.
  huntObject_slider->SetWithoutEvent(static_cast<float>(Shared<GameSO>().huntAlpha()));
  alpha_txt->SetText(std::to_string(ChosenCoinOpacity()));
  huntObject_slider->onChange.Subscribe(*this, [this](float) {
    alpha_txt->SetText(std::to_string(ChosenCoinOpacity()));
    if (previewAlpha) previewAlpha(ChosenCoinOpacity());
  });
}

void HuntConfigPanel::Apply() {
  ReportInformation("Save hunt opacity called, huntOpacity: {}", ChosenCoinOpacity());
  const auto onSaved = Guarded(*this, [this](const Services::Outcome& outcome) {
    if (!outcome.Succeeded()) return status_txt->SetPlainText("Not saved: " + outcome.error);
    ReportInformation("Hunt values saved");
    Close();
  });
  LevelDocumentStore().saveHuntAlpha(AssetsManager::Instance().currentLevelConfigVo, ChosenCoinOpacity(),
                                     onSaved);
}

void showHuntConfig() {
  const Ref level(HOGGame::Instance());
  const Ref coins(level->Self().GetInChildren<HuntItems>());
  auto& panel = Template::Load("tools/hunt-config")->Copy<HuntConfigPanel>(level->panels->Self());
  // Setting this after the copy is enough, because previewAlpha is read only when the slider
  // changes.
  panel.previewAlpha = [coins](int alpha) { coins->previewHuntItemsAlpha(alpha); };
}

}  // namespace Tools
