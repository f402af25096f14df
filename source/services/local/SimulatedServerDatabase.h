#pragma once

#include <vector>

#include "engine/scene/Shared.h"
#include "services/Answer.h"
#include "services/local/LocalSettings.h"

struct sqlite3;

namespace Services {

// The data that a server would store, in the file "services/cloud.sqlite" of the data folder. The file is
// opened at the first access.
class SimulatedServerDatabase {
 public:
  using Row = std::vector<std::string>;

  SimulatedServerDatabase() = default;
  SimulatedServerDatabase(const SimulatedServerDatabase&) = delete;
  ~SimulatedServerDatabase();

  // Runs one SQL statement. The values replace the question marks in it. Throws an exception if the statement
  // fails.
  static std::vector<Row> Run(const char* statement, std::initializer_list<std::string_view> values);

 private:
  sqlite3* Connection();

  sqlite3* connection_ = nullptr;
};

inline std::vector<SimulatedServerDatabase::Row> Sql(const char* statement,
                                                     std::initializer_list<std::string_view> values = {}) {
  return SimulatedServerDatabase::Run(statement, values);
}

// Simulates a request to a server: calls `handleRequest` and returns its result. The result contains an error
// if the settings say that the device is offline, or if `handleRequest` throws an exception.
template <class Handler>
auto SimulateServerRequest(Handler handleRequest) {
  using Value = std::invoke_result_t<Handler>;
  std::conditional_t<std::is_void_v<Value>, Outcome, Result<Value>> result;
  try {
    if (!LocalSettings::Current().online) throw std::runtime_error(kOffline);
    if constexpr (std::is_void_v<Value>) {
      handleRequest();
    } else {
      result.value = handleRequest();
    }
  } catch (const std::exception& problem) {
    result.error = problem.what();
  }
  return MakeFinishedAnswer(std::move(result));
}

}  // namespace Services
