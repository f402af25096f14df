#include "museum/world/streaming/ZoneSpritesheetStreamer.h"

#include "engine/base/Assets.h"
#include "museum/assets/sheets/BundledAssets.h"
#include "museum/data/content/RenoDatabase.h"
#include "services/device/Device.h"
#include "utils/CoroutineDirector.h"
#include "utils/CoroutineGroup.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::CoroutineDirector;

namespace {

using Zones = ZoneSpritesheetStreamer::Zones;

constexpr int kMegabytesForAllZones = 2200;
constexpr int kLoadsAtOnce = 4;  // more loads could time out while they wait for each other

template <class Thing, class Load>
Routine LoadSideBySide(std::vector<Thing> things, Load load, int atOnce = kLoadsAtOnce) {
  Zelbrook::Utils::CoroutineGroup loads;
  for (const Thing& thing : things) {
    if (thing) loads.With(std::invoke(load, *thing));
  }
  co_await loads.All(atOnce).AwaitFinish();
}

Routine LoadAndUnloadInTurn(Zones zones) {
  for (const auto& zone : zones) {
    if (zone) co_await zone->LoadSheets();
    if (zone) zone->UnloadSheets();
  }
}

Routine FileSheet(Zones zones, SpritesheetRef sheet, bool keep) {
  bool restsSmall = false;
  for (const auto& zone : zones) {
    co_await Until([&] { return !zone || !zone->IsLoading(); });
    if (!zone || !zone->TryAddSheet(sheet)) continue;
    restsSmall = !keep && !zone->IsLoaded();
    break;
  }
  co_await sheet->LoadSheetC();
  if (restsSmall) sheet->UnloadSheet();
}

Node& TopOf(Node& node) {
  World& world = node.GetWorld();
  const bool isTop = node.Parent() == &world.Root() || node.Parent() == &world.Scene() || !node.Parent();
  return isTop ? node : TopOf(*node.Parent());
}

}  // namespace

void ZoneSpritesheetStreamer::OnCreate() {
  camera_ = Self().Get<Camera>();
  World::Current().LowMemory.Subscribe(*this, &ZoneSpritesheetStreamer::ApplicationOnLowMemory);
  SetEnabled(false);
  ReportInformation("Streamer awake");
}

void ZoneSpritesheetStreamer::OnFrame() {
  if (held_ || !camera_) return;
  const Frustum view = camera_->GetFrustum();
  ForEachZone([&](SpritesheetZone& zone) { zone.TestVisible(view, camera_->size > visibleFOV); });
}

// Subscribes to new sheets before Init, so that no sheet is missed that is registered while Init runs.
Routine ZoneSpritesheetStreamer::TakeOverRegisteredSheets() {
  const Ref self(*this);
  if (zones.empty()) FillZones();
  // If there is enough memory for all sheets, load them in parallel first. They don't have to make room for
  // each other, and Init doesn't have to load them again.
  const bool keep = !IsShortOfMemory();
  if (keep) co_await LoadSideBySide(BundledAssets::Spritesheets(), &Spritesheet::LoadSheetC);
  for (size_t i = 0; self && i < BundledAssets::Spritesheets().size(); ++i)
    co_await FileSheet(zones, BundledAssets::Spritesheets()[i], keep);
  if (!self) co_return;
  BundledAssets::SheetRegistered().Subscribe(
      *this, [this](const SpritesheetRef& sheet) { CoroutineDirector::StartCoroutine(AddSheet(sheet)); });
  co_await Init();
}

Routine ZoneSpritesheetStreamer::AddSheet(SpritesheetRef sheet) {
  return FileSheet(zones, std::move(sheet), /*keep=*/false);
}

Routine ZoneSpritesheetStreamer::Init() {
  const Ref self(*this);
  ready_ = true;
  const bool streams = IsShortOfMemory();
  co_await (streams ? LoadAllLowRes() : LoadAllZones());
  if (self && streams) ApplicationOnLowMemory();
}

bool ZoneSpritesheetStreamer::IsShortOfMemory() const {
  return lowMemoryNoticed_ || Shared<Services::Device>().SystemMemoryMegabytes() < kMegabytesForAllZones;
}

void ZoneSpritesheetStreamer::ApplicationOnLowMemory() {
  lowMemoryNoticed_ = true;
  if (IsEnabled() || !ready_) return;
  ReportInformation("Low memory detected, enabling Spritesheet Streaming");
  UnloadAllZones();
  Assets::ReleaseUnused();
  SetEnabled(true);
}

void ZoneSpritesheetStreamer::TurnOff() {
  SetEnabled(false);
  LoadAllZonesAsync();
}

// During streaming, only one zone is loaded at a time, because a zone that isn't visible is unloaded again
// before the next one is loaded.
Routine ZoneSpritesheetStreamer::LoadAllZones() {
  return LoadSideBySide(zones, &SpritesheetZone::LoadSheets, IsShortOfMemory() ? 1 : kLoadsAtOnce);
}

void ZoneSpritesheetStreamer::LoadAllZonesAsync() {
  CoroutineDirector::StartCoroutine(LoadAllZones());
}

Routine ZoneSpritesheetStreamer::LoadAllLowRes() {
  return LoadAndUnloadInTurn(zones);
}

void ZoneSpritesheetStreamer::UnloadAllZones() {
  ForEachZone(&SpritesheetZone::UnloadSheets);
}

void ZoneSpritesheetStreamer::RemoveInitialSheets() {
  ForEachZone(&SpritesheetZone::RemoveInitSheets);
}

void ZoneSpritesheetStreamer::FillZones() {
  std::vector<SpritesheetZone*> found;
  TopOf(Self()).GetAllInChildren(found);
  std::erase_if(found, [](const SpritesheetZone* zone) { return !zone->Self().IsActive(); });
  zones.assign(found.begin(), found.end());
}

void ZoneSpritesheetStreamer::ClearZones() {
  ForEachZone([](SpritesheetZone& zone) { zone.spritesheets.clear(); });
}

void ZoneSpritesheetStreamer::OnTaskStarted(const TaskDefinition& task) {
  held_ = true;
  const auto* group = RenoDatabase::TaskGroup(task.TaskGroupId);
  if (!group) return;
  const auto room =
      std::ranges::find_if(zones, [&](const auto& zone) { return zone && zone->RoomId == group->RoomId; });
  if (room == zones.end()) return;
  ForEachZone([&](SpritesheetZone& zone) {
    if (zone.Overlaps(**room)) zone.UpdateSpritesheetState(true);
  });
}

void ZoneSpritesheetStreamer::ForEachZone(const std::function<void(SpritesheetZone&)>& call) const {
  for (const auto& zone : zones) {
    if (zone) call(*zone);
  }
}

}  // namespace Vantorel::Museum
