/*
 * Runs SQL statements on one shared SQLite connection and returns the rows as text. Run gets the
 * connection from Connection, which opens the file and applies the schema at first use, and then
 * prepares, binds and steps the statement. Errors leave as exceptions, which SimulateServerRequest
 * turns into error answers.
 */
#include "services/local/SimulatedServerDatabase.h"

#include <sqlite3.h>

#include "engine/files/Files.h"

namespace Services {

namespace {

constexpr char kSchema[] = R"(
  pragma journal_mode = wal;
  pragma synchronous = normal;
  create table if not exists trees (name text primary key, json text);
  create table if not exists documents (id integer primary key, collection text, json text);
  create table if not exists files (path text primary key, type text, bytes blob);
  create table if not exists users (id text primary key, provider text default '', token text default '',
                                    email text default '', created integer, signedIn integer, current integer);
  create table if not exists transactions (id text primary key, product text, platformId text, lasting integer,
                                           finished integer default 0);
)";

}  // namespace

SimulatedServerDatabase::~SimulatedServerDatabase() {
  sqlite3_close(connection_);
}

std::vector<SimulatedServerDatabase::Row> SimulatedServerDatabase::Run(
    const char* statement, std::initializer_list<std::string_view> values) {
  sqlite3* connection = Engine::Shared<SimulatedServerDatabase>().Connection();
  sqlite3_stmt* prepared = nullptr;
  if (sqlite3_prepare_v2(connection, statement, -1, &prepared, nullptr) != SQLITE_OK) {
    throw std::runtime_error(sqlite3_errmsg(connection));
  }
  // Finalizes the statement on each way out, including the exception below.
  const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> finalizer(prepared, sqlite3_finalize);

  int parameterIndex = 0;
  for (const std::string_view value : values) {
    // SQLite counts parameters from 1. An empty view may hold a null pointer, which would be bound
    // as NULL, so an empty string takes its place. SQLITE_STATIC makes no copy: the values must
    // live until the last step, and they do, as the caller's list outlives this call.
    sqlite3_bind_text64(prepared, ++parameterIndex, value.empty() ? "" : value.data(), value.size(),
                        SQLITE_STATIC, SQLITE_UTF8);
  }

  std::vector<Row> rows;
  int status;
  while ((status = sqlite3_step(prepared)) == SQLITE_ROW) {
    Row& row = rows.emplace_back(sqlite3_column_count(prepared));
    for (int column = 0; column < std::ssize(row); ++column) {
      // A number is converted to its text, for example 42 to "42". NULL gives a null pointer and
      // leaves the string empty, so callers can't tell NULL from empty text.
      const auto* bytes = static_cast<const char*>(sqlite3_column_blob(prepared, column));
      if (bytes) row[column].assign(bytes, sqlite3_column_bytes(prepared, column));
    }
  }
  if (status != SQLITE_DONE) throw std::runtime_error(sqlite3_errmsg(connection));
  return rows;
}

sqlite3* SimulatedServerDatabase::Connection() {
  if (connection_) return connection_;
  const std::filesystem::path folder = Engine::DataFolder() / "services";
  create_directories(folder);
  const bool isReady = sqlite3_open((folder / "cloud.sqlite").c_str(), &connection_) == SQLITE_OK &&
                       sqlite3_exec(connection_, kSchema, nullptr, nullptr, nullptr) == SQLITE_OK;
  if (isReady) return connection_;
  // The message belongs to the connection, so it is copied before closing. Resetting the pointer
  // lets the next call try again.
  const std::string problem = sqlite3_errmsg(connection_);
  sqlite3_close(std::exchange(connection_, nullptr));
  throw std::runtime_error(problem);
}

}  // namespace Services
