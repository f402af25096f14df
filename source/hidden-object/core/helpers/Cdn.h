#pragma once

#include <string>

#include "engine/files/Http.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

// The server with content that is not part of the installed game, such as the pictures of the levels. Get it
// with Shared<Cdn>().
struct Cdn {
  // The address of the server. If it is empty, the files are read from the folder "cdn" of the game's own
  // content.
  std::string BASE_URL;
  // True if BASE_URL belongs to a cloud storage that returns the description of a file by default. Then
  // "?alt=media" is added to each address to get the file itself.
  bool fileStorageMode = false;

  // Returns the complete address of a file. `path` is the file's path on the server, such as
  // "levels/attic/0/scene.zip".
  std::string AddressOf(const std::string& path) const;
  // Like AddressOf, but for a path in which special characters are already percent-encoded.
  std::string AddressOfPercentEncodedPath(const std::string& escapedPath) const;
  // Downloads a file. An existing file is replaced only when the download is complete.
  Engine::Http::Transfer Download(const std::string& path, std::filesystem::path file,
                                  Engine::HttpOptions options = {}) const;
};

}  // namespace HiddenObject
