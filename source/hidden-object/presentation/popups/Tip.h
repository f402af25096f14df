#pragma once

#include "engine/canvas/Text.h"

namespace HiddenObject {

// A short tip that slides up from the bottom edge of the screen, stays for a while and slides down again.
class Tip : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> body_txt;
  double tipDuration = 5, tranSpeed = 0.65;
  FIELDS(body_txt, tipDuration, tranSpeed)

  std::string tip_str;

 private:
  void OnCreate() override { Self().SetOpacity(0); }
  void OnStart() override;
};

}  // namespace HiddenObject
