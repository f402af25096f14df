/*
 * Picks the tutorial lesson for a level from the shared TutorialSO's tutLevel, which is read
 * afresh at each decision, and passes the level's events on to the shared Tutorial. On creation it
 * gives the Tutorial its links, which the lessons begun by Teach work with. Prepare has to run
 * before Teach, because it settles which items the first lesson uses. Finds then reach the lesson
 * through OnItemFound until End hides it, at the latest when this widget is destroyed.
 */
#include "hidden-object/level/lessons/LevelLesson.h"

#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/economy/stores/BoosterPicker.h"
#include "hidden-object/economy/stores/BoosterStore.h"
#include "hidden-object/economy/stores/BoosterStoreItem.h"
#include "hidden-object/level/lessons/Tutorial.h"
#include "hidden-object/level/scene/SceneImgItem.h"
#include "hidden-object/level/scene/SceneView.h"

namespace HiddenObject {

using namespace Engine;

namespace {

using Items = std::vector<Ref<SceneImgItem>>;

const std::map<TutLevel, PowerUpType> kTaughtBoosters{{TutLevel::HINT, PowerUpType::HINT},
                                                      {TutLevel::KEYS, PowerUpType::KEYS},
                                                      {TutLevel::FLASHLIGHT, PowerUpType::FLASHLIGHT},
                                                      {TutLevel::SCANNER, PowerUpType::SCANNER}};

TutLevel Subject() {
  return Shared<TutorialSO>().tutLevel;
}

// The first six become the lesson's: things that host and bubble leave in sight, a large one to tap and a
// small one to zoom in on.
void PutFittingFirst(Items& items, Vec2 sceneSize) {
  // With fewer than six items the order stays as it is, since the swaps below need places 2 and 5
  // to exist.
  if (items.size() < LessonItems::kCount) return;
  // Smaller y counts as higher: in a scene 1000 tall, a centre at 440 passes and one at 460 does
  // not.
  const auto isHigh = [&](const auto& item) {
    return item->sceneItem().Area().Centre().y < 0.45f * sceneSize.y;
  };
  // Stable, so within the high items and within the rest the former order survives.
  std::ranges::stable_partition(items, isHigh);
  const auto area = [](const auto& item) {
    return item->sceneItem().Area().width * item->sceneItem().Area().height;
  };
  // With 4 high items the choice still spans 6, taking in two lower ones; with 9 it spans all 9.
  // It can't run past the end, as there are at least six items here.
  const auto high = std::max<size_t>(std::ranges::count_if(items, isHigh), LessonItems::kCount);
  const std::span fitting(items.data(), high);
  std::iter_swap(std::ranges::min_element(fitting, {}, area), fitting.begin() + LessonItems::kZoomItem);
  // Searches the order left by the first swap. The smallest item stays at place 2 even if all
  // areas are equal, because the first of equals is taken, which is place 0.
  std::iter_swap(std::ranges::max_element(fitting, {}, area), fitting.begin() + LessonItems::kTapItem);
}

}  // namespace

void LevelLesson::OnCreate() {
  Shared<TutorialSO>().bottomPanelHei = bottomPanel->Size().y;
  // The Tutorial keeps a copy of these links, so a later change to them reaches the lessons only
  // through another call.
  Tutorial::Instance().UpdateLinkages(*this);
  BoosterStore::LessonDue().Subscribe(*this, [](BoosterStoreItem& item) {
    Tutorial::Instance().ShowHelp(Tutorial::HelpType::BUY_BOOSTER, item.Self(), {});
  });
  BoosterPicker::LessonDue().Subscribe(
      *this, [](RectNode& panel) { Tutorial::Instance().ShowBoosterPickerTutorial2(panel); });
}

void LevelLesson::OnDestroy() {
  End();
  if (auto* host = Provided<AvatarControler>()) host->ToggleAvatar(false);
}

void LevelLesson::Prepare(Items& items) {
  if (Subject() != TutLevel::BASE_GAME_MECHANICS) return;
  PutFittingFirst(items, scene->SceneSize());
  Tutorial::Instance().SetUpTutorialSceneItems(items);
}

bool LevelLesson::Teach(int level, const Action& startClock) {
  Tutorial& tutorial = Tutorial::Instance();
  // Checked first, so on the level with this number the picker lesson wins over whatever tutLevel
  // names.
  if (level == ConfApi::Instance().Get(Conf::enableBoosterPickerAfterLevel)) {
    tutorial.ShowBoosterPickerTutorial(startClock);
  } else if (Subject() == TutLevel::BASE_GAME_MECHANICS) {
    tutorial.showBaseMechanicsTutorial(startClock);
  } else if (Subject() == TutLevel::BONUS_BAR) {
    tutorial.ShowHelp(Tutorial::HelpType::BONUS_BAR, bonusBar, startClock);
  } else if (Subject() == TutLevel::MAX_BONUS) {
    tutorial.ShowHelp(Tutorial::HelpType::MAX_BOONUS_ZOOM, bonusBar, startClock);
  } else if (kTaughtBoosters.contains(Subject())) {
    tutorial.ShowPowerUpHelp(kTaughtBoosters.at(Subject()));
    // ShowPowerUpHelp takes no callback, so the clock starts here at once. The other lessons are
    // handed startClock instead.
    startClock();
  } else {
    // startClock has not been called on this path, so starting the clock is left to the caller.
    return false;
  }
  return true;
}

void LevelLesson::OnItemFound(const std::string& name) {
  Tutorial& tutorial = Tutorial::Instance();
  if (name == tutorial.tutSceneItem()) tutorial.onCorrectItemClicked();
  if (name == tutorial.tutZoomSceneItem()) tutorial.onZoomItemClicked();
  // Asks for praise at each find of a hint level; the Tutorial lets only the first request
  // through.
  if (Subject() == TutLevel::HINT && !Shared<GameSO>().quickDebug) tutorial.ShowGreatJobAfterHintUse();
}

void LevelLesson::End() {
  Tutorial::Instance().hide();
}

}  // namespace HiddenObject
