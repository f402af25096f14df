/*
 * Runs one endless routine per text, which fades the glyph out, swaps it and fades the new one in.
 * The routines share a set of the glyphs in use, and this set keeps two texts from picking the
 * same one.
 */
#include "hidden-object/presentation/transition/GlyphAnimator.h"

#include "engine/base/Random.h"
#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr const char* glyphs[] = {"\U00013015", "\U0001303B", "\U0001304F", "\U00013080", "\U000130E4",
                                  "\U000130E6", "\U00013153", "\U00013176", "\U00013188", "\U0001318B",
                                  "\U0001318F", "\U00013199", "\U00013210", "\U00013273", "\U000132C7",
                                  "\U0001335D", "\U0001339B", "\U000133C0", "\U000133E2", "\U00013427"};

Motion Fade(Text& txt, float from, float to, double seconds) {
  return FadeTo(txt.Self(), to, seconds).From(from).Eased(Ease::Linear);
}

}  // namespace

void GlyphCycles::OnStart() {
  if (autostart) Play();
}

void GlyphCycles::Play() {
  // A second call while running must not start a second routine for the same text.
  if (std::exchange(isPlaying, true)) return;
  for (const auto& pane : TextsWithChangingGlyphs()) StartRoutine(ChangeGlyph(pane));
}

void GlyphCycles::Stop() {
  StopRoutines();
  // The stopped routines can no longer release their glyphs, so the set is emptied for the next
  // Play.
  currentlyDisplayedGlyphs_.clear();
  isPlaying = false;
}

Routine GlyphCycles::ChangeGlyph(Ref<Text> txt) {
  std::string currentGlyph;
  while (true) {
    co_await Fade(*txt, 1, 0, fadeOutTime);
    // The old glyph is released only once it is invisible, so no other text can show it too early.
    currentlyDisplayedGlyphs_.erase(currentGlyph);
    currentGlyph = PickNextGlyph();
    txt->SetText(currentGlyph);
    co_await Fade(*txt, 0, 1, fadeInTime);
    co_await Seconds{Shared<Random>().Between(waitTimeMin, waitTimeMax)};
  }
}

const char* GlyphCycles::PickNextGlyph() {
  while (true) {
    const char* glyph = Shared<Random>().Pick(glyphs);
    // insert reports false for a glyph in use, and another is drawn. The loop needs a free glyph
    // among the 20, so there must be no more than 20 texts.
    if (currentlyDisplayedGlyphs_.insert(glyph).second) return glyph;
  }
}

}  // namespace HiddenObject
