#include "ui/AttentionTurns.h"

#include "engine/base/MustHold.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"

namespace Zelbrook::Vtui {

using namespace Engine;

namespace {

using enum AttentionReason;

constexpr double kSecondsBetweenBackKeys = 0.6, kSecondsUndisturbed = 4;

constexpr unsigned Bit(AttentionReason reason) {
  return 1u << static_cast<unsigned>(reason);
}
template <class... Askers>
constexpr unsigned SetOf(Askers... askers) {
  return (Bit(askers) | ...);
}

constexpr unsigned kAllAskers = ~0u;
constexpr unsigned kOpenWithoutTap = SetOf(Gift, News, Offer);
constexpr unsigned kWindows = SetOf(PopUp, Store, Panel, Screen, Choice, Lesson) | kOpenWithoutTap;

// Returns the reasons that a turn for this reason may interrupt. When there is no turn, every reason is
// allowed.
constexpr unsigned InterruptibleBy(AttentionReason newAsker) {
  switch (newAsker) {
    case Alert:
      return kAllAskers;
    case Advertisement:  // starts while its own cover is open, or on the way back from a level
      return kWindows | SetOf(Level, Booster, Passage, Advertisement);
    case Passage:
      return kWindows | SetOf(Level, Story);  // a script may start a level
    case PopUp:
    case Store:
    case Panel:
      return kWindows | SetOf(Level);
    case Booster:  // PopUp, because the speech bubble of a tutorial can ask the player to use a booster
      return SetOf(Level, PopUp);
    case Choice:
    case Prize:
      return SetOf(Story);
    case Screen:
      return kWindows | SetOf(Story);
    case Level:
      return kWindows | SetOf(Story);
    case Story:
      return SetOf(Lesson);
    case Lesson:
      return SetOf(Story, Level);
    case Gift:
    case News:
    case Offer:
    case Hint:
      return 0;
  }
  return 0;
}

// The museum's buttons, except for the purse, are hidden while one of these turns exists.
constexpr unsigned kHidingMuseumButtons = SetOf(Choice, Level, Story);

}  // namespace

const AttentionTurns::Entry* AttentionTurns::Front() const {
  const auto front =
      std::find_if(turns_.rbegin(), turns_.rend(), [](const Entry& entry) { return entry.holder; });
  return front == turns_.rend() ? nullptr : &*front;
}

bool AttentionTurns::CanTakeTurn(AttentionReason reason) const {
  const Entry* front = Front();
  return !front || (InterruptibleBy(reason) & Bit(front->reason)) != 0;
}

int AttentionTurns::CountTurns(AttentionReason reason) const {
  return static_cast<int>(std::ranges::count_if(
      turns_, [reason](const Entry& entry) { return entry.holder && entry.reason == reason; }));
}

bool AttentionTurns::HasWaitingObjects() const {
  return std::ranges::any_of(waiting_, [](const Entry& entry) { return entry.holder.Get() != nullptr; });
}

std::vector<const Object*> AttentionTurns::NewerHolders(const Object& holder) const {
  std::vector<const Object*> newer;
  auto turn = std::ranges::find(turns_, &holder, [](const Entry& entry) { return entry.holder.Get(); });
  for (; turn != turns_.end(); ++turn) {
    if (turn->holder && turn->holder != &holder) newer.push_back(turn->holder.Get());
  }
  return newer;
}

AttentionTurns::Museum AttentionTurns::VisibleMuseumParts() const {
  const auto hidesButtons = [](const Entry& turn) {
    return turn.holder && (kHidingMuseumButtons & Bit(turn.reason)) != 0;
  };
  const auto hidingTurn = std::find_if(turns_.rbegin(), turns_.rend(), hidesButtons);
  if (hidingTurn == turns_.rend()) return Museum::Everything;
  const AttentionReason newest = Front()->reason;
  // While the story or one of its screens, such as a picture, is in front, the purse is hidden too, because
  // the player can't pay for anything then.
  const bool isStoryInFront = hidingTurn->reason == Story && (newest == Story || newest == Screen);
  return isStoryInFront ? Museum::Nothing : Museum::Purse;
}

const Object* AttentionTurns::BackKeyHandler() const {
  const auto hasBackKey = [](const Entry& entry) { return entry.holder && entry.reason != Lesson; };
  const auto front = std::find_if(turns_.rbegin(), turns_.rend(), hasBackKey);
  return front == turns_.rend() ? nullptr : front->holder.Get();
}

bool AttentionTurns::IsInFront(const Node& node) const {
  const auto* component = dynamic_cast<const Component*>(BackKeyHandler());
  return component && &component->Self() == &node;
}

bool AttentionTurns::IsInFront(AttentionReason reason) const {
  const Entry* front = Front();
  return front && front->reason == reason;
}

bool AttentionTurns::ConsumeBackKey() {
  const World& world = World::Current();
  if (!world.Get<Input>().WentDown(Key::Back) || world.clock.IsBefore(nextBackKey_)) return false;
  nextBackKey_ = world.clock.now + kSecondsBetweenBackKeys;
  return true;
}

void AttentionTurns::Take(Object& holder, AttentionReason reason) {
  MustHold(reason != Hint);
  std::erase_if(turns_, [](const Entry& entry) { return !entry.holder; });
  const auto isSame = [&](const Entry& entry) { return entry.holder == &holder && entry.reason == reason; };
  if (std::ranges::none_of(turns_, isSame)) turns_.push_back({holder, reason});
}

bool AttentionTurns::TryTake(Object& holder, AttentionReason reason) {
  const Clock& clock = World::Current().clock;
  // A waiting object calls this in every frame, so the last call during a story or a choice marks its end.
  if (HasTurn(Story) || HasTurn(Choice)) undisturbedUntil_ = clock.now + kSecondsUndisturbed;
  const bool opensWithoutTap = (kOpenWithoutTap & Bit(reason)) != 0;
  const bool wouldDisturb = opensWithoutTap && clock.IsBefore(undisturbedUntil_);
  std::erase_if(waiting_, [&](const Entry& entry) { return !entry.holder || entry.holder == &holder; });
  const auto isMoreUrgent = [&](const Entry& other) {
    return other.reason < reason && CanTakeTurn(other.reason);
  };
  const bool mustWait = wouldDisturb || !CanTakeTurn(reason) || std::ranges::any_of(waiting_, isMoreUrgent);
  if (mustWait) {
    waiting_.push_back({holder, reason});
    return false;
  }
  Take(holder, reason);
  return true;
}

void AttentionTurns::End(const Object& holder, AttentionReason reason) {
  std::erase_if(turns_,
                [&](const Entry& entry) { return entry.holder == &holder && entry.reason == reason; });
}

void AttentionTurns::EndAllTurns(AttentionReason reason) {
  std::erase_if(turns_, [reason](const Entry& entry) { return entry.reason == reason; });
}

}  // namespace Zelbrook::Vtui
