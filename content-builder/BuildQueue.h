#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "BuildCache.h"

namespace ContentBuilder {

// A hash of everything that an output file is made from. If the hash has changed, the file has to be built
// again.
class Fingerprint {
 public:
  Fingerprint& Add(std::string_view bytes);
  Fingerprint& AddFile(const std::filesystem::path& file);
  std::string Text() const;
  bool operator==(const Fingerprint&) const = default;

 private:
  uint64_t hash_ = 0xcbf29ce484222325;
};

// An output file, and the function that makes it.
struct OutputFile {
  std::string file;                             // path relative to the output folder
  Fingerprint sourcesFingerprint;               // of everything that the file is made from
  std::function<std::string()> make;            // returns the content of the file
  std::vector<std::string> hardLinkPaths = {};  // further paths, created as hard links to the file
};

// Builds output files on all cores. Skips files that exist already if neither their sources nor this program
// have changed since the last build.
class BuildQueue {
 public:
  explicit BuildQueue(std::filesystem::path output, BuildCache cache = BuildCache::FromEnvironment());

  // A file that is added more than once is built once. Throws if two different files have the same path.
  void Add(OutputFile outputFile);

  // Builds the added files, and deletes the files of the last build that this build does not contain. Returns
  // false if a file could not be built. The reason has then been printed.
  bool Run();

 private:
  using FingerprintText = std::string;
  using FingerprintIfBuilt = std::optional<FingerprintText>;    // nullopt if the file could not be built
  using Fingerprints = std::map<std::string, FingerprintText>;  // of the output files, by path

  // Returns one fingerprint for each file in files_.
  std::vector<FingerprintIfBuilt> BuildOutdatedFiles();
  bool IsUpToDate(const OutputFile& outputFile, const std::string& fingerprint) const;
  void Write(const OutputFile& outputFile, const std::string& fingerprint) const;
  void RemoveObsoleteFiles(const Fingerprints& fingerprintsOfBuiltFiles) const;

  std::filesystem::path output_;
  std::filesystem::path fingerprintsFile_;
  BuildCache cache_;
  Fingerprints previousFingerprints_;
  std::vector<OutputFile> files_;
};

// Calls work(0) to work(count - 1), distributed over all cores.
void RunInParallel(size_t count, const std::function<void(size_t)>& work);

std::string ReadFile(const std::filesystem::path& file);
void WriteFile(const std::filesystem::path& file, std::string_view bytes);

}  // namespace ContentBuilder
