#pragma once

#include <filesystem>
#include <functional>
#include <string>

namespace Vantorel::Museum {

// A file in the data folder that keeps its predecessor to fall back on: "name.json" and "name.previous.json".
class GuardedFile {
 public:
  // Says what is wrong with a text; nothing when it will do.
  using Judge = std::function<std::string(const std::string& text)>;

  explicit GuardedFile(std::string name) : name_(std::move(name)) {}

  // Offers the file's text and, unless that will do, its predecessor's; nothing for one that can't be read.
  // What is damaged is reported and copied aside; the file itself stays until it is written again.
  void Read(const Judge& judge) const;
  // As "name.json.ending".
  void KeepAside(const std::string& text, const std::string& ending) const {
    KeepAside(File(), text, ending);
  }

  [[nodiscard]] bool Write(const std::string& text) const;
  void Delete() const;

 private:
  static void KeepAside(std::filesystem::path file, const std::string& text, const std::string& ending);
  std::filesystem::path File() const;
  std::filesystem::path Previous() const;

  std::string name_;
};

}  // namespace Vantorel::Museum
