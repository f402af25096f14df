#include "museum/world/streaming/SpritesheetZone.h"

#include "museum/world/ScopeExit.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Two zones count as overlapping even if there is a small gap between their boxes. The exact condition is
// that the distance between their centres, multiplied by this factor, is less than the sum of their sizes.
// With the factor 2, the boxes would have to overlap.
constexpr float kOverlapFactor = 1.8f;

bool NameContains(const Spritesheet& sheet, const std::string& part) {
  return sheet.name.find(part) != std::string::npos;
}

Routine LoadSheetsWhileZoneExists(Ref<const SpritesheetZone> zone) {
  const std::vector<SpritesheetRef> sheets = zone->spritesheets;
  for (const SpritesheetRef& sheet : sheets) {
    co_await sheet->LoadSheetC();
    if (!zone) co_return;
  }
}

}  // namespace

void SpritesheetZone::OnCreate() {
  if (RoomId.empty()) RoomId = Self().name;
  std::erase(spritesheets, nullptr);
}

void SpritesheetZone::OnDestroy() {
  for (const SpritesheetRef& sheet : spritesheets) sheet->FullUnload();
}

bool SpritesheetZone::TryAddSheet(const SpritesheetRef& sheet) {
  if (loading_) {
    ReportError("Trying to add sheet while loading");
    return false;
  }
  if (!NameContains(*sheet, RoomId)) return false;
  if (std::ranges::find(spritesheets, sheet) == spritesheets.end()) spritesheets.push_back(sheet);
  return true;
}

void SpritesheetZone::RemoveInitSheets() {
  const auto isInitial = [](const SpritesheetRef& sheet) { return NameContains(*sheet, "init"); };
  for (const SpritesheetRef& sheet : spritesheets) {
    if (isInitial(sheet)) sheet->UnloadSheet();
  }
  std::erase_if(spritesheets, isInitial);
}

bool SpritesheetZone::TestVisible(const Frustum& cameraView, bool isCameraTooFarAway) {
  const bool isZoneVisible = !isCameraTooFarAway && cameraView.Touches(Bounds());
  UpdateSpritesheetState(isZoneVisible);
  return isZoneVisible;
}

void SpritesheetZone::UpdateSpritesheetState(bool isZoneVisible) {
  if (loading_) return;
  if (!isZoneVisible) return UnloadSheets();
  const bool nothingToDo = loaded_ && std::ranges::all_of(spritesheets, &Spritesheet::IsLoaded);
  if (!nothingToDo && Self().IsActive()) StartRoutine(LoadSheets());
}

Routine SpritesheetZone::LoadSheets() {
  return LoadAllSheetsOfRoom(this);
}

Routine SpritesheetZone::LoadAllSheetsOfRoom(Ref<SpritesheetZone> self) {
  if (!self || self->loading_) co_return;
  self->loading_ = true;
  // Reset the flag even if this routine is stopped, or the zone could never load again.
  const ScopeExit endLoading([self] {
    if (self) self->loading_ = false;
  });
  co_await LoadSheetsWhileZoneExists(self);
  if (self) self->loaded_ = true;
}

void SpritesheetZone::UnloadSheets() {
  for (const SpritesheetRef& sheet : spritesheets) sheet->UnloadSheet();
  loaded_ = false;
}

bool SpritesheetZone::Overlaps(const SpritesheetZone& other) const {
  const Vec3 apart = glm::abs(Bounds().Centre() - other.Bounds().Centre()) * kOverlapFactor;
  return apart.x < size.x + other.size.x && apart.z < size.z + other.size.z;
}

}  // namespace Vantorel::Museum
