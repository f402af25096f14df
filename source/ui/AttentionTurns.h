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

// The reasons for which a window, a level or the story may occupy the player, most urgent first. The function
// FeaturesInterruptedBy in AttentionTurns.cpp defines which of them may interrupt which.
enum class AttentionReason {
  Alert,          // an error, or a question that can't wait, such as whether to quit
  Advertisement,  // from the tap that requests it until its result is known
  Passage,        // the transition into or out of a level
  PopUp,          // a window over a level or the museum, such as the settings of a level
  Store,          // a window in which the player can buy something
  Panel,          // a panel of a level, such as the one with its result
  Booster,        // a helper in a level, such as a hint, while it is working
  Choice,         // the player chooses how a piece of furniture looks
  Screen,         // a museum screen that the player or the story has opened
  Level,          // from the request to start a level until the museum is visible again
  Prize,          // a reward from the story, for example at the end of a day
  Story,          // a task and its scripts
  Lesson,         // a tutorial in the museum; a tutorial in a level uses PopUp or Panel
  Gift,           // a present for the player; Gift, News and Offer open without a tap
  News,           // something new in the museum
  Offer,          // something that the player may want to use or buy
  Hint,  // short conversations, arrows and notices; they appear only if CanTakeTurn allows it, and don't
         // keep other windows from opening
};
ENUM_NAMES(AttentionReason, Alert, Advertisement, Passage, PopUp, Store, Panel, Booster, Choice, Screen,
           Level, Prize, Story, Lesson, Gift, News, Offer, Hint)

// A turn is the right to occupy the player: to show a window, run a level or play the story. Only the newest
// turn is active; the older ones continue when it ends. Screens, stores, the story and all other features
// take their turns here, so that only one of them asks for the player's attention at a time:
//
//   const AttentionTurn story(AttentionReason::Story);  // takes a turn at once; the destructor ends it
//
//   AttentionTurn gift;
//   co_await gift.TakeWhenPlayerIsFree(AttentionReason::Gift);
//   co_await OpenAndWait(...);
//
// After the story or a choice of furniture, Gift, News and Offer wait a few seconds more, so that the player
// can look at what has changed. Code that starts another feature must keep its own turn until that feature
// has taken one; otherwise a waiting feature could start in between.
class AttentionTurns {
 public:
  static AttentionTurns& Current() { return Engine::Shared<AttentionTurns>(); }

  // Returns whether no feature occupies the player.
  bool IsPlayerUnoccupied() const { return !NewestTurn(); }
  // Returns whether a feature with this reason may occupy the player now, in front of the current feature.
  bool CanTakeTurn(AttentionReason reason) const;
  bool HasTurn(AttentionReason reason) const { return CountTurns(reason) > 0; }
  int CountTurns(AttentionReason reason) const;
  // Returns whether a feature is waiting until it may occupy the player.
  bool HasWaitingRequests() const;
  // Returns the objects that began to occupy the player after `owner` did.
  std::vector<const Engine::Object*> ObjectsThatOccupiedPlayerAfter(const Engine::Object& owner) const;

  // Which of the museum's own bars and buttons are visible. The balances are the bar with the player's stars,
  // coins and energy.
  enum class MuseumControls { All, OnlyBalances, None };
  MuseumControls VisibleMuseumControls() const;

  // Returns the object that handles the back key: the window or feature that began to occupy the player last,
  // or null. Tutorials are ignored, so that the key works for the window that the tutorial explains.
  const Engine::Object* BackKeyHandler() const;
  // Returns whether the object that handles the back key is a component of this node.
  bool HandlesBackKey(const Engine::Node& node) const;
  bool IsReasonOfNewestTurn(AttentionReason reason) const;
  // Returns whether the back key was pressed. Only code of the window or level in front should call this. It
  // returns true once for each press, and ignores a second press that follows within a moment.
  bool ConsumeBackKey();

  // Take and End begin and end the time in which the owner occupies the player. They are for owners that
  // exist longer than this time. It also ends when the owner is destroyed.
  void Take(Engine::Object& owner, AttentionReason reason);
  void End(const Engine::Object& owner, AttentionReason reason);
  void EndAllTurns(AttentionReason reason);

 private:
  friend class AttentionTurn;

  struct Turn;

  const Turn* NewestTurn() const;
  // Lets the owner occupy the player if that is possible now. Otherwise adds it to the waiting list, in which
  // the most urgent reason comes first.
  bool TakeOrWait(Engine::Object& owner, AttentionReason reason);
  // Returns whether a window that opens without a tap has to wait, because the museum has just changed.
  bool MustLetPlayerLookAround(AttentionReason reason);
  bool HasMoreUrgentRequest(AttentionReason reason) const;

  struct Turn {
    Engine::Ref<Engine::Object> owner;
    AttentionReason reason;
  };

  std::vector<Turn> turns_, waitingRequests_;
  double nextBackKeyTime_ = 0, undisturbedUntil_ = 0;  // game time in seconds
};

// The right to occupy the player, from Take or TakeWhenPlayerIsFree until this object is destroyed.
class AttentionTurn : public Engine::Object {
 public:
  AttentionTurn() = default;
  explicit AttentionTurn(AttentionReason reason) { Take(reason); }

  void Take(AttentionReason reason) { AttentionTurns::Current().Take(*this, reason); }
  auto TakeWhenPlayerIsFree(AttentionReason reason) {
    return Engine::Until([this, reason] { return AttentionTurns::Current().TakeOrWait(*this, reason); });
  }
  // Returns whether no other window or feature has begun to occupy the player since. Tutorials are ignored.
  bool IsInFront() const { return AttentionTurns::Current().BackKeyHandler() == this; }
};

}  // namespace Zelbrook::Vtui
