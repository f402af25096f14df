#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/text/TextPainter.h"

namespace Engine {

// Draws a text in its rectangle. The fields of TextFormat determine its layout, and a text style determines
// its appearance. The layout isn't computed again when the text is moved, scaled, faded or revealed letter by
// letter.
class Text : public Graphic, public TextFormat {
 public:
  // Can contain the tags that text/Markup.h describes.
  std::string text;
  // The name of a style in content/text-styles.json.
  std::string style;
  // The number of characters that are visible, from the start of the text; -1 shows all.
  int visibleCharacters = -1;
  FIELDS_OF(Graphic, text, font, size, style, horizontal, vertical, wraps, lineSpacing, letterSpacing,
            autoSize, minSize, maxSize, margins, ellipsis, markup, visibleCharacters)

  void SetText(std::string text);
  // Sets a text in which tags are shown as they are, for example a text that the player has typed.
  // This sets `markup` to false, so texts from later calls of SetText show their tags, too.
  void SetPlainText(std::string text);
  void SetFontSize(float size);
  void SetAutoSize(bool autoSize);
  void SetMargins(const Vec4& margins);
  void SetStyle(std::string style);

  void SetVisibleCharacters(int count);
  // As `progress` goes from 0 to 1, random letters are replaced by the letters of the text, from left to
  // right.
  void SetReveal(float progress);
  // Sets the strength of the glow around the letters, from 0 to 1, instead of the strength in the text style.
  void SetGlow(float strength);

  // Returns the size that the text needs at its own font size, if its lines are at most this wide.
  Vec2 PreferredSize(float maxWidth = 1e6f);
  std::optional<Vec2> WantedSize(float maxWidth) override { return PreferredSize(maxWidth); }
  // The font size in use. With autoSize, it can differ from `size`.
  float FontSize() { return UpdatedLayout().FontSize(); }
  int LineCount() { return UpdatedLayout().LineCount(); }
  int CharacterCount() { return UpdatedLayout().CharacterCount(); }
  // Returns the place of a character in the rectangle. After the last character, it returns the place of the
  // next one to be typed, for the caret.
  Rect CharacterRect(int index) { return UpdatedLayout().CharacterRect(index); }
  // Returns the index of the character before which the caret should be placed after a tap at this point of
  // the rectangle.
  int CaretIndexAt(Vec2 localPoint) { return UpdatedLayout().CaretIndexAt(localPoint); }

 protected:
  void BuildQuads(QuadList& quads) override;
  void Draw(DrawList& list, const DrawList::Look& look, const QuadList& quads,
            const Rect& bounds) const override;
  Affine ScreenTransform() override;
  void OnLateFrame() override;

 private:
  void UpdateShaping();
  // Makes the text draw itself again, and informs layouts that it may need another size.
  void MarkTextChanged();
  const TextLayout& UpdatedLayout();
  void DelaySharpRenderingWhileMoving(const Affine& toScreen, float scale);
  void RenderLettersAgainIfBlurred(float scale);
  void RenderLettersForScale(float pixelsPerUnit);

  TextLayout layout_;
  // The text, format and rectangle for which layout_ was computed.
  std::optional<std::string> shapedText_;
  TextFormat shapedFormat_;
  Rect area_{0, 0, -1, -1};

  std::vector<TextPainter::TextureRun> textures_;
  std::optional<float> glow_;
  float reveal_ = 1;

  // The scale for which the letters were last rendered. While the text is moved or scaled, its current scale
  // on the screen can be different.
  float pixelsPerUnit_ = 0;
  Affine lastTransform_;
  int framesUntilTextRests_ = 0;
};

}  // namespace Engine
