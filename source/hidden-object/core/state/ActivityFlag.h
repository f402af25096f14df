#pragma once

#include "ui/PlayerActivityStack.h"

namespace HiddenObject {

// A flag that is set as long as at least one object holds it. An object that is destroyed releases it
// automatically. Each object that holds the flag also owns an activity in the PlayerActivityStack.
class ActivityFlag {
 public:
  using PlayerActivity = Zelbrook::Vtui::PlayerActivity;

  explicit ActivityFlag(PlayerActivity activity) : activity_(activity) {}

  void Take(Engine::Object& windowOrBooster) { Activities().Begin(windowOrBooster, activity_); }
  void Release(const Engine::Object& windowOrBooster) { Activities().End(windowOrBooster, activity_); }
  void ReleaseForAllHolders() { Activities().EndAll(activity_); }

  explicit operator bool() const { return Activities().Contains(activity_); }

 private:
  static Zelbrook::Vtui::PlayerActivityStack& Activities() {
    return Zelbrook::Vtui::PlayerActivityStack::Current();
  }

  PlayerActivity activity_;
};

}  // namespace HiddenObject
