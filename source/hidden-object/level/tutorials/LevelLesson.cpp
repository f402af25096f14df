/*
 * Decides which tutorial a level begins with and passes the events of the level on to it.
 * PutTutorialItemsFirst() prepares the item list, TryStartTutorial() starts at most one tutorial,
 * and OnItemFound() tells it about the player's finds. The first two depend on
 * `tutorialState.tutLevel`, which must be set before they are called. When TryStartTutorial()
 * returns true, the level clock has been started or handed to the tutorial as its closing action;
 * when it returns false, the clock hasn't been touched.
 */
#include "hidden-object/level/tutorials/LevelLesson.h"

#include "hidden-object/economy/stores/BoosterPicker.h"
#include "hidden-object/economy/stores/BoosterStore.h"
#include "hidden-object/economy/stores/BoosterStoreItem.h"
#include "hidden-object/level/scene/SceneImgItem.h"
#include "hidden-object/level/scene/SceneView.h"

namespace HiddenObject {

using namespace Engine;

namespace {

using Items = std::vector<Ref<SceneImgItem>>;

// A level whose value isn't listed here gets no booster tutorial.
const std::map<TutLevel, PowerUpType> kBoostersByTutorial{{TutLevel::HINT, PowerUpType::HINT},
                                                          {TutLevel::KEYS, PowerUpType::KEYS},
                                                          {TutLevel::FLASHLIGHT, PowerUpType::FLASHLIGHT},
                                                          {TutLevel::SCANNER, PowerUpType::SCANNER}};

// The first tutorial asks the player to tap one item and to zoom in on another one. It finds both by their
// positions in the list.
void ChooseItemsToTapAndToZoomInOn(std::span<Ref<SceneImgItem>> items) {
  const auto area = [](const auto& item) {
    return item->sceneItem().Area().width * item->sceneItem().Area().height;
  };
  const auto smallestItem = std::ranges::min_element(items, {}, area);
  std::iter_swap(smallestItem, items.begin() + TutorialItems::kItemToZoomInOnIndex);
  // Searched only after the first swap, because that swap may have moved the largest item. With
  // areas 4, 9 and 2, the item of 2 goes to the zoom place and the item of 9 to the tap place. The
  // second swap can move the smallest item away only if all areas are equal, and then it makes no
  // difference.
  const auto largestItem = std::ranges::max_element(items, {}, area);
  std::iter_swap(largestItem, items.begin() + TutorialItems::kItemToTapIndex);
}

// The first tutorial uses the first six items of this list. So items in the upper part of the picture come
// first, where the speech bubble and the character who speaks don't cover them.
void ArrangeItemsForFirstTutorial(Items& items, Vec2 sceneSize) {
  // With too few items, the list stays as it is. This check also keeps the span and the fixed
  // indices below within the list.
  if (items.size() < TutorialItems::kCount) return;
  const float speechBubbleDistanceFromTop = 0.45f * sceneSize.y;
  const auto isAboveSpeechBubble = [&](const auto& item) {
    const float itemDistanceFromTop = item->sceneItem().Area().Centre().y;
    return itemDistanceFromTop < speechBubbleDistanceFromTop;
  };
  // Stable, so that items keep their order within the upper and the lower group.
  std::ranges::stable_partition(items, isAboveSpeechBubble);
  const size_t uncoveredItemCount = std::ranges::count_if(items, isAboveSpeechBubble);
  // If the tutorial needs 6 items and 9 are uncovered, it chooses among all 9. If only 4 are
  // uncovered, the first 2 covered ones are added.
  const size_t candidateCount = std::max(uncoveredItemCount, TutorialItems::kCount);
  ChooseItemsToTapAndToZoomInOn({items.data(), candidateCount});
}

}  // namespace

void LevelLesson::OnCreate() {
  tutorialState.bottomPanelHei = bottomPanel->Size().y;
  tutorial_.UpdateLinkages(*this);
  BoosterStore::TutorialDue().Subscribe(*this, [this](BoosterStoreItem& item) {
    tutorial_.ShowHelp(Tutorial::HelpType::BUY_BOOSTER, item.Self(), {});
  });
  BoosterPicker::TutorialDue().Subscribe(
      *this, [this](RectNode& panel) { tutorial_.ShowBoosterPickerTutorial2(panel); });
}

void LevelLesson::OnDestroy() {
  EndTutorial();
  // Avoids creating the shared object just to hide the avatar while the level is closing.
  if (auto* host = SharedObjectIfCreated<AvatarControler>()) host->ToggleAvatar(false);
}

void LevelLesson::PutTutorialItemsFirst(Items& items) {
  if (tutorialState.tutLevel != TutLevel::BASE_GAME_MECHANICS) return;
  // Has to come first, because the next call picks its items by their places in the list.
  ArrangeItemsForFirstTutorial(items, scene->SceneSize());
  tutorial_.baseMechanics.SetUpTutorialSceneItems(items);
}

bool LevelLesson::TryStartTutorial(int level, const Action& startLevelClock) {
  const bool isBoosterPickerTutorialDue = level == conf.Get(Conf::enableBoosterPickerAfterLevel);
  // The picker tutorial takes precedence over the one in `tutLevel`, and only at exactly this
  // level number.
  if (isBoosterPickerTutorialDue) {
    tutorial_.ShowBoosterPickerTutorial(startLevelClock);
    return true;
  }
  return TryStartTutorialBeforeClock(startLevelClock) || TryStartBoosterTutorialAndClock(startLevelClock);
}

bool LevelLesson::TryStartTutorialBeforeClock(const Action& startLevelClock) {
  const TutLevel tutorialOfThisLevel = tutorialState.tutLevel;
  switch (tutorialOfThisLevel) {
    case TutLevel::BASE_GAME_MECHANICS:
      tutorial_.showBaseMechanicsTutorial(startLevelClock);
      return true;
    case TutLevel::BONUS_BAR:
      tutorial_.ShowHelp(Tutorial::HelpType::BONUS_BAR, bonusBar, startLevelClock);
      return true;
    case TutLevel::MAX_BONUS:
      // Only enlarges the bonus bar. The help that explains the Max Bonus button is the separate
      // type MAX_BONUS.
      tutorial_.ShowHelp(Tutorial::HelpType::MAX_BOONUS_ZOOM, bonusBar, startLevelClock);
      return true;
    default:
      return false;
  }
}

bool LevelLesson::TryStartBoosterTutorialAndClock(const Action& startLevelClock) {
  const auto booster = kBoostersByTutorial.find(tutorialState.tutLevel);
  if (booster == kBoostersByTutorial.end()) return false;
  tutorial_.ShowPowerUpHelp(booster->second);
  // The clock needn't wait for the tutorial to close, because this tutorial pauses the level like
  // a pop-up.
  startLevelClock();
  return true;
}

void LevelLesson::OnItemFound(const std::string& name) {
  BaseMechanicsTutorial& first = tutorial_.baseMechanics;
  if (name == first.tutSceneItem()) first.onCorrectItemClicked();
  if (name == first.tutZoomSceneItem()) first.onZoomItemClicked();
  // Runs for every item found in the hint level; ShowGreatJobAfterHintUse() itself makes sure that
  // the praise isn't repeated.
  if (tutorialState.tutLevel == TutLevel::HINT && !gameState.quickDebug) tutorial_.ShowGreatJobAfterHintUse();
}

void LevelLesson::EndTutorial() {
  tutorial_.hide();
}

}  // namespace HiddenObject
