/*
 * Runs a small shop, in which a tap on an article puts a copy on the shelf and a tap on that copy
 * gives it back. Both ways change spent_ by the price and then renew the summary, which takes the
 * count from the shelf itself.
 */
#include "app/gallery/ListsPage.h"

#include "app/gallery/Card.h"
#include "engine/canvas/CanvasMotions.h"
#include "engine/text/Numbers.h"

namespace App {

using namespace Engine;

namespace {

constexpr int kPurchasesAtStart = 10, kCrowdedShelf = 12;

}  // namespace

void ListsPage::OnCreate() {
  for (const ShopItem& item : goods) {
    Card& card = Card::Make(*row, *shop, ReadableNameOf(item.picture), LoadSprite("emoji/" + item.picture));
    card.caption->SetText(fmt::format("<b>{}</b><br><size=80%>{} <sprite=icons/coin>", card.Self().name,
                                      WithThousandsSeparators(item.price)));
    card.button->onClick.Subscribe(*this, [this, &item] { ShowPurchaseOnShelf(item); });
  }
  // Needs at least ten goods, as each of the first ten is bought once.
  for (int i = 0; i < kPurchasesAtStart; ++i) ShowPurchaseOnShelf(goods[i]);
}

// The same article can be bought repeatedly. Each purchase has its own button, which remembers the
// article by reference, so goods must stay unchanged.
void ListsPage::ShowPurchaseOnShelf(const ShopItem& item) {
  const Template& purchaseTemplate = *bought;
  auto& purchase = purchaseTemplate.Copy<Button>(*shelf);
  purchase.Self().Get<Image>()->SetSprite(LoadSprite("emoji/" + item.picture));
  const auto givePurchaseBack = [this, &item, &purchase] {
    purchase.Self().Destroy();
    spent_ -= item.price;
    ShowTotalOfPurchases();
  };
  purchase.onClick.Subscribe(*this, givePurchaseBack);
  constexpr float kEnlargement = 0.3f;
  constexpr double kSeconds = 0.5;
  PunchScale(purchase.Self(), kEnlargement, kSeconds, /*vibrations=*/3);
  spent_ += item.price;
  ShowTotalOfPurchases();
}

void ListsPage::ShowTotalOfPurchases() {
  const auto count = std::ssize(shelf->Children());
  summary->SetText(
      count == 0
          ? "The shelf is empty."
          : fmt::format(
                "{} on the shelf, for {} <sprite=icons/coin>{}", count, WithThousandsSeparators(spent_),
                count < kCrowdedShelf ? "" : "<br>It is getting crowded. Tap something to give it back."));
}

}  // namespace App
