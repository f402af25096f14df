/*
 * Moves a line down at constant speed and checks after each step which items it has reached. The
 * items are taken once, at the start, and each leaves the list when it is detected or found by the
 * player.
 */
#include "hidden-object/level/boosters/ScannerPowerUp.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/level/boosters/ScannerParticlesWapper.h"

namespace HiddenObject {

using namespace Engine;

Motion ScannerPowerUp::Begin(double durationSeconds) {
  PlaySoundWhileActive(AudioManager::SFX_LOOPS::POWER_UP_SCANNER_LOOP);
  audio->playClick(AudioManager::CLICKS::SCANNER_START);
  itemsAhead_ = ItemsToFind();
  const float height = Scene().SceneSize().y;
  // A height of 1200 in 4 seconds gives a speed of 300, so an item 150 high gets an effect of 0.5
  // seconds. This holds only while the motion is linear.
  lineSpeed_ = height / static_cast<float>(durationSeconds);
  return MoveTo(*scanLine, {0, -height}, durationSeconds).Eased(Ease::Linear).OnValueChange([this] {
    checkIntersectingGameItems();
  });
}

void ScannerPowerUp::checkIntersectingGameItems() {
  const Findables unfound = ItemsToFind();
  std::erase_if(itemsAhead_, [&](const Ref<Findable>& item) {
    if (std::ranges::count(unfound, item.Get(), &Ref<Findable>::Get) == 0) return true;
    // The line's y is negative on its way down. At y = -300, an item at 350 is still ahead, while
    // one at 299 is detected.
    if (Scene().RectInScene(item->Self()).y >= -scanLine->Position().y) return false;
    ShowDetectedItem(*item);
    return true;
  });
}

void ScannerPowerUp::ShowDetectedItem(Findable& item) {
  item.ShowScannerEffect(Scene().RectInScene(item.Self()).height / lineSpeed_);
  // The coins of a coin hunt show their own sparkles.
  if (gameState.playMode() != PlayMode::HUNT) ScannerParticlesWapper::ShowSparklesOver(item, Scene());
  audio->playPowerSFX(AudioManager::PW_SFX::SCANNER_DETECT);
}

}  // namespace HiddenObject
