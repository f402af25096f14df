#include "engine/base/Json.h"

#include <charconv>

#include "engine/base/Report.h"

namespace Engine {
namespace {

// Copying, comparing and writing JSON all go down the tree by calling themselves.
constexpr int kDeepestNesting = 200;

// Counts brackets outside of texts and comments. The parser's own callback would take quadratic time.
bool IsNestedTooDeep(std::string_view text) {
  int depth = 0;
  for (size_t i = 0; i < text.size(); ++i) {
    const char letter = text[i];
    if (letter == '"') {
      for (++i; i < text.size() && text[i] != '"'; ++i) i += text[i] == '\\';
    } else if (letter == '/') {
      const bool isBlock = text.substr(i).starts_with("/*");
      i = std::min(isBlock ? text.find("*/", i + 2) : text.find_first_of("\r\n", i), text.size()) + isBlock;
    } else if (letter == '[' || letter == '{') {
      if (++depth > kDeepestNesting) return true;
    } else if (letter == ']' || letter == '}') {
      --depth;
    }
  }
  return false;
}

}  // namespace

void JsonReader::ReportProblem(const std::string& problem) {
  hadProblems_ = true;
  std::string field;
  for (const auto& part : path_) {
    if (!field.empty() && part.front() != '[') field += '.';
    field += part;
  }
  ReportWarning("{}: {}{}{}", source_, field, field.empty() ? "" : ": ", problem);
}

Json ParseJson(std::string_view text) {
  if (IsNestedTooDeep(text)) throw JsonProblem("nested too deep");
  try {
    return Json::parse(text, nullptr, true, true);
  } catch (const Json::exception& error) {
    // The library's message begins with a code in brackets that says nothing to the reader.
    const std::string message = error.what();
    const auto start = message.find("] ");
    throw JsonProblem(start == std::string::npos ? message : message.substr(start + 2));
  }
}

std::optional<Json> TryParseJson(std::string_view text) {
  try {
    return ParseJson(text);
  } catch (const JsonProblem&) {
    return std::nullopt;
  }
}

std::optional<Color> ColorFromText(std::string_view text) {
  if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return std::nullopt;
  std::array<float, 4> channels{1, 1, 1, 1};
  for (size_t i = 1, channel = 0; i < text.size(); i += 2, ++channel) {
    int value = 0;
    const char* end = text.data() + i + 2;
    if (std::from_chars(text.data() + i, end, value, 16).ptr != end) return std::nullopt;
    channels[channel] = static_cast<float>(value) / 255;
  }
  return Color{channels[0], channels[1], channels[2], channels[3]};
}

void JsonCodec<Color>::Read(JsonReader&, const Json& json, Color& value) {
  const auto color = json.is_string() ? ColorFromText(json.get_ref<const std::string&>()) : std::nullopt;
  if (!color) throw JsonProblem("expected a colour like \"#c8a060\"");
  value = *color;
}

Json JsonCodec<Color>::Write(const Color& value) {
  const auto byte = [](float channel) { return RoundToInt(std::clamp(channel, 0.f, 1.f) * 255); };
  return fmt::format("#{:02x}{:02x}{:02x}{:02x}", byte(value.r), byte(value.g), byte(value.b), byte(value.a));
}

}  // namespace Engine
