#include "app/gallery/ListsPage.h"

#include "app/gallery/Card.h"
#include "engine/canvas/CanvasMotions.h"
#include "engine/text/Numbers.h"

namespace App {

using namespace Engine;

namespace {

constexpr int kFirstThings = 10, kCrowd = 12;

}  // namespace

void ListsPage::OnCreate() {
  for (const Thing& thing : goods) {
    Card& card = Card::Make(*row, *shop, CaptionOf(thing.picture), LoadSprite("emoji/" + thing.picture));
    card.caption->SetText(fmt::format("<b>{}</b><br><size=80%>{} <sprite=icons/coin>", card.Self().name,
                                      GroupedNumber(thing.price)));
    card.button->onClick.Subscribe(*this, [this, &thing] { Buy(thing); });
  }
  for (int i = 0; i < kFirstThings; ++i) Buy(goods[i]);
}

void ListsPage::Buy(const Thing& thing) {
  auto& button = bought->Copy<Button>(*shelf);
  button.Self().Get<Image>()->SetSprite(LoadSprite("emoji/" + thing.picture));
  button.onClick.Subscribe(*this, [this, &thing, &button] {
    button.Self().Destroy();
    spent_ -= thing.price;
    Summarise();
  });
  PunchScale(button.Self(), 0.3f, 0.5, 3);
  spent_ += thing.price;
  Summarise();
}

void ListsPage::Summarise() {
  const auto count = std::ssize(shelf->Children());
  summary->SetText(
      count == 0
          ? "The shelf is empty."
          : fmt::format("{} on the shelf, for {} <sprite=icons/coin>{}", count, GroupedNumber(spent_),
                        count < kCrowd ? "" : "<br>It is getting crowded. Tap something to give it back."));
}

}  // namespace App
