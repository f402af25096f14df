#include "engine/canvas/Text.h"

#include "engine/canvas/Canvas.h"

namespace Engine {
namespace {

// A text counts as resting after it has kept its position for this number of frames.
constexpr int kFramesUntilTextRests = 3;
constexpr float kMaxEnlargement = 1.25f;

float CanvasScaleOf(const RectNode& node) {
  return node.ParentRect() ? CanvasScaleOf(*node.ParentRect()) : glm::length(node.ToScreen().yAxis);
}

Affine SnapToPixels(Affine toScreen) {
  const bool isUpright =
      toScreen.xAxis.y == 0 && toScreen.yAxis.x == 0 && toScreen.xAxis.x == toScreen.yAxis.y;
  if (isUpright) toScreen.offset = glm::round(toScreen.offset);  // to whole pixels
  return toScreen;
}

}  // namespace

void Text::SetText(std::string newValue) {
  if (text == newValue) return;
  text = std::move(newValue);
  MarkTextChanged();
}

void Text::SetPlainText(std::string newValue) {
  if (text == newValue && !markup) return;
  text = std::move(newValue);
  markup = false;
  MarkTextChanged();
}

void Text::SetFontSize(float newSize) {
  if (size == newSize) return;
  size = newSize;
  MarkTextChanged();
}

void Text::SetAutoSize(bool newAutoSize) {
  if (autoSize == newAutoSize) return;
  autoSize = newAutoSize;
  MarkTextChanged();
}

void Text::SetMargins(const Vec4& newMargins) {
  if (margins == newMargins) return;
  margins = newMargins;
  MarkTextChanged();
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

void Text::MarkTextChanged() {
  MarkChanged();
  MarkContentChanged();
}

Vec2 Text::PreferredSize(float maxWidth) {
  UpdateShaping();
  return layout_.Measure(*this, maxWidth);
}

void Text::UpdateShaping() {
  const TextFormat& format = *this;
  if (shapedText_ == text && shapedFormat_ == format) return;
  shapedText_ = text;
  shapedFormat_ = format;
  layout_.Shape(text, format);
  area_.width = -1;
}

const TextLayout& Text::UpdatedLayout() {
  UpdateShaping();
  const Rect area = Self().LocalRect();
  if (area_ != area) layout_.Arrange(*this, area_ = area);
  return layout_;
}

void Text::BuildQuads(QuadList& quads) {
  textures_.clear();
  const TextStyle& look = TextStyle::Get(style);
  TextPainter(UpdatedLayout(), look,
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
Affine Text::ScreenTransform() {
  const Affine toScreen = Graphic::ScreenTransform();
  const float scale = std::max(glm::length(toScreen.xAxis), glm::length(toScreen.yAxis));
  DelaySharpRenderingWhileMoving(toScreen, scale);
  const bool isMoving = framesUntilTextRests_ > 0;
  if (isMoving) return toScreen;
  if (scale > 0) RenderLettersForScale(scale);
  return SnapToPixels(toScreen);
}

void Text::DelaySharpRenderingWhileMoving(const Affine& toScreen, float scale) {
  const bool isFirstFrame = pixelsPerUnit_ == 0;
  if (isFirstFrame) {
    pixelsPerUnit_ = CanvasScaleOf(Self());
    if (pixelsPerUnit_ != scale) framesUntilTextRests_ = kFramesUntilTextRests;
  } else if (toScreen != lastTransform_) {
    framesUntilTextRests_ = kFramesUntilTextRests;
    RenderLettersAgainIfBlurred(scale);
  }
  lastTransform_ = toScreen;
}

// Usually the letters of a growing text are rendered again only when it has stopped growing. But a canvas in
// 3D space can start very small and grow for a long time, and its enlarged letters would look blurred. So
// this function renders larger letters while the text is still growing.
void Text::RenderLettersAgainIfBlurred(float scale) {
  const float largestScale = pixelsPerUnit_ * kMaxEnlargement;
  if (scale > largestScale && CanvasScaleOf(Self()) > largestScale)
    RenderLettersForScale(CanvasScaleOf(Self()));
}

void Text::RenderLettersForScale(float pixelsPerUnit) {
  if (pixelsPerUnit_ == pixelsPerUnit) return;
  pixelsPerUnit_ = pixelsPerUnit;
  MarkChanged();
}

void Text::OnLateFrame() {
  if (framesUntilTextRests_ > 0 && --framesUntilTextRests_ == 0) MarkMoved();
}

}  // namespace Engine
