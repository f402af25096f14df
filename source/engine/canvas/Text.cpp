#include "engine/canvas/Text.h"

#include "engine/canvas/Canvas.h"

namespace Engine {
namespace {

// A text counts as resting after it has kept its position for this number of frames.
constexpr int kFramesToRest = 3;
constexpr float kMostStretch = 1.25f;

float CanvasScaleOf(const RectNode& node) {
  return node.ParentRect() ? CanvasScaleOf(*node.ParentRect()) : glm::length(node.ToScreen().yAxis);
}

}  // namespace

void Text::SetText(std::string newText) {
  if (text == newText) return;
  text = std::move(newText);
  MarkReworded();
}

void Text::SetPlainText(std::string newText) {
  if (text == newText && !markup) return;
  text = std::move(newText);
  markup = false;
  MarkReworded();
}

void Text::SetFontSize(float newSize) {
  if (size == newSize) return;
  size = newSize;
  MarkReworded();
}

void Text::SetAutoSize(bool newAutoSize) {
  if (autoSize == newAutoSize) return;
  autoSize = newAutoSize;
  MarkReworded();
}

void Text::SetMargins(const Vec4& newMargins) {
  if (margins == newMargins) return;
  margins = newMargins;
  MarkReworded();
}

void Text::SetStyle(std::string newStyle) {
  if (style == newStyle) return;
  style = std::move(newStyle);
  MarkChanged();
}

void Text::SetVisibleCharacters(int count) {
  if (visibleCharacters == count) return;
  visibleCharacters = count;
  MarkChanged();
}

void Text::SetReveal(float progress) {
  if (reveal_ == progress) return;
  reveal_ = progress;
  MarkChanged();
}

void Text::SetGlow(float strength) {
  if (glow_ == strength) return;
  glow_ = strength;
  MarkChanged();
}

void Text::MarkReworded() {
  MarkChanged();
  MarkContentChanged();
}

Vec2 Text::PreferredSize(float maxWidth) {
  Shape();
  return layout_.Measure(*this, maxWidth);
}

void Text::Shape() {
  const TextFormat& format = *this;
  if (shapedText_ == text && shapedFormat_ == format) return;
  shapedText_ = text;
  shapedFormat_ = format;
  layout_.Shape(text, format);
  area_.width = -1;
}

const TextLayout& Text::LaidOut() {
  Shape();
  const Rect area = Self().LocalRect();
  if (area_ != area) layout_.Arrange(*this, area_ = area);
  return layout_;
}

void Text::BuildQuads(QuadList& quads) {
  textures_.clear();
  const TextStyle& look = TextStyle::Get(style);
  TextPainter(LaidOut(), look,
              {color, glow_.value_or(look.glowStrength), pixelsPerUnit_, visibleCharacters, reveal_}, quads,
              textures_)
      .Paint();
}

void Text::Draw(DrawList& list, const DrawList::Look& look, const QuadList& quads, const Rect& bounds) const {
  size_t first = 0;
  for (const auto& [texture, end] : textures_) {
    DrawList::Look part = look;
    part.texture = texture.get();
    list.Add(part, std::span(quads).subspan(first, end - first), bounds);
    first = end;
  }
}

// While a text moves or changes its scale, it keeps its rendered letters, and they can be placed between
// pixels, so that the movement is smooth. When it rests, the letters are rendered in their exact size and
// placed on whole pixels, so that they are sharp.
Affine Text::PlaceOnScreen() {
  Affine place = Graphic::PlaceOnScreen();
  const float scale = std::max(glm::length(place.xAxis), glm::length(place.yAxis));
  if (pixelsPerUnit_ == 0) {
    pixelsPerUnit_ = CanvasScaleOf(Self());
    if (pixelsPerUnit_ != scale) framesToRest_ = kFramesToRest;
  } else if (place != lastPlace_) {
    framesToRest_ = kFramesToRest;
    // A canvas in 3D space can start very small and move all the time. So larger letters are rendered while
    // it grows, before the existing ones look blurred.
    if (scale > pixelsPerUnit_ * kMostStretch && CanvasScaleOf(Self()) > pixelsPerUnit_ * kMostStretch) {
      pixelsPerUnit_ = CanvasScaleOf(Self());
      MarkChanged();
    }
  }
  lastPlace_ = place;
  if (framesToRest_ > 0) return place;

  if (scale != pixelsPerUnit_ && scale > 0) {
    pixelsPerUnit_ = scale;
    MarkChanged();
  }
  const bool isUpright = place.xAxis.y == 0 && place.yAxis.x == 0 && place.xAxis.x == place.yAxis.y;
  if (isUpright) place.offset = glm::round(place.offset);
  return place;
}

void Text::OnLateFrame() {
  if (framesToRest_ > 0 && --framesToRest_ == 0) MarkMoved();
}

}  // namespace Engine
