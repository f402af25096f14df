#pragma once

#include "app/gallery/Card.h"
#include "app/gallery/Sheet.h"
#include "engine/canvas/Switch.h"
#include "engine/motion/ClipPlayer.h"

namespace App {

struct GalleryPage {
  std::string name;
  Engine::SpriteRef icon;
  std::string hint;
  std::string content;   // a template
  std::string entrance;  // the name of the animation with which this page replaces the previous one
  // A template with 3D objects, which are shown instead of the usual background; can be empty.
  std::string world;
  FIELDS(name, icon, hint, content, entrance, world)
};

// The gallery demonstrates what the user interface can do. It shows a list of tabs, and beside it the open
// page.
class Gallery : public Engine::Widget {
 public:
  std::vector<GalleryPage> pages;
  std::shared_ptr<const Engine::Template> tab, sheet;
  Engine::Ref<Engine::RectNode> backdrop, tabs, oldPlace, newPlace;
  Engine::Ref<Engine::ClipPlayer> player;
  FIELDS(pages, tab, sheet, backdrop, tabs, oldPlace, newPlace, player)

  void PutAwayOldSheet();
  METHODS(PutAwayOldSheet)

  // The name of the page that opens first. If there is no such page, the first one opens.
  static std::string startPage;

 private:
  void OnCreate() override;
  void OnStart() override;
  void Open(const GalleryPage& page);
  void MakeObjectsIn3D(const GalleryPage& page);
  void MakeTitleAndContentOfPage(const GalleryPage& page);

  const GalleryPage* open_ = nullptr;
  Engine::Ref<Engine::Node> world_;
};

}  // namespace App
