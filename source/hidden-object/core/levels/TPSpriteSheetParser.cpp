#include "hidden-object/core/levels/TPSpriteSheetParser.h"

#include "engine/base/Json.h"

namespace HiddenObject::TPSpriteSheetParser {
namespace {

// Only the members of the file that the game needs. The pictures in our sprite sheets are never rotated or
// trimmed.
struct TPRect {
  float x = 0, y = 0, w = 0, h = 0;
  FIELDS(x, y, w, h)
};
struct TPSprite {
  TPRect frame;
  FIELDS(frame)
};
struct TPMeta {
  TPRect size;
  FIELDS(size)
};
struct TPSheet {
  std::map<std::string, TPSprite> frames;
  TPMeta meta;
  FIELDS(frames, meta)
};

TPSheet ReadSpriteSheet(const std::string& json) {
  constexpr char kFileNameInErrorMessages[] = "scene.txt";
  TPSheet sheet;
  const bool isReadable = Engine::FromJsonText(json, sheet, kFileNameInErrorMessages);
  if (!isReadable || sheet.meta.size.h <= 0) throw std::runtime_error("the list of frames can't be read");
  return sheet;
}

// The y axis of the file points down, and the one of the result points up.
Engine::Rect RectFromBottomLeft(const TPRect& area, float sheetHeight) {
  const float distanceFromBottom = sheetHeight - area.y - area.h;
  return {area.x, distanceFromBottom, area.w, area.h};
}

}  // namespace

std::map<std::string, Engine::Rect> Parse(const std::string& spriteSheetJson) {
  const TPSheet sheet = ReadSpriteSheet(spriteSheetJson);
  std::map<std::string, Engine::Rect> rects;
  for (const auto& [name, picture] : sheet.frames)
    rects[name] = RectFromBottomLeft(picture.frame, sheet.meta.size.h);
  return rects;
}

}  // namespace HiddenObject::TPSpriteSheetParser
