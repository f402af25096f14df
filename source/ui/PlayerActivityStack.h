#pragma once

#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Object.h"
#include "engine/routines/Routine.h"
#include "engine/scene/Shared.h"

namespace Engine {
class Node;
}

namespace Zelbrook::Vtui {

// The things that can keep the player busy: a window, a level or the story. The most urgent one comes first.
// The function ActivitiesInterruptedBy in PlayerActivityStack.cpp defines which of them may interrupt which.
enum class PlayerActivity {
  Alert,          // an error, or a question that can't wait, such as whether to quit
  Advertisement,  // includes the time in which the player waits for a requested advertisement
  Passage,        // the transition into or out of a level
  PopUp,          // a window over a level or the museum, such as the settings of a level
  Store,          // a window in which the player can buy something
  Panel,          // a panel of a level, such as the one with its result
  Booster,        // a helper in a level, such as a hint, while it is working
  Choice,         // the player chooses the design of a piece of furniture
  Screen,         // a museum screen that the player or the story has opened
  Level,          // from the request to start a level until the museum is visible again
  Prize,          // a reward from the story, for example at the end of a day
  Story,          // the museum's story is playing, for example the conversation after a task
  Lesson,         // a tutorial in the museum; a tutorial in a level uses PopUp or Panel
  Gift,           // a present for the player; Gift, News and Offer open without a tap
  News,           // a window that shows something new, such as an unlocked feature
  Offer,          // something that the player may want to use or buy
  Hint,  // short conversations, arrows and notices; they appear only if CanBegin allows it, and don't
         // keep other windows from opening
};
ENUM_NAMES(PlayerActivity, Alert, Advertisement, Passage, PopUp, Store, Panel, Booster, Choice, Screen, Level,
           Prize, Story, Lesson, Gift, News, Offer, Hint)

// An activity with the object that has begun it or waits to begin it. If this object is destroyed, the
// activity ends or no longer waits.
struct OwnedActivity {
  Engine::Ref<Engine::Object> owner;
  PlayerActivity activity;
};

// Contains what the player is busy with, so that only one window or feature needs the player's attention at a
// time. An activity that begins is put on top of the stack and interrupts the ones below, which continue when
// it ends. Screens, stores, the story and all other features that need the player's attention are activities:
//
//   const ScopedActivity story(PlayerActivity::Story);  // begins at once; the destructor ends it
//
//   ScopedActivity gift;
//   co_await gift.BeginWhenAllowed(PlayerActivity::Gift);
//   co_await OpenAndWait(...);
//
// If an activity of the kind Gift, News or Offer has to wait for the story or a choice of furniture, it
// begins only a few seconds afterwards, so that the player can look at what has changed. If one activity
// leads to another, end the first one only when the second one has begun. Otherwise a waiting activity could
// begin in between.
class PlayerActivityStack {
 public:
  static PlayerActivityStack& Current() { return Engine::Shared<PlayerActivityStack>(); }

  // Returns whether the stack is empty.
  bool IsPlayerFree() const { return !Top(); }
  // Returns whether this activity may begin now and interrupt the one on top.
  bool CanBegin(PlayerActivity newActivity) const;
  // Returns whether this activity is on the stack. Another one may have interrupted it.
  bool Contains(PlayerActivity activity) const { return Count(activity) > 0; }
  int Count(PlayerActivity activity) const;
  // Returns whether an activity is waiting until it may begin.
  bool HasWaitingActivities() const;
  // Returns the owners of the activities that are above the activity of `owner`.
  std::vector<const Engine::Object*> OwnersOfActivitiesAbove(const Engine::Object& owner) const;

  // Tells which of the museum's own bars and buttons are visible. OnlyBalances means only the bar with the
  // player's stars, coins and energy.
  enum class MuseumControls { All, OnlyBalances, None };
  MuseumControls VisibleMuseumControls() const;

  // Returns the object that handles the back key, such as the open window, or null. It is the owner of the
  // topmost activity on the stack. Tutorials in the museum are ignored, so that the key works for the window
  // that the tutorial explains.
  const Engine::Object* BackKeyHandler() const;
  // Returns whether the object that handles the back key is a component of this node.
  bool IsBackKeyHandledBy(const Engine::Node& node) const;
  bool IsOnTop(PlayerActivity activity) const;
  // Returns whether the back key was pressed. Only code of the window or level in front should call this. It
  // returns true once for each press, and ignores a second press that follows within a moment.
  bool ConsumeBackKey();

  // Use Begin and End if the owner continues to exist after the activity. Otherwise a ScopedActivity is
  // simpler. If the owner is destroyed, its activities end automatically.
  void Begin(Engine::Object& owner, PlayerActivity activity);
  void End(const Engine::Object& owner, PlayerActivity activity);
  void EndAllOfKind(PlayerActivity kind);

 private:
  friend class ScopedActivity;

  const OwnedActivity* Top() const;
  // Begins the activity if that is possible now. Otherwise adds it to the waiting activities.
  bool BeginOrWait(Engine::Object& owner, PlayerActivity activity);
  // Returns true while the story is running or the player is choosing furniture, and for a few seconds
  // afterwards. During this time, the player looks at what changes in the museum.
  bool IsPlayerLookingAtMuseumChanges();
  bool IsMoreUrgentActivityWaiting(PlayerActivity activity) const;

  std::vector<OwnedActivity> stack_, waitingActivities_;
  double nextBackKeyTime_ = 0, undisturbedUntil_ = 0;  // game time in seconds
};

// Puts an activity, such as an open window, on the PlayerActivityStack. The activity ends when this object is
// destroyed.
class ScopedActivity : public Engine::Object {
 public:
  ScopedActivity() = default;
  explicit ScopedActivity(PlayerActivity activity) { Begin(activity); }

  void Begin(PlayerActivity activity) { PlayerActivityStack::Current().Begin(*this, activity); }
  auto BeginWhenAllowed(PlayerActivity activity) {
    return Engine::Until(
        [this, activity] { return PlayerActivityStack::Current().BeginOrWait(*this, activity); });
  }
  // Returns whether this activity is the topmost one, and so the one that handles the back key. Tutorials in
  // the museum are ignored.
  bool IsTopActivityApartFromTutorials() const {
    return PlayerActivityStack::Current().BackKeyHandler() == this;
  }
};

}  // namespace Zelbrook::Vtui
