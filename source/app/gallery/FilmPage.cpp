/*
 * Lets the sheet around the page announce the beginning and the end of the film.
 */
#include "app/gallery/FilmPage.h"

#include "app/gallery/Sheet.h"

namespace App {

void FilmPage::OnCreate() {
  player->Started.Subscribe(*this, [this] { Sheet::FindSheetAround(*this).Say("Quiet, please."); });
  player->Ended.Subscribe(*this, [this] { Sheet::FindSheetAround(*this).Say("The end."); });
}

}  // namespace App
