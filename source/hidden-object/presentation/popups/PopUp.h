#pragma once

#include "engine/scene/Component.h"

namespace HiddenObject {

// Pop-ups that are implemented in other modules and opened by PopUpManager.
enum class PopUpKind {
  Settings,
  EndOfDayReward,
  EndOfChapterReward,
  FeatureUnlockInfo,
  RewardWheel,
  TutorialEndReward,
  AdminDebug,
  SpamClicking,
  NoAdsSpecialOffer,
};
ENUM_NAMES(PopUpKind, Settings, EndOfDayReward, EndOfChapterReward, FeatureUnlockInfo, RewardWheel,
           TutorialEndReward, AdminDebug, SpamClicking, NoAdsSpecialOffer)

// The interface through which PopUpManager passes the arguments to a pop-up of another module. A component in
// the pop-up's template implements it, unless the pop-up needs no arguments.
class PopUp {
 public:
  struct Request;

  virtual ~PopUp() = default;
  // Called before OnStart.
  virtual void Open(const Request& request) = 0;

  struct Request {
    // Called when the pop-up has closed; never empty. FeatureUnlockInfo calls it only if the player has
    // tapped the panel's button. The argument is used only for the reward wheel, and is true if the player
    // closed it without playing.
    std::function<void(bool)> onClosed = [](bool) {};
    int featureUnlockType = 0;
    bool showPreAds = false, forcePurchasePanel = false;
    Engine::Ref<Engine::Component> settingsPanel;
  };
};

}  // namespace HiddenObject
