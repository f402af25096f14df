#pragma once

#include "engine/canvas/Text.h"
#include "engine/scene/Template.h"

namespace App {

struct ShopItem {
  std::string picture;
  int price = 0;
  FIELDS(picture, price)
};

// A page of the gallery, which shows developers what the engine can do. This page contains scrolling lists
// and a small shop: an article that is tapped in the list appears on a shelf.
class ListsPage : public Engine::Widget {
 public:
  std::vector<ShopItem> goods;
  Engine::Ref<Engine::RectNode> shop, shelf;
  std::shared_ptr<const Engine::Template> row, bought;
  Engine::Ref<Engine::Text> summary;
  FIELDS(goods, shop, shelf, row, bought, summary)

 private:
  void OnCreate() override;
  void ShowPurchaseOnShelf(const ShopItem& item);
  void ShowTotalOfPurchases();

  int spent_ = 0;
};

}  // namespace App
