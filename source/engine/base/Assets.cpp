/*
 * Keeps shared pointers with their types erased in one table, keyed first by type and then by
 * name; the header's templates cast to and from void around it. Each entry watches its asset
 * through a weak pointer and, unless the asset is kept only while used, owns it through a second
 * one. Comparing the two shows whether anyone else needs it.
 */
#include "engine/base/Assets.h"

#include "engine/base/MainThread.h"
#include "engine/base/Memory.h"
#include "engine/base/MustHold.h"

namespace Engine {
namespace {

struct Entry {
  std::weak_ptr<void> asset;
  std::shared_ptr<void> keptAsset;  // null if the asset is deleted with its last user
  Assets::Keep keep;
  size_t bytes;

  bool IsUnused() const {
    const long ownReferences = keptAsset ? 1 : 0;
    // An expired asset also counts as unused: 0 users equal 0 own references.
    return keep != Assets::Keep::Forever && asset.use_count() == ownReferences;
  }
};

auto& Cache() {
  static std::unordered_map<std::type_index, std::unordered_map<std::string, Entry>> assetsByType;
  return assetsByType;
}

}  // namespace

std::shared_ptr<void> Assets::Find(std::type_index type, const std::string& name) {
  MustHold(MainThread::IsCurrent());
  const auto& assets = Cache()[type];
  const auto found = assets.find(name);
  // Null after the last user has gone, so Load creates the asset again and Add replaces the entry.
  return found == assets.end() ? nullptr : found->second.asset.lock();
}

void Assets::Add(std::type_index type, const std::string& name, Keep howLongToKeep,
                 std::shared_ptr<void> asset, size_t bytes) {
  Cache()[type][name] = {asset, howLongToKeep == Keep::WhileUsed ? nullptr : asset, howLongToKeep, bytes};
}

size_t Assets::BytesInMemory() {
  size_t sum = 0;
  for (const auto& [type, assets] : Cache()) {
    // Expired entries stay listed until ReleaseUnused erases them.
    for (const auto& [name, entry] : assets) sum += entry.asset.expired() ? 0 : entry.bytes;
  }
  return sum;
}

// Repeats the search until it finds nothing more, because an asset may have been the last user of another
// one.
void Assets::ReleaseUnused() {
  size_t released = 0;
  do {
    released = 0;
    for (auto& [type, assets] : Cache()) {
      released += std::erase_if(assets, [](const auto& named) { return named.second.IsUnused(); });
    }
  } while (released > 0);
  ReturnFreedMemoryToSystem();
}

void Assets::ForgetAssetsOfType(std::type_index type) {
  Cache().erase(type);
}

}  // namespace Engine
