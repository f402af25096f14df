#pragma once

#include <deque>
#include <source_location>

#include "engine/base/Json.h"

namespace Zelbrook::Utils::inline Debug {

enum class LogLevel : int32_t { Debug, Warning, Error, Assert, None };
ENUM_NAMES(LogLevel, Debug, Warning, Error, Assert, None)

// Whatever is logged beside a message: any record or value that can be written as JSON.
class LogData {
 public:
  LogData() = default;
  template <class T>
  LogData(const T& value)
      : value_(&value),
        write_([](const void* value) { return Engine::ToJson(*static_cast<const T*>(value)).dump(4); }) {}

  std::string Text() const { return write_ ? write_(value_) : ""; }

 private:
  const void* value_ = nullptr;
  std::string (*write_)(const void*) = nullptr;
};

// The log of the museum half. Each line names the file and line that wrote it:
//
//   Log::Production("Loaded", settings);       "[Progression:12] Loaded" and the settings
//   LOG(Warning, "The door is missing", door); only in development builds
//
// All but Production is called through LOG, which drops the call with its arguments from release builds.
class Log {
 public:
  using Place = std::source_location;

  // Written in all builds, whatever the level.
  static void Production(const std::string& message, const LogData& data = {},
                         Place place = Place::current());

  // Written when MinLevel lets them.
  static void Message(const std::string& message, const LogData& data = {}, Place place = Place::current());
  static void Warning(const std::string& message, const LogData& data = {}, Place place = Place::current());
  static void Error(const std::string& message, const LogData& data = {}, Place place = Place::current());

  // Count a failure and write the message unless the condition holds: as information, a warning or an error.
  static void AssertMessage(bool holds, const std::string& message, const LogData& data = {},
                            Place place = Place::current());
  static void Assert(bool holds, const std::string& message, const LogData& data = {},
                     Place place = Place::current());
  static void AssertError(bool holds, const std::string& message, const LogData& data = {},
                          Place place = Place::current());

  static inline LogLevel MinLevel = LogLevel::Debug;
  static inline int FailedAssertionCount = 0;
  // The latest lines, 400 to 500 of them.
  static inline std::deque<std::string> LogHistory;

  // "Progression:12" for line 12 of any Progression.cpp, with slashes of either kind.
  static std::string PathToTag(std::string_view path, unsigned lineNumber);

 private:
  static bool Fails(bool holds);
};

#ifdef QUORVANE_DEVELOPMENT
inline constexpr bool kLogsForDevelopers = true;
#else
inline constexpr bool kLogsForDevelopers = false;
#endif

// A macro, since a function can't keep its arguments from being evaluated.
#define LOG(operation, ...)                                                                              \
  do {                                                                                                   \
    if constexpr (::Zelbrook::Utils::kLogsForDevelopers) ::Zelbrook::Utils::Log::operation(__VA_ARGS__); \
  } while (false)

}  // namespace Zelbrook::Utils::inline Debug
