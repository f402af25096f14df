/*
 * Interface for storing and fetching whole files by path, with answers that arrive later.
 */
#pragma once

#include "services/Answer.h"

namespace Services {

struct StoredFile {
  std::string contentType, bytes;
};

// Files in the cloud.
class FileStorage {
 public:
  virtual ~FileStorage() = default;

  virtual FutureAnswer<Outcome> Upload(const std::string& path, const StoredFile& file) = 0;
  // After an error the file is empty, so check Succeeded first.
  virtual FutureAnswer<Result<StoredFile>> Download(const std::string& path) = 0;
};

}  // namespace Services
