#include "hidden-object/level/boosters/ScannerPowerUp.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/level/boosters/ScannerParticlesWapper.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "hidden-object/presentation/sound/MusicPlayer.h"

namespace HiddenObject {

using namespace Engine;

Motion ScannerPowerUp::Begin(double seconds) {
  AudioManager::Instance()->playSFXLoop(AudioManager::SFX_LOOPS::POWER_UP_SCANNER_LOOP);
  AudioManager::Instance()->playClick(AudioManager::CLICKS::SCANNER_START);
  MusicPlayer::Instance()->turnDown(false);
  ahead_ = ItemsToFind();
  const float height = Scene().SceneSize().y;
  speed_ = height / static_cast<float>(seconds);
  return MoveTo(*scanLine, {0, -height}, seconds).Eased(Ease::Linear).OnStep([this] {
    checkIntersectingGameItems();
  });
}

void ScannerPowerUp::HoldSound(bool held) {
  held ? AudioManager::Instance()->PausePwrUpLoop() : AudioManager::Instance()->resumePwrUpLoop();
}

void ScannerPowerUp::End() {
  AudioManager::Instance()->stopSFXLoop();
  MusicPlayer::Instance()->turnUp(false);
}

void ScannerPowerUp::checkIntersectingGameItems() {
  const Findables unfound = ItemsToFind();
  std::erase_if(ahead_, [&](const Ref<Findable>& item) {
    if (std::ranges::count(unfound, item.Get(), &Ref<Findable>::Get) == 0) return true;
    if (Scene().RectInScene(item->Self()).y >= -scanLine->Position().y) return false;
    Detect(*item);
    return true;
  });
}

void ScannerPowerUp::Detect(Findable& item) {
  item.ShowScannerEffect(Scene().RectInScene(item.Self()).height / speed_);
  // Coins have sparkles of their own.
  if (Shared<GameSO>().playMode() != PlayMode::HUNT) ScannerParticlesWapper::ShowOver(item, Scene());
  AudioManager::Instance()->playPowerSFX(AudioManager::PW_SFX::SCANNER_DETECT);
}

}  // namespace HiddenObject
