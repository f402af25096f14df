#pragma once

#include "engine/base/Event.h"
#include "engine/render/Sprite.h"

namespace Vantorel::RenovationGame {

// The functions through which the museum starts hidden-object levels and gives rewards. Through the same
// interface, the code of these levels reports the progress of quests and daily challenges.
class GameplayApi {
 public:
  using LevelRequest = Engine::Event<int>;
  using StringArgRequest = Engine::Event<const std::string&>;
  using NoArgsRequest = Engine::Event<>;
  using RewardIconProvider = std::function<Engine::SpriteRef(const std::string& rewardId)>;

  LevelRequest GameplayLevelRequested;
  StringArgRequest OpenUiRequested;
  NoArgsRequest QuestLevelRequested, RoomQuestLevelRequested, QuestCompleted, QuestEnabled;
  LevelRequest QuestLevelCompletedRequest;
  NoArgsRequest ChallengeLevelRequested, ChallengeLevelCompleted, ChallengeEnabled;
  LevelRequest ChallengeLeelInreaserequest;
  NoArgsRequest ChallengesRenewed;  // the files of the daily challenges have changed, for example at midnight
  Engine::Event<const std::string&, int> AddReward;  // the id of the reward and the quantity
  RewardIconProvider ProvideRewardIcon;

  // Starts the current level of the active quest or challenge, or of the level list if there is none. The
  // number has no influence on which level is played.
  void RequestGameplayLevel(int level) { GameplayLevelRequested.Raise(level); }

  void RequestQuestLevelPlay() { QuestLevelRequested.Raise(); }
  void RequestRoomQuestLevelPlay() { RoomQuestLevelRequested.Raise(); }
  void RequestQuestLevelCompleted(int newLevelNum) { QuestLevelCompletedRequest.Raise(newLevelNum); }

  void RequestChallengeLevelPlay() { ChallengeLevelRequested.Raise(); }
  void RequestChallengeLevelCompleted() { ChallengeLevelCompleted.Raise(); }
  void RequestChallengeEnabled() { ChallengeEnabled.Raise(); }
  void RequestChallengeLevelIncrease(int newLevelNum) { ChallengeLeelInreaserequest.Raise(newLevelNum); }

  void RequestAddReward(const std::string& rewardId, int quantity) { AddReward.Raise(rewardId, quantity); }
  Engine::SpriteRef RequestRewardIcon(const std::string& rewardId) const {
    return ProvideRewardIcon ? ProvideRewardIcon(rewardId) : nullptr;
  }
  void SetRewardIconProvider(RewardIconProvider provider) { ProvideRewardIcon = std::move(provider); }

  // Spare: nothing calls these at present.
  void RequestUi(const std::string& panelToOpen) { OpenUiRequested.Raise(panelToOpen); }
  void RequestQuestCompleted() { QuestCompleted.Raise(); }
  void RequestQuestEnabled() { QuestEnabled.Raise(); }
};

}  // namespace Vantorel::RenovationGame
