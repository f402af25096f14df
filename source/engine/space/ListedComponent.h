#pragma once

#include <vector>

#include "engine/scene/Shared.h"

namespace Engine {

// Base class for a kind of component of which a list is needed, such as all lamps or all colliders:
//
//   class Lamp : public ListedComponent<Lamp, SpaceComponent> { ... };
//   for (Lamp* lamp : Lamp::Running()) ...
template <class Kind, class Base>
class ListedComponent : public Base {
 public:
  // Returns the components of this kind that are active and enabled, in the order in which they were enabled.
  // A component that was destroyed in this frame can still be in the list, so check IsAlive.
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
