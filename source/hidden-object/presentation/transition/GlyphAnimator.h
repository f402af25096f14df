#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// Shows changing hieroglyphs in one or more texts. Two texts do not show the same one at the same time.
class GlyphCycles : public Engine::Widget {
 public:
  bool autostart = true;
  float waitTimeMin = 0.65f, waitTimeMax = 1.8f, fadeInTime = 0.65f, fadeOutTime = 0.35f;
  FIELDS(autostart, waitTimeMin, waitTimeMax, fadeInTime, fadeOutTime)

  void Play();
  // Stops changing the hieroglyphs. A fade that has already begun still runs to its end.
  void Stop();
  METHODS(Play, Stop)

  bool isPlaying = false;

 protected:
  virtual std::vector<Engine::Ref<Engine::Text>> TextsWithChangingGlyphs() const = 0;

 private:
  void OnStart() override;
  Engine::Routine ChangeGlyph(Engine::Ref<Engine::Text> txt);
  const char* PickNextGlyph();

  std::set<std::string> currentlyDisplayedGlyphs_;
};

// Shows hieroglyphs in one text, and replaces them with others again and again.
class GlyphAnimator : public GlyphCycles {
 public:
  Engine::Ref<Engine::Text> txt;
  FIELDS_OF(GlyphCycles, txt)

 private:
  std::vector<Engine::Ref<Engine::Text>> TextsWithChangingGlyphs() const override { return {txt}; }
};

// Changes the hieroglyphs on the four glass panes of a door.
class GlyphsDoorGlassAnimator : public GlyphCycles {
 public:
  Engine::Ref<Engine::Text> A1_txt, A2_txt, A3_txt, A4_txt;
  FIELDS_OF(GlyphCycles, A1_txt, A2_txt, A3_txt, A4_txt)

 private:
  std::vector<Engine::Ref<Engine::Text>> TextsWithChangingGlyphs() const override {
    return {A1_txt, A2_txt, A3_txt, A4_txt};
  }
};

}  // namespace HiddenObject
