#include "engine/base/Json.h"

#include <charconv>
#include <span>

#include "engine/base/Report.h"

namespace Engine {
namespace {

// Limits the depth of nested lists and objects, because copying, comparing and writing JSON are recursive and
// could overflow the stack.
constexpr size_t kMaxNesting = 200;

// Builds the JSON tree during parsing. It creates each list and object when all members are known. The
// library's own builder adds the members one by one, and an object that grows copies everything below it.
class TreeBuilder : public Json::json_sax_t {
 public:
  Json Take() { return std::move(values_.front()); }

  bool null() override { return Add(nullptr); }
  bool boolean(bool value) override { return Add(value); }
  bool number_integer(number_integer_t value) override { return Add(value); }
  bool number_unsigned(number_unsigned_t value) override { return Add(value); }
  bool number_float(number_float_t value, const string_t&) override { return Add(value); }
  bool string(string_t& value) override { return Add(value); }
  bool binary(binary_t& value) override { return Add(value); }

  bool start_array(size_t) override { return BeginContainer(); }
  bool end_array() override {
    const std::span members = CurrentMembers();
    return EndContainer(
        Json::array_t(std::move_iterator(members.begin()), std::move_iterator(members.end())));
  }

  bool start_object(size_t) override { return BeginContainer(); }
  bool key(string_t& name) override {
    keys_.push_back(name);
    return true;
  }
  bool end_object() override {
    const std::span members = CurrentMembers();
    const auto firstKey = keys_.end() - std::ssize(members);
    Json::object_t object;
    object.reserve(members.size());
    for (auto key = firstKey; Json& member : members) object[*key++] = std::move(member);
    keys_.erase(firstKey, keys_.end());
    return EndContainer(std::move(object));
  }

  // Called for invalid text. The library's message begins with an error code in brackets, which is removed.
  bool parse_error(size_t, const std::string&, const Json::exception& error) override {
    const std::string message = error.what();
    const auto start = message.find("] ");
    throw JsonProblem(start == std::string::npos ? message : message.substr(start + 2));
  }

 private:
  bool Add(Json value) {
    values_.push_back(std::move(value));
    return true;
  }
  bool BeginContainer() {
    if (firstMembers_.size() == kMaxNesting) throw JsonProblem("nested too deeply");
    firstMembers_.push_back(values_.size());
    return true;
  }
  std::span<Json> CurrentMembers() { return std::span(values_).subspan(firstMembers_.back()); }
  bool EndContainer(Json container) {
    values_.resize(firstMembers_.back());
    firstMembers_.pop_back();
    return Add(std::move(container));
  }

  std::vector<Json> values_;  // the members of all lists and objects whose end has not been read yet
  std::vector<std::string> keys_;
  std::vector<size_t> firstMembers_;
};

}  // namespace

void JsonReader::ReportProblem(const std::string& problem) {
  hasProblems_ = true;
  std::string field;
  for (const auto& part : path_) {
    if (!field.empty() && part.front() != '[') field += '.';
    field += part;
  }
  ReportWarning("{}: {}{}{}", source_, field, field.empty() ? "" : ": ", problem);
}

Json ParseJson(std::string_view text) {
  TreeBuilder tree;
  Json::sax_parse(text, &tree, Json::input_format_t::json, /*strict=*/true, /*ignore_comments=*/true);
  return tree.Take();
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
