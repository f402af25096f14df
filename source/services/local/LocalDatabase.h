#pragma once

#include <vector>

#include "engine/scene/Shared.h"
#include "services/Answer.h"
#include "services/local/LocalSettings.h"

struct sqlite3;

namespace Services {

// What a server would remember, in "services/cloud.sqlite" in the data folder; opened when first needed.
class LocalDatabase {
 public:
  using Row = std::vector<std::string>;

  LocalDatabase() = default;
  LocalDatabase(const LocalDatabase&) = delete;
  ~LocalDatabase();

  // Runs one statement with the values in the place of its question marks. Throws when that fails.
  static std::vector<Row> Run(const char* statement, std::initializer_list<std::string_view> values);

 private:
  sqlite3* Connection();

  sqlite3* connection_ = nullptr;
};

inline std::vector<LocalDatabase::Row> Sql(const char* statement,
                                           std::initializer_list<std::string_view> values = {}) {
  return LocalDatabase::Run(statement, values);
}

// Does a request as a server would: not while offline, and whatever it throws is the answer's error.
template <class Work>
auto Serve(Work work) {
  using Value = std::invoke_result_t<Work>;
  std::conditional_t<std::is_void_v<Value>, Outcome, Result<Value>> result;
  try {
    if (!LocalSettings::Current().online) throw std::runtime_error(kOffline);
    if constexpr (std::is_void_v<Value>) {
      work();
    } else {
      result.value = work();
    }
  } catch (const std::exception& problem) {
    result.error = problem.what();
  }
  return Answered(std::move(result));
}

}  // namespace Services
