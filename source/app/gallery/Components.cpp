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
static void RegisterUiShowcasePages() {
  REGISTER_COMPONENTS(
      ListsPage,
      OlderPage,
      ScreensPage,
      WidgetsPage)
}

static void RegisterEngineShowcasePages() {
  REGISTER_COMPONENTS(
      EffectsPage,
      FilmPage,
      MotionPage,
      SoundPage,
      SpacePage,
      TextPage)
}

static void RegisterRoomPage() {
  REGISTER_COMPONENTS(
      RoomPage,
      ShowRoom,
      Staircase,
      Stroller)
}

static void RegisterPartsOfPages() {
  REGISTER_COMPONENTS(
      Card,
      Doll,
      ParticleStage,
      PictureList,
      Poster,
      Sheet)
}
// clang-format on

void RegisterGalleryComponents() {
  REGISTER_COMPONENTS(Gallery)
  RegisterUiShowcasePages();
  RegisterEngineShowcasePages();
  RegisterRoomPage();
  RegisterPartsOfPages();
}

}  // namespace App
