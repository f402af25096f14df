#pragma once

#include <vector>

#include "engine/base/Object.h"

namespace HiddenObject {

// A flag that is up for as long as anybody holds it. Whoever is destroyed lets go, and nobody can lower it
// under another's feet.
class Hold {
 public:
  void Take(Engine::Object& holder) {
    Release(holder);
    holders_.emplace_back(holder);
  }
  void Release(const Engine::Object& holder) {
    std::erase_if(holders_, [&](const auto& other) { return !other || other == &holder; });
  }
  void ReleaseAll() { holders_.clear(); }

  explicit operator bool() const {
    return std::ranges::any_of(holders_, [](const auto& holder) { return static_cast<bool>(holder); });
  }

 private:
  std::vector<Engine::Ref<Engine::Object>> holders_;
};

}  // namespace HiddenObject
