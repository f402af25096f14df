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

// What a slot shows of its item: picture, silhouette or name. It pops in, and shrinks away with the found
// item.
class GuessPanelSlotItem : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<Engine::RectNode> room;  // pops in; picture and name are fitted into it
  Engine::Ref<Engine::RawImage> picture;
  Engine::Ref<Engine::Text> label;
  Engine::Ref<Engine::Image> darkBG, altCurrMark;
  FIELDS(room, picture, label, darkBG, altCurrMark)

  struct Entrance {
    double inPopDelay = 0;
    bool audible = false, spawnedNew = false, isAltCurr = false;
    std::function<void()> onInAnimationFinished;
  };

  void init(const SceneImgItem& item, PlayMode mode, Entrance entrance);
  void switchMode(PlayMode mode);
  void AnimateItemReception(Engine::RectNode& sceneItemImg);
  void DestroyAll();

  bool isAltCurr() const { return entrance_.isAltCurr; }
  // Where the found item comes to lie.
  Engine::RectNode& Target() const { return *room; }

 private:
  void WriteName();
  void PopIn();
  void FinishPopIn();

  HogSceneItemVO item_;
  Engine::Rect uv_;
  PlayMode playMode_ = PlayMode::NORMAL;
  Entrance entrance_;
  Engine::Motion popIn_;
  Engine::Ref<Engine::RectNode> arrived_;
};

}  // namespace HiddenObject
