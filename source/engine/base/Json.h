#pragma once

#include <fmt/format.h>

#include <array>
#include <map>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Maths.h"

namespace Engine {

// JSON in which the members of objects keep their order.
using Json = nlohmann::ordered_json;

// An error in a JSON value. JsonReader adds the file and the field to the message.
struct JsonProblem : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class ReferenceResolver;

// Reads JSON into plain values and records (types with FIELDS). Members that are missing in the JSON keep
// their values. If a member can't be read, it keeps its value, too: a warning names the source and the field,
// and reading continues.
class JsonReader {
 public:
  explicit JsonReader(std::string source, ReferenceResolver* references = nullptr)
      : references(references), source_(std::move(source)) {}

  template <class T>
  void Read(const Json& json, T& value);

  // Reads one part of a value. `name` is added to the field's path in warnings.
  template <class T>
  void ReadNestedValue(const std::string& name, const Json& json, T& value);

  // Like Read, but for JSON that people write: it also reports members that the record doesn't have, because
  // they are usually typing errors. This includes nested records.
  template <class T>
  void ReadAndReportUnknownMembers(const Json& json, T& record);
  template <class T>
  void ReportUnknownMembers(const Json& json, T& record);  // does nothing outside ReadAndReportUnknownMembers

  bool HasProblems() const { return hasProblems_; }
  void ReportProblem(const std::string& problem);

  // Finds scene objects by their paths. Null except when the fields of a template's components are read.
  ReferenceResolver* const references;

 private:
  std::string source_;
  std::vector<std::string> path_;
  bool hasProblems_ = false, reportsUnknownMembers_ = false;
};

template <class T>
concept Record = requires(T& record) { record.VisitFields([](const char*, auto&) {}); };

template <class T>
concept NamedEnum = std::is_enum_v<T> && requires { VisitEnum(T{}, [](const char*, T) {}); };

// Returns the name of an enumeration's value, or its number as text if it has no name.
template <class T>
  requires std::is_enum_v<T>
std::string EnumText(T value) {
  std::string text = std::to_string(static_cast<long long>(value));
  if constexpr (NamedEnum<T>) {
    VisitEnum(T{}, [&](const char* name, T member) {
      if (member == value) text = name;
    });
  }
  return text;
}

template <class T>
  requires NamedEnum<T>
std::optional<T> EnumFromText(std::string_view text) {
  std::optional<T> found;
  VisitEnum(T{}, [&](const char* name, T member) {
    if (text == name) found = member;
  });
  return found;
}

template <class T>
bool IsInRangeOfTargetType(const Json& number) {
  const auto value = number.get<long double>();
  return value >= std::numeric_limits<T>::lowest() && value <= std::numeric_limits<T>::max();
}

// Returns nullopt if the enumeration has no value with this number. If it was declared without ENUM_NAMES,
// every number that fits into its type is valid.
template <class T>
  requires std::is_enum_v<T>
std::optional<T> EnumFromNumber(const Json& number) {
  using Number = std::underlying_type_t<T>;
  if (!IsInRangeOfTargetType<Number>(number)) return std::nullopt;
  const auto value = static_cast<T>(number.get<Number>());
  bool isMember = !NamedEnum<T>;
  if constexpr (NamedEnum<T>) VisitEnum(T{}, [&](const char*, T member) { isMember |= member == value; });
  return isMember ? std::optional(value) : std::nullopt;
}

// Converts one type from JSON and to JSON. Specialise it for types that are neither records nor plain values.
template <class T>
struct JsonCodec {
  static void Read(JsonReader& reader, const Json& json, T& value) {
    if constexpr (Record<T>) {
      if (!json.is_object()) throw JsonProblem("expected an object");
      value.VisitFields([&](const char* name, auto& member) {
        if (const auto found = json.find(name); found != json.end())
          reader.ReadNestedValue(name, *found, member);
      });
      reader.ReportUnknownMembers(json, value);
    } else if constexpr (std::is_enum_v<T>) {
      if (json.is_number_integer()) {
        const auto member = EnumFromNumber<T>(json);
        if (!member) throw JsonProblem(fmt::format("{} is not one of the numbers", json.dump()));
        value = *member;
        return;
      }
      if constexpr (NamedEnum<T>) {
        if (json.is_string()) {
          const auto member = EnumFromText<T>(json.get_ref<const std::string&>());
          if (!member)
            throw JsonProblem(fmt::format("\"{}\" is not one of the names", json.get<std::string>()));
          value = *member;
          return;
        }
      }
      throw JsonProblem("expected a name or a whole number");
    } else if constexpr (std::is_same_v<T, bool>) {
      if (!json.is_boolean()) throw JsonProblem("expected true or false");
      value = json.get<bool>();
    } else if constexpr (std::is_arithmetic_v<T>) {
      if (!json.is_number()) throw JsonProblem("expected a number");
      if (!IsInRangeOfTargetType<T>(json)) throw JsonProblem("the number is too large");
      value = json.get<T>();
    } else {
      static_assert(std::is_same_v<T, std::string>, "This type has neither FIELDS nor a JsonCodec");
      if (!json.is_string()) throw JsonProblem("expected a text");
      value = json.get<std::string>();
    }
  }

