#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

namespace HiddenObject {

// A star that is filled to a share, which its label, if it has one, gives in percent.
class ProgressStar : public Engine::Widget {
 public:
  Engine::Ref<Engine::Image> star;
  Engine::Ref<Engine::Text> txt;
  float progress = 0;
  FIELDS(star, txt, progress)

  void SetProgress(float prog) {
    progress = prog;
    star->SetFillAmount(std::min(prog, 1.f));
    if (txt) txt->SetText(std::to_string(Engine::RoundToInt(prog * 100)) + "%");
  }

 private:
  void OnStart() override { SetProgress(progress); }
};

}  // namespace HiddenObject
