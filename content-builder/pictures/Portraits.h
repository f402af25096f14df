#pragma once

#include <array>
#include <filesystem>
#include <map>
#include <string>

#include "pictures/Picture.h"

namespace ContentBuilder {

// SVG documents by the name of the portrait, which is "<character>-<mood>".
using SvgByPortraitName = std::map<std::string, std::string>;

// Returns the drawings of the characters' portraits for dialogs. They are made
// from the drawings in the content's museum/art/portraits, which can include other files:
// <include href="parts/kit.svg"/> inserts the content of that file. <include href="moods/people/*"/> makes
// one portrait for each file in that folder, which several characters can share. A character can also have
// moods of its own: for the drawing "cat.svg", they are the files in the folder "moods/cat".
SvgByPortraitName ReadPortraitDrawings(const std::filesystem::path& contentFolder);

// Renders a portrait. The drawing shows the character from the front, and the result is turned slightly to
// the right.
Picture PaintPortrait(const std::string& portraitSvg);

// A moving part of a portrait, such as closed eyelids. It is a picture of its own, which the game shows on
// top of the portrait. The portrait's SVG drawing contains the part as elements with the attribute
// class="<name>", which are usually hidden. To paint the part, they are shown instead of the elements with
// the class `replacedClass`. The template museum/story/bust.json contains the same positions and sizes.
struct FacePart {
  const char *name, *replacedClass;
  Point at;
  Size size;
};
constexpr Point kMouthAt{246, 368};
constexpr Size kMouthSize{84, 64};
constexpr std::array<FacePart, 4> kFaceParts{{{"lids", "open", {176, 276}, {196, 80}},
                                              {"ajar", "mouth", kMouthAt, kMouthSize},
                                              {"oh", "mouth", kMouthAt, kMouthSize},
                                              {"rest", "mouth", kMouthAt, kMouthSize}}};

// Paints the pixels of a moving part that differ from the finished portrait. If no pixel differs, the
// result is a single transparent pixel. For example, a mouth that is closed in the portrait needs no extra
// picture of a closed mouth.
Picture PaintFacePart(const FacePart& part, const std::string& portraitSvg,
                      const Picture& portraitToCompareWith);

}  // namespace ContentBuilder
