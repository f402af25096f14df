#pragma once

#include "engine/canvas/Graphic.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Fades the picture on the same node, for example to cover the screen with black or white.
class QuickAlphaFader : public Engine::Widget {
 public:
  void FadeTo(float alpha, double duration, Action onFadeComplete = {});
  void SetToBlackTransparent() { GetPicture().SetColor({0, 0, 0, 0}); }
  void SetToWhiteTransparent() { GetPicture().SetColor({1, 1, 1, 0}); }

 private:
  Engine::Graphic& GetPicture() const { return *Engine::Ref(Self().Get<Engine::Graphic>()); }

  Engine::Motion fadeTween_;
};

}  // namespace HiddenObject
