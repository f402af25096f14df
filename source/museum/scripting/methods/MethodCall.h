#pragma once

#include "museum/data/content/SequenceRecords.h"

namespace Vantorel::Museum {

class SequenceRunner;

// A call of a script method. The arguments are texts, which are converted when they are read:
//
//   const auto id = call.Get<CharacterId>("character");  // throws if it is missing or not a number
//   const float seconds = call.Get("duration", 0.5f);    // optional
class MethodCall {
 public:
  static constexpr int kMaxNumberedCharacters = 6;

  MethodCall() = default;
  // If the call contains several values for one argument, the last one is used.
  MethodCall(const ActionCallDefinition& actionCall, const ActionMetadata& action,
             std::weak_ptr<SequenceRunner> runner = {});
  // For calls that don't come from a script.
  explicit MethodCall(const std::map<std::string, std::string>& arguments);

  // Returns the argument as an int, float, bool, std::string or id. Returns nullopt if it is missing, or if
  // it should be a number or an id and is blank.
  template <class T>
  std::optional<T> Find(std::string_view argumentName) const;
  template <class T>
  T Get(std::string_view argumentName) const {
    if (const auto value = Find<T>(argumentName)) return *value;
    throw std::invalid_argument(fmt::format("{} needs \"{}\"", ToString(), argumentName));
  }
  template <class T>
  T Get(std::string_view argumentName, T defaultValue) const {
    return Find<T>(argumentName).value_or(defaultValue);
  }
  // Returns the argument as a number, or nullopt if it is missing or not a number. In contrast to Get, this
  // function doesn't throw, so it can be used to examine scripts that contain mistakes.
  std::optional<int> TryGetId(std::string_view argumentName) const;
  // Returns the fallback if the number is missing or not greater than 0.
  float GetPositiveNumber(std::string_view argumentName, float fallback) const;
  // Returns the characters in the arguments "character1" to "character6". Missing ones are left out.
  std::vector<CharacterId> GetCharacterArguments() const;

  // Returns a text that tells in the log where an error has happened, for example "Happened when calling
  // PanTo from the method call with sequence ID 12". `attemptedAction` is "calling PanTo" here.
  std::string DescribeForLog(std::string_view attemptedAction) const;
  std::string ToString() const;

  std::weak_ptr<SequenceRunner> Runner;  // set only for calls in a script that is playing
  ActionCallDefinition ActionCall;
  std::string EngineScope, EngineId;
  std::map<std::string, ArgumentValue, std::less<>> Arguments;
  FIELDS(EngineScope, EngineId, ActionCall)
};

}  // namespace Vantorel::Museum
