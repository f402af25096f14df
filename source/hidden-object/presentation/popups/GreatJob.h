#pragma once

#include "hidden-object/presentation/popups/BasePopOver.h"

namespace HiddenObject {

class DialogBox;

// Praises the player after a tutorial. The host, the character who explains the game, claps and says a
// message.
class GreatJob : public BasePopOver {
 public:
  void Show(double delay, Engine::Ref<DialogBox> speechBubble, std::string praise);
  // Cancels praise that has not appeared yet.
  void Cancel() { delayedShow_.Kill(); }

  // Plays a random spoken line of praise, and returns its words as a translated text.
  static std::string getPositiveFeedback();

 private:
  void ShowPraise(DialogBox& speechBubble, const std::string& praise);
  void OnFadeOut() override;

  Engine::Motion delayedShow_;
};

}  // namespace HiddenObject
