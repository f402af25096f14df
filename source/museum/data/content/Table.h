#pragma once

#include <list>
#include <unordered_map>
#include <vector>

namespace Vantorel::Museum {

// Records by id, in the order in which their ids came first. A record keeps its address until it is removed.
template <class R>
class Table {
 public:
  using Row = std::pair<int, R>;

  R* Find(int id) {
    const auto found = places_.find(id);
    return found == places_.end() ? nullptr : &found->second->second;
  }

  void Store(int id, R record) {
    if (R* present = Find(id)) {
      *present = std::move(record);
    } else {
      places_[id] = rows_.emplace(rows_.end(), id, std::move(record));
    }
  }

  void Remove(int id) {
    if (const auto place = places_.extract(id)) rows_.erase(place.mapped());
  }

  const std::list<Row>& Rows() const { return rows_; }

 private:
  std::list<Row> rows_;
  std::unordered_map<int, typename std::list<Row>::iterator> places_;
};

}  // namespace Vantorel::Museum
