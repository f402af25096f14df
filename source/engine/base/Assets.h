#pragma once

#include <memory>
#include <string>
#include <typeindex>

namespace Engine {

// A cache of assets that have been loaded from files, by type and name, so that none of them is in memory
// twice:
//
//   return Assets::Load<const Clip>(path, Assets::Keep::UntilReleased, [&] { return ReadClip(path); });
//
// If a type has a method Bytes(), it tells how much memory an asset takes. Use this class only on the main
// thread.
class Assets {
 public:
  enum class Keep {
    WhileUsed,      // deleted with its last user
    UntilReleased,  // kept without users until ReleaseUnused is called
    Forever,        // not released, because there are plain pointers to it
  };

  // Returns the asset with this name. If it isn't in the cache, calls `createAsset` and adds the result.
  template <class T, class Make>
  static std::shared_ptr<T> Load(const std::string& name, Keep howLongToKeep, Make createAsset);

  template <class T>
  static std::shared_ptr<T> Find(const std::string& name);
  template <class T>
  static void Add(const std::string& name, Keep howLongToKeep, const std::shared_ptr<T>& asset);

  // Returns the total size of all assets that are in memory.
  static size_t BytesInMemory();
  static void ReleaseUnused();
  // Removes all assets of this type from the cache, so that they are loaded again when they are next needed.
  // Code that still uses an old asset keeps it.
  static void ForgetAssetsOfType(std::type_index type);

 private:
  static std::shared_ptr<void> Find(std::type_index type, const std::string& name);
  static void Add(std::type_index type, const std::string& name, Keep howLongToKeep,
                  std::shared_ptr<void> asset, size_t bytes);
};

// Implementation

template <class T, class Make>
std::shared_ptr<T> Assets::Load(const std::string& name, Keep howLongToKeep, Make createAsset) {
  if (auto cached = Find<T>(name)) return cached;
  const std::shared_ptr<T> asset = createAsset();
  if (asset) Add(name, howLongToKeep, asset);
  return asset;
}

template <class T>
std::shared_ptr<T> Assets::Find(const std::string& name) {
  return std::static_pointer_cast<T>(Find(typeid(T), name));
}

template <class T>
void Assets::Add(const std::string& name, Keep howLongToKeep, const std::shared_ptr<T>& asset) {
  size_t bytes = sizeof(T);
  if constexpr (requires { asset->Bytes(); }) bytes = asset->Bytes();
  Add(typeid(T), name, howLongToKeep, std::const_pointer_cast<std::remove_const_t<T>>(asset), bytes);
}

}  // namespace Engine
