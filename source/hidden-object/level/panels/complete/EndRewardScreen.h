#pragma once

#include "engine/canvas/RectNode.h"
#include "engine/render/Sprite.h"
#include "hidden-object/level/rules/Settlement.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Presents the rewards of a finished challenge or quest, which are credited by then, before the level's
// result: Shared<EndRewardScreen>(). This one shows nothing; one that does derives from it and is provided in
// its place.
class EndRewardScreen {
 public:
  virtual ~EndRewardScreen() = default;

  virtual void Show(Engine::RectNode& /*parent*/, const Settlement&, Action onClaimed) { onClaimed(); }
  virtual Engine::SpriteRef PictureOfDecor(int /*modelID*/) { return {}; }
};

}  // namespace HiddenObject
