#include "museum/data/spare/RenoJsonUpdate.h"

#include "museum/data/content/RenoDatabase.h"

namespace Vantorel::Museum {
namespace {

template <class R>
void Store(R record) {
  if constexpr (std::is_same_v<R, ObjectDefinition>) record.UpdatePlacementIndices();
  RenoDatabase::Store(std::move(record));
}

}  // namespace

void RenoJsonUpdate::Apply() const {
  Data.VisitFields([this]<class R>(const char*, const GenericUpdate<R>& changes) {
    if constexpr (std::is_same_v<R, PlacementDefinition>) {
      ApplyPlacementUpdates(changes.Update);
      ApplyPlacementDeletions(changes.Delete);
    } else {
      for (const R& record : changes.Update) Store(record);
      for (const auto id : changes.Delete) RenoDatabase::Remove(R{id});
    }
  });
}

void RenoJsonUpdate::ApplyPlacementUpdates(const std::vector<PlacementDefinition>& updates) const {
  const std::string context = fmt::format("During update Track #{} Seq #{}", Track, Sequence);
  for (const PlacementDefinition& placement : updates) {
    const ObjectDefinition* stored = RenoDatabase::ObjectDefinition(placement.ObjectId, context);
    if (!stored) continue;
    ObjectDefinition object = *stored;
    auto& appearances = object.Placements;
    const auto found =
        std::ranges::find(appearances, placement.PlacementId, &PlacementDefinition::PlacementId);
    if (found == appearances.end()) {
      appearances.push_back(placement);
    } else {
      *found = placement;
    }
    Store(std::move(object));
  }
}

void RenoJsonUpdate::ApplyPlacementDeletions(const std::vector<PlacementId>& deletions) {
  for (const PlacementId placementId : deletions) {
    for (const auto& [id, stored] : RenoDatabase::Rows<ObjectDefinition>()) {
      if (!stored.TryGetPlacementById(placementId)) continue;
      ObjectDefinition object = stored;
      object.Placements.erase(
          std::ranges::find(object.Placements, placementId, &PlacementDefinition::PlacementId));
      Store(std::move(object));
      break;
    }
  }
}

}  // namespace Vantorel::Museum
