/*
 * Fills and shows the card for a newly unlocked feature, then passes the player's tap on to the
 * callback given to Show(). Most features need one tap. Quests need two steps: the first tap
 * replaces the card with a second one about the donation box, and only executeOnSelected() then
 * reports back.
 */
#include "hidden-object/level/panels/complete/FeatureUnlock.h"

#include "engine/canvas/CanvasMotions.h"
#include "game-bridge/RewardView.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/player/Rewards.h"
#include "hidden-object/core/quests/QuestManager.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {
namespace {

using namespace Engine;

void PopIn(RectNode& card) {
  card.SetActive(true);
  ScaleTo(card, 1.f, 0.4).From(0).Eased(Ease::BackEaseOut);
}

// Returns the current model ID, or looks one up by quest index if that is -1. An rq_Idx of 3
// selects entry 2 of producedRoomIDs; 0 and 1 both select entry 0. An index past the end gives -1.
int UnlockedFurnitureModelID() {
  const QuestManager& quests = QuestManager::Instance();
  if (quests.CurrentFurnitureModelID != -1) return quests.CurrentFurnitureModelID;
  ReportError("Invalid model ID");
  const size_t finishedQuests = std::max(0, AssetsManager::Instance().UserData().rq_Idx - 1);
  if (finishedQuests >= quests.producedRoomIDs.size()) return -1;
  return quests.GetRoomQuestFurnitureModelID(quests.producedRoomIDs[finishedQuests]);
}

// Levels count from 0 in the code but from 1 on screen: level 0 reads as "Level 1 completed!".
std::string LevelCompletedText(int completedLevel) {
  return fmt::format("{} {} {}", Localisation::translate("Level"), completedLevel + 1,
                     Localisation::translate("completed!"));
}

}  // namespace

void FeatureUnlock::Show(int completedLevel, UnlockFeatureType unlockedFeature, Action onSelected) {
  onSelected_ = std::move(onSelected);
  // Kept for onBtnClicked(), which has to know later whether the second card follows.
  unlocksQuests_ = unlockedFeature == UnlockFeatureType::Quest;
  Self().SetActive(true);
  ShowFeatureNameAndPicture(unlockedFeature);
  if (unlocksQuests_) btn_txt->SetText(Localisation::translate("Continue"));
  const bool isRewardOfRoomQuest = unlockedFeature == UnlockFeatureType::CustomFurniture;
  const std::string whatIsCompleted = isRewardOfRoomQuest ? Localisation::translate("Room Quest Completed")
                                                          : LevelCompletedText(completedLevel);
  level_txt->SetText(whatIsCompleted);
  PopIn(*card);
  audio->playReward(AudioManager::REWARD::MAX_BONUS_ON);
}

void FeatureUnlock::onBtnClicked() {
  if (!unlocksQuests_) return executeOnSelected();
  card->SetActive(false);
  PopIn(*DonationBoxQuestReward);
}

void FeatureUnlock::ShowFeatureNameAndPicture(UnlockFeatureType type) {
  // A feature without a sprite hides the picture node instead of leaving an earlier picture
  // visible.
  const auto show = [this](const SpriteRef& sprite, const std::string& name) {
    picture->SetSprite(sprite);
    picture->Self().SetActive(static_cast<bool>(sprite));
    featureName_txt->SetText(name);
  };
  switch (type) {
    case UnlockFeatureType::DonationBox:
      return show(DonationBox, Localisation::translate("Donation Box"));
    case UnlockFeatureType::Quest:
      return show(Quest, Localisation::translate("Quests"));
    case UnlockFeatureType::Challenges:
      return show(Challenges, Localisation::translate("Daily Challenges"));
    case UnlockFeatureType::CustomFurniture:
      // Bypasses show(), because this picture depends on the furniture model. The model ID travels
      // in the first field of the Reward.
      featureName_txt->SetText(Localisation::translate("Custom Décor Item"));
      return ShowRewardPicture(*picture, Reward{UnlockedFurnitureModelID(), RewardType::kFurniture});
  }
  ReportError("Invalid feature type");
  show({}, "");
}

}  // namespace HiddenObject
