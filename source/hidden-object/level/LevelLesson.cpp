/*
 * Decides which tutorial a level gets and lets the level know when taps and the clock may begin.
 * The decision rests on the level number and on the shared `tutLevel`, which is read again at each
 * call and not stored here. Found items come back through OnItemFound(), so the running lesson can
 * react to them.
 */
#include "hidden-object/level/LevelLesson.h"

#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/level/scene/SceneImgItem.h"
#include "hidden-object/presentation/tutorial/Tutorial.h"

namespace HiddenObject {

using namespace Engine;

namespace {

TutLevel Subject() {
  return Shared<TutorialSO>().tutLevel;
}

}  // namespace

void LevelLesson::Prepare(const std::vector<Ref<SceneImgItem>>& items, int level) {
  Shared<TutorialSO>().bottomPanelHei = bottomPanel->Size().y;
  // The panel height above is stored for every level, but the item names are passed on only for
  // the basic lesson in level 0.
  if (Subject() != TutLevel::BASE_GAME_MECHANICS || level != 0) return;
  std::vector<std::string> names;
  for (const auto& item : items) names.push_back(item->sceneItem().name);
  Shared<Tutorial>().SetUpTutorialSceneItems(names);
}

void LevelLesson::UpdateLinkages() {
  Shared<Tutorial>().UpdateLinkages(
      {bottomPanel, sceneBackground, zoom, hintButton, boosterButtons, clock, bonusBar});
}

bool LevelLesson::Teach(int level, const Calls& calls) {
  // The lesson about the booster picker comes first, even if the subject is NONE. ShowHelp() gets
  // an empty function here, so play and clock wait for the picker tutorial's callback. The
  // callback holds a copy of `calls`, so it doesn't depend on the caller's object.
  if (level == ConfApi::Instance().Get(Conf::enableBoosterPickerAfterLevel)) {
    ShowHelp([] {});
    Shared<Tutorial>().ShowBoosterPickerTutorial(bottomPanel, [calls] {
      calls.allowPlay();
      calls.startClock();
    });
    return true;
  }
  if (Subject() == TutLevel::NONE) return false;
  ShowHelp(calls.startClock);
  calls.allowPlay();
  return true;
}

void LevelLesson::ShowHelp(const std::function<void()>& startClock) {
  Tutorial& tutorial = Shared<Tutorial>();
  switch (Subject()) {
    case TutLevel::BASE_GAME_MECHANICS:
      return tutorial.showBaseMechanicsTutorial();
    case TutLevel::BONUS_BAR:
      return tutorial.ShowHelp(Tutorial::HelpType::BONUS_BAR, bonusBar, startClock);
    case TutLevel::MAX_BONUS:
      return tutorial.ShowHelp(Tutorial::HelpType::MAX_BOONUS_ZOOM, bonusBar, startClock);
    case TutLevel::HINT:
      tutorial.ShowPowerUpHelp(PowerUpType::HINT);
      break;
    case TutLevel::KEYS:
      tutorial.ShowPowerUpHelp(PowerUpType::KEYS);
      break;
    case TutLevel::FLASHLIGHT:
      tutorial.ShowPowerUpHelp(PowerUpType::FLASHLIGHT);
      break;
    case TutLevel::SCANNER:
      tutorial.ShowPowerUpHelp(PowerUpType::SCANNER);
      break;
    default:
      break;
  }
  // Reached by the power-up lessons and by subjects without a case: their clock starts at once.
  // The bonus bar lessons return earlier and hand `startClock` to the tutorial, and the basic
  // lesson doesn't receive it.
  startClock();
}

void LevelLesson::OnItemFound(const std::string& name) {
  if (Subject() == TutLevel::BASE_GAME_MECHANICS) Shared<Tutorial>().OnItemFound(name);
  if (Subject() == TutLevel::HINT && !Shared<GameSO>().quickDebug)
    Shared<Tutorial>().ShowGreatJobAfterHintUse();
}

}  // namespace HiddenObject
