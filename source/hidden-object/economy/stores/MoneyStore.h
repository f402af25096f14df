#pragma once

#include "engine/canvas/ScrollView.h"
#include "hidden-object/economy/stores/StoreWindow.h"

namespace HiddenObject {

// A store that can't do without the app store. It has a first page, and one of more offers that scrolls
// sideways.
class MoneyStore : public StoreWindow {
 public:
  Engine::Ref<Engine::RectNode> panel, firstPage;
  Engine::Ref<Engine::ScrollView> moreOffersPage;
  Engine::Ref<Engine::Button> moreOffersBtn, closeBtn;  // that one closes it from either page
  // Otherwise the second page scrolls in from its far end only the first time.
  bool scrollsInEveryTime = false;
  FIELDS_OF(StoreWindow, panel, firstPage, moreOffersPage, moreOffersBtn, closeBtn, scrollsInEveryTime)

 protected:
  void OnStart() override;
  bool moreOffersShown() const { return moreOffersShown_; }
  bool moreOffersWereShown() const { return moreOffersWereShown_; }

 private:
  void OnDestroy() override;
  void TurnBack() override;
  void ShowMoreOffers();
  void ShowPage(bool second);
  void ShowConnectionProblem();

  bool moreOffersShown_ = false, moreOffersWereShown_ = false;
};

}  // namespace HiddenObject
