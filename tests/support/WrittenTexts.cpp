/*
 * Searches code for a marker and records the string literal behind each occurrence together with
 * the file's name, entering folders recursively down to their files.
 */
#include "support/WrittenTexts.h"

#include <regex>

#include "engine/base/Json.h"
#include "engine/files/Files.h"

namespace WrittenTexts {
namespace {

// Returns the string literals at the start of the code, joined as the compiler would join them.
std::string ReadLiterals(std::string_view code) {
  // match_continuous ties each match to the start of the remaining code, so reading stops at the
  // first thing that is no literal, such as a comma.
  static const std::regex literal(R"re(^\s*("(?:[^"\\]|\\.)*"))re");
  std::string text;
  for (std::cmatch match;
       std::regex_search(code.begin(), code.end(), match, literal, std::regex_constants::match_continuous);) {
    // Reading the literal as JSON removes its quotes and resolves its escapes.
    text += Engine::ParseJson(match.str(1)).get<std::string>();
    code.remove_prefix(match.length());
  }
  return text;
}

}  // namespace

void CollectTextsMarkedBy(const std::string& marker, const std::filesystem::path& fileOrFolder,
                          FilesByText& texts) {
  if (std::filesystem::is_directory(fileOrFolder)) {
    for (const std::filesystem::path& inner : Engine::ListFolder(fileOrFolder))
      CollectTextsMarkedBy(marker, inner, texts);
    return;
  }
  const std::string code = Engine::ReadText(fileOrFolder).value();
  size_t position = code.find(marker);
  while (position != std::string::npos) {
    const std::string_view codeAfterMarker = std::string_view(code).substr(position + marker.size());
    // emplace keeps the first file for a repeated text. A marker without a literal behind it adds
    // the empty text.
    texts.emplace(ReadLiterals(codeAfterMarker), fileOrFolder.filename());
    position = code.find(marker, position + 1);
  }
}

}  // namespace WrittenTexts
