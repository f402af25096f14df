/*
 * Builds a tab for each page and shows one page at a time. Open moves the previous sheet to
 * oldPlace and fills newPlace, so that the entrance animation can show both.
 */
#include "app/gallery/Gallery.h"

namespace App {

using namespace Engine;

std::string Gallery::startPage;

void Gallery::OnCreate() {
  for (const GalleryPage& page : pages) {
    // The tabs keep references to elements of pages, so this list must not change afterwards.
    Card::Make(*tab, *tabs, page.name, page.icon).button->onClick.Subscribe(*this, [this, &page] {
      Open(page);
    });
  }
}

void Gallery::OnStart() {
  const auto start = std::ranges::find(pages, startPage, &GalleryPage::name);
  Open(start != pages.end() ? *start : pages.front());
}

void Gallery::Open(const GalleryPage& page) {
  // This comes before the early return, so that a tap on the open page's tab can't switch that tab
  // off.
  for (Node* other : tabs->Children()) other->Get<Switch>()->SetWithoutEvent(other->name == page.name);
  if (open_ == &page) return;
  open_ = &page;
  PutAwayOldSheet();
  // Loops over a copy, because SetParent changes the list of children.
  for (Node* old : std::vector(newPlace->Children())) old->SetParent(*oldPlace);
  MakeObjectsIn3D(page);
  MakeTitleAndContentOfPage(page);
  player->Play(page.entrance);
}

// Runs before the sheet is made, whose background depends on world_.
void Gallery::MakeObjectsIn3D(const GalleryPage& page) {
  if (world_) world_->Destroy();
  if (!page.world.empty()) world_ = Template::Load(page.world)->Copy(Self().GetWorld().Scene());
  backdrop->SetActive(!world_);
}

void Gallery::MakeTitleAndContentOfPage(const GalleryPage& page) {
  auto& newSheet = sheet->Copy<Sheet>(*newPlace);
  newSheet.Self().Get<Image>()->SetEnabled(!world_);
  newSheet.title->SetText(page.name);
  newSheet.line->SetText(page.hint);
  Template::Load(page.content)->Copy(*newSheet.content);
}

void Gallery::PutAwayOldSheet() {
  for (Node* old : std::vector(oldPlace->Children())) old->Destroy();
}

}  // namespace App
