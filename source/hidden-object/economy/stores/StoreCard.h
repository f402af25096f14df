#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "hidden-object/economy/purchases/Offers.h"
#include "hidden-object/economy/stores/StoreSystems.h"

namespace HiddenObject {

// The card of one offer in a store, with a picture, the contents and a button that shows the price. Its
// template must contain the same parts as "hidden-object/stores/card", because this class finds them by their
// names.
class StoreCard : public Engine::Widget, protected StoreSystems {
 public:
  Engine::Ref<Engine::Button> btn;
  Engine::Ref<Engine::Image> ico;
  Engine::Ref<Engine::Text> nameTxt, gainTxt, costTxt;
  Engine::Ref<Engine::RectNode> coinIco;

  Engine::Event<> Chosen;

 protected:
  // Overrides must call this function first.
  void OnCreate() override;
  virtual void OnTapped() { Chosen.Raise(); }

  void ShowPrice(int coins);
  // Shows the price from the app store, or "Buy" if the price is not known yet.
  void ShowPrice(const Offer& offer);
  // Shows that the player pays for this offer by watching an advertisement.
  void ShowWatchAdButton();
  // Shows the words on the button, with an icon in front of them unless `iconSpriteName` is empty.
  void SetButtonText(const std::string& text, const std::string& iconSpriteName = "");
  // Shows the words on a sticker at the corner of the card. Empty words hide the sticker. The card's template
  // must contain "hidden-object/stores/parts/sticker".
  void ShowSticker(const std::string& text);
  // Shows the contents of a bundle, with one line for each kind of goods. The card's template must use
  // "hidden-object/stores/bundle".
  void ShowContents(const Goods& goods);

  static std::string HoursText(float hours);
  static std::string TimerRemovalText(int levelsWithoutTimer);

 private:
  void ShowOrHideLine(const std::string& nodeName, bool isVisible, const std::string& text);
};

}  // namespace HiddenObject
