/*
 * Tries out saving, placement, reactivation and the streaming of sprite sheets, mostly with
 * results in the log. The probes work separately, except that SpritesheetStreamTest1 creates
 * SpritesheetStreamTest2 components and hands each its sheet.
 */
#include "tools/playtest/Probes.h"

#include "engine/base/Random.h"
#include "engine/canvas/Canvases.h"
#include "game-bridge/RenovationGameApi.h"
#include "utils/CoroutineDirector.h"

namespace Tools::Probes {

using namespace Engine;

namespace {

Routine Reactivate(Ref<Node> node) {
  co_await NextFrame{};
  // The node may have been destroyed during the wait, and the Ref is then empty.
  if (!node) co_return;
  node->SetActive(true);
  ReportInformation("Enabling{}", node->name);
}

}  // namespace

void TestSaveLoad::OnStart() {
  Vantorel::RenovationGame::RenovationGameApi::Metagame().GameDataLoaded.Subscribe(
      *this, [this](const auto&) { Load(); });
}

void TestSaveLoad::Load() {
  const auto file = bridge_.TryLoadGameData<SaveFile>();
  // Without a save file, latestSaveFile_ keeps its earlier value.
  if (!file) return;
  latestSaveFile_ = *file;
  ReportInformation("Save file loaded:");
  file->VisitFields(
      [](const char* name, const auto& value) { ReportInformation("{}: {}", name, ToJson(value).dump()); });
}

void TestSaveLoad::Save() {
  latestSaveFile_ = {Shared<Random>().Between(1000, 9999), true, static_cast<float>(GameClock().now),
                     Vec3(1)};
  bridge_.SaveGameData(latestSaveFile_);
}

void Test::SetIconToPosition() {
  ReportInformation("progBarWidth: {}", progBarMask->Size().x);
}

void PositionAndScaleTester::OnStart() {
  screen_ = Self().GetWorld().Get<Canvases>().ScreenSize();
}

void PositionAndScaleTester::Apply() {
  // Multiplies each axis separately: (0.5, 0.5) on a screen of 1920 x 1080 gives (960, 540).
  // OnStart must have read the screen size before.
  Self().SetPosition(Vec2(xPos, yPos) * screen_);
  Self().SetScale(scale);
}

void OnDisableDemo::OnDisable() {
  ReportInformation("I'm disabled {}", Self().name);
  if (IsAlive()) Zelbrook::Utils::CoroutineDirector::StartCoroutine(Reactivate(Self()));
}

void SpritesheetStreamTest1::OnStart() {
  for (const auto& sheet : sheets) Self().Add<SpritesheetStreamTest2>().sheet = sheet;
}

void SpritesheetStreamTestCam::OnFrame() {
  const bool isInside = glm::distance(Self().WorldPosition(), position) < radius;
  // Stores the new state and compares it with the old one, so sheets are loaded or unloaded only
  // when the node crosses the border. inSide starts as false, so a node that begins inside loads
  // them in its first frame.
  if (std::exchange(inSide, isInside) == isInside) return;
  ReportInformation("{} test sheets", inSide ? "Loading" : "Unloading");
  for (const auto& sheet : sheets) inSide ? sheet->LoadSheet() : sheet->UnloadSheet();
}

}  // namespace Tools::Probes
