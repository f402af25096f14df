#pragma once

#include "museum/scripting/methods/ScriptableMethodScope.h"
#include "story/Draft.h"
#include "story/Shot.h"

namespace ContentBuilder::Story {

// At which one stands, beside it ("lobby/desk-side") or at work ("lobby/desk-work") too.
std::string ThingAt(const std::string& waypoint);

// Whether it gives a thing another look than it was found with.
bool IsChange(const Line& call);

// Whether people who stand so far apart would be seen as one when they move their arms.
bool AreInEachOthersWay(Engine::Vec3 apart);

// Whether a thing is before whoever has come up to it from there, so that it is within her reach.
bool IsHiddenAtWork(Engine::Vec3 place, const std::string& thing, float reach, const Ground& ground);

// Who stands where while a script is read, and what the camera shows of it.
class Stage {
 public:
  explicit Stage(const Draft& draft) : draft_(draft) {}

  // Notes where a call sends somebody or the camera. Who works at a thing while another stands nearer to it
  // is a Mistake.
  void Follow(const Line& call);

  // Players have tapped the task and wait for somebody to speak: whatever holds that up for long is a
  // Mistake.
  void CheckPatience();

  // How the camera has to show who speaks and to whom, unless it does already, or the script has just shown
  // something else.
  std::optional<Shot> NextShot(const DialogueSlideDefinition& slide);
  // How it comes nearer to those who go on talking, once they have been seen with what lies around them.
  std::optional<Shot> CloserShot(const DialogueSlideDefinition& slide);
  // How it has to show somebody who is about to do something, and whoever stands beside her, if the camera
  // may be anywhere.
  std::optional<Shot> NextShot(const Line& animation);

  // Whether the camera has to travel before the thing is seen.
  bool IsElsewhere(const std::string& thing) const;
  // The shot from which players see a thing change, with those near it if that shows most of it. Floors and
  // walls are seen around everybody.
  std::optional<Shot> ShotOfThing(const std::string& thing);
  // Between tasks the player has the room before her, with what has changed last, its greatest thing and
  // everybody there in sight.
  Shot ShotOfRoom(const Engine::Box& room) const;
  const std::optional<Shot>& CurrentShot() const { return shot_; }

  // Whether those two are seen the other way round than their portraits.
  bool AreCrossed(CharacterId left, CharacterId right) const;

  // Who has just been turned to a thing goes on looking at it while she speaks.
  CharacterLookType WhoLooksUp(const DialogueSlideDefinition& slide);

  // Those on stage who haven't turned to the thing.
  std::vector<std::string> WhoLooksElsewhere(const std::string& thing) const;

  // A speaker whom furniture, her partner or anybody before her hides is a Mistake, and so are two without
  // room for their gestures, and a thing at which two begin to talk when hardly any of it is seen.
  void CheckSight(const DialogueSlideDefinition& slide);

 private:
  struct Actor {
    std::string name, waypoint, thing;  // the last that she turned to
    bool isTurned = false;              // to it, and not yet to anybody
  };

  void FollowPerson(const Line& call, Staging staging);
  void Aim(const Line& call);
  void AimAtPeople(const Line& call);
  void CountSeconds(const Line& call);
  std::optional<Shot> ShotOf(const std::vector<const Actor*>& actors);
  // As many as find room in its picture, the nearest first, join its people, and the rest its others.
  Motif WithOthers(Motif motif) const;
  // They are shown with the thing that they talk about.
  Motif MotifOf(const std::vector<const Actor*>& people) const;
  // What they talk about: one of them has turned to it or stands at it, or its look has been chosen.
  std::string SubjectOf(std::vector<const Actor*> people) const;
  // The camera has looked at it, or it has been as it is since an earlier scene.
  bool IsKnown(const std::string& thing) const;
  std::optional<Engine::Rect> OutlineOf(const std::string& thing, bool isChanging = false) const;
  void CheckWork(const Actor& worker, const Work& work) const;
  // Who is on stage walks past the others, and not through them.
  void CheckWalk(const Actor& walker, const std::string& goal) const;
  // Nobody stands before what is chosen.
  void CheckView(const std::string& thing, const Engine::Box& box) const;
  void CheckThing(const Actor& speaker, const Actor& listener) const;
  std::vector<const Actor*> WhoTalk(const DialogueSlideDefinition& slide) const;
  std::vector<Engine::Vec3> Everybody() const;
  // Those who are near enough to lend a hand.
  std::vector<Engine::Vec3> WhoIsAt(const Engine::Box& thing) const;
  const Actor* Find(CharacterId character) const;
  Engine::Vec3 PositionOf(const Actor& actor) const;

  const Draft& draft_;
  std::optional<float> waited_ =
      0;  // seconds until the first words; none once there is something to see or to do
  std::map<CharacterId, Actor> actors_;
  std::optional<Shot> shot_;     // none when it isn't known
  bool isCloseUp_ = false;       // which the writer asked for
  bool isMeant_ = false;         // for the next words, whomever it shows
  bool isStill_ = false;         // nobody has done anything since the last ones
  bool isNew_ = false;           // nobody has spoken since the camera moved
  std::set<std::string> shown_;  // things that the camera has looked at
  std::set<std::string> new_;    // those that look otherwise than before
  std::string newest_;
};

}  // namespace ContentBuilder::Story
