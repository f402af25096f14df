#include "hidden-object/core/levels/TPSpriteSheetParser.h"

#include "engine/base/Json.h"

namespace HiddenObject::TPSpriteSheetParser {
namespace {

// Only the members of the file that the game needs. The pictures in our sprite sheets are never rotated or
// trimmed.
struct PixelArea {
  float x = 0, y = 0, w = 0, h = 0;
  FIELDS(x, y, w, h)
};
struct PictureInSheet {
  PixelArea frame;
  FIELDS(frame)
};
struct SpriteSheetSize {
  PixelArea size;
  FIELDS(size)
};
struct SpriteSheet {
  std::map<std::string, PictureInSheet> frames;
  SpriteSheetSize meta;
  FIELDS(frames, meta)
};

}  // namespace

std::map<std::string, Engine::Rect> Parse(const std::string& spriteSheetJson) {
  constexpr char kFileNameInErrorMessages[] = "scene.txt";
  SpriteSheet sheet;
  const bool isReadable = Engine::FromJsonText(spriteSheetJson, sheet, kFileNameInErrorMessages);
  const float sheetHeight = sheet.meta.size.h;
  if (!isReadable || sheetHeight <= 0) {
    throw std::runtime_error("the list of frames can't be read");
  }
  std::map<std::string, Engine::Rect> rects;
  for (const auto& [name, picture] : sheet.frames) {
    const PixelArea& frame = picture.frame;
    const float distanceFromBottom = sheetHeight - frame.y - frame.h;
    rects[name] = {frame.x, distanceFromBottom, frame.w, frame.h};
  }
  return rects;
}

}  // namespace HiddenObject::TPSpriteSheetParser
