/*
 * Cuts a story's source into lines of words, `name=value` pairs and an optional text, and groups
 * them into passages by indentation. ReadPassages sends each line through ReadLine and then Add,
 * which either stores it or merges it as a translation into a line read before, so the order of
 * lines matters. Later, Take, TakeIfGiven and TakeText remove what they return, so ExpectNoMore
 * has to come after them to report only leftovers.
 */
#include "story/Manuscript.h"

#include <ranges>

#include "utils/Parsing.h"

namespace ContentBuilder::Story {

using Zelbrook::Utils::Parsing;

namespace {

// Returns whether `rest` begins with the colon that separates the words of a line from its text. A colon
// inside a word, as in "intent:/Note", doesn't count.
bool IsTextNext(std::string_view rest) {
  return rest == ":" || rest.starts_with(": ");
}

// Quotation marks are dropped wherever they stand, and spaces and colons between them don't end
// the word. So `name="a value"` becomes `name=a value`.
std::string TakeWord(std::string_view& rest) {
  std::string word;
  bool isQuoted = false;
  for (; !rest.empty() && (isQuoted || (rest[0] != ' ' && !IsTextNext(rest))); rest.remove_prefix(1)) {
    if (rest[0] == '"') {
      isQuoted = !isQuoted;
    } else {
      word += rest[0];
    }
  }
  if (isQuoted) throw Mistake("a quotation mark is not closed");
  rest = Parsing::Trimmed(rest);
  return word;
}

Line ReadLine(std::string place, std::string_view rest) {
  Line line{std::move(place)};
  while (!rest.empty() && !IsTextNext(rest)) {
    // This has to be read before TakeWord drops the marks. It keeps `"a=b"` a word, whereas
    // `a="b"` is a value.
    const bool isQuoted = rest.starts_with('"');
    const std::string word = TakeWord(rest);
    const size_t equals = word.find('=');
    if (isQuoted || equals == word.npos) {
      line.words.push_back(word);
    } else if (!line.values.emplace(word.substr(0, equals), word.substr(equals + 1)).second) {
      throw Mistake("'{}' is given twice", word.substr(0, equals));
    }
  }
  // Add and the messages of Line use words[0], so a line of only values or text is refused here.
  if (line.words.empty()) throw Mistake("a line begins with a word");
  // The loop stopped at a colon, which substr(1) skips. "Note:" gets an empty text, which TakeText
  // refuses.
  if (!rest.empty()) line.text = Text{std::string(Parsing::Trimmed(rest.substr(1)))};
  return line;
}

std::string& TranslationAbove(std::vector<Passage>& passages, size_t language) {
  if (!passages.empty()) {
    Line& above = passages.back().body.empty() ? passages.back().head : passages.back().body.back();
    if (above.text && above.text->translations[language].empty()) return above.text->translations[language];
  }
  throw Mistake("there is no text above that lacks '{}'", kLanguages[language]);
}

void Add(Line line, bool isIndented, std::vector<Passage>& passages) {
  // Languages are tested before the indentation, so a translation may stand at the margin or below
  // it.
  if (const auto language = std::ranges::find(kLanguages, line.words[0]); language != kLanguages.end()) {
    TranslationAbove(passages, language - kLanguages.begin()) = line.TakeText().english;
  } else if (!isIndented) {
    passages.push_back({std::move(line)});
  } else if (!passages.empty()) {
    passages.back().body.push_back(std::move(line));
  } else {
    throw Mistake("this is indented below nothing");
  }
}

}  // namespace

const std::string& Line::Word(size_t index) const {
  if (index >= words.size()) throw Mistake("a word is missing after '{}'", words.back());
  return words[index];
}

const std::string& Line::Value(const std::string& name) const {
  if (const auto value = values.find(name); value != values.end()) return value->second;
  throw Mistake("'{}' needs '{}='", words[0], name);
}

std::string Line::ValueOr(const std::string& name, const std::string& fallback) const {
  const auto value = values.find(name);
  return value == values.end() ? fallback : value->second;
}

std::optional<std::string> Line::TakeIfGiven(const std::string& name) {
  const auto entry = values.extract(name);
  return entry ? std::optional(entry.mapped()) : std::nullopt;
}

std::string Line::Take(const std::string& name) {
  // Called only for its Mistake, because mapped() must not be used on the empty node that extract
  // returns for an unknown name.
  Value(name);
  return values.extract(name).mapped();
}

Text Line::TakeText() {
  if (!text || text->english.empty()) throw Mistake("'{}' needs a colon and a text", words[0]);
  return *std::exchange(text, std::nullopt);
}

// The count includes the first word.
void Line::ExpectNoMore(size_t wordCount) const {
  if (words.size() > wordCount) throw Mistake("'{}' is a word too many", words[wordCount]);
  if (!values.empty()) throw Mistake("'{}' has no argument '{}'", words[0], values.begin()->first);
  if (text) throw Mistake("'{}' has no text", words[0]);
}

std::vector<Passage> ReadPassages(const std::string& fileName, std::string_view source,
                                  Proofreader& proofreader) {
  std::vector<Passage> passages;
  // The number also rises for skipped lines, so places match the file.
  for (int number = 0; const std::string& written : Split(source, '\n')) {
    const std::string place = fmt::format("{}:{}", fileName, ++number);
    const std::string_view trimmed = Parsing::Trimmed(written);
    if (trimmed.empty() || trimmed.starts_with('#')) continue;
    // A line is indented if trimming changed its first character, as with "  say", where ' '
    // differs from 's'.
    proofreader.At(place, [&] { Add(ReadLine(place, trimmed), written[0] != trimmed[0], passages); });
  }
  return passages;
}

int WholeNumber(std::string_view text) {
  if (const auto number = Parsing::TryParse<int>(text)) return *number;
  throw Mistake("'{}' is no whole number", text);
}

float Number(std::string_view text) {
  if (const auto number = Parsing::TryParse<float>(text)) return *number;
  throw Mistake("'{}' is no number", text);
}

// Empty pieces are kept, so "a,,b" gives three, but an empty text gives none.
std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> pieces;
  for (const auto piece : std::views::split(text, separator)) pieces.emplace_back(piece.begin(), piece.end());
  return pieces;
}

}  // namespace ContentBuilder::Story
