#include "hidden-object/level/rules/Hyphenation.h"

#include <array>
#include <ranges>
#include <vector>

#include "engine/base/Utf8.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr size_t kMaxLettersInOneLine = 10, kMinLettersOfPart = 3;
constexpr std::u32string_view kVowels = U"aeiouyäöüáéíóúàèâêîôû";
// Groups of consonants that hyphenation doesn't separate. Longer groups come first, so that "sch" is found
// before "ch".
constexpr std::array<std::u32string_view, 19> kClusters{
    U"schl", U"schr", U"schw", U"sch", U"ch", U"ck", U"ph", U"th", U"bl", U"br",
    U"cl",   U"cr",   U"dr",   U"fl",  U"fr", U"gl", U"gr", U"pl", U"tr"};

bool IsVowel(char32_t letter) {
  return kVowels.find(letter) != kVowels.npos;
}

// Returns how many of the last letters in `lettersBeforeVowel` belong to the same syllable as the vowel that
// follows them.
size_t NumberOfConsonantsInNextSyllable(std::u32string_view lettersBeforeVowel) {
  const auto cluster =
      std::ranges::find_if(kClusters, [&](auto letters) { return lettersBeforeVowel.ends_with(letters); });
  return cluster == kClusters.end() ? 1 : cluster->size();
}

// Returns the indices at which a syllable begins. The first syllable, at index 0, may be missing.
std::vector<size_t> SyllableStarts(std::u32string_view word) {
  std::vector<size_t> starts;
  for (size_t i = 1; i < word.size(); ++i) {
    const bool isFirstVowelOfSyllable = IsVowel(word[i]) && !IsVowel(word[i - 1]);
    const std::u32string_view lettersBeforeVowel = word.substr(0, i);
    if (isFirstVowelOfSyllable) starts.push_back(i - NumberOfConsonantsInNextSyllable(lettersBeforeVowel));
  }
  return starts;
}

std::u32string HyphenateWord(std::u32string word) {
  if (word.size() <= kMaxLettersInOneLine || word.find(U'-') != word.npos) return word;
  const auto lengthOfShorterPart = [&](size_t split) { return std::min(split, word.size() - split); };
  constexpr size_t kNoSplit = 0;
  size_t bestSplit = kNoSplit;
  for (const size_t split : SyllableStarts(word)) {
    if (lengthOfShorterPart(split) > lengthOfShorterPart(bestSplit)) bestSplit = split;
  }
  const bool arePartsLongEnough = lengthOfShorterPart(bestSplit) >= kMinLettersOfPart;
  return arePartsLongEnough ? word.insert(bestSplit, U"-\n") : word;
}

}  // namespace

std::string Hyphenated(std::string_view name) {
  const std::u32string letters = CodePoints(name);
  std::u32string words;
  for (const auto word : std::views::split(letters, U' ')) {
    if (!words.empty()) words += U' ';
    words += HyphenateWord({word.begin(), word.end()});
  }
  return ToUtf8(words);
}

}  // namespace HiddenObject
