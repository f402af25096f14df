#include "app/PanelTest.h"

#include "engine/canvas/Canvases.h"
#include "engine/canvas/Text.h"
#include "engine/scene/World.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/level/HOGGame.h"

using namespace Engine;
using namespace HiddenObject;

void ScriptedAds::ShowRewardedAd(RewardGranted granted, std::function<void()> declined,
                                 std::function<void()> unavailable) {
  if (outcome == Outcome::NotReady) return unavailable();
  ++rewardedShown;
  if (outcome == Outcome::Declined) return declined();
  granted(this, "reward");
}

void PanelTest::Open(int level) {
  settings.level = level;
  Start();
  driver->WaitUntil(
      "the level", [] { return HOGGame::Instance() != nullptr; }, 30);
  Node& root = World::Current().Root();
  if (auto* real = root.GetInChildren<Vantorel::RenovationGame::IAdServices>()) real->Destroy();
  ads = root.AddChild("Advertisements").Add<ScriptedAds>();
  AwaitStartPanel();
}

void PanelTest::AwaitStartPanel() {
  driver->WaitFor("PlayModePanel", 30);
  driver->WaitUntil("the curtain to open", [] { return !Shared<LoaderSO>().curtainClosed; });
}

void PanelTest::Press(const std::string& name) {
  const Ref<RectNode> node = driver->WaitFor(name);
  driver->WaitUntil(name + " to be within reach", [&] {
    const RectNode* top = World::Current().canvases->TopmostAt(node->ScreenRect().Centre());
    for (const Node* at = top; at; at = at->Parent()) {
      if (at == node.Get()) return node->ScreenRect().height > 40;
    }
    return false;
  });
  driver->Tap(name);
}

void PanelTest::Play() {
  Press("PlayModePanel/Panel/Play");
  driver->WaitUntil("play to begin",
                    [] { return HOGGame::Instance()->CurrentPhase() == HOGGame::Phase::Playing; });
}

void PanelTest::Finish(int score) {
  Shared<TotalAndFoundSO>().found = Shared<TotalAndFoundSO>().total;
  Shared<GameSO>().gameScore = score;
  Shared<GameSO>().seconds = 0;
  HOGGame::Instance()->showLevelComplete();
}

void PanelTest::RunOutOfTime() {
  Shared<GameSO>().seconds = 15 * 60 - 1;
  driver->WaitUntil("the time to run out", [] { return HOGGame::Instance()->isTimeOut(); });
}

void PanelTest::AwaitGone(const std::string& name) {
  driver->WaitUntil(name + " to go", [&] { return !driver->Find(name); });
}

void PanelTest::AwaitHome() {
  driver->WaitUntil("the level to be left", [] { return !HOGGame::Instance(); });
}

std::string PanelTest::TextOf(const std::string& name) {
  return driver->WaitFor(name).Get<Text>()->text;
}

void PanelTest::Picture(const std::string& name) {
  if (!std::getenv("QUORVANE_PICTURES")) return;
  driver->Wait(1.5);
  driver->TakePicture(fmt::format("{}-{}", name, settings.width));
}
