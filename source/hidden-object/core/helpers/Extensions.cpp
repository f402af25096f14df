/*
 * Offers small helpers for words, rectangles, textures and file names. The word functions split
 * the text into letters, rearrange these and join them again, so a letter of several bytes is
 * moved as a whole. Anagramise takes its random numbers from the caller or from Shared<Random>,
 * whereas ShuffleRange and the functions built on it use the fixed sequence of Rand().
 */
#include "hidden-object/core/helpers/Extensions.h"

#include "engine/base/Utf8.h"
#include "engine/render/Texture.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/player/Boosters.h"

namespace HiddenObject::Extensions {

using namespace Engine;

namespace {

// A type of its own gives the generator with the fixed seed its own shared object, separate from
// Shared<Random>.
struct FixedRandom : Random {
  FixedRandom() : Random(1234567) {}
};

std::string Joined(const std::vector<std::string>& letters) {
  return std::accumulate(letters.begin(), letters.end(), std::string());
}

// Returns the letters in the middle of a word, which Anagramise shuffles.
std::span<std::string> MiddleLetters(std::vector<std::string>& letters) {
  const size_t count = letters.size();
  // For five letters, 1.1 is rounded to 1, so three letters in the middle remain. For two letters,
  // 0.44 is rounded to 0, and both are shuffled.
  const size_t lettersAtStart = RoundToInt(static_cast<float>(count) * 0.22f);
  // If there are three letters, the last one is shuffled, too, because a single letter can't be shuffled.
  const size_t lettersAtEnd = count == 3 ? 0 : lettersAtStart;
  return std::span(letters).subspan(lettersAtStart, count - lettersAtStart - lettersAtEnd);
}

// Moves the origin to the lower left corner: x 10 with width -4 becomes x 6 with width 4.
Rect WithPositiveSize(const Rect& rect) {
  return {std::min(rect.x, rect.Right()), std::min(rect.y, rect.Top()), std::abs(rect.width),
          std::abs(rect.height)};
}

}  // namespace

std::string Reverse(std::string_view textToReverse) {
  auto letters = Characters(textToReverse);
  std::ranges::reverse(letters);
  return ToLower(Joined(letters));
}

std::string Anagramise(std::string_view word, Random& random) {
  auto letters = Characters(word);
  const auto middle = MiddleLetters(letters);
  const auto before = letters;
  random.Shuffle(middle);
  // A shuffle can happen to restore the old order, so it gets one more try. The word can still
  // come out unchanged.
  if (letters == before) random.Shuffle(middle);
  return ToLower(Joined(letters));
}

std::string Anagramise(std::string_view word) {
  return Anagramise(word, Shared<Random>());
}

bool CanBeAnagramised(std::string_view name) {
  return std::ranges::any_of(std::views::split(name, ' '), [](const auto part) {
    auto letters = Characters(std::string_view(part.begin(), part.end()));
    const auto middle = MiddleLetters(letters);
    // Looks for two neighbours that differ. If there are none, every order of the middle letters
    // looks the same.
    return std::ranges::adjacent_find(middle, std::ranges::not_equal_to()) != middle.end();
  });
}

std::string FirstUppercase(std::string_view textToCapitalise) {
  std::u32string letters = CodePoints(textToCapitalise);
  if (!letters.empty()) letters[0] = ToUpper(letters[0]);
  return ToUtf8(letters);
}

std::string ShuffleRange(std::string_view word, size_t first, size_t count) {
  auto letters = Characters(word);
  // Both limits are cut to the existing letters: for three letters, `first` 1 and `count` 9
  // shuffle the last two.
  const auto rest = std::span(letters).subspan(std::min(first, letters.size()));
  const auto range = rest.first(std::min(count, rest.size()));
  Shuffle(range);
  return Joined(letters);
}

std::string AnagramisOLD(std::string_view wordToShuffle) {
  const size_t count = Characters(wordToShuffle).size();
  // The check also keeps the unsigned subtraction from wrapping round for words of fewer than two
  // letters.
  return ShuffleRange(wordToShuffle, 1, count > 2 ? count - 2 : 0);
}

std::string Randomise(std::string_view wordToShuffle) {
  // The size in bytes is at least the number of letters, and ShuffleRange cuts off the excess.
  return ShuffleRange(wordToShuffle, 0, wordToShuffle.size());
}

Random& Rand() {
  return Shared<FixedRandom>();
}

bool Contains(const Rect& self, const Rect& rect) {
  return WithPositiveSize(self).Contains({rect.x, rect.y}) &&
         WithPositiveSize(self).Contains({rect.Right(), rect.Top()});
}

bool Intersects(const Rect& a, const Rect& b) {
  // Unlike Contains, this needs sizes that aren't negative.
  return a.x <= b.Right() && b.x <= a.Right() && a.y <= b.Top() && b.y <= a.Top();
}

void SetColor(Texture& texture, Color fillColor) {
  Picture picture(texture.Width(), texture.Height());
  const std::array channels{fillColor.r, fillColor.g, fillColor.b, fillColor.a};
  for (size_t i = 0; i < picture.pixels.size(); ++i) picture.pixels[i] = RoundToInt(channels[i % 4] * 255);
  texture.Update(0, 0, std::move(picture));
}

int RoundOffTo15(int numberToRound) {
  // 22 / 15 is about 1.47 and gives 15, while 23 / 15 is about 1.53 and gives 30. A whole number
  // never lies exactly halfway.
  return static_cast<int>(std::nearbyint(numberToRound / 15.0)) * 15;
}

std::string ToString(PowerUpType type) {
  return BoosterOf(type) ? BoosterOf(type)->name : "ERROR";
}

std::string RemoveFileExt(const std::string& fileNameWithExtension) {
  // Also removes the folders, and only the last extension: "levels/map.tar.gz" becomes "map.tar".
  return std::filesystem::path(fileNameWithExtension).stem().string();
}

}  // namespace HiddenObject::Extensions
