#pragma once

#include "engine/canvas/KeepAspect.h"
#include "engine/canvas/RawImage.h"
#include "engine/canvas/Text.h"
#include "ui/UiAnimation.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

struct AssetDefinition;

// Shows a picture, such as a letter or a photograph, until the player taps. The script continues as soon as
// the screen begins to close, so the next picture can follow without a pause.
class UiFullscreenImage : public Zelbrook::Vtui::UiElementInstance {
 public:
  // Shows the picture. If the node also has the component KeepAspect, the node gets the picture's aspect
  // ratio.
  Engine::Ref<Engine::RawImage> MainImage;
  Zelbrook::Vtui::UiAnimationRef StartAnim, EndAnim;
  Engine::Ref<Engine::RectNode> AnimateObjectOverride;
  FIELDS_OF(UiElementInstance, MainImage, StartAnim, EndAnim, AnimateObjectOverride)
  METHODS_OF(UiElementInstance, Continue)

  // Closes the picture. Does nothing while the picture is still appearing, because the tap may have been
  // meant for the previous screen.
  void Continue();

 protected:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;

 private:
  void OnCloseAnimationBegin() override;
  void OnCloseAnimationComplete() override;
  void StopAnimations();
  void LoadPicture(const AssetDefinition& image);
  void BeginAppearing(bool isAnimated);
  void ShowPicture(const std::shared_ptr<Engine::Texture>& picture);
  Engine::RectNode& AnimatedNode() const {
    return AnimateObjectOverride ? *AnimateObjectOverride : MainImage->Self();
  }

  std::shared_ptr<Zelbrook::Vtui::UiAwaitCloseIntent> scriptWaitingForClose_;
  bool animateEnd_ = false;
  Engine::RoutineHandle arriving_;
  Engine::Motion leaving_;
};

// The screen at the end of the story, with a button for the feedback form. Unlike other full-screen images,
// it also stays open without a picture.
class UiGameComplete : public UiFullscreenImage {
 public:
  void OpenFeedbackForm();
  METHODS_OF(UiFullscreenImage, OpenFeedbackForm)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
};

// A full-screen picture of a newspaper. The text of the article is drawn over it.
class UiNewspaperController : public UiFullscreenImage {
 public:
  Engine::Ref<Engine::Text> body;
  float headerSize = 34, subHeaderSize = 31, bodySize = 25.5f;
  FIELDS_OF(UiFullscreenImage, body, headerSize, subHeaderSize, bodySize)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
};

}  // namespace Vantorel::Museum
