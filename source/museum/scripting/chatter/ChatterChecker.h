#pragma once

#include "museum/scripting/SequenceExecutor.h"
#include "museum/scripting/chatter/ChatterList.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

class CharacterInstance;

// While the story rests, gives characters who stand about something to say or do, every few seconds.
class ChatterChecker : public Engine::Component, public Engine::Single<ChatterChecker> {
 public:
  struct ChatterInfo {
    std::vector<CharacterId> People;  // hers and whom else it has walk
    std::vector<std::pair<CharacterId, WaypointId>> Walks;
    std::vector<CharacterId> Sitters;
    std::vector<std::pair<CharacterId, std::string>> Deeds;  // animations and props
    bool IsSpoken = false;
  };

  static ChatterChecker* Current() { return Instance(); }

  Engine::Ref<Museum::SequenceExecutor> SequenceExecutor;
  float PostponeDuration = 0;  // seconds of rest before the first look
  FIELDS(SequenceExecutor, PostponeDuration)

  // Unless it is only being tested, the chatter then rests for a while.
  void ExecuteChatter(ChatterId chatterId, bool testing = false, bool isObjectInteraction = false);
  bool IsCharacterRunningChatter(CharacterId characterId) const;
  static ChatterInfo GetChatterInfo(ChatterId chatterId);
  // Whether another chatter has somebody walk to where this one would, or in front of it.
  bool AreChatterWaypointsBlocked(ChatterId chatterId) const { return IsBlocked(GetChatterInfo(chatterId)); }

  void CheckForNewAvailableChatter(bool executeTriggers);
  const std::vector<ChatterId>& AvailableChatter() const { return list_.AvailableChatter(); }
  void Clear() { list_.Clear(); }

  // Everybody stops what she is doing, and no chatter is heard until it is resumed. Unless the picture
  // changes, she still has the large tool that she holds.
  void EndAllChatters(bool isCut = true);
  void ResumeChatters() {
    isChatterEnabled_ = true;
    nextIdleCheck_ = 0;
  }

 private:
  struct Running {
    ChatterInfo info;
    Zelbrook::Utils::CoroutinePlus coroutine;
  };

  struct Plan {
    ChatterId chatterId;
    ChatterInfo info;
  };

  void OnFrame() override;
  void CheckIdleCharacters();
  std::vector<CharacterInstance*> IdleCharacters() const;
  // Who stands in somebody else's place, or before one who sits, leaves it. Who sits stays.
  void StepAside(CharacterInstance& character);
  void Occupy(CharacterInstance& character);
  // Who is in the picture stays there, unless it is full or has nothing for her.
  std::optional<ChatterId> ChooseFor(const CharacterInstance& character) const;
  // Rather one that is new, or not for her alone, or has to do with what was restored last. Whether it is
  // possible takes long to find out, so only what is drawn is looked into.
  std::optional<ChatterId> Draw(std::vector<Plan> plans, const CharacterInstance& character) const;
  bool IsPossible(const ChatterInfo& info, const CharacterInstance& character) const;
  // How many are in the picture.
  int Company() const;
  // Who finds nothing to do goes to see something nearby, or turns to us and looks at whoever is there.
  void PotterAbout(CharacterInstance& character);
  void LookAbout(CharacterInstance& character);
  // Nearby and in the picture, in which she is already. Who isn't covered by a button often stays.
  std::optional<WaypointId> PlaceToWanderTo(const CharacterInstance& character) const;
  // Those who are needed for it leave what they were doing.
  void Begin(ChatterInfo info, Engine::Routine routine);
  // Whether she and whom else it needs are free for it, and have the tools.
  bool Suits(const ChatterInfo& info, const CharacterInstance& character) const;
  // Also while she only looks at something by herself.
  bool MayBeAsked(const CharacterInstance& character) const;
  // Neither anybody else nor a button is at those places, nor anybody who sits behind them.
  bool HasRoom(const ChatterInfo& info, const std::vector<Engine::Vec3>& places,
               const CharacterInstance& character) const;
  // For all whom it has set out.
  bool HasClearWays(const ChatterInfo& info) const;
  bool HidesSitter(Engine::Vec3 place, const std::vector<CharacterId>& except) const;
  bool IsBlocked(const ChatterInfo& info) const;
  // Nobody has spoken for a while, nor is on her way to.
  bool IsQuiet() const;

  ChatterList list_;
  std::vector<Running> running_;
  double nextIdleCheck_ = 0, quietUntil_ = 0;
  std::map<CharacterId, double> satAt_;  // or set out to
  std::string lastPastime_;
  bool isChatterEnabled_ = true;
};

}  // namespace Vantorel::Museum
