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

// The reasons for taking a turn, most urgent first. The function InterruptibleBy in AttentionTurns.cpp
// defines which reason may interrupt which.
enum class AttentionReason {
  Alert,          // an error, or a question that can't wait, such as whether to quit
  Advertisement,  // from the tap that requests it until its result is known
  Passage,        // the transition into or out of a level
  PopUp,          // windows that cover a level or the museum: PopUp, Store and Panel, and a working Booster
  Store,
  Panel,
  Booster,
  Choice,  // the player chooses how a piece of furniture looks
  Screen,  // a museum screen that the player or the story has opened
  Level,   // from the request to start a level until the museum is visible again
  Prize,   // a reward from the story, for example at the end of a day
  Story,   // a task and its scripts
  Lesson,  // a tutorial in the museum; a tutorial in a level uses PopUp or Panel
  Gift,    // a present for the player; Gift, News and Offer open without a tap
  News,    // something new in the museum
  Offer,   // something that the player may want to use or buy
  Hint,    // short conversations, arrows and notices; a hint takes no turn, but asks CanTakeTurn before it
           // appears
};
ENUM_NAMES(AttentionReason, Alert, Advertisement, Passage, PopUp, Store, Panel, Booster, Choice, Screen,
           Level, Prize, Story, Lesson, Gift, News, Offer, Hint)

// A turn is the right to occupy the player: to show a window, run a level or play the story. Only the newest
// turn is active; the older ones continue when it ends. Screens, stores, the story and all other features
// take their turns here, so that only one of them asks for the player's attention at a time:
//
//   const AttentionTurn story(AttentionReason::Story);  // takes a turn at once, and ends it in the destructor
//
//   AttentionTurn gift;
//   co_await gift.Await(AttentionReason::Gift);  // waits until the player is free, and then takes the turn
//   co_await OpenAndWait(...);
//
// After the story or a choice of furniture, Gift, News and Offer wait a few seconds more, so that the player
// can look at what has changed. Code that starts another feature must keep its own turn until that feature
// has taken one; otherwise a waiting feature could start in between.
class AttentionTurns {
 public:
  static AttentionTurns& Current() { return Engine::Shared<AttentionTurns>(); }

  bool IsPlayerFree() const { return !Front(); }
  // Returns whether a turn for this reason may start now, on top of the newest one.
  bool CanTakeTurn(AttentionReason reason) const;
  bool HasTurn(AttentionReason reason) const { return CountTurns(reason) > 0; }
  int CountTurns(AttentionReason reason) const;
  // Returns whether an object is waiting for a turn.
  bool HasWaitingObjects() const;
  // Returns the objects that have taken a turn after this one did.
  std::vector<const Engine::Object*> NewerHolders(const Engine::Object& holder) const;

  // Which of the museum's own bars and buttons are visible. The purse is the bar with the player's balances.
  enum class Museum { Everything, Purse, Nothing };
  Museum VisibleMuseumParts() const;

  // Returns the object that handles the back key: the owner of the newest turn, or null. Turns of tutorials
  // are ignored, so that the key works for the window that the tutorial explains.
  const Engine::Object* BackKeyHandler() const;
  // Returns whether the object that handles the back key is a component of this node.
  bool IsInFront(const Engine::Node& node) const;
  bool IsInFront(AttentionReason reason) const;
  // Returns whether the back key was pressed. Only code of the window or level in front should call this. It
  // returns true once for each press, and ignores a second press that follows within a moment.
  bool ConsumeBackKey();

  // Take and End are for objects that live longer than their turn. A turn also ends when its holder is
  // destroyed.
  void Take(Engine::Object& holder, AttentionReason reason);
  void End(const Engine::Object& holder, AttentionReason reason);
  void EndAllTurns(AttentionReason reason);

 private:
  friend class AttentionTurn;

  struct Entry;

  const Entry* Front() const;
  // Takes a turn if that is possible now. Otherwise adds the holder to the waiting list, which serves the
  // most urgent reason first.
  bool TryTake(Engine::Object& holder, AttentionReason reason);

  struct Entry {
    Engine::Ref<Engine::Object> holder;
    AttentionReason reason;
  };

  std::vector<Entry> turns_, waiting_;
  double nextBackKey_ = 0, undisturbedUntil_ = 0;
};

// Takes a turn and ends it in the destructor.
class AttentionTurn : public Engine::Object {
 public:
  AttentionTurn() = default;
  explicit AttentionTurn(AttentionReason reason) { Take(reason); }

  void Take(AttentionReason reason) { AttentionTurns::Current().Take(*this, reason); }
  auto Await(AttentionReason reason) {
    return Engine::Until([this, reason] { return AttentionTurns::Current().TryTake(*this, reason); });
  }
};

}  // namespace Zelbrook::Vtui
