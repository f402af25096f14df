#pragma once

#include <vector>

#include "engine/scene/Shared.h"

namespace Engine {

// Base of the components of a kind that is gone through as a whole, such as all that draw or all that
// collide:
//
//   class Lamp : public OnRoster<Lamp, SpaceComponent> { ... };
//   for (Lamp* lamp : Lamp::Running()) ...
template <class Kind, class Base>
class OnRoster : public Base {
 public:
  // Those that are active and enabled, in the order in which they came to be. One that has been destroyed
  // stays until the frame ends, and is no longer alive.
  static const std::vector<Kind*>& Running() { return Shared<Roster>().members; }

 protected:
  void OnEnable() override { Shared<Roster>().members.push_back(static_cast<Kind*>(this)); }
  void OnDisable() override { std::erase(Shared<Roster>().members, static_cast<Kind*>(this)); }

 private:
  struct Roster {
    std::vector<Kind*> members;
  };
};

}  // namespace Engine
