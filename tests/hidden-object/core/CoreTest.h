/*
 * Provides the world shared by the tests of the levels: the game's content, the registered
 * components and a replacement for the messages to the player. The fixture creates the world first
 * and then looks up the shared objects in it. Tests call LoadConfiguration() before they read
 * values that depend on it.
 */
#pragma once

#include "engine/files/Preferences.h"
#include "engine/routines/Background.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/Components.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/helpers/Alerts.h"
#include "hidden-object/core/helpers/Cdn.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "support/TestWorld.h"
#include "ui/Components.h"

namespace HiddenObject {

using namespace Engine;
using namespace Vantorel::RenovationGame;
using namespace testing;
using metagame::Api;

// Records the messages and questions that the player would see.
struct FakeAlerts : Alerts {
  void ShowAlert(const std::string& title, const std::string&) override { titles.push_back(title); }
  void ShowNoInternet(ResponseCallback onClose, const std::string& explanation) override {
    // Keeping the callback leaves the question open: a test can see that it was asked and decide
    // when to answer.
    answer = std::move(onClose);
    problem = explanation;
  }
  // One flag follows the display and the other stays set, so a test can still tell that progress
  // was shown after it has been hidden.
  void ShowDownloadProgress(float) override { showsProgress = showedProgress = true; }
  void HideDownloadProgress() override { showsProgress = false; }

  Notes titles;
  ResponseCallback answer;
  std::string problem;
  bool showsProgress = false, showedProgress = false;
};

// Tests hidden-object/core alone, with the game's content. The museum, the part of the game outside the
// levels, is missing unless a test calls AddMuseum().
class CoreTest : public Test {
 protected:
  CoreTest() {
    UseRealGameContent();
    RegisterCoreComponents();
  }

  void AddMuseum() {
    Zelbrook::Vtui::RegisterUiComponents();
    Template::Load("ui/UserInterface")->Copy(stage.world.Scene());
    using enum CurrencyType;
    for (const CurrencyType type : {Progression, CurrentLevel, LivesOrEnergy, PrimaryCurrency}) {
      // The name of each currency is the text of its type.
      museum.SetCurrencyActive(std::make_shared<Currency>(EnumText(type), type));
    }
  }

  void LoadConfiguration() {
    bool finished = false;
    conf.load([&](bool) { finished = true; });
    ASSERT_TRUE(stage.StepUntil([&] { return finished; }));
    // Saving goes on in the background after the callback. Without this wait, a following load
    // might not find the saved copy.
    ASSERT_TRUE(stage.StepUntil([this] { return !stage.world.Get<Background>().HasUnfinishedJobs(); }))
        << "the configuration wasn't saved in time";
  }

  // The world must stay the first member, because the members below are initialised in this order
  // and belong to it.
  TestWorld stage;
  FakeAlerts& alerts = CreateSharedObject<Alerts, FakeAlerts>();
  MetagameApi& museum = RenovationGameApi::Metagame();
  ConfApi& conf = ConfApi::Instance();
  AssetsManager& assets = AssetsManager::Instance();
};

}  // namespace HiddenObject
