#pragma once

#include <array>
#include <filesystem>
#include <map>
#include <string>

#include "pictures/Picture.h"

namespace ContentBuilder {

// SVG documents by the name of the portrait, which is "<character>-<mood>".
using SvgByPortraitName = std::map<std::string, std::string>;

// Returns the drawings of the characters' portraits for dialogs, one for each mood of each character. For
// each character, the folder museum/art/portraits of the content contains a drawing that lacks the face, such
// as "gardener.svg". Two kinds of elements in this drawing insert other files:
// - <include href="parts/kit.svg"/> inserts the content of this file.
// - <include href="moods/people/*"/> inserts a face. The folder "moods/people" contains a face for each mood,
//   which several characters can use.
// A character can also have additional faces of its own. For "best-friend.svg", they are in the folder
// "moods/best-friend".
SvgByPortraitName ReadPortraitDrawings(const std::filesystem::path& contentFolder);

// Renders a portrait. The drawing shows the character from the front, and the result is turned slightly to
// the right.
Picture PaintPortrait(const std::string& portraitSvg);

// A moving part of a portrait, such as closed eyelids. It becomes a picture of its own, which the game shows
// on top of the portrait. The SVG drawing of the portrait contains the part as hidden elements with the class
// `name`. To paint the part, the builder shows these elements, and hides the elements with the class
// `replacedClass`, such as the open eyes. The template museum/story/bust.json contains the same positions and
// sizes, as fractions of the portrait's size.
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
