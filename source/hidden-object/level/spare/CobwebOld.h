#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Graphic.h"

namespace HiddenObject {

// Shows a cobweb, chosen at random from several ones. A tap removes it.
class CobwebOld : public Engine::Widget {
 public:
  std::vector<Engine::Ref<Engine::Graphic>> webs;
  Engine::Ref<Engine::Button> btn;
  Engine::Ref<Engine::RectNode> webRT;
  FIELDS(webs, btn, webRT)

  std::function<void(Engine::Vec2 onScreen)> onItemClicked;

  void onClicked();

 private:
  void OnStart() override;

  Engine::Ref<Engine::Graphic> webImg_;
};

}  // namespace HiddenObject
