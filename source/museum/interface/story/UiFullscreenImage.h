#pragma once

#include "engine/canvas/KeepAspect.h"
#include "engine/canvas/RawImage.h"
#include "engine/canvas/Text.h"
#include "ui/UiAnimation.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// Shows a letter or a photograph until the player goes on. The story goes on at once, so that the next
// picture can take the place of this one while it leaves.
class UiFullscreenImage : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::RawImage> MainImage;  // a KeepAspect beside it is given the picture's shape
  Zelbrook::Vtui::UiAnimationRef StartAnim, EndAnim;
  Engine::Ref<Engine::RectNode> AnimateObjectOverride;
  FIELDS_OF(UiElementInstance, MainImage, StartAnim, EndAnim, AnimateObjectOverride)
  METHODS_OF(UiElementInstance, Continue)

  // A tap meant for what was there before doesn't send it away while it still arrives.
  void Continue();

 protected:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;

 private:
  void OnCloseAnimationBegin() override;
  void OnCloseAnimationComplete() override;
  void ShowPicture(const std::shared_ptr<Engine::Texture>& picture);
  Engine::RectNode& Animated() const {
    return AnimateObjectOverride ? *AnimateObjectOverride : MainImage->Self();
  }

  std::shared_ptr<Zelbrook::Vtui::UiAwaitCloseIntent> awaited_;
  bool animateEnd_ = false;
  Engine::RoutineHandle arriving_;
  Engine::Motion leaving_;
};

// The end of the story, with a way to the feedback form. It stays without a picture, too.
class UiGameComplete : public UiFullscreenImage {
 public:
  void OpenFeedbackForm();
  METHODS_OF(UiFullscreenImage, OpenFeedbackForm)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
};

// The same with an article set over the picture.
class UiNewspaperController : public UiFullscreenImage {
 public:
  Engine::Ref<Engine::Text> body;
  float headerSize = 34, subHeaderSize = 31, bodySize = 25.5f;
  FIELDS_OF(UiFullscreenImage, body, headerSize, subHeaderSize, bodySize)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
};

}  // namespace Vantorel::Museum
