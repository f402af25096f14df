/*
 * Turns the source of a story file into entries and offers the functions with which later code
 * takes a line apart. ParseEntries goes through the source line by line, ParseLine splits each
 * line into words, values and text, and AddLineOrTranslation stores the result as a new entry,
 * below the last entry, or as a translation of the text above. Readers then remove what they
 * understand with the "Pop" functions and call ThrowIfHasUnreadParts last, so that misspelled or
 * superfluous parts are reported.
 */
#include "story/StoryParser.h"

#include <ranges>

#include "utils/Parsing.h"

namespace ContentBuilder::Story {

using Zelbrook::Utils::Parsing;

namespace {

// Returns whether `restOfLine` begins with the colon that separates the words of a line from its text, as in
// "voru happy: Hello!". This colon is followed by a space or by the end of the line. A colon inside a word,
// as in "intent:/Note", doesn't count.
bool BeginsWithColonAndSpace(std::string_view restOfLine) {
  return restOfLine == ":" || restOfLine.starts_with(": ");
}

// Consumes the word from the front of `restOfLine` and trims the rest, so the next call starts at
// a word or at the colon. Quotation marks are dropped, but spaces and colons between them stay:
// `note="a b": Hi` yields `note=a b` and leaves `: Hi`.
std::string PopWordBeforeSpaceOrColon(std::string_view& restOfLine) {
  std::string word;
  bool isInsideQuotes = false;
  while (!restOfLine.empty()) {
    const char letter = restOfLine[0];
    const bool isAtSpaceOrColon = letter == ' ' || BeginsWithColonAndSpace(restOfLine);
    if (isAtSpaceOrColon && !isInsideQuotes) break;
    if (letter == '"') {
      isInsideQuotes = !isInsideQuotes;
    } else {
      word += letter;
    }
    restOfLine.remove_prefix(1);
  }
  if (isInsideQuotes) throw Mistake("a quotation mark is not closed");
  restOfLine = Parsing::Trimmed(restOfLine);
  return word;
}

// Expects a line without spaces at its start, because a leading space would be read as an empty
// word.
ScriptLine ParseLine(std::string location, std::string_view restOfLine) {
  ScriptLine line{std::move(location)};
  while (!restOfLine.empty() && !BeginsWithColonAndSpace(restOfLine)) {
    // Must be determined before the word is popped, which removes the quotation marks. A word that
    // begins with one stays a word even if it contains an equals sign.
    const bool isQuoted = restOfLine.starts_with('"');
    const std::string word = PopWordBeforeSpaceOrColon(restOfLine);
    const size_t equalsSign = word.find('=');
    const bool isNameWithValue = !isQuoted && equalsSign != word.npos;
    if (isNameWithValue) {
      // Only the first equals sign separates, so `note=a=b` gives `note` the value `a=b`.
      const std::string name = word.substr(0, equalsSign), value = word.substr(equalsSign + 1);
      const bool isNew = line.values.emplace(name, value).second;
      if (!isNew) throw Mistake("'{}' is given twice", name);
    } else {
      line.words.push_back(word);
    }
  }
  // Other functions use words[0] and words.back() without checking, so a line that has only values
  // or a text is rejected here.
  if (line.words.empty()) throw Mistake("a line must begin with a word");
  const bool hasTextAfterColon = !restOfLine.empty();
  // What is left begins with the colon, which substr(1) drops. A line such as "voru:" gets a text
  // that is present but empty, and PopText rejects it later.
  if (hasTextAfterColon) line.text = Text{std::string(Parsing::Trimmed(restOfLine.substr(1)))};
  return line;
}

// Adds a translation to the text of the last line. `languageIndex` is an index of kLanguages.
void AddTranslationToLineAbove(const std::string& translation, size_t languageIndex,
                               std::vector<StoryEntry>& entries) {
  ScriptLine* lineAbove = nullptr;
  if (!entries.empty()) {
    auto& [firstLine, indentedLines] = entries.back();
    lineAbove = indentedLines.empty() ? &firstLine : &indentedLines.back();
  }
  // Fails if there is no line above, if that line has no text, or if it already has a translation
  // into this language. Translations aren't stored as lines themselves, so "de", "es" and "fr" can
  // follow the same text one after another.
  const bool needsTranslation =
      lineAbove && lineAbove->text && lineAbove->text->translations[languageIndex].empty();
  if (!needsTranslation)
    throw Mistake("there is no text above that needs the translation '{}'", kLanguages[languageIndex]);
  lineAbove->text->translations[languageIndex] = translation;
}

// Removes the text from a line that contains a translation. ParseLine stores the text of each line in the
// field for English, whatever its language is.
std::string PopTranslation(ScriptLine& line) {
  return line.PopText().english;
}

void AddLineOrTranslation(ScriptLine line, bool isIndented, std::vector<StoryEntry>& entries) {
  // The first word alone decides, whether the line is indented or not, so no command can be named
  // like a language.
  const auto language = std::ranges::find(kLanguages, line.words[0]);
  const bool isTranslation = language != kLanguages.end();
  if (isTranslation) {
    const std::string translation = PopTranslation(line);
    const size_t languageIndex = language - kLanguages.begin();
    AddTranslationToLineAbove(translation, languageIndex, entries);
  } else if (!isIndented) {
    entries.push_back({std::move(line)});
  } else if (!entries.empty()) {
    entries.back().indentedLines.push_back(std::move(line));
  } else {
    throw Mistake("this line is indented, but there is no entry above it");
  }
}

}  // namespace

const std::string& ScriptLine::Word(size_t index) const {
  if (index >= words.size()) throw Mistake("a word is missing after '{}'", words.back());
  return words[index];
}

const std::string& ScriptLine::Value(const std::string& valueName) const {
  if (const auto value = values.find(valueName); value != values.end()) return value->second;
  throw Mistake("'{}' needs '{}='", words[0], valueName);
}

// Returns a copy, because the fallback may be a temporary string that is gone after the call.
std::string ScriptLine::ValueOr(const std::string& valueName, const std::string& fallback) const {
  const auto value = values.find(valueName);
  return value == values.end() ? fallback : value->second;
}

std::optional<std::string> ScriptLine::PopOptionalValue(const std::string& valueName) {
  // Removes the value if it exists. Otherwise the extracted node is empty and the line stays
  // unchanged.
  const auto entry = values.extract(valueName);
  return entry ? std::optional(entry.mapped()) : std::nullopt;
}

std::string ScriptLine::PopValue(const std::string& valueName) {
  // This copy must be made before the erasure, because Value returns a reference into the map.
  const std::string value = Value(valueName);
  values.erase(valueName);
  return value;
}

Text ScriptLine::PopText() {
  if (!text || text->english.empty()) throw Mistake("'{}' needs a colon and a text", words[0]);
  // Leaves the line without a text, so ThrowIfHasUnreadParts won't complain about it.
  return *std::exchange(text, std::nullopt);
}

void ScriptLine::ThrowIfHasUnreadParts(size_t readWordCount) const {
  if (words.size() > readWordCount) throw Mistake("unexpected word '{}'", words[readWordCount]);
  if (!values.empty()) throw Mistake("'{}' has no argument '{}'", words[0], values.begin()->first);
  if (text) throw Mistake("'{}' can't have a text", words[0]);
}

std::vector<StoryEntry> ParseEntries(const std::string& fileName, std::string_view source,
                                     MistakeList& mistakes) {
  std::vector<StoryEntry> entries;
  for (int lineNumber = 0; const std::string& untrimmed : Split(source, '\n')) {
    // Counts every line, also empty ones and comments, so locations match the file. The first line
    // is 1.
    const std::string location = fmt::format("{}:{}", fileName, ++lineNumber);
    const std::string_view trimmed = Parsing::Trimmed(untrimmed);
    const bool isComment = trimmed.starts_with('#');
    if (trimmed.empty() || isComment) continue;
    // A line is indented if trimming removed something from its start. The check for an empty line
    // above makes sure that both first letters exist.
    const bool isIndented = untrimmed[0] != trimmed[0];
    // A Mistake costs only the line that caused it, and the lines after it are still read.
    mistakes.RunAndCollectMistakes(
        location, [&] { AddLineOrTranslation(ParseLine(location, trimmed), isIndented, entries); });
  }
  return entries;
}

int ParseInt(std::string_view text) {
  if (const auto number = Parsing::TryParse<int>(text)) return *number;
  throw Mistake("'{}' is not a whole number", text);
}

float ParseFloat(std::string_view text) {
  if (const auto number = Parsing::TryParse<float>(text)) return *number;
  throw Mistake("'{}' is not a number", text);
}

std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> pieces;
  // Neighbouring separators give an empty piece: "a,,b" becomes "a", "" and "b". An empty text
  // gives no pieces.
  for (const auto piece : std::views::split(text, separator)) pieces.emplace_back(piece.begin(), piece.end());
  return pieces;
}

}  // namespace ContentBuilder::Story
