#pragma once

#include <memory>
#include <string>
#include <typeindex>

namespace Engine {

// Everything that has been loaded from files, by kind and name, so that it is in memory only once:
//
//   return Assets::Load<const Clip>(path, Assets::Keep::UntilReleased, [&] { return ReadClip(path); });
//
// A kind that has a method Bytes() is counted with that. For the main thread only.
class Assets {
 public:
  enum class Keep {
    WhileUsed,      // goes with its last user
    UntilReleased,  // stays for the next user, until ReleaseUnused finds that it has none
    ForGood,        // others point at it without owning it
  };

  // What is there under that name, or else what `make` gives, which is there from now on.
  template <class T, class Make>
  static std::shared_ptr<T> Load(const std::string& name, Keep keep, Make make);

  template <class T>
  static std::shared_ptr<T> Find(const std::string& name);
  template <class T>
  static void Add(const std::string& name, Keep keep, const std::shared_ptr<T>& asset);

  // Of all that is in memory now.
  static size_t Bytes();
  static void ReleaseUnused();
  // Everything of that kind is loaded anew when it is next asked for. Its users keep what they have.
  template <class T>
  static void Forget() {
    Forget(typeid(T));
  }

 private:
  static std::shared_ptr<void> Find(std::type_index kind, const std::string& name);
  static void Add(std::type_index kind, const std::string& name, Keep keep, std::shared_ptr<void> asset,
                  size_t bytes);
  static void Forget(std::type_index kind);
};

// Implementation

template <class T, class Make>
std::shared_ptr<T> Assets::Load(const std::string& name, Keep keep, Make make) {
  if (auto known = Find<T>(name)) return known;
  const std::shared_ptr<T> asset = make();
  if (asset) Add(name, keep, asset);
  return asset;
}

template <class T>
std::shared_ptr<T> Assets::Find(const std::string& name) {
  return std::static_pointer_cast<T>(Find(typeid(T), name));
}

template <class T>
void Assets::Add(const std::string& name, Keep keep, const std::shared_ptr<T>& asset) {
  size_t bytes = sizeof(T);
  if constexpr (requires { asset->Bytes(); }) bytes = asset->Bytes();
  Add(typeid(T), name, keep, std::const_pointer_cast<std::remove_const_t<T>>(asset), bytes);
}

}  // namespace Engine
