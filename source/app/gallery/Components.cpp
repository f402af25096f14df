/*
 * Makes the gallery's classes known to the engine by listing them in REGISTER_COMPONENTS, grouped
 * by where they are used. RegisterWidgetGalleryComponents is the only entry point and calls the
 * group functions in turn. A new component needs a line in one of these groups, and its header
 * among the includes.
 */
#include "app/gallery/Components.h"

#include "app/gallery/Doll.h"
#include "app/gallery/EffectsPage.h"
#include "app/gallery/FilmPage.h"
#include "app/gallery/Gallery.h"
#include "app/gallery/ListsPage.h"
#include "app/gallery/MotionPage.h"
#include "app/gallery/OlderPage.h"
#include "app/gallery/ParticleStage.h"
#include "app/gallery/PictureList.h"
#include "app/gallery/ScreensPage.h"
#include "app/gallery/SoundPage.h"
#include "app/gallery/SpacePage.h"
#include "app/gallery/TextPage.h"
#include "app/gallery/WidgetsPage.h"
#include "app/gallery/room/RoomPage.h"
#include "app/gallery/room/Staircase.h"

namespace App {

// In these lists, each component has its own line, so that parallel additions don't cause merge conflicts.
// clang-format off
static void RegisterPagesOfWidgetGallery() {
  REGISTER_COMPONENTS(
      EffectsPage,
      FilmPage,
      ListsPage,
      MotionPage,
      RoomPage,
      ScreensPage,
      SoundPage,
      SpacePage,
      TextPage,
      WidgetsPage)
}

// Apart from the other pages, so that outdated screens don't mix with the list of current ones.
static void RegisterPageWithOutdatedScreens() {
  REGISTER_COMPONENTS(
      OlderPage)
}

// Card and Sheet come with the header of the gallery, which uses both itself.
static void RegisterPartsOfGalleryPages() {
  REGISTER_COMPONENTS(
      Card,
      Doll,
      ParticleStage,
      PictureList,
      Poster,
      Sheet)
}

static void RegisterPartsOfRoomPage() {
  REGISTER_COMPONENTS(
      ShowRoom,
      Staircase,
      Stroller)
}
// clang-format on

void RegisterWidgetGalleryComponents() {
  REGISTER_COMPONENTS(Gallery)
  RegisterPagesOfWidgetGallery();
  RegisterPageWithOutdatedScreens();
  RegisterPartsOfGalleryPages();
  RegisterPartsOfRoomPage();
}

}  // namespace App
