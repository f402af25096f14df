#pragma once

#include "museum/data/content/SequenceRecords.h"

namespace Vantorel::Museum {

class SequenceRunner;

// One call of a script method, with its arguments by name. They are texts until they are asked for:
//
//   const auto id = call.Get<CharacterId>("character");  // throws when it is missing or no number
//   const float seconds = call.Get("duration", 0.5f);    // optional
class MethodCall {
 public:
  static constexpr int kMostNumberedCharacters = 6;

  MethodCall() = default;
  // Of values with the same id the last one counts.
  MethodCall(const ActionCallDefinition& actionCall, const ActionMetadata& action,
             std::weak_ptr<SequenceRunner> runner = {});
  // For calls that code makes.
  explicit MethodCall(const std::map<std::string, std::string>& arguments);

  // As int, float, bool, std::string or an id. A blank number is one that was left out.
  template <class T>
  std::optional<T> Find(std::string_view name) const;
  template <class T>
  T Get(std::string_view name) const {
    if (const auto value = Find<T>(name)) return *value;
    throw std::invalid_argument(fmt::format("{} needs \"{}\"", ToString(), name));
  }
  template <class T>
  T Get(std::string_view name, T whenAbsent) const {
    return Find<T>(name).value_or(whenAbsent);
  }
  // For those who only look through a script: a mistake is reported when the call is played.
  std::optional<int> PeekAtId(std::string_view name) const;
  // The fallback stands for a number that is not above 0, too.
  float GetPositive(std::string_view name, float fallback) const;
  // The values of "character1" to "character6" that are given.
  std::vector<CharacterId> NumberedCharacters() const;

  // For the log, when a record is missing: "Happened when `reason` from the method call with ..."
  std::string Context(std::string_view reason) const;
  std::string ToString() const;

  std::weak_ptr<SequenceRunner> Runner;  // none in a direct call
  ActionCallDefinition ActionCall;
  std::string EngineScope, EngineId;
  std::map<std::string, ArgumentValue, std::less<>> Arguments;
  FIELDS(EngineScope, EngineId, ActionCall)
};

}  // namespace Vantorel::Museum