  static Json Write(const T& value) {
    if constexpr (Record<const T>) {
      Json json = Json::object();
      value.VisitFields([&](const char* name, const auto& member) {
        json[name] = JsonCodec<std::decay_t<decltype(member)>>::Write(member);
      });
      return json;
    } else if constexpr (std::is_enum_v<T>) {
      return static_cast<std::underlying_type_t<T>>(value);
    } else if constexpr (std::is_same_v<T, float>) {
      // Formats the float as the shortest text and reads this text as a double. Otherwise 0.1 would be
      // written as 0.10000000149011612.
      if (!std::isfinite(value)) return nullptr;
      const std::string shortestText = fmt::format("{}", value);
      return std::stod(shortestText);
    } else {
      return value;
    }
  }
};

// Types that can be written as JSON. References to scene objects, and events, can only be read.
template <class T>
concept Writable = requires(const T& value) { JsonCodec<T>::Write(value); };

template <class T>
Json ToJson(const T& value) {
  return JsonCodec<T>::Write(value);
}

// Reads JSON text, which may contain comments, into a value. Returns false if any part of it could not be
// read.
template <class T>
bool FromJsonText(const std::string& text, T& value, const std::string& sourceNameInWarnings);

// Parses JSON text, which may contain comments. Throws a JsonProblem if the text is invalid, contains a
// number that is out of range, or is nested too deeply. Use this function for all JSON, because the library's
// own parser accepts any depth.
Json ParseJson(std::string_view text);
// Like ParseJson, but returns nullopt if the text can't be parsed.
std::optional<Json> TryParseJson(std::string_view text);

// Implementation

template <class T>
void JsonReader::Read(const Json& json, T& value) {
  try {
    JsonCodec<T>::Read(*this, json, value);
  } catch (const JsonProblem& problem) {
    ReportProblem(problem.what());
  }
}

template <class T>
void JsonReader::ReadNestedValue(const std::string& name, const Json& json, T& value) {
  path_.push_back(name);
  Read(json, value);
  path_.pop_back();
}

template <class T>
void JsonReader::ReadAndReportUnknownMembers(const Json& json, T& record) {
  const bool reportedUnknownMembers = std::exchange(reportsUnknownMembers_, true);
  Read(json, record);
  reportsUnknownMembers_ = reportedUnknownMembers;
}

template <class T>
void JsonReader::ReportUnknownMembers(const Json& json, T& record) {
  if (!reportsUnknownMembers_) return;
  std::vector<std::string_view> names;
  record.VisitFields([&](const char* name, auto&) { names.push_back(name); });
  for (const auto& [name, member] : json.items()) {
    if (std::ranges::find(names, name) == names.end())
      ReportProblem(fmt::format("there is no field \"{}\"", name));
  }
}

template <class T>
bool FromJsonText(const std::string& text, T& value, const std::string& sourceNameInWarnings) {
  JsonReader reader(sourceNameInWarnings);
  try {
    reader.Read(ParseJson(text), value);
  } catch (const JsonProblem& problem) {
    reader.ReportProblem(problem.what());
  }
  return !reader.HasProblems();
}

template <class T>
struct JsonCodec<std::vector<T>> {
  static void Read(JsonReader& reader, const Json& json, std::vector<T>& list) {
    if (!json.is_array()) throw JsonProblem("expected a list");
    list.clear();
    list.reserve(json.size());
    for (const Json& item : json) {
      T value{};
      reader.ReadNestedValue(fmt::format("[{}]", list.size()), item, value);
      list.push_back(std::move(value));
    }
  }
  static Json Write(const std::vector<T>& list)
    requires Writable<T>
  {
    Json json = Json::array();
    for (const auto& item : list) json.push_back(JsonCodec<T>::Write(item));
    return json;
  }
};

template <class Map>
struct JsonMapCodec {
  static void Read(JsonReader& reader, const Json& json, Map& map) {
    if (!json.is_object()) throw JsonProblem("expected an object");
    map.clear();
    for (const auto& [key, item] : json.items()) reader.ReadNestedValue(key, item, map[key]);
  }
  static Json Write(const Map& map) {
    Json json = Json::object();
    for (const auto& [key, item] : map) json[key] = ToJson(item);
    return json;
  }
};
template <class T>
struct JsonCodec<std::map<std::string, T>> : JsonMapCodec<std::map<std::string, T>> {};
template <class T>
struct JsonCodec<std::unordered_map<std::string, T>> : JsonMapCodec<std::unordered_map<std::string, T>> {};

template <class T>
struct JsonCodec<std::optional<T>> {
  static void Read(JsonReader& reader, const Json& json, std::optional<T>& value) {
    if (json.is_null()) return value.reset();
    JsonCodec<T>::Read(reader, json, value.emplace());
  }
  static Json Write(const std::optional<T>& value) { return value ? ToJson(*value) : Json(nullptr); }
};

// For types that consist of floats. They are written as lists: [x, y] or [x, y, width, height].
template <class T, size_t Count>
struct JsonFloatListCodec {
  static_assert(sizeof(T) == Count * sizeof(float));

