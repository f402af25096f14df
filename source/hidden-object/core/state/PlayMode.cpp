/*
 * Keeps the texts and the difficulty of each play mode in one constant table, which both functions
 * index by the numeric value of the mode. A new mode needs a row at the same position as in the
 * enumeration, because nothing here checks the order.
 */
#include "hidden-object/core/state/PlayMode.h"

namespace HiddenObject {
namespace {

struct ModeInfo {
  int difficulty;
  Desc desc;
};

// In the order of the enumeration PlayMode.
constexpr std::array<ModeInfo, 13> kModes{{
    {1, {"Picture Mode", "Find objects by their picture"}},
    {6, {"Shadow Mode", "Find objects by their outline"}},
    {7, {"Text Mode", "Find objects by their name"}},
    {2, {"Mirror Mode", "Scene will flip horizontally after while."}},
    {3, {"Upside-Down Mode", "Scene will flip vertically after while."}},
    {10, {"Backwards Mode", "Object names are spelled backwards"}},
    {12, {"Anagram Mode", "Object names are jumbled"}},
    {8, {"Mixed Mode", "A mix of picture, text and shadow"}},
    {9, {"Switch Mode", "Pictures become words. Words become shadows"}},
    {1, {"Treasure hunt", "Find all of the coins in the scene"}},
    {5, {"Night Mode", "Use a light to find objects in the dark"}},
    {4, {"Race the Clock", "Only 2 minutes find all the objects!"}},
    {11, {"Invisible Ink", "Letters in object names are revealed slowly"}},
}};

}  // namespace

const Desc& DescriptionOf(PlayMode mode) {
  // For a value above 12, `at` throws std::out_of_range. The returned reference stays valid,
  // because the table is a constant that exists as long as the program.
  return kModes.at(static_cast<size_t>(mode)).desc;
}
int Difficulty(PlayMode mode) {
  // The difficulty is independent of the position: value 2 selects the third row, Text Mode, whose
  // difficulty is 7.
  return kModes.at(static_cast<size_t>(mode)).difficulty;
}

}  // namespace HiddenObject
