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

  // Returns the id of the new document.
  virtual FutureAnswer<Result<std::string>> Add(const std::string& collection,
                                                const Engine::Json& fields) = 0;
  // Returns the documents whose fields have all the values in `equalTo`, the oldest document first.
  virtual FutureAnswer<Result<std::vector<Document>>> Query(const std::string& collection,
                                                            const Engine::Json& equalTo) = 0;
  // Changes these fields of the document. Its other fields keep their values.
  virtual FutureAnswer<Outcome> Update(const std::string& collection, const std::string& id,
                                       const Engine::Json& fields) = 0;
};

}  // namespace Services
