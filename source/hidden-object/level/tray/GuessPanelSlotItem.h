#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/RawImage.h"
#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "hidden-object/core/levels/LoadedScene.h"
#include "hidden-object/core/state/PlayMode.h"
#include "hidden-object/level/LevelPart.h"

namespace HiddenObject {

class SceneImgItem;

// Describes how an item appears in a slot of the tray.
struct SlotEntranceAnimation {
  double inPopDelay = 0;
  bool audible = false, isItemAddedDuringPlay = false, givesEventToken = false;
  std::function<void()> onInAnimationFinished;
};

// Shows an item that the player has to find, as a picture, silhouette or name in a slot of the tray. When the
// player has found the item, it flies from the level's picture to this slot. This component's node is then
// destroyed.
class GuessPanelSlotItem : public Engine::Widget, protected LevelPart {
 public:
  // Contains the picture and the name, and is scaled when the item appears.
  Engine::Ref<Engine::RectNode> room;
  Engine::Ref<Engine::RawImage> picture;
  Engine::Ref<Engine::Text> label;
  Engine::Ref<Engine::Image> darkBG, altCurrMark;
  FIELDS(room, picture, label, darkBG, altCurrMark)

  using EntranceAnimation = SlotEntranceAnimation;

  void init(const SceneImgItem& item, PlayMode mode, EntranceAnimation entrance);
  void switchMode(PlayMode mode);
  void AnimateItemReception(Engine::RectNode& pictureOfArrivedItem);
  void DestroyAll();

  bool isAltCurr() const { return entrance_.givesEventToken; }
  // The place to which the found item flies.
  Engine::RectNode& FlightTargetOfFoundItem() const { return *room; }

 private:
  void WriteName();
  void RevealLetterByLetter(const std::string& name);
  void PopInItemToFind();
  void FinishPopIn();

  HogSceneItemVO item_;
  Engine::Rect uv_;
  PlayMode itemMode_ = PlayMode::NORMAL;
  EntranceAnimation entrance_;
  Engine::Motion popIn_;
  Engine::Ref<Engine::RectNode> arrived_;
};

}  // namespace HiddenObject
