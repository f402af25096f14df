#pragma once

#include <ranges>

#include "engine/base/Json.h"

namespace Zelbrook::Utils::inline Extensions {

// Converts values to texts that other programs can read.
class Encoding {
 public:
  // Returns the value as a JavaScript literal. It can be a single value, a list, a map or a type with FIELDS;
  // a null pointer becomes "null". Keys of maps are written like values, so numbers have no quotes.
  template <class T>
  static std::string JavascriptSerialize(const T& value);
  template <std::ranges::input_range List>
  static std::string JsonEncode(const List& list);
  template <std::ranges::input_range Dictionary>
    requires requires { typename Dictionary::mapped_type; }
  static std::string JsonEncode(const Dictionary& dictionary);

  // Escapes the text so that it can stand between quotes in a script, also in a script that is part of an
  // HTML page.
  static std::string JavascriptEncode(std::string_view value, bool addDoubleQuotes);
  // Returns the text as one field of a CSV file, with quotes if necessary.
  static std::string CsvEncode(std::string_view value);
};

// Implementation

template <class T>
std::string Encoding::JavascriptSerialize(const T& value) {
  constexpr bool isPointer = std::is_constructible_v<T, std::nullptr_t> && requires { *value; };
  if constexpr (std::is_null_pointer_v<T>) {
    return "null";
  } else if constexpr (std::is_convertible_v<const T&, std::string_view>) {
    if constexpr (std::is_pointer_v<T>) {
      if (!value) return "null";
    }
    return JavascriptEncode(value, /*addDoubleQuotes=*/true);
  } else if constexpr (std::is_same_v<T, bool>) {
    return value ? "true" : "false";
  } else if constexpr (std::is_floating_point_v<T>) {
    return std::isfinite(value) ? fmt::format("{}", value) : "null";
  } else if constexpr (std::is_integral_v<T>) {
    return std::to_string(value);
  } else if constexpr (isPointer) {
    return value ? JavascriptSerialize(*value) : "null";
  } else if constexpr (std::ranges::input_range<T> && !std::is_same_v<T, Engine::Json>) {
    return JsonEncode(value);
  } else {
    return Engine::ToJson(value).dump();
  }
}

template <std::ranges::input_range List>
std::string Encoding::JsonEncode(const List& list) {
  std::string items;
  for (const auto& item : list) items += (items.empty() ? "" : ",") + JavascriptSerialize(item);
  return "[" + items + "]";
}

template <std::ranges::input_range Dictionary>
  requires requires { typename Dictionary::mapped_type; }
std::string Encoding::JsonEncode(const Dictionary& dictionary) {
  std::string entries;
  for (const auto& [key, value] : dictionary) {
    entries += (entries.empty() ? "" : ",") + JavascriptSerialize(key) + ":" + JavascriptSerialize(value);
  }
  return "{" + entries + "}";
}

}  // namespace Zelbrook::Utils::inline Extensions
