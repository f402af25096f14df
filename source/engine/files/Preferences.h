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

// Small values that are kept when the game ends, each with its own key. Changes are saved in the background
// soon after they are made, and at the latest when the game ends. If saving fails, it is repeated. If the
// file is damaged or missing, its backup is used.
class Preferences : public System {
 public:
  // These functions return the fallback if the key has no value, or a text instead of a number or vice versa.
  // GetInt drops the fraction of a float.
  static int GetInt(const std::string& key, int fallback = 0);
  static float GetFloat(const std::string& key, float fallback = 0);
  static std::string GetText(const std::string& key, const std::string& fallback = "");

  static void SetInt(const std::string& key, int value);
  static void SetFloat(const std::string& key, float value);
  static void SetText(const std::string& key, const std::string& value);

  static bool Has(const std::string& key);
  static void Delete(const std::string& key);
  static void DeleteAll();

  // Saves all preferences immediately, for data that must not be lost. Returns true if they are safely on the
  // disk.
  static bool SaveNow() { return MakeSaveJob()(); }
  // Returns a job that saves the present values of all preferences. The job returns true if it succeeds. It
  // can run on a background thread, so that the game doesn't wait for the disk.
  static std::function<bool()> MakeSaveJob();

  Preferences() = default;
  ~Preferences() override;
  void BeforeComponentUpdates() override { SaveInBackgroundWhenDue(); }
  // Saves changes in the next frame. Called when the game loses the focus.
  void SaveInNextFrame() { saveTime_ = 0; }

 private:
  static Preferences& Current();
  template <class T>
  static T Get(const std::string& key, T fallback);
  static void Set(const std::string& key, Json value);
  void Load();
  void MarkChanged();
  void SaveInBackgroundWhenDue();
  // A file and the number of its latest save. The number prevents a delayed background save from overwriting
  // a later one.
  struct File {
    std::filesystem::path path;
    std::mutex mutex;
    long latestSave = 0;
  };
  using FileRef = std::shared_ptr<File>;
  std::function<bool()> MakeWriteJob(std::vector<FileRef> files);

  FileRef file_, backup_;  // null until the preferences are first used
  std::map<std::string, Json> values_;
  bool hasChanges_ = false;
  double saveTime_ = 0;
  std::shared_ptr<Pending<bool>> backgroundSave_;
  long saveCount_ = 0;
};

}  // namespace Engine
