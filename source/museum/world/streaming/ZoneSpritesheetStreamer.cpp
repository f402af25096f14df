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
constexpr int kMaxParallelLoads = 4;  // if more loads ran at once, some could time out while waiting

template <class T, class Load>
Routine LoadInParallel(std::vector<T> items, Load load, int maxParallel = kMaxParallelLoads) {
  Zelbrook::Utils::CoroutineGroup loads;
  for (const T& item : items) {
    if (item) loads.With(std::invoke(load, *item));
  }
  co_await loads.All(maxParallel).AwaitFinish();
}

Routine LoadAllSheetsInParallel() {
  return LoadInParallel(BundledAssets::Spritesheets(), &Spritesheet::LoadSheetC);
}

Routine LoadAndUnloadInTurn(Zones zones) {
  for (const auto& zone : zones) {
    if (zone) co_await zone->LoadSheets();
    if (zone) zone->UnloadSheets();
  }
}

Routine AddToZoneOfItsRoom(Zones zones, SpritesheetRef sheet, bool keepLoaded) {
  bool showsSmallCopy = false;
  for (const auto& zone : zones) {
    co_await Until([&] { return !zone || !zone->IsLoading(); });
    if (!zone || !zone->TryAddSheet(sheet)) continue;
    showsSmallCopy = !keepLoaded && !zone->IsLoaded();
    break;
  }
  co_await sheet->LoadSheetC();
  if (showsSmallCopy) sheet->UnloadSheet();
}

Node& TopmostNode(Node& node) {
  World& world = node.GetWorld();
  const bool isTop = node.Parent() == &world.Root() || node.Parent() == &world.Scene() || !node.Parent();
  return isTop ? node : TopmostNode(*node.Parent());
}

}  // namespace

void ZoneSpritesheetStreamer::OnCreate() {
  camera_ = Self().Get<Camera>();
  World::Current().LowMemory.Subscribe(*this, &ZoneSpritesheetStreamer::ApplicationOnLowMemory);
  SetEnabled(false);
  ReportInformation("Streamer awake");
}

void ZoneSpritesheetStreamer::OnFrame() {
  if (isPaused_ || !camera_) return;
  const Frustum view = camera_->GetFrustum();
  ForEachZone([&](SpritesheetZone& zone) { zone.TestVisible(view, camera_->size > visibleFOV); });
}

// Loads all sprite sheets, and adds each of them to the zone of the room to which it belongs. If there is
// enough memory for all sheets, they are loaded in parallel. Otherwise, they are loaded one after another,
// and each sheet of a room is replaced by a small copy before the next sheet is loaded.
Routine ZoneSpritesheetStreamer::PrepareSheetsOfAllRooms() {
  const Ref self(*this);
  if (zones.empty()) FillZones();
  const bool keepAllSheetsLoaded = !IsMemoryLow();
  if (keepAllSheetsLoaded) co_await LoadAllSheetsInParallel();
  for (size_t i = 0; self && i < BundledAssets::Spritesheets().size(); ++i)
    co_await AddToZoneOfItsRoom(zones, BundledAssets::Spritesheets()[i], keepAllSheetsLoaded);
  if (!self) co_return;
  SubscribeToNewSheets();  // before Init, because more sheets may be registered while Init is running
  co_await Init();
}

void ZoneSpritesheetStreamer::SubscribeToNewSheets() {
  BundledAssets::SheetRegistered().Subscribe(
      *this, [this](const SpritesheetRef& sheet) { CoroutineDirector::StartCoroutine(AddSheet(sheet)); });
}

Routine ZoneSpritesheetStreamer::AddSheet(SpritesheetRef sheet) {
  return AddToZoneOfItsRoom(zones, std::move(sheet), /*keepLoaded=*/false);
}

Routine ZoneSpritesheetStreamer::Init() {
  const Ref self(*this);
  isInitialised_ = true;
  const bool needsStreaming = IsMemoryLow();
  co_await (needsStreaming ? LoadAllLowRes() : LoadAllZones());
  if (self && needsStreaming) ApplicationOnLowMemory();
}

bool ZoneSpritesheetStreamer::IsMemoryLow() const {
  return lowMemoryNoticed_ || Shared<Services::Device>().SystemMemoryMegabytes() < kMegabytesForAllZones;
}

void ZoneSpritesheetStreamer::ApplicationOnLowMemory() {
  lowMemoryNoticed_ = true;
  if (IsEnabled() || !isInitialised_) return;
  ReportInformation("Low memory detected, enabling Spritesheet Streaming");
  UnloadAllZones();
  Assets::ReleaseUnused();
  SetEnabled(true);
}

void ZoneSpritesheetStreamer::TurnOff() {
  SetEnabled(false);
  LoadAllZonesAsync();
}

// Loads the sprite sheets of all rooms. If memory is low, loads them for one room after another. If
// streaming is on, OnFrame can meanwhile unload the sheets of rooms that aren't visible.
Routine ZoneSpritesheetStreamer::LoadAllZones() {
  return LoadInParallel(zones, &SpritesheetZone::LoadSheets, IsMemoryLow() ? 1 : kMaxParallelLoads);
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
  TopmostNode(Self()).GetAllInChildren(found);
  std::erase_if(found, [](const SpritesheetZone* zone) { return !zone->Self().IsActive(); });
  zones.assign(found.begin(), found.end());
}

void ZoneSpritesheetStreamer::ClearZones() {
  ForEachZone([](SpritesheetZone& zone) { zone.spritesheets.clear(); });
}

void ZoneSpritesheetStreamer::OnTaskStarted(const TaskDefinition& task) {
  isPaused_ = true;
  const auto* group = RenoDatabase::TaskGroup(task.TaskGroupId);
  if (group) LoadSheetsOfRoomAndNeighbours(group->RoomId);
}

void ZoneSpritesheetStreamer::LoadSheetsOfRoomAndNeighbours(const std::string& roomId) {
  const auto zoneOfRoom =
      std::ranges::find_if(zones, [&](const auto& zone) { return zone && zone->RoomId == roomId; });
  if (zoneOfRoom == zones.end()) return;
  ForEachZone([&](SpritesheetZone& zone) {
    constexpr bool kIsVisible = true;
    if (zone.Overlaps(**zoneOfRoom)) zone.UpdateSpritesheetState(kIsVisible);
  });
}

void ZoneSpritesheetStreamer::ForEachZone(const std::function<void(SpritesheetZone&)>& call) const {
  for (const auto& zone : zones) {
    if (zone) call(*zone);
  }
}

}  // namespace Vantorel::Museum
