#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "hidden-object/economy/purchases/Offers.h"
#include "hidden-object/economy/stores/StorePart.h"

namespace HiddenObject {

// One offer in a store: a picture, what it brings, and a button with its price. Its template uses
// "hidden-object/stores/card", whose parts it finds by their names.
class StoreCard : public Engine::Widget, protected StorePart {
 public:
  Engine::Ref<Engine::Button> btn;
  Engine::Ref<Engine::Image> ico;
  Engine::Ref<Engine::Text> nameTxt, gainTxt, costTxt;
  Engine::Ref<Engine::RectNode> coinIco;

  Engine::Event<> Chosen;

 protected:
  // Who overrides this calls it first.
  void OnCreate() override;
  virtual void OnTapped() { Chosen.Raise(); }

  void ShowPrice(int coins);
  // Without one from the app store, the button just says "Buy".
  void ShowPrice(const Offer& offer);
  // Paid for by watching an advertisement.
  void ShowWatch();
  // With a sprite before them, or without one when that is empty.
  void ShowOnButton(const std::string& words, const std::string& sprite = "");
  // Writes on the seal at its corner; empty words take the seal off.
  void ShowSticker(const std::string& words);
  // For "hidden-object/stores/bundle", which has a line for each thing.
  void ShowContents(const Goods& goods);

  static std::string HoursText(float hours);
  static std::string LevelsText(int levels);

 private:
  void ShowLine(const std::string& name, bool shown, const std::string& words);
};

}  // namespace HiddenObject
