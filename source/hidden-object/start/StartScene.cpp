#include "hidden-object/start/StartScene.h"

#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/presentation/popups/CurrencyHud.h"
#include "hidden-object/presentation/sound/MusicPlayer.h"
#include "hidden-object/start/HOGGameWrapper.h"

namespace HiddenObject {

using namespace Engine;

void StartScene::OnStart() {
  launchBtn->onClick.Subscribe(*this, &StartScene::LoadHOGScene);
  Localisation::LanguageChanged().Subscribe(*this, &StartScene::ShowLevelNumber);
  ShowLevelNumber();
  // With the option --level, the game continues to the level immediately, and the level's start panel has its
  // own music.
  if (!HOGGameWrapper::Instance()->IsGoingToLevel()) MusicPlayer::Instance()->PlayLevelStartMusic();
  hudRoutine_ = StartRoutine(ShowHudAfterLaunch());
}

// Shows the HUD only when the launch has ended, because a new player has no balances before that.
Routine StartScene::ShowHudAfterLaunch() {
  co_await Until([] { return HOGGameWrapper::Instance()->HasLaunchFinished(); });
  CurrencyHud::Instance()->SlideIn();
}

void StartScene::ShowLevelNumber() {
  levelTxt->SetText(fmt::format("{} {}", Localisation::translate("Level"), metagame::Api::GetLevel() + 1));
}

void StartScene::LoadHOGScene() {
  hudRoutine_.Stop();
  CurrencyHud::Instance()->SlideOut();
  MusicPlayer::Instance()->FadeOutAndStop();
  HOGGameWrapper::Instance()->LoadHOGScene();
}

}  // namespace HiddenObject
