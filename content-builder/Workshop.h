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

// Tells whether anything that a product is made from has changed.
class Fingerprint {
 public:
  Fingerprint& Add(std::string_view bytes);
  Fingerprint& AddFile(const std::filesystem::path& file);
  std::string Text() const;

 private:
  uint64_t hash_ = 0xcbf29ce484222325;
};

// One file of the game's content and the way to make it.
struct Product {
  std::string file;  // below the output folder
  Fingerprint ingredients;
  std::function<std::string()> make;         // gives the file's bytes
  std::vector<std::string> otherNames = {};  // under which the same file is found, without taking more room
};

// Makes products on all cores, but only those whose ingredients have changed since the last time.
class Workshop {
 public:
  explicit Workshop(std::filesystem::path output, Storeroom storeroom = Storeroom::OfTheBuild());

  // What is ordered more than once is made once.
  void Add(Product product);

  // False when a product could not be made; the reason has then been printed.
  bool Run();

 private:
  using Record = std::map<std::string, std::string>;  // file to fingerprint

  bool IsUpToDate(const Product& product, const std::string& fingerprint) const;
  void Make(const Product& product, const std::string& fingerprint) const;
  void RemoveAbandoned(const Record& made) const;

  std::filesystem::path output_;
  std::filesystem::path recordFile_;
  Storeroom storeroom_;
  Record lastTime_;
  std::vector<Product> products_;
};

// Calls work(0) to work(count - 1), spread over all cores.
void InParallel(size_t count, const std::function<void(size_t)>& work);

std::string ReadFile(const std::filesystem::path& file);
void WriteFile(const std::filesystem::path& file, std::string_view bytes);

}  // namespace ContentBuilder
