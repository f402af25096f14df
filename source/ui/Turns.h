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

// Why somebody wants the player, the most urgent first. Whom each may come in front of stands in one table,
// in Turns.cpp.
enum class Asker {
  Alert,          // something has gone wrong, or she is leaving
  Advertisement,  // from the tap that asks for it until its outcome is known
  Passage,        // into a level, or out of it
  PopUp,          // these four lie over a level, or over the museum
  Store,
  Panel,
  Booster,
  Choice,  // of furniture
  Screen,  // of the museum, that she has opened
  Level,   // from its request until the museum is seen again
  Prize,   // that the story gives at the end of a day
  Story,   // a task and its scripts
  Lesson,  // the museum's own; in levels they are panels
  Gift,    // what comes by itself: something for her,
  News,    // something new in the museum,
  Offer,   // something that she might like
  Hint,    // chatter, arrows and notices: they take no turn, and only ask whether they may come
};
ENUM_NAMES(Asker, Alert, Advertisement, Passage, PopUp, Store, Panel, Booster, Choice, Screen, Level, Prize,
           Story, Lesson, Gift, News, Offer, Hint)

// Who has the player, whom she returns to afterwards, and who waits for her. Screens, stores, the story and
// all others take their turns here, so that only one asks at a time:
//
//   const Turn story(Asker::Story);          // in front for as long as it lives
//
//   Turn gift;
//   co_await gift.Await(Asker::Gift);        // waiting for it and getting it is one step
//   co_await OpenAndWait(...);
//
// What comes by itself leaves her alone for a while after the story, to look at what is new there.
// Whoever starts another lets it take its own turn before giving up its own: then nobody slips in between.
class Turns {
 public:
  static Turns& Current() { return Engine::Shared<Turns>(); }

  bool IsFree() const { return !Front(); }
  // Whether it may come in front of the one that is there.
  bool MayCome(Asker asker) const;
  bool Has(Asker asker) const { return Count(asker) > 0; }
  int Count(Asker asker) const;
  // Whether somebody waits for her.
  bool IsAwaited() const;
  // Who has come in front of this one since it took its turn.
  std::vector<const Engine::Object*> NewerThan(const Engine::Object& holder) const;

  // What stays of the museum's own bars and buttons.
  enum class Museum { Everything, Purse, Nothing };
  Museum Shows() const;

  // Whose the back key is: a component, some other owner of a turn, or none. A lesson leaves it to what it
  // teaches.
  const Engine::Object* InFront() const;
  bool IsInFront(const Engine::Node& node) const;  // one of its components
  bool IsInFront(Asker asker) const;
  // Whether the key went down. The one in front asks; each press is heard once, and two in a hurry count as
  // one.
  bool HearBackKey();

  // For those who are there anyway while they want the player. The turn ends with its holder at the latest.
  void Take(Engine::Object& holder, Asker asker);
  void End(const Engine::Object& holder, Asker asker);
  void EndAll(Asker asker);

 private:
  friend class Turn;

  struct Place {
    Engine::Ref<Engine::Object> holder;
    Asker asker;
  };

  const Place* Front() const;
  // Notes who has to wait, so that the most urgent goes first.
  bool TryTake(Engine::Object& holder, Asker asker);

  std::vector<Place> places_, waiting_;
  double nextBackKey_ = 0, looksUntil_ = 0;
};

// A turn that ends with its owner, however that ends.
class Turn : public Engine::Object {
 public:
  Turn() = default;
  explicit Turn(Asker asker) { Take(asker); }

  void Take(Asker asker) { Turns::Current().Take(*this, asker); }
  auto Await(Asker asker) {
    return Engine::Until([this, asker] { return Turns::Current().TryTake(*this, asker); });
  }
};

}  // namespace Zelbrook::Vtui
