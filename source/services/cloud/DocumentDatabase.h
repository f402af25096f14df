#pragma once

#include "engine/base/Json.h"
#include "services/Answer.h"

namespace Services {

struct Document {
  std::string id;
  Engine::Json fields;
};

// Collections of JSON objects in the cloud.
class DocumentDatabase {
 public:
  virtual ~DocumentDatabase() = default;

  // Gives the new document's id.
  virtual Answer<Result<std::string>> Add(const std::string& collection, const Engine::Json& fields) = 0;
  // Those that have all these fields with these values, the oldest first.
  virtual Answer<Result<std::vector<Document>>> Query(const std::string& collection,
                                                      const Engine::Json& equalTo) = 0;
  // Leaves its other fields as they are.
  virtual Answer<Outcome> Update(const std::string& collection, const std::string& id,
                                 const Engine::Json& fields) = 0;
};

}  // namespace Services
