/*
 * Decides which window or feature may occupy the player. turns_ lists the current turns from
 * oldest to newest, and a new feature may start only if it can interrupt the newest one. An object
 * calls TakeOrWait until it returns true, and End when it has finished. Requests that must wait
 * stand in waitingRequests_, where they hold back less urgent ones. An owner can disappear without
 * calling End, so the queries skip turns without an owner, and Take removes them.
 */
#include "ui/AttentionTurns.h"

#include "engine/base/MustHold.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"

namespace Zelbrook::Vtui {

using namespace Engine;

namespace {

using enum AttentionReason;

constexpr double kSecondsBetweenBackKeys = 0.6, kSecondsToLookAround = 4;

// A set of windows and features that can occupy the player, with one bit for each AttentionReason.
using FeatureSet = unsigned;
using Feature = AttentionReason;

template <class... Reasons>
constexpr FeatureSet SetOf(Reasons... reasons) {
  // Sets one bit for each reason: the values 1 and 3 give binary 1010. Each value must be smaller
  // than the number of bits in an unsigned.
  return ((1u << static_cast<unsigned>(reasons)) | ...);
}
constexpr bool Contains(FeatureSet features, AttentionReason reason) {
  return (features & SetOf(reason)) != 0;
}

// Searches from the back, where the newest turns are. The result points into `turns`, so it must
// not be used after the list changes.
const auto* FindNewest(const auto& turns, auto condition) {
  const auto newest = std::find_if(turns.rbegin(), turns.rend(), condition);
  return newest == turns.rend() ? nullptr : &*newest;
}

// Longer names for the reasons that would be unclear below.
constexpr AttentionReason kLevelTransition = Passage, kStoryReward = Prize, kMuseumTutorial = Lesson,
                          kSmallWindow = PopUp, kLevelPanel = Panel, kMuseumScreen = Screen,
                          kFurnitureChoice = Choice, kLevelBooster = Booster;

constexpr FeatureSet kNoFeature = 0, kAllFeatures = ~0u;
constexpr FeatureSet kWindowsThatOpenWithoutTap = SetOf(Gift, News, Offer);
constexpr FeatureSet kAllWindows =
    SetOf(kSmallWindow, Store, kLevelPanel, kMuseumScreen, kFurnitureChoice, kMuseumTutorial) |
    kWindowsThatOpenWithoutTap;

// Returns the windows and features that the new one can interrupt.
constexpr FeatureSet FeaturesInterruptedBy(Feature newFeature) {
  switch (newFeature) {
    case Alert:
      return kAllFeatures;
    case Advertisement:  // starts while its own cover is open, or on the way back from a level
      return kAllWindows | SetOf(Level, kLevelBooster, kLevelTransition, Advertisement);
    case kLevelTransition:  // can interrupt the story, because a script may start a level
      return kAllWindows | SetOf(Level, Story);
    case kSmallWindow:
    case Store:
    case kLevelPanel:
      return kAllWindows | SetOf(Level);
    case kLevelBooster:  // kSmallWindow, because the speech bubble of a tutorial can ask the player to use a
                         // booster
      return SetOf(Level, kSmallWindow);
    case kFurnitureChoice:
    case kStoryReward:
      return SetOf(Story);
    case kMuseumScreen:
    case Level:
      return kAllWindows | SetOf(Story);
    case Story:
      return SetOf(kMuseumTutorial);
    case kMuseumTutorial:
      return SetOf(Story, Level);
    case Gift:
    case News:
    case Offer:
    case Hint:
      // These never interrupt anything, so they need a moment when no living owner has a turn.
      return kNoFeature;
  }
  return kNoFeature;
}

// While a level, the story or a choice of furniture occupies the player, the museum's buttons are hidden.
constexpr FeatureSet kFeaturesThatHideMuseumButtons = SetOf(kFurnitureChoice, Level, Story);

}  // namespace

const AttentionTurns::Turn* AttentionTurns::NewestTurn() const {
  return FindNewest(turns_, [](const Turn& turn) { return turn.owner.Get() != nullptr; });
}

bool AttentionTurns::CanTakeTurn(AttentionReason reason) const {
  const Turn* newest = NewestTurn();
  // Only the newest turn counts. If a PopUp lies over a Level, a Story can't start, because its
  // set contains neither, but a Store can, because its set contains PopUp.
  return !newest || Contains(FeaturesInterruptedBy(reason), newest->reason);
}

int AttentionTurns::CountTurns(AttentionReason reason) const {
  return static_cast<int>(std::ranges::count_if(
      turns_, [reason](const Turn& turn) { return turn.owner && turn.reason == reason; }));
}

bool AttentionTurns::HasWaitingRequests() const {
  return std::ranges::any_of(waitingRequests_,
                             [](const Turn& request) { return request.owner.Get() != nullptr; });
}

std::vector<const Object*> AttentionTurns::ObjectsThatOccupiedPlayerAfter(const Object& owner) const {
  std::vector<const Object*> newerOwners;
  // If the owner has no turn, the search reaches the end and the result is empty. Otherwise it
  // starts at the owner's oldest turn, and the loop leaves out the owner's other turns.
  auto turn = std::ranges::find(turns_, &owner, [](const Turn& other) { return other.owner.Get(); });
  for (; turn != turns_.end(); ++turn) {
    if (turn->owner && turn->owner != &owner) newerOwners.push_back(turn->owner.Get());
  }
  return newerOwners;
}

AttentionTurns::MuseumControls AttentionTurns::VisibleMuseumControls() const {
  const auto hidesButtons = [](const Turn& turn) {
    return turn.owner && Contains(kFeaturesThatHideMuseumButtons, turn.reason);
  };
  const Turn* turnThatHidesButtons = FindNewest(turns_, hidesButtons);
  if (!turnThatHidesButtons) return MuseumControls::All;
  // NewestTurn can't return null here, because a turn with a living owner has just been found.
  const AttentionReason featureInFront = NewestTurn()->reason;
  // A Screen over a Story still hides all controls, but a PopUp over a Story brings the balances
  // back. A Level or a Choice as the newest turn that hides buttons leaves the balances visible
  // too.
  const bool isOnlyStoryVisible =
      turnThatHidesButtons->reason == Story && (featureInFront == Story || featureInFront == Screen);
  return isOnlyStoryVisible ? MuseumControls::None : MuseumControls::OnlyBalances;
}

const Object* AttentionTurns::BackKeyHandler() const {
  // Tutorials are passed over, so the key goes to the newest feature beneath them.
  const auto canHandleKey = [](const Turn& turn) { return turn.owner && turn.reason != kMuseumTutorial; };
  const Turn* newest = FindNewest(turns_, canHandleKey);
  return newest ? newest->owner.Get() : nullptr;
}

bool AttentionTurns::HandlesBackKey(const Node& node) const {
  // The cast gives null if there is no handler or if the handler isn't a component, and the answer
  // is then false.
  const auto* component = dynamic_cast<const Component*>(BackKeyHandler());
  return component && &component->Self() == &node;
}

bool AttentionTurns::IsReasonOfNewestTurn(AttentionReason reason) const {
  const Turn* newest = NewestTurn();
  return newest && newest->reason == reason;
}

bool AttentionTurns::ConsumeBackKey() {
  const World& world = World::Current();
  if (!world.Get<Input>().WentDown(Key::Back) || world.clock.IsBefore(nextBackKeyTime_)) return false;
  // Only an accepted press starts the pause. After one at 10.0 seconds, a press at 10.3 is ignored
  // and doesn't extend the wait beyond 10.6.
  nextBackKeyTime_ = world.clock.now + kSecondsBetweenBackKeys;
  return true;
}

// Doesn't check whether the turn is allowed; TakeOrWait does that first. Repeating a turn keeps
// its old place in the order, but the same owner can hold turns for different reasons.
void AttentionTurns::Take(Object& owner, AttentionReason reason) {
  MustHold(reason != Hint);
  std::erase_if(turns_, [](const Turn& turn) { return !turn.owner; });
  const auto isSame = [&](const Turn& turn) { return turn.owner == &owner && turn.reason == reason; };
  if (std::ranges::none_of(turns_, isSame)) turns_.push_back({owner, reason});
}

bool AttentionTurns::TakeOrWait(Object& owner, AttentionReason reason) {
  const auto isOutdated = [&](const Turn& request) { return !request.owner || request.owner == &owner; };
  // Removes the owner's earlier request, whatever its reason, so that repeated calls don't pile up
  // and the owner doesn't compete with itself.
  std::erase_if(waitingRequests_, isOutdated);
  const bool mustWait =
      MustLetPlayerLookAround(reason) || !CanTakeTurn(reason) || HasMoreUrgentRequest(reason);
  if (mustWait) {
    waitingRequests_.push_back({owner, reason});
  } else {
    Take(owner, reason);
  }
  return !mustWait;
}

// A waiting object calls this in every frame, so undisturbedUntil_ is moved on until the story has ended.
bool AttentionTurns::MustLetPlayerLookAround(AttentionReason reason) {
  const Clock& clock = World::Current().clock;
  const bool isMuseumChanging = HasTurn(Story) || HasTurn(Choice);
  if (isMuseumChanging) undisturbedUntil_ = clock.now + kSecondsToLookAround;
  const bool opensWithoutTap = Contains(kWindowsThatOpenWithoutTap, reason);
  // If a story ends at 20 seconds, a Gift waits until about 24, while a Store that the player taps
  // isn't delayed by this rule.
  return opensWithoutTap && clock.IsBefore(undisturbedUntil_);
}

bool AttentionTurns::HasMoreUrgentRequest(AttentionReason reason) const {
  return std::ranges::any_of(waitingRequests_, [&](const Turn& request) {
    // Reasons that are declared earlier in AttentionReason are more urgent. A request counts only
    // if it could start now, so that a blocked one doesn't hold up the others.
    const bool isMoreUrgent = request.reason < reason;
    return isMoreUrgent && CanTakeTurn(request.reason);
  });
}

void AttentionTurns::End(const Object& owner, AttentionReason reason) {
  std::erase_if(turns_, [&](const Turn& turn) { return turn.owner == &owner && turn.reason == reason; });
}

// Ends these turns for all owners, but leaves waiting requests alone.
void AttentionTurns::EndAllTurns(AttentionReason reason) {
  std::erase_if(turns_, [reason](const Turn& turn) { return turn.reason == reason; });
}

}  // namespace Zelbrook::Vtui
