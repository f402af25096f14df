#pragma once

#include "ui/PlayerActivityStack.h"

namespace HiddenObject {

// A flag that several objects can set. It stays set until each of them has cleared it or was destroyed. As
// long as an object has set the flag, it also owns an activity in the PlayerActivityStack.
class ActivityFlag {
 public:
  using PlayerActivity = Zelbrook::Vtui::PlayerActivity;

  explicit ActivityFlag(PlayerActivity activity) : activity_(activity) {}

  void SetFor(Engine::Object& windowOrBooster) { Activities().Begin(windowOrBooster, activity_); }
  void ClearFor(const Engine::Object& windowOrBooster) { Activities().End(windowOrBooster, activity_); }
  void ClearForAll() { Activities().EndAll(activity_); }

  explicit operator bool() const { return Activities().Contains(activity_); }

 private:
  static Zelbrook::Vtui::PlayerActivityStack& Activities() {
    return Zelbrook::Vtui::PlayerActivityStack::Current();
  }

  PlayerActivity activity_;
};

}  // namespace HiddenObject
