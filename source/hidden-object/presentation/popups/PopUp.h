#pragma once

#include "engine/scene/Component.h"

namespace HiddenObject {

// Pop-ups that PopUpManager opens, and whose classes are in other folders, such as hidden-object/economy.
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

// The interface of pop-ups that need arguments. PopUpManager passes the arguments to Open(). A component in
// the pop-up's template implements this interface.
class PopUp {
 public:
  struct Request;

  virtual ~PopUp() = default;
  // Called before OnStart.
  virtual void Open(const Request& request) = 0;

  struct Request {
    // Called when the pop-up has closed. But the pop-up FeatureUnlockInfo, which explains a new feature,
    // calls this only if the player has tapped its button. The argument is used only for the reward wheel,
    // and is true if the player closed it without playing. The callback is never empty.
    std::function<void(bool)> onClosed = [](bool) {};
    int featureUnlockType = 0;
    bool showPreAds = false, forcePurchasePanel = false;
    Engine::Ref<Engine::Component> settingsPanel;
  };
};

}  // namespace HiddenObject
