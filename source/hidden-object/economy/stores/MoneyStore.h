#pragma once

#include "engine/canvas/ScrollView.h"
#include "hidden-object/economy/stores/StoreWindow.h"

namespace HiddenObject {

// The base class of the coin store and the offers store, which need a connection to the app store. They have
// two pages, and the second page, with more offers, scrolls sideways.
class MoneyStore : public StoreWindow {
 public:
  Engine::Ref<Engine::RectNode> panel, firstPage;
  Engine::Ref<Engine::ScrollView> moreOffersPage;
  Engine::Ref<Engine::Button> moreOffersBtn, closeBtn;  // closeBtn closes the store from both pages
  // If true, the second page plays its scrolling animation each time it is shown; otherwise only the first
  // time.
  bool scrollsInEveryTime = false;
  FIELDS_OF(StoreWindow, panel, firstPage, moreOffersPage, moreOffersBtn, closeBtn, scrollsInEveryTime)

 protected:
  void OnStart() override;
  bool moreOffersShown() const { return moreOffersShown_; }
  bool moreOffersWereShown() const { return moreOffersWereShown_; }

 private:
  void OnDestroy() override;
  void GoToPreviousPage() override;
  void ShowMoreOffers();
  void ShowMoreOffersPage(bool shown);
  void ShowConnectionProblem();

  bool moreOffersShown_ = false, moreOffersWereShown_ = false;
};

}  // namespace HiddenObject
