#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "Storeroom.h"

namespace ContentBuilder {

// A hash of everything that an output file is made from. If the hash has changed, the file has to be built
// again.
class Fingerprint {
 public:
  Fingerprint& Add(std::string_view bytes);
  Fingerprint& AddFile(const std::filesystem::path& file);
  std::string Text() const;

 private:
  uint64_t hash_ = 0xcbf29ce484222325;
};

// An output file, and the function that makes it.
struct Product {
  std::string file;  // path in the output folder
  Fingerprint ingredients;
  std::function<std::string()> make;         // returns the content of the file
  std::vector<std::string> otherNames = {};  // further paths, created as hard links to the file
};

// Builds output files on all cores, but only those whose sources have changed since the last build.
class Workshop {
 public:
  explicit Workshop(std::filesystem::path output, Storeroom storeroom = Storeroom::OfTheBuild());

  // A file that is added more than once is built once. Throws if two different files have the same path.
  void Add(Product product);

  // Returns false if a file could not be built. The reason has then been printed.
  bool Run();

 private:
  using Record = std::map<std::string, std::string>;  // the fingerprints of the output files, by path

  bool IsUpToDate(const Product& product, const std::string& fingerprint) const;
  void Make(const Product& product, const std::string& fingerprint) const;
  void RemoveAbandoned(const Record& made) const;

  std::filesystem::path output_;
  std::filesystem::path recordFile_;
  Storeroom storeroom_;
  Record lastTime_;
  std::vector<Product> products_;
};

// Calls work(0) to work(count - 1), distributed over all cores.
void InParallel(size_t count, const std::function<void(size_t)>& work);

std::string ReadFile(const std::filesystem::path& file);
void WriteFile(const std::filesystem::path& file, std::string_view bytes);

}  // namespace ContentBuilder
