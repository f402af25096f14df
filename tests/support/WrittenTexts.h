#pragma once

#include <regex>

#include "engine/base/Json.h"
#include "engine/files/Files.h"

// Finds the texts in code and templates that the player can see, for tests that check their translations.
namespace WrittenTexts {

using Places = std::map<std::string, std::string>;  // maps each English text to a file that contains it

// Returns the string literals at the start of the code, joined as the compiler would join them.
inline std::string ReadLiteral(std::string_view code) {
  static const std::regex literal(R"re(^\s*("(?:[^"\\]|\\.)*"))re");
  std::string text;
  for (std::cmatch match;
       std::regex_search(code.begin(), code.end(), match, literal, std::regex_constants::match_continuous);) {
    text += Engine::ParseJson(match.str(1)).get<std::string>();
    code.remove_prefix(match.length());
  }
  return text;
}

// Adds the string literals that follow `mark` in this file, or in all files of this folder.
inline void CollectTexts(const std::filesystem::path& path, std::string_view mark, Places& texts) {
  if (std::filesystem::is_directory(path)) {
    for (const std::filesystem::path& inner : Engine::ListFolder(path)) CollectTexts(inner, mark, texts);
    return;
  }
  const std::string code = Engine::ReadText(path).value();
  for (size_t at = code.find(mark); at != std::string::npos; at = code.find(mark, at + 1)) {
    texts.emplace(ReadLiteral(std::string_view(code).substr(at + mark.size())), path.filename());
  }
}

}  // namespace WrittenTexts
