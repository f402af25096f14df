#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/routines/Pending.h"
#include "engine/scene/System.h"

namespace Engine {

// Small things to remember from one run to the next, each under a key of its own. Changes are saved soon
// after they are made, and at the latest when the game ends; a save that fails is tried again. A spare copy
// stands in for a file that is damaged or gone.
class Preferences : public System {
 public:
  // The fallback stands for what was never set, or was set to something of another kind.
  static int GetInt(const std::string& key, int fallback = 0);
  static float GetFloat(const std::string& key, float fallback = 0);
  static std::string GetText(const std::string& key, const std::string& fallback = "");

  static void SetInt(const std::string& key, int value);
  static void SetFloat(const std::string& key, float value);
  static void SetText(const std::string& key, const std::string& value);

  static bool Has(const std::string& key);
  static void Delete(const std::string& key);
  static void DeleteAll();

  // For what must not be lost: all of them are on the disk when this returns true.
  static bool SaveNow() { return JobThatSaves()(); }
  // The same with the values as they are now, for whoever lets another thread wait for the disk.
  static std::function<bool()> JobThatSaves();

  Preferences() = default;
  ~Preferences() override;
  void BeforeComponents() override;
  // For when the player turns away from the game.
  void SaveWithoutDelay() { saveAt_ = 0; }

 private:
  static Preferences& Current();
  template <class T>
  static T Get(const std::string& key, T fallback);
  static void Set(const std::string& key, Json value);
  void Load();
  void MarkChanged();
  // Keeps a save that was held up in the background from overwriting a later one.
  struct File {
    std::filesystem::path path;
    std::mutex mutex;
    long latest = 0;
  };
  using FileRef = std::shared_ptr<File>;
  std::function<bool()> TakeSnapshot(std::vector<FileRef> files);

  FileRef file_, spare_;  // none until first used
  std::map<std::string, Json> values_;
  bool changed_ = false;
  double saveAt_ = 0;
  std::shared_ptr<Pending<bool>> saving_;
  long snapshots_ = 0;
};

}  // namespace Engine
