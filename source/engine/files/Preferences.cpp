#include "engine/files/Preferences.h"

#include "engine/files/Records.h"
#include "engine/routines/Background.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

// Changes often come several at a time.
constexpr double kSaveDelay = 0.5;

}  // namespace

Preferences& Preferences::Current() {
  Preferences& self = *World::Current().preferences;
  if (self.file_.empty()) {
    self.file_ = DataFolder() / "preferences.json";
    LoadRecord(self.file_, self.values_);
  }
  return self;
}

template <class T>
T Preferences::Get(const std::string& key, T value) {
  const auto& values = Current().values_;
  const auto found = values.find(key);
  if (found == values.end()) return value;
  try {
    JsonReader reader(key);
    JsonCodec<T>::Read(reader, found->second, value);
  } catch (const JsonProblem&) {
    // It is of another kind.
  }
  return value;
}

int Preferences::GetInt(const std::string& key, int fallback) { return Get(key, fallback); }
float Preferences::GetFloat(const std::string& key, float fallback) { return Get(key, fallback); }
std::string Preferences::GetText(const std::string& key, const std::string& fallback) {
  return Get(key, fallback);
}

void Preferences::SetInt(const std::string& key, int value) { Set(key, value); }
void Preferences::SetFloat(const std::string& key, float value) { Set(key, ToJson(value)); }
void Preferences::SetText(const std::string& key, const std::string& value) { Set(key, value); }

void Preferences::Set(const std::string& key, Json value) {
  Json& present = Current().values_[key];
  if (present == value) return;
  present = std::move(value);
  Current().MarkChanged();
}

bool Preferences::Has(const std::string& key) { return Current().values_.contains(key); }

void Preferences::Delete(const std::string& key) {
  if (Current().values_.erase(key)) Current().MarkChanged();
}

void Preferences::DeleteAll() {
  Current().values_.clear();
  Current().MarkChanged();
}

void Preferences::MarkChanged() {
  if (!std::exchange(changed_, true)) saveAt_ = World::Current().clock.realNow + kSaveDelay;
}

// Gives the job that writes the values as they are now.
std::function<bool()> Preferences::TakeSnapshot() {
  changed_ = false;
  return [disk = disk_, number = ++snapshots_, file = file_, values = values_] {
    const std::lock_guard lock(disk->mutex);
    if (number < disk->written) return true;
    if (!SaveRecord(file, values)) return false;
    disk->written = number;
    return true;
  };
}

bool Preferences::SaveNow() {
  Preferences& self = Current();
  if (self.TakeSnapshot()()) return true;
  self.MarkChanged();
  return false;
}

void Preferences::Step(double realNow) {
  if (!changed_ || realNow < saveAt_ || (saving_ && saving_->Waiting())) return;
  saving_ = Background::Run(TakeSnapshot());
}

// What is still on its way by now was dropped, and what failed is tried once more.
Preferences::~Preferences() {
  const bool isSaved = !changed_ && (!saving_ || (!saving_->Waiting() && saving_->Result()));
  if (!isSaved) static_cast<void>(SaveRecord(file_, values_));
}

}  // namespace Engine
