#pragma once

#include "app/PanelTest.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/start/HOGGameWrapper.h"
#include "services/local/LocalSettings.h"

// Tests the stores on the start screen with the local stand-ins for advertisements and the app store.
class StoreTest : public PanelTest {
 protected:
  using Trouble = Services::LocalSettings::BillingTrouble;

  static constexpr int kLevel = 5, kCoins = 1000;

  void Launch() {
    Start();
    driver->WaitUntil("the launch", [] { return HiddenObject::HOGGameWrapper::Instance()->IsReady(); }, 30);
    Services::LocalSettings::Current().rewardedAdSeconds = 0.5;
    driver->Wait(0.6);
  }
  void StartLevel() {
    Launch();
    HiddenObject::metagame::Api::SetLevel(kLevel);
    HiddenObject::metagame::Api::SetCoins(kCoins);
    HiddenObject::metagame::Api::Commit();
  }
};
