/*
 * Implements three stores on top of SQL tables. The JSON database loads the whole tree of a path's
 * first name, reads or changes it in memory and writes a changed tree back as one row. Documents
 * are JSON text too and are filtered after loading, while files are kept as bytes. The work runs
 * inside SimulateServerRequest, so exceptions thrown here become errors in the answer.
 */
#include "services/local/SimulatedStorage.h"

#include <span>

#include "services/local/SimulatedServerDatabase.h"

namespace Services {

using Engine::Json;
using Engine::ParseJson;

namespace {

std::vector<std::string> SplitPath(const std::string& path) {
  std::vector<std::string> keys;
  std::istringstream in(path);
  for (std::string key; std::getline(in, key, '/');) {
    // Empty parts are skipped: "/players//7/" gives "players" and "7".
    if (!key.empty()) keys.push_back(key);
  }
  if (keys.empty()) throw std::runtime_error("The path is empty");
  return keys;
}

// Returns the stored data for the first name of a path. For the path "players/7/name", this is the JSON tree
// of "players". The database has one row for each of these trees.
Json LoadTree(const std::string& name) {
  const auto rows = Sql("select json from trees where name = ?", {name});
  return rows.empty() ? Json() : ParseJson(rows[0][0]);
}

// Writes a value at a path of the JSON tree. The value null removes the entry, and also the parents that
// become empty by this.
void SetValueAt(Json& node, std::span<const std::string> path, Json value) {
  if (path.empty()) {
    node = std::move(value);
    return;
  }
  // A plain value in the way is replaced by an object: writing 1 to "a/b" turns {"a": 5} into
  // {"a": {"b": 1}}. A removal stops here, because there is nothing below to remove.
  if (!node.is_object()) {
    const bool mustOnlyRemoveValue = value.is_null();
    if (mustOnlyRemoveValue) return;
    node = Json::object();
  }
  const std::string& childName = path[0];
  // operator[] adds a missing child as null. If the recursion leaves it null, it is erased again,
  // and an object that becomes empty turns to null so that its parent erases it too. Removing
  // "7/name" from {"7": {"name": "A"}} erases "name", then "7", and leaves null as the tree.
  Json& child = node[childName];
  SetValueAt(child, path.subspan(1), std::move(value));
  if (child.is_null()) node.erase(childName);
  if (node.empty()) node = nullptr;
}

bool Matches(const Json& fields, const Json& requiredValues) {
  for (const auto& [name, value] : requiredValues.items()) {
    // The const operator[] needs an existing name, so contains comes first. Further fields are
    // ignored, and empty requirements match every document.
    if (!fields.contains(name) || fields[name] != value) return false;
  }
  return true;
}

}  // namespace

FutureAnswer<Outcome> SimulatedCloudDatabase::SetRawJson(const std::string& path, const std::string& json) {
  return SimulateServerRequest([&] {
    const std::vector<std::string> keys = SplitPath(path);
    Json tree = LoadTree(keys[0]);
    SetValueAt(tree, std::span(keys).subspan(1), ParseJson(json));
    Sql("replace into trees values (?, ?)", {keys[0], tree.dump()});
  });
}

FutureAnswer<Result<std::optional<std::string>>> SimulatedCloudDatabase::GetRawJson(const std::string& path) {
  return SimulateServerRequest([&]() -> std::optional<std::string> {
    const std::vector<std::string> names = SplitPath(path);
    const Json tree = LoadTree(names[0]);
    const Json* node = &tree;
    for (const std::string& childName : std::span(names).subspan(1)) {
      // contains is false for a value that is not an object, so a path that goes on below a number
      // or text gives no value.
      if (!node->contains(childName)) return std::nullopt;
      node = &(*node)[childName];
    }
    // A removed tree stays in its row as the text "null" and is treated like a missing one.
    return node->is_null() ? std::nullopt : std::optional(node->dump());
  });
}

FutureAnswer<Result<std::string>> SimulatedDocumentDatabase::Add(const std::string& collection,
                                                                 const Json& fields) {
  return SimulateServerRequest([&] {
    return Sql("insert into documents (collection, json) values (?, ?) returning id",
               {collection, fields.dump()})[0][0];
  });
}

FutureAnswer<Result<std::vector<Document>>> SimulatedDocumentDatabase::Query(const std::string& collection,
                                                                             const Json& requiredValues) {
  return SimulateServerRequest([&] {
    std::vector<Document> found;
    for (const auto& row :
         Sql("select id, json from documents where collection = ? order by id", {collection})) {
      Json fields = ParseJson(row[1]);
      if (Matches(fields, requiredValues)) found.push_back({row[0], std::move(fields)});
    }
    return found;
  });
}

FutureAnswer<Outcome> SimulatedDocumentDatabase::Update(const std::string& collection, const std::string& id,
                                                        const Json& fields) {
  return SimulateServerRequest([&] {
    const auto rows = Sql("select json from documents where collection = ? and id = ?", {collection, id});
    if (rows.empty()) throw std::runtime_error(fmt::format("There is no document {}/{}", collection, id));
    Json document = ParseJson(rows[0][0]);
    // Merges the top level only: {"a": 1, "b": 2} updated with {"b": 3} gives {"a": 1, "b": 3}. A
    // nested object is replaced as a whole.
    document.update(fields);
    Sql("update documents set json = ? where id = ?", {document.dump(), id});
  });
}

FutureAnswer<Outcome> SimulatedFileStorage::Upload(const std::string& path, const StoredFile& file) {
  return SimulateServerRequest([&] {
    // Run binds values as text, so the cast is needed to store the bytes as a blob.
    Sql("replace into files values (?, ?, cast(? as blob))", {path, file.contentType, file.bytes});
  });
}

FutureAnswer<Result<StoredFile>> SimulatedFileStorage::Download(const std::string& path) {
  return SimulateServerRequest([&] {
    auto rows = Sql("select type, bytes from files where path = ?", {path});
    if (rows.empty()) throw std::runtime_error("There is no file " + path);
    return StoredFile{rows[0][0], std::move(rows[0][1])};
  });
}

}  // namespace Services
