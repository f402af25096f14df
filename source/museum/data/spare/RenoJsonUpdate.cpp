/*
 * Applies an update to the RenoDatabase, one record at a time. Designs are stored inside their
 * objects, so changing one means copying the object, editing the copy's Placements and storing it
 * again. Objects pass through Store, which updates their placement indices before they reach the
 * database.
 */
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
  // Objects comes before ObjectPlacements, so a design may belong to an object that the same
  // update adds.
  Data.VisitFields([this]<class R>(const char*, const GenericUpdate<R>& changes) {
    if constexpr (std::is_same_v<R, PlacementDefinition>) {
      ApplyPlacementUpdates(changes.Update);
      ApplyPlacementDeletions(changes.Delete);
    } else {
      for (const R& record : changes.Update) Store(record);
      // An id in both lists ends up removed, because deletions follow updates.
      for (const auto id : changes.Delete) RenoDatabase::Remove(R{id});
    }
  });
}

void RenoJsonUpdate::ApplyPlacementUpdates(const std::vector<PlacementDefinition>& updates) const {
  const std::string context = fmt::format("During update Track #{} Seq #{}", Track, Sequence);
  for (const PlacementDefinition& design : updates) {
    const ObjectDefinition* stored = RenoDatabase::ObjectDefinition(design.ObjectId, context);
    // A design whose object is not found is skipped; the others are still applied.
    if (!stored) continue;
    ObjectDefinition object = *stored;
    auto& designs = object.Placements;
    const auto found = std::ranges::find(designs, design.PlacementId, &PlacementDefinition::PlacementId);
    if (found == designs.end()) {
      designs.push_back(design);
    } else {
      *found = design;
    }
    Store(std::move(object));
  }
}

void RenoJsonUpdate::ApplyPlacementDeletions(const std::vector<PlacementId>& deletions) {
  for (const PlacementId designId : deletions) {
    for (const auto& [id, stored] : RenoDatabase::Rows<ObjectDefinition>()) {
      if (!stored.TryGetPlacementById(designId)) continue;
      ObjectDefinition object = stored;
      object.Placements.erase(
          std::ranges::find(object.Placements, designId, &PlacementDefinition::PlacementId));
      // The search ends after this, so it does not continue over rows that Store has just changed.
      Store(std::move(object));
      break;
    }
  }
}

}  // namespace Vantorel::Museum
