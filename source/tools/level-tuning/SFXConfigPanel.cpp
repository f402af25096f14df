/*
 * Writes a picked effect and variant into the current level's config in AssetsManager, then has
 * the renderer of the running game show them. Both pickers report names through onSelected and end
 * in ChooseVisualEffect(). The choice lives in that shared config rather than in the panel, so the
 * status text and Save() read it from there, and only Save() sends it to the database.
 */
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

LevelConfigVO& CurrentLevel() {
  return AssetsManager::Instance().currentLevelConfigVo;
}

sfx::SFXRenderer& EffectRenderer() {
  return Ref(HOGGame::Instance())->getSFXRenderer();
}

}  // namespace

void SFXPicker::OnStart() {
  for (const Node* child : Self().Children()) {
    // onSelected is looked up at the click, so it may be assigned after this subscription.
    child->Get<Button>()->onClick.Subscribe(*this, [this, value = child->name] {
      if (onSelected) onSelected(value);
    });
  }
}

void SFXConfigPanel::OnStart() {
  // Picking an effect clears the variant, whereas picking a variant keeps the effect.
  sfxTypesPicker->onSelected = [this](const std::string& effect) { ChooseVisualEffect(effect, ""); };
  sfxOptionsPicker->onSelected = [this](const std::string& variant) {
    ChooseVisualEffect(CurrentLevel().sfx, variant);
  };
  ShowChosenVisualEffect();
  ShowBusy(false);
}

void SFXConfigPanel::ChooseVisualEffect(const std::string& effect, const std::string& variant) {
  // When a variant is picked, effect refers to this very field, so the string is assigned to
  // itself and stays the same.
  CurrentLevel().sfx = effect;
  CurrentLevel().sfxOption = variant;
  if (effect == kNoEffect) {
    EffectRenderer().destroyCurrentSFX();
  } else {
    EffectRenderer().RenderFromSFXPanel();
  }
  ShowChosenVisualEffect();
}

void SFXConfigPanel::FlipVertical() {
  EffectRenderer().FlipVertical();
}

void SFXConfigPanel::FlipHorizontal() {
  EffectRenderer().FlipHorizontal();
}

void SFXConfigPanel::Save() {
  ShowBusy(true);
  // A designer may close the panel before the database answers. Guarded() keeps the answer from
  // reaching a destroyed panel.
  const auto onSaved = Guarded(*this, [this](const Services::Outcome& outcome) {
    ShowBusy(false);
    status_txt->SetPlainText(outcome.Succeeded() ? "Saved" : "Not saved: " + outcome.error);
  });
  LevelDocumentStore().saveSFX(CurrentLevel(), onSaved);
  ReportInformation("Save : {} | {}", CurrentLevel().sfx, CurrentLevel().sfxOption);
}

void SFXConfigPanel::ShowChosenVisualEffect() {
  const LevelConfigVO& level = CurrentLevel();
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
