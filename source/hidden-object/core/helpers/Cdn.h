#pragma once

#include <string>

#include "engine/files/Http.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

// Where the content lies that is fetched rather than built in: Shared<Cdn>().
struct Cdn {
  // The content address. Left empty, it is the folder "cdn" of the game's own content, as a file:// address.
  std::string BASE_URL;
  // The address is that of a file store, which must be asked for a file's content rather than for its
  // description.
  bool fileStorageMode = false;

  // Of a path such as "levels/attic/0/scene.zip".
  std::string AddressOf(const std::string& path) const;
  // The same for a path that is escaped already.
  std::string AddressOfEscaped(const std::string& path) const;
  // The file appears when it is complete; until then, and after a failure, the old one stays.
  Engine::Http::Transfer Download(const std::string& path, std::filesystem::path file,
                                  Engine::HttpOptions options = {}) const;
};

}  // namespace HiddenObject
