#pragma once

#include "app/gallery/Card.h"
#include "app/gallery/Sheet.h"
#include "engine/canvas/Switch.h"
#include "engine/motion/ClipPlayer.h"

namespace App {

// Shows what the interface can do: a board with a tab for each page, and beside it the open page on its
// sheet.
class Gallery : public Engine::Widget {
 public:
  struct Page {
    std::string name;
    Engine::SpriteRef icon;
    std::string hint;
    std::string content;   // a template
    std::string entrance;  // the clip in which its sheet takes the place of the old one
    std::string world;     // a template in space; it is seen in place of the paper and the backdrop
    FIELDS(name, icon, hint, content, entrance, world)
  };

  std::vector<Page> pages;
  std::shared_ptr<const Engine::Template> tab, sheet;
  Engine::Ref<Engine::RectNode> backdrop, tabs, oldPlace, newPlace;
  Engine::Ref<Engine::ClipPlayer> player;
  FIELDS(pages, tab, sheet, backdrop, tabs, oldPlace, newPlace, player)

  void PutAwayOldSheet();
  METHODS(PutAwayOldSheet)

  // The page to begin with, if there is one of that name; else it is the first.
  static std::string startPage;

 private:
  void OnCreate() override;
  void OnStart() override;
  void Open(const Page& page);
  void MakeWorld(const Page& page);
  void MakeSheet(const Page& page);

  const Page* open_ = nullptr;
  Engine::Ref<Engine::Node> world_;
};

}  // namespace App
