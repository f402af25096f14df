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

// The first time that the clock runs out in a try: start it again for coins, an advertisement or an offer, or
// leave.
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
  int Price() const { return conf.Get(Conf::costOfTimeExtension); }
  void ShowFoundCount();
  Engine::Routine ShowProgress(float percFound);
  void OnRewardGranted();
  void Close(TimeOutAction action);

  Engine::Ref<HUDManager> hud_ = HUDManager::Instance();
  AvatarControler& host_ = Engine::Shared<AvatarControler>();
  SequenceAnimator popping_;
};

}  // namespace HiddenObject
