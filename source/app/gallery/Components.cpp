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

void RegisterGalleryComponents() {
  // One component per line, so that parallel additions don't cause merge conflicts.
  // clang-format off
  REGISTER_COMPONENTS(
      Card,
      Doll,
      EffectsPage,
      FilmPage,
      Gallery,
      ListsPage,
      MotionPage,
      OlderPage,
      ParticleStage,
      PictureList,
      Poster,
      RoomPage,
      ScreensPage,
      Sheet,
      ShowRoom,
      SoundPage,
      SpacePage,
      Staircase,
      Stroller,
      TextPage,
      WidgetsPage)
  // clang-format on
}

}  // namespace App
