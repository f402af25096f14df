/*
 * Declares stores addressed by a slash-separated path, by collection and id, and by file path. The
 * requests run during the call, so the answers are already finished, and failures such as being
 * offline arrive in the answer instead of as exceptions.
 */
#pragma once

#include "services/cloud/CloudDatabase.h"
#include "services/cloud/DocumentDatabase.h"
#include "services/cloud/FileStorage.h"

namespace Services {

// The three kinds of cloud storage. All of them store their data in the SimulatedServerDatabase.

class SimulatedCloudDatabase : public CloudDatabase {
 public:
  FutureAnswer<Outcome> SetRawJson(const std::string& path, const std::string& json) override;
  FutureAnswer<Result<std::optional<std::string>>> GetRawJson(const std::string& path) override;
  // A JSON null removes the entry and the parents that it leaves empty. Removing a missing path is
  // no error.
  FutureAnswer<Outcome> Remove(const std::string& path) override { return SetRawJson(path, "null"); }
};

class SimulatedDocumentDatabase : public DocumentDatabase {
 public:
  FutureAnswer<Result<std::string>> Add(const std::string& collection, const Engine::Json& fields) override;
  FutureAnswer<Result<std::vector<Document>>> Query(const std::string& collection,
                                                    const Engine::Json& equalTo) override;
  // Fields that are not named keep their values. A missing document is an error and is not
  // created.
  FutureAnswer<Outcome> Update(const std::string& collection, const std::string& id,
                               const Engine::Json& fields) override;
};

class SimulatedFileStorage : public FileStorage {
 public:
  FutureAnswer<Outcome> Upload(const std::string& path, const StoredFile& file) override;
  FutureAnswer<Result<StoredFile>> Download(const std::string& path) override;
};

}  // namespace Services
