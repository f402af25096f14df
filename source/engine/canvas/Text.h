#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/text/TextPainter.h"

namespace Engine {

// Writes a text into its rectangle, as TextFormat says, in the look of a text style. Moving, scaling, fading
// and typing it letter by letter never lays it out again.
class Text : public Graphic, public TextFormat {
 public:
  // May hold the tags in text/Markup.h.
  std::string text;
  // A name from the content's "text-styles.json".
  std::string style;
  // Shows only the first so many; -1 is all.
  int visibleCharacters = -1;
  FIELDS_OF(Graphic, text, font, size, style, horizontal, vertical, wraps, lineSpacing, letterSpacing,
            autoSize, minSize, maxSize, margins, ellipsis, markup, visibleCharacters)

  void SetText(std::string text);
  // For what players have typed: tags are shown as they stand.
  void SetPlainText(std::string text);
  void SetFontSize(float size);
  void SetAutoSize(bool autoSize);
  void SetMargins(const Vec4& margins);
  void SetStyle(std::string style);

  void SetVisibleCharacters(int count);
  // Random letters settle into the text from left to right as this goes from 0 to 1.
  void SetReveal(float progress);
  // The light around the letters, when their style has any: 0 is none, 1 all of it.
  void SetGlow(float strength);

  // How much room the text takes at its own size, in lines of at most that width.
  Vec2 PreferredSize(float maxWidth = 1e6f);
  std::optional<Vec2> WantedSize(float maxWidth) override { return PreferredSize(maxWidth); }
  // The size in use, which auto-size may have found.
  float FontSize() { return LaidOut().Size(); }
  int LineCount() { return LaidOut().LineCount(); }
  int CharacterCount() { return LaidOut().CharacterCount(); }
  // Where a character stands in the rectangle; past the last one, where the next would. For carets.
  Rect CharacterRect(int index) { return LaidOut().CharacterRect(index); }
  // The character before which a caret belongs that is put at this place of the rectangle.
  int CharacterAt(Vec2 local) { return LaidOut().CharacterAt(local); }

 protected:
  void BuildQuads(QuadList& quads) override;
  void Draw(DrawList& list, const DrawList::Look& look, const QuadList& quads,
            const Rect& bounds) const override;
  Affine PlaceOnScreen() override;
  void OnLateFrame() override;

 private:
  void Shape();
  // Draws anew, and lets layouts know that the text takes other room.
  void MarkReworded();
  const TextLayout& LaidOut();

  TextLayout layout_;
  // What the layout was made for.
  std::optional<std::string> shapedText_;
  TextFormat shapedFormat_;
  Rect area_{0, 0, -1, -1};

  std::vector<TextPainter::TextureRun> textures_;
  std::optional<float> glow_;
  float reveal_ = 1;

  // Letters are drawn for the scale at which the text rests.
  float pixelsPerUnit_ = 0;
  Affine lastPlace_;
  int framesToRest_ = 0;
};

}  // namespace Engine
