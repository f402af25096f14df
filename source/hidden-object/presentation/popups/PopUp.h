#pragma once

#include "engine/scene/Component.h"

namespace HiddenObject {

// The pop-ups that other modules bring.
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

// A component on the root of such a pop-up derives from this too, if it needs to be told anything.
class PopUp {
 public:
  struct Request {
    // Never empty. Only the wheel has something to say: whether it was closed without playing.
    std::function<void(bool)> onClosed = [](bool) {};
    int featureUnlockType = 0;
    bool showPreAds = false, forcePurchasePanel = false;
    Engine::Ref<Engine::Component> settingsPanel;
  };

  virtual ~PopUp() = default;
  // Before its start.
  virtual void Open(const Request& request) = 0;
};

}  // namespace HiddenObject
