/*
 * Reads the styles at the first request for a named one and keeps them, so that returned
 * references stay valid.
 */
#include "engine/text/TextStyle.h"

#include "engine/base/Report.h"
#include "engine/files/Content.h"

namespace Engine {
namespace {

using Styles = std::unordered_map<std::string, TextStyle>;

Styles ReadStyles() {
  constexpr const char* file = "text-styles.json";
  Styles styles;
  if (const auto text = ReadContentText(file)) FromJsonText(*text, styles, file);
  return styles;
}

}  // namespace

const TextStyle& TextStyle::Get(const std::string& name) {
  static const TextStyle plain;
  if (name.empty()) return plain;
  static Styles styles = ReadStyles();
  // An unknown name is added with default values, so its error is reported only once.
  const auto [style, isNew] = styles.try_emplace(name);
  if (isNew) ReportError("There is no text style \"{}\"", name);
  return style->second;
}

}  // namespace Engine
