#pragma once

#include "engine/canvas/ProgressBar.h"
#include "engine/canvas/Text.h"
#include "hidden-object/economy/hud/HUDManager.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/panels/Answers.h"
#include "hidden-object/level/panels/widgets/BtnActivatorToggle.h"
#include "hidden-object/presentation/host/AvatarControler.h"
#include "hidden-object/presentation/kit/SequenceAnimator.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// The panel that opens when the time runs out for the first time in an attempt. The player can start the
// clock again for coins, an advertisement or a purchase, or leave the level.
class TimeOutPanel : public ModalPanel, protected LevelPart {
 public:
  SequenceAnimator::Items popsIns;
  Engine::Ref<BtnActivatorToggle> watchBtn;
  Engine::Ref<Engine::RectNode> coinRT;
  Engine::Ref<Engine::Text> getSecondsTxt, scoreTxt, foundTxt;
  Engine::Ref<Engine::ProgressBar> progressBar;
  FIELDS_OF(ModalPanel, popsIns, watchBtn, coinRT, getSecondsTxt, scoreTxt, foundTxt, progressBar)

  void leave();
  void buyMoreTime();
  void watchAd();
  void showOfferStore();
  METHODS(leave, buyMoreTime, watchAd, showOfferStore)

  std::function<void(TimeOutAction)> onClose;
  Action onAdWatched;

 private:
  void OnStart() override;
  void OnShown() override;
  int PriceOfMoreTime() const { return conf.Get(Conf::costOfTimeExtension); }
  void ShowPriceOfMoreTime();
  void ShowNumberOfFoundItems();
  Engine::Routine AnimateProgressBar(float fractionOfItemsFound);
  void FlyCoinToBuyButtonThenResume();
  void OnRewardGranted();
  void Close(TimeOutAction action);

  Engine::Ref<HUDManager> hud_ = HUDManager::Instance();
  AvatarControler& hostCharacter_ = Engine::Shared<AvatarControler>();
  SequenceAnimator popInAnimations_;
};

}  // namespace HiddenObject
