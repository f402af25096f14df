#include "ui/Turns.h"

#include "engine/base/MustHold.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"

namespace Zelbrook::Vtui {

using namespace Engine;

namespace {

using enum Asker;

constexpr double kSecondsBetweenBackKeys = 0.6, kSecondsUndisturbed = 4;

constexpr unsigned Bit(Asker asker) {
  return 1u << static_cast<unsigned>(asker);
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
constexpr unsigned InterruptibleBy(Asker newAsker) {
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

const Turns::Entry* Turns::Front() const {
  const auto front =
      std::find_if(turns_.rbegin(), turns_.rend(), [](const Entry& entry) { return entry.holder; });
  return front == turns_.rend() ? nullptr : &*front;
}

bool Turns::CanTakeTurn(Asker asker) const {
  const Entry* front = Front();
  return !front || (InterruptibleBy(asker) & Bit(front->asker)) != 0;
}

int Turns::CountTurns(Asker asker) const {
  return static_cast<int>(std::ranges::count_if(
      turns_, [asker](const Entry& entry) { return entry.holder && entry.asker == asker; }));
}

bool Turns::HasWaitingObjects() const {
  return std::ranges::any_of(waiting_, [](const Entry& entry) { return entry.holder.Get() != nullptr; });
}

std::vector<const Object*> Turns::NewerHolders(const Object& holder) const {
  std::vector<const Object*> newer;
  auto turn = std::ranges::find(turns_, &holder, [](const Entry& entry) { return entry.holder.Get(); });
  for (; turn != turns_.end(); ++turn) {
    if (turn->holder && turn->holder != &holder) newer.push_back(turn->holder.Get());
  }
  return newer;
}

Turns::Museum Turns::VisibleMuseumParts() const {
  const auto hidesButtons = [](const Entry& turn) {
    return turn.holder && (kHidingMuseumButtons & Bit(turn.asker)) != 0;
  };
  const auto hidingTurn = std::find_if(turns_.rbegin(), turns_.rend(), hidesButtons);
  if (hidingTurn == turns_.rend()) return Museum::Everything;
  const Asker newest = Front()->asker;
  // While the story or one of its screens, such as a picture, is in front, the purse is hidden too, because
  // the player can't pay for anything then.
  const bool isStoryInFront = hidingTurn->asker == Story && (newest == Story || newest == Screen);
  return isStoryInFront ? Museum::Nothing : Museum::Purse;
}

const Object* Turns::BackKeyHandler() const {
  const auto hasBackKey = [](const Entry& entry) { return entry.holder && entry.asker != Lesson; };
  const auto front = std::find_if(turns_.rbegin(), turns_.rend(), hasBackKey);
  return front == turns_.rend() ? nullptr : front->holder.Get();
}

bool Turns::IsInFront(const Node& node) const {
  const auto* component = dynamic_cast<const Component*>(BackKeyHandler());
  return component && &component->Self() == &node;
}

bool Turns::IsInFront(Asker asker) const {
  const Entry* front = Front();
  return front && front->asker == asker;
}

bool Turns::ConsumeBackKey() {
  const World& world = World::Current();
  if (!world.Get<Input>().WentDown(Key::Back) || world.clock.IsBefore(nextBackKey_)) return false;
  nextBackKey_ = world.clock.now + kSecondsBetweenBackKeys;
  return true;
}

void Turns::Take(Object& holder, Asker asker) {
  MustHold(asker != Hint);
  std::erase_if(turns_, [](const Entry& entry) { return !entry.holder; });
  const auto isSame = [&](const Entry& entry) { return entry.holder == &holder && entry.asker == asker; };
  if (std::ranges::none_of(turns_, isSame)) turns_.push_back({holder, asker});
}

bool Turns::TryTake(Object& holder, Asker asker) {
  const Clock& clock = World::Current().clock;
  // A waiting object calls this in every frame, so the last call during a story or a choice marks its end.
  if (HasTurn(Story) || HasTurn(Choice)) undisturbedUntil_ = clock.now + kSecondsUndisturbed;
  const bool opensWithoutTap = (kOpenWithoutTap & Bit(asker)) != 0;
  const bool wouldDisturb = opensWithoutTap && clock.IsBefore(undisturbedUntil_);
  std::erase_if(waiting_, [&](const Entry& entry) { return !entry.holder || entry.holder == &holder; });
  const auto isMoreUrgent = [&](const Entry& other) {
    return other.asker < asker && CanTakeTurn(other.asker);
  };
  const bool mustWait = wouldDisturb || !CanTakeTurn(asker) || std::ranges::any_of(waiting_, isMoreUrgent);
  if (mustWait) {
    waiting_.push_back({holder, asker});
    return false;
  }
  Take(holder, asker);
  return true;
}

void Turns::End(const Object& holder, Asker asker) {
  std::erase_if(turns_, [&](const Entry& entry) { return entry.holder == &holder && entry.asker == asker; });
}

void Turns::EndAllTurns(Asker asker) {
  std::erase_if(turns_, [asker](const Entry& entry) { return entry.asker == asker; });
}

}  // namespace Zelbrook::Vtui
