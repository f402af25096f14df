#pragma once

#include "story/Shot.h"
#include "story/Stage.h"

namespace ContentBuilder::Story {

// What the camera shows while a script is read, and what it has to show next.
class Camera {
 public:
  Camera(const Stage& stage, const Draft& draft) : stage_(stage), draft_(draft) {}

  // Notes where a call aims it, and what people have to look at since. The stage has followed the call
  // already.
  void Follow(const Line& call);
  // None when it isn't known.
  const std::optional<Shot>& CurrentShot() const { return shot_; }

  // The shot for whoever speaks and her listener. There is none when they are seen already, or when the
  // script has just shown something else.
  std::optional<Shot> ShotForWords(const DialogueSlideDefinition& slide);
  // A closer one of those who go on talking, once they have been seen with what lies around them.
  std::optional<Shot> CloserShot(const DialogueSlideDefinition& slide);
  // The shot for somebody who is about to do something, if the camera may be anywhere.
  std::optional<Shot> ShotForAct(const Line& animation);
  // It is a Mistake when two begin to talk at a thing of which hardly anything is seen.
  void CheckSubject(const DialogueSlideDefinition& slide);

  // Whether the camera has to travel before the thing is seen.
  bool IsElsewhere(const std::string& thing) const;
  // The shot from which players see a thing change, with those near it if that shows most of it. Floors and
  // walls are seen around everybody. It is a Mistake when somebody stands before the thing, or behind the
  // looks.
  std::optional<Shot> ShotOfChoice(const std::string& thing);
  // What the player has before her between tasks: the room with what has changed last, its greatest things
  // and everybody there.
  Shot ShotOfRoom(const Engine::Box& room) const;

 private:
  using Actors = std::vector<const Stage::Actor*>;

  void Aim(const Line& call);
  void AimAtPeople(const Line& call);
  std::optional<Shot> BetterShot(Motif motif);
  Actors WhoTalk(const DialogueSlideDefinition& slide) const;
  // They are shown with the thing that they talk about.
  Motif MotifOf(const Actors& people) const;
  // As many of the others as find room in the picture join its people, the nearest first.
  Motif WithOthers(Motif motif) const;
  // What they talk about: one of them has turned to it or stands at it, or its look has been chosen.
  std::string SubjectOf(Actors people) const;
  // Whether players have seen the thing as it is now.
  bool IsKnown(const std::string& thing) const;
  std::optional<Engine::Rect> OutlineOf(const std::string& thing, bool isChanging = false) const;

  const Stage& stage_;
  const Draft& draft_;
  std::optional<Shot> shot_;
  bool isCloseUp_ = false;         // the writer has asked for it
  bool isMeant_ = false;           // the writer has aimed it for the next words, whomever it shows
  bool isStill_ = false;           // nobody has done anything since the last words
  bool isNew_ = false;             // nobody has spoken since it moved
  std::set<std::string> shown_;    // the things that it has looked at
  std::set<std::string> changed_;  // the things that look otherwise than before this script
  std::string newest_;             // the last of those
};

}  // namespace ContentBuilder::Story