  static void Read(JsonReader& reader, const Json& json, T& value) {
    if (!json.is_array() || json.size() != Count)
      throw JsonProblem(fmt::format("expected a list of {} numbers", Count));
    std::array<float, Count> numbers;
    for (size_t i = 0; i < Count; ++i) JsonCodec<float>::Read(reader, json[i], numbers[i]);
    std::memcpy(static_cast<void*>(&value), numbers.data(), sizeof numbers);
  }
  static Json Write(const T& value) {
    std::array<float, Count> numbers;
    std::memcpy(numbers.data(), &value, sizeof numbers);
    Json json = Json::array();
    for (const float number : numbers) json.push_back(ToJson(number));
    return json;
  }
};
template <>
struct JsonCodec<Vec2> : JsonFloatListCodec<Vec2, 2> {};
template <>
struct JsonCodec<Vec3> : JsonFloatListCodec<Vec3, 3> {};
template <>
struct JsonCodec<Vec4> : JsonFloatListCodec<Vec4, 4> {};
template <>
struct JsonCodec<Rect> : JsonFloatListCodec<Rect, 4> {};

// Colours are written as "#rrggbb" or "#rrggbbaa".
template <>
struct JsonCodec<Color> {
  static void Read(JsonReader& reader, const Json& json, Color& value);
  static Json Write(const Color& value);
};

std::optional<Color> ColorFromText(std::string_view text);

template <>
struct JsonCodec<Json> {
  static void Read(JsonReader&, const Json& json, Json& copy) { copy = json; }
  static Json Write(const Json& json) { return json; }
};

}  // namespace Engine
