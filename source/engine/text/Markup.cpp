/*
 * Turns text with tags into plain code points and a list of runs, each of which stores its format
 * and the index where it ends. MarkupReader goes through the text once: known tags change its
 * current format or append a line break or sprite, and everything else goes to Append. Append
 * extends the last run until a known tag clears hasSameFormat_. Malformed or unknown tags stay
 * visible as text.
 */
#include "engine/text/Markup.h"

#include <charconv>

#include "engine/base/Utf8.h"

namespace Engine {
namespace {

constexpr char32_t kPicturePlaceholder = 0xfffc;

// Succeeds only if the whole text is a number in range, so "12px" gives nullopt. `base` is left
// out for floats, because std::from_chars takes no base for them.
template <class T, class... Base>
std::optional<T> NumberFrom(std::string_view text, Base... base) {
  T number{};
  const char* end = text.data() + text.size();
  const auto [read, problem] = std::from_chars(text.data(), end, number, base...);
  return problem == std::errc() && read == end ? std::optional(number) : std::nullopt;
}

class MarkupReader {
 public:
  explicit MarkupReader(float size) : size_(size) {}

  RichText Read(std::string_view text) {
    while (!text.empty()) {
      const size_t tagEnd = text[0] == '<' ? text.find('>') : std::string_view::npos;
      const bool isTag = tagEnd != std::string_view::npos && TryReadTag(text.substr(1, tagEnd - 1));
      if (isTag) {
        text.remove_prefix(tagEnd + 1);
        continue;
      }
      // The search starts at 1 to pass over a '<' that begins no known tag. At least one character
      // is thus consumed, and the loop ends. In "1 < 2", the parts "1 " and "< 2" join the same
      // run.
      const size_t lengthUntilNextTag = std::min(text.find('<', 1), text.size());
      Append(CodePoints(text.substr(0, lengthUntilNextTag)));
      text.remove_prefix(lengthUntilNextTag);
    }
    return std::move(result_);
  }

 private:
  // Returns false if the tag is unknown.
  bool TryReadTag(std::string_view tag) {
    const size_t equals = tag.find('=');
    const bool isKnown = equals == std::string_view::npos
                             ? TryReadTagWithoutValue(tag)
                             : TryReadTagWithValue(tag.substr(0, equals), tag.substr(equals + 1));
    // This comes after the tag has been read, because "br" and "sprite" call Append, which sets
    // the flag. Text after a sprite would otherwise join the sprite's run.
    hasSameFormat_ &= !isKnown;
    return isKnown;
  }

  bool TryReadTagWithoutValue(std::string_view tag) {
    if (tag == "br") {
      Append(U"\n");
    } else if (tag == "b" || tag == "/b") {
      // Bold and italic are simple switches that don't nest: one closing tag ends several opening
      // ones. Colours and sizes nest.
      bold_ = tag == "b";
    } else if (tag == "i" || tag == "/i") {
      italic_ = tag == "i";
    } else if (tag == "/color") {
      PopValue(colors_);
    } else if (tag == "/size") {
      PopValue(scales_);
    } else {
      return false;
    }
    return true;
  }

  bool TryReadTagWithValue(std::string_view tag, std::string_view value) {
    // The size check keeps a single quote from counting as both the opening and the closing one.
    if (value.size() > 1 && value.front() == '"' && value.back() == '"')
      value = value.substr(1, value.size() - 2);
    if (value.empty()) return false;
    if (tag == "color") return PushValue(colors_, ColorFromText(value));
    if (tag == "size") return PushValue(scales_, ScaleFrom(value));
    // Exactly two hexadecimal digits are needed: "#80" gives 128 / 255, about 0.5. The value stays
    // until the next alpha tag, as there is no closing tag.
    if (tag == "alpha") return value.size() == 3 && value[0] == '#' && ReadAlpha(value.substr(1));
    if (tag == "sprite") return AppendSprite(std::string(value));
    return false;
  }

  std::optional<float> ScaleFrom(std::string_view value) const {
    const bool isPercentage = value.back() == '%';
    if (isPercentage) value.remove_suffix(1);
    const auto number = NumberFrom<float>(value);
    if (!number || *number < 0) return std::nullopt;
    // With a base size of 24, both "36" and "150%" give 1.5. Percentages refer to the base size
    // even inside another size tag.
    return *number / (isPercentage ? 100 : size_);
  }

  bool ReadAlpha(std::string_view digits) {
    const auto alpha = NumberFrom<int>(digits, 16);
    if (alpha) alpha_ = static_cast<float>(*alpha) / 255;
    return alpha.has_value();
  }

  template <class T, class Value>
  static bool PushValue(std::vector<T>& values, const std::optional<Value>& value) {
    if (value) values.push_back(*value);
    return value.has_value();
  }
  template <class T>
  static void PopValue(std::vector<T>& values) {
    // The default value stays, so surplus closing tags do no harm and back() always has an
    // element.
    if (values.size() > 1) values.pop_back();
  }

  void Append(std::u32string_view codePoints, SpriteRef sprite = nullptr) {
    result_.codePoints += codePoints;
    const size_t end = result_.codePoints.size();
    if (!hasSameFormat_) {
      result_.formattedRuns.push_back(
          {end, bold_, italic_, scales_.back(), alpha_, colors_.back(), std::move(sprite)});
    }
    result_.formattedRuns.back().end = end;
    hasSameFormat_ = true;
  }

  bool AppendSprite(const std::string& name) {
    // Gives the sprite a run of its own, even if the format before it is the same.
    hasSameFormat_ = false;
    Append({&kPicturePlaceholder, 1}, LoadSprite(name));
    return true;
  }

  const float size_;
  RichText result_;
  bool bold_ = false, italic_ = false;
  float alpha_ = 1;
  // The values of all open tags. The first element is the default value for text outside these tags.
  std::vector<std::optional<Color>> colors_{std::nullopt};
  std::vector<float> scales_{1};
  bool hasSameFormat_ = false;  // true if the next characters belong to the last FormattedRun
};

}  // namespace

RichText ReadMarkup(std::string_view text, float size) {
  return MarkupReader(size).Read(text);
}

RichText ReadPlainText(std::string_view text) {
  RichText plain{CodePoints(text), {}};
  // Empty text gets no run at all.
  if (!plain.codePoints.empty()) plain.formattedRuns.push_back({.end = plain.codePoints.size()});
  return plain;
}

}  // namespace Engine
