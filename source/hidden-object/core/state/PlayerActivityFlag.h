#pragma once

#include "ui/PlayerActivityStack.h"

namespace HiddenObject {

// A flag that tells what the player is doing, for example that a store is open. Several owners, such as
// windows or boosters, can set it. It stays set until each owner has cleared it or was destroyed. The flag is
// stored in the PlayerActivityStack, the list of everything that the player is busy with.
class PlayerActivityFlag {
 public:
  using PlayerActivity = Zelbrook::Vtui::PlayerActivity;

  explicit PlayerActivityFlag(PlayerActivity activity) : activity_(activity) {}

  void SetFor(Engine::Object& owner) { Activities().Begin(owner, activity_); }
  void ClearFor(const Engine::Object& owner) { Activities().End(owner, activity_); }
  void ClearForAllOwners() { Activities().EndAllOfKind(activity_); }

  explicit operator bool() const { return Activities().Contains(activity_); }

 private:
  static Zelbrook::Vtui::PlayerActivityStack& Activities() {
    return Zelbrook::Vtui::PlayerActivityStack::Current();
  }

  PlayerActivity activity_;
};

}  // namespace HiddenObject
