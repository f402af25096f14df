#include "engine/base/Assets.h"

#include "engine/base/MainThread.h"
#include "engine/base/Memory.h"
#include "engine/base/MustHold.h"

namespace Engine {
namespace {

struct Entry {
  std::weak_ptr<void> asset;
  std::shared_ptr<void> kept;
  Assets::Keep keep;
  size_t bytes;

  bool IsUnused() const { return keep != Assets::Keep::ForGood && asset.use_count() == (kept ? 1 : 0); }
};

auto& Shelves() {
  static std::unordered_map<std::type_index, std::unordered_map<std::string, Entry>> shelves;
  return shelves;
}

}  // namespace

std::shared_ptr<void> Assets::Find(std::type_index kind, const std::string& name) {
  MustHold(MainThread::IsCurrent());
  const auto& shelf = Shelves()[kind];
  const auto found = shelf.find(name);
  return found == shelf.end() ? nullptr : found->second.asset.lock();
}

void Assets::Add(std::type_index kind, const std::string& name, Keep keep, std::shared_ptr<void> asset,
                 size_t bytes) {
  Shelves()[kind][name] = {asset, keep == Keep::WhileUsed ? nullptr : asset, keep, bytes};
}

size_t Assets::Bytes() {
  size_t sum = 0;
  for (const auto& [kind, shelf] : Shelves()) {
    for (const auto& [name, entry] : shelf) sum += entry.asset.expired() ? 0 : entry.bytes;
  }
  return sum;
}

// Repeats the search until it finds nothing more, because an asset may have been the last user of another
// one.
void Assets::ReleaseUnused() {
  for (size_t released = 1; released;) {
    released = 0;
    for (auto& [kind, shelf] : Shelves()) {
      released += std::erase_if(shelf, [](const auto& named) { return named.second.IsUnused(); });
    }
  }
  ReturnFreedMemory();
}

void Assets::Forget(std::type_index kind) {
  Shelves().erase(kind);
}

}  // namespace Engine
