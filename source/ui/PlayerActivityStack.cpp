/*
 * Decides what may occupy the player, using a stack whose last element is on top and a separate
 * list of activities that wait. A waiting owner is not notified: its routine calls BeginOrWait
 * repeatedly until the result is true, and each call renews its entry in the list. Begin does not
 * ask for permission, so callers that need it check CanBegin first or go through BeginOrWait.
 * Entries hold references to owners that may be destroyed at any time, so lookups skip dead
 * entries until a later call erases them.
 */
#include "ui/PlayerActivityStack.h"

#include "engine/base/MustHold.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"

namespace Zelbrook::Vtui {

using namespace Engine;

namespace {

using enum PlayerActivity;

constexpr double kSecondsBetweenBackKeys = 0.6, kSecondsToNoticeMuseumChange = 4;

// A set of activities, with one bit for each.
using ActivitySet = unsigned;

template <class... Activities>
constexpr ActivitySet SetOf(Activities... activities) {
  // The enumerator's position is its bit: Gift, News and Offer are 13, 14 and 15, so their set is
  // 0xE000. An empty argument list doesn't compile with this fold, hence kNoActivity.
  return ((1u << static_cast<unsigned>(activities)) | ...);
}
constexpr bool IsInSet(ActivitySet set, PlayerActivity activity) {
  return (set & SetOf(activity)) != 0;
}

// Searches from the back, where the newest entry is. The returned pointer refers to an element of
// the vector, so it must not be kept across a change of the stack.
const auto* FindTopmost(const auto& stack, auto condition) {
  const auto topmost = std::find_if(stack.rbegin(), stack.rend(), condition);
  return topmost == stack.rend() ? nullptr : &*topmost;
}

// Longer names for the activities that would be unclear below.
constexpr PlayerActivity LevelTransition = Passage, StoryReward = Prize, MuseumTutorial = Lesson,
                         LevelWindow = Panel, MuseumWindow = Screen, FurnitureChoice = Choice,
                         LevelBooster = Booster;

constexpr ActivitySet kNoActivity = 0, kAllActivities = ~0u;
constexpr ActivitySet kWindowsThatOpenWithoutTap = SetOf(Gift, News, Offer);
constexpr ActivitySet kAllWindows =
    SetOf(PopUp, Store, LevelWindow, MuseumWindow, FurnitureChoice, MuseumTutorial) |
    kWindowsThatOpenWithoutTap;

// Returns the activities that the new one can interrupt.
constexpr ActivitySet ActivitiesInterruptedBy(PlayerActivity newActivity) {
  // Without a default case, compilers can warn when a new activity is missing here.
  switch (newActivity) {
    case Alert:
      return kAllActivities;
    case Advertisement:  // starts while its own cover is open, or on the way back from a level
      return kAllWindows | SetOf(Level, LevelBooster, LevelTransition, Advertisement);
    case LevelTransition:  // can interrupt the story, because a script may start a level
      return kAllWindows | SetOf(Level, Story);
    case PopUp:
    case Store:
    case LevelWindow:
      return kAllWindows | SetOf(Level);
    case LevelBooster:
      // A booster can begin while a pop-up is open, because the pop-up can be the speech bubble of a tutorial
      // that asks the player to use the booster.
      return SetOf(Level, PopUp);
    case FurnitureChoice:
    case StoryReward:
      return SetOf(Story);
    case MuseumWindow:
    case Level:
      return kAllWindows | SetOf(Story);
    case Story:
      return SetOf(MuseumTutorial);
    case MuseumTutorial:
      return SetOf(Story, Level);
    case Gift:
    case News:
    case Offer:
    case Hint:
      // An empty set means that these can begin only when nothing is on the stack.
      return kNoActivity;
  }
  return kNoActivity;
}

// While a level, the story or a choice of furniture occupies the player, the museum's buttons are hidden.
constexpr ActivitySet kActivitiesThatHideMuseumButtons = SetOf(FurnitureChoice, Level, Story);

}  // namespace

const OwnedActivity* PlayerActivityStack::Top() const {
  return FindTopmost(stack_, [](const OwnedActivity& entry) { return entry.owner.Get() != nullptr; });
}

// Only the top entry counts, not those below it. A store can't interrupt the story directly, but
// it can open over a museum screen that lies on the story.
bool PlayerActivityStack::CanBegin(PlayerActivity newActivity) const {
  const OwnedActivity* top = Top();
  return !top || IsInSet(ActivitiesInterruptedBy(newActivity), top->activity);
}

int PlayerActivityStack::Count(PlayerActivity activity) const {
  return static_cast<int>(std::ranges::count_if(
      stack_, [activity](const OwnedActivity& entry) { return entry.owner && entry.activity == activity; }));
}

bool PlayerActivityStack::HasWaitingActivities() const {
  return std::ranges::any_of(waitingActivities_,
                             [](const OwnedActivity& entry) { return entry.owner.Get() != nullptr; });
}

// Starts at the lowest entry of `owner` and leaves out its other entries. The result is empty if
// `owner` has no activity, and contains an object twice if it has two activities above.
std::vector<const Object*> PlayerActivityStack::OwnersOfActivitiesAbove(const Object& owner) const {
  std::vector<const Object*> ownersAbove;
  auto entry =
      std::ranges::find(stack_, &owner, [](const OwnedActivity& other) { return other.owner.Get(); });
  for (; entry != stack_.end(); ++entry) {
    if (entry->owner && entry->owner != &owner) ownersAbove.push_back(entry->owner.Get());
  }
  return ownersAbove;
}

PlayerActivityStack::MuseumControls PlayerActivityStack::VisibleMuseumControls() const {
  const auto hidesButtons = [](const OwnedActivity& entry) {
    return entry.owner && IsInSet(kActivitiesThatHideMuseumButtons, entry.activity);
  };
  const OwnedActivity* activityThatHidesButtons = FindTopmost(stack_, hidesButtons);
  if (!activityThatHidesButtons) return MuseumControls::All;
  // Top can't be null here, because an entry with an existing owner was found above.
  const PlayerActivity activityOnTop = Top()->activity;
  // With a museum screen over the story, even the balances are hidden. If a store opens over that
  // screen, the balances appear again.
  const bool isOnlyStoryVisible = activityThatHidesButtons->activity == Story &&
                                  (activityOnTop == Story || activityOnTop == MuseumWindow);
  return isOnlyStoryVisible ? MuseumControls::None : MuseumControls::OnlyBalances;
}

const Object* PlayerActivityStack::BackKeyHandler() const {
  const auto canHandleKey = [](const OwnedActivity& entry) {
    return entry.owner && entry.activity != MuseumTutorial;
  };
  const OwnedActivity* top = FindTopmost(stack_, canHandleKey);
  return top ? top->owner.Get() : nullptr;
}

bool PlayerActivityStack::IsBackKeyHandledBy(const Node& node) const {
  // The cast gives null if nobody handles the key or if the owner is not a component, for example
  // a ScopedActivity.
  const auto* component = dynamic_cast<const Component*>(BackKeyHandler());
  return component && &component->Self() == &node;
}

bool PlayerActivityStack::IsOnTop(PlayerActivity activity) const {
  const OwnedActivity* top = Top();
  return top && top->activity == activity;
}

bool PlayerActivityStack::ConsumeBackKey() {
  const World& world = World::Current();
  if (!world.Get<Input>().WentDown(Key::Back) || world.clock.IsInFuture(nextBackKeyTime_)) return false;
  // After a press at 10.0 s, one at 10.3 s is ignored and doesn't prolong the pause, which ends at
  // 10.6 s.
  nextBackKeyTime_ = world.clock.now + kSecondsBetweenBackKeys;
  return true;
}

void PlayerActivityStack::Begin(Object& owner, PlayerActivity activity) {
  MustHold(activity != Hint);
  std::erase_if(stack_, [](const OwnedActivity& entry) { return !entry.owner; });
  const auto isSame = [&](const OwnedActivity& entry) {
    return entry.owner == &owner && entry.activity == activity;
  };
  // Beginning the same activity again for the same owner changes nothing: the entry keeps its
  // place and isn't moved to the top. One owner may have several different activities.
  if (std::ranges::none_of(stack_, isSame)) stack_.push_back({owner, activity});
}

bool PlayerActivityStack::BeginOrWait(Object& owner, PlayerActivity activity) {
  const auto hasDestroyedOrSameOwner = [&](const OwnedActivity& waiting) {
    return !waiting.owner || waiting.owner == &owner;
  };
  // Must precede the check for more urgent activities, so that the owner never waits for its own
  // earlier request. It also limits each owner to one waiting entry.
  std::erase_if(waitingActivities_, hasDestroyedOrSameOwner);
  const bool isPlayerLooking = IsPlayerLookingAtMuseumChanges();  // also updates undisturbedUntil_
  const bool wouldDisturbPlayer = isPlayerLooking && IsInSet(kWindowsThatOpenWithoutTap, activity);
  const bool mustWait = wouldDisturbPlayer || !CanBegin(activity) || IsMoreUrgentActivityWaiting(activity);
  if (mustWait) {
    waitingActivities_.push_back({owner, activity});
  } else {
    Begin(owner, activity);
  }
  return !mustWait;
}

// Returns true while the story or a choice of furniture is changing the museum, and for a few seconds
// afterwards. These seconds are counted from the last call during the change.
bool PlayerActivityStack::IsPlayerLookingAtMuseumChanges() {
  const Clock& clock = World::Current().clock;
  const bool isMuseumChanging = Contains(Story) || Contains(FurnitureChoice);
  // An interrupted story counts too. If the last call during the story comes at 100 s, the result
  // stays true until about 104 s.
  if (isMuseumChanging) undisturbedUntil_ = clock.now + kSecondsToNoticeMuseumChange;
  return clock.IsInFuture(undisturbedUntil_);
}

bool PlayerActivityStack::IsMoreUrgentActivityWaiting(PlayerActivity activity) const {
  return std::ranges::any_of(waitingActivities_, [&](const OwnedActivity& entry) {
    // A smaller enumerator is more urgent; equal ones don't block each other.
    const bool isMoreUrgent = entry.activity < activity;
    // A waiting activity that can't begin now holds up nobody. During a level, a waiting reward
    // doesn't delay a tutorial, because the tutorial can interrupt the level and the reward can't.
    return isMoreUrgent && CanBegin(entry.activity);
  });
}

void PlayerActivityStack::End(const Object& owner, PlayerActivity activity) {
  // The entry may lie anywhere in the stack; those above it stay. Nothing happens if there is no
  // such entry.
  std::erase_if(stack_, [&](const OwnedActivity& entry) {
    return entry.owner == &owner && entry.activity == activity;
  });
}

void PlayerActivityStack::EndAllOfKind(PlayerActivity kind) {
  std::erase_if(stack_, [kind](const OwnedActivity& entry) { return entry.activity == kind; });
}

}  // namespace Zelbrook::Vtui
