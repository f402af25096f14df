#pragma once

#include <list>
#include <unordered_map>
#include <vector>

#include "game-bridge/Ids.h"

namespace Vantorel::Museum {

template <class R, class... Kinds>
concept OneOf = (std::same_as<R, Kinds> || ...);

// The type of a record's id.
template <class R>
using IdOf = std::conditional_t<
    OneOf<R, AssetDefinition, CharacterDefinition, ChatterDefinition, ModelDefinition, ObjectDefinition,
          ObjectGroupDefinition, PlacementDefinition, SequenceDefinition, TaskDefinition, WaypointDefinition>,
    Engine::Id<R>, int>;

// Records by id, in the order in which they were first stored. A record stays at the same address until it is
// removed.
template <class R>
class Table {
 public:
  using Row = std::pair<IdOf<R>, R>;

  R* Find(IdOf<R> id) {
    const auto found = places_.find(id);
    return found == places_.end() ? nullptr : &found->second->second;
  }

  void Store(IdOf<R> id, R record) {
    if (R* present = Find(id)) {
      *present = std::move(record);
    } else {
      places_[id] = rows_.emplace(rows_.end(), id, std::move(record));
    }
  }

  void Remove(IdOf<R> id) {
    if (const auto place = places_.extract(id)) rows_.erase(place.mapped());
  }

  const std::list<Row>& Rows() const { return rows_; }

 private:
  std::list<Row> rows_;
  std::unordered_map<IdOf<R>, typename std::list<Row>::iterator> places_;
};

}  // namespace Vantorel::Museum
