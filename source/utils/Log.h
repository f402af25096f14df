#pragma once

#include <deque>
#include <source_location>

#include "engine/base/Json.h"

namespace Zelbrook::Utils::inline Debug {

enum class LogLevel : int32_t { Debug, Warning, Error, Assert, None };
ENUM_NAMES(LogLevel, Debug, Warning, Error, Assert, None)

// A value that is written to the log after the message, as JSON. It can be any type that ToJson supports.
class LogData {
 public:
  LogData() = default;
  template <class T>
  LogData(const T& value)
      : value_(&value), valueToJson_([](const void* value) {
          return Engine::ToJson(*static_cast<const T*>(value)).dump(4);
        }) {}

  std::string Text() const { return valueToJson_ ? valueToJson_(value_) : ""; }

 private:
  const void* value_ = nullptr;
  std::string (*valueToJson_)(const void*) = nullptr;
};

// The older log functions of the museum. Each line begins with the file and the line number of the call:
//
//   Log::Production("Loaded", settings);       "[Progression:12] Loaded" and the settings
//   LOG(Warning, "The door is missing", door); only in development builds
//
// Call all functions except Production through the macro LOG, which removes the call with its arguments from
// release builds.
class Log {
 public:
  using Place = std::source_location;

  // Writes the message in all builds, regardless of MinLevel.
  static void Production(const std::string& message, const LogData& data = {},
                         Place place = Place::current());

  // These functions write the message if its level is at least MinLevel.
  static void Message(const std::string& message, const LogData& data = {}, Place place = Place::current());
  static void Warning(const std::string& message, const LogData& data = {}, Place place = Place::current());
  static void Error(const std::string& message, const LogData& data = {}, Place place = Place::current());

  // If `holds` is false, these functions count a failed assertion. Unless MinLevel is None, they also write
  // the message: AssertMessage as information, Assert as a warning, and AssertError as an error.
  static void AssertMessage(bool holds, const std::string& message, const LogData& data = {},
                            Place place = Place::current());
  static void Assert(bool holds, const std::string& message, const LogData& data = {},
                     Place place = Place::current());
  static void AssertError(bool holds, const std::string& message, const LogData& data = {},
                          Place place = Place::current());

  static inline LogLevel MinLevel = LogLevel::Debug;
  static inline int FailedAssertionCount = 0;
  // The last 400 to 500 messages that this class has written.
  static inline std::deque<std::string> LogHistory;

  // Returns "Progression:12" for line 12 of Progression.cpp. The folders in the path are ignored.
  static std::string PathToTag(std::string_view path, unsigned lineNumber);
};

#ifdef QUORVANE_DEVELOPMENT
inline constexpr bool kLogsForDevelopers = true;
#else
inline constexpr bool kLogsForDevelopers = false;
#endif

// This is a macro because the arguments of a function would always be evaluated.
#define LOG(operation, ...)                                                                              \
  do {                                                                                                   \
    if constexpr (::Zelbrook::Utils::kLogsForDevelopers) ::Zelbrook::Utils::Log::operation(__VA_ARGS__); \
  } while (false)

}  // namespace Zelbrook::Utils::inline Debug
