#pragma once

#include <array>
#include <filesystem>
#include <map>
#include <string>

#include "pictures/Picture.h"

namespace ContentBuilder {

// The drawings of the cast's portraits for dialogue, each under "<engine id>-<mood>", from the content's
// museum/art/portraits. There, <include href="parts/kit.svg"/> stands for what that file holds, and
// <include href="moods/people/*"/> makes one portrait for each file of that folder, and of the folder in
// "moods" that is called like the drawing.
std::map<std::string, std::string> DrawBusts(const std::filesystem::path& content);

// Whoever is drawn from the front is turned half to the right.
Picture PaintBust(const std::string& drawing);

// What moves in a face is laid over it: of the drawing's classes, "gone" gives way to that of the part's
// name. museum/story/bust.json has the same places.
struct FacePart {
  const char *name, *gone;
  Point at;
  Size size;
};
constexpr Point kMouthAt{246, 368};
constexpr Size kMouthSize{84, 64};
constexpr std::array<FacePart, 4> kFaceParts{{{"lids", "open", {176, 276}, {196, 80}},
                                              {"ajar", "mouth", kMouthAt, kMouthSize},
                                              {"oh", "mouth", kMouthAt, kMouthSize},
                                              {"rest", "mouth", kMouthAt, kMouthSize}}};

// Only what differs from the painted bust; a single pixel if that part of her face never moves, as a mouth
// that is painted shut has no other way to rest.
Picture PaintPart(const FacePart& part, const std::string& drawing, const Picture& bust);

}  // namespace ContentBuilder
