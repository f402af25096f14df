#include "museum/data/save/SaveKeeper.h"

#include "engine/base/MustHold.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "game-bridge/SaveTrouble.h"
#include "museum/data/account/PlayerService.h"
#include "museum/data/save/Collecting.h"
#include "museum/data/save/LocalSave.h"
#include "museum/data/save/Progression.h"
#include "museum/data/save/Restoring.h"
#include "museum/data/tasks/Storyteller.h"
#include "museum/data/text/Localization.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"
#include "utils/Log.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;
using namespace Zelbrook::Utils;

namespace {

constexpr double kSecondsUntilDeferredSave = 5, kSecondsBetweenIdleChecks = 0.2;

// The new game would cover the message.
Routine TellOfLostSave() {
  constexpr char kScreen[] = "MessageBox";
  RenovationGameApi::Metagame().OpenUiElement(
      kScreen,
      Localized("Your saved game could not be read, so a new one begins. The damaged file has been kept."));
  co_await Until([=] {
    const auto* ui = Zelbrook::Vtui::VtUserInterface::Instance();
    return !ui || !ui->IsVisible(kScreen);
  });
}

}  // namespace

SaveKeeper::SaveKeeper() {
  MetagameApi& bridge = RenovationGameApi::Metagame();
  bridge.SetCommitFunc([self = Ref(*this)] { return self && self->Commit(); });
  bridge.RequestDataSave.Subscribe(*this, [this](const GameData&) { SetDirty(); });
  bridge.RequestRemoteSave.Subscribe(*this, &SaveKeeper::MetagameOnRequestRemoteSave);
  for (auto* setting : {&bridge.AudioSettings.MusicEnabled, &bridge.AudioSettings.SoundEffectsEnabled})
    setting->Changed.Subscribe(*this, [this](auto&, auto&) { SetDirty(); });
  World::Current().Leaving.Subscribe(*this, [this] {
    if (isDirty_) Commit();
    LocalSave::Finish();
  });
}

void SaveKeeper::MetagameOnRequestRemoteSave() {
  saveRemoteDeferred_ = true;
  LOG(Message, "remote deferred save enabled");
  SetDirty();  // what it is asked for may have been committed long before
}

Routine SaveKeeper::Load(std::shared_ptr<Boxed<bool>> loaded) {
  if (IsBlocked()) co_return;
  Log::Production("[Progression] Loading Now");
  phase_ = Phase::Loading;
  co_await ChooseAndRestore(std::move(loaded));  // whatever fails in there, we go on here
  if (phase_ == Phase::Loading) phase_ = Phase::Playing;
  if (std::exchange(isCommitOwed_, false)) Commit();
}

Routine SaveKeeper::ChooseAndRestore(std::shared_ptr<Boxed<bool>> loaded) {
  const ReadSave local = LocalSave::Read();
  const bool isDamaged = !local.damage.empty();
  std::optional<SaveFile> save = isDamaged ? std::nullopt : local.save;
  bool isRemote = false;
  co_await cloud_.Choose(save, isRemote);
  if (!save) save = local.save;  // what could be rescued is better than nothing

  loaded->SetValue(save.has_value());
  if (!save) {
    if (isDamaged) co_await TellOfLostSave();
    co_return Log::Production("Starting new game - no save file found");
  }
  cloud_.Date(*save);
  co_await RestoreSave(*save);
  PlayerService::LogEvent("load", {.f2 = {"tasks_completed", save->CompletedTasks.size()},
                                   .f3 = {"save_file_version", save->FileVersion},
                                   .s1 = {"load_source", isRemote ? "remote" : "local"}});
}

void SaveKeeper::SkipLoad() {
  if (phase_ == Phase::Unread) phase_ = Phase::Playing;
}

void SaveKeeper::Wipe() {
  phase_ = Phase::Wiped;
  cloud_.StopUploading();
}

void SaveKeeper::SetInGame(bool inGame) {
  inGame_ = inGame;
  if (inGame) SkipLoad();
}

void SaveKeeper::SetDirty() {
  if (IsBlocked()) return;
  isDirty_ = true;
  if (!std::exchange(isDeferring_, true)) CoroutineDirector::StartCoroutine(DeferredSave());
}

Routine SaveKeeper::DeferredSave() {
  do {
    co_await Seconds{kSecondsUntilDeferredSave};
    while (!Story().Idle() || !deal_.expired()) co_await Seconds{kSecondsBetweenIdleChecks};
    // A commit has often written it all meanwhile.
    if (!isDirty_ && !saveRemoteDeferred_) continue;
    if (Save(std::exchange(saveRemoteDeferred_, false), false, Haste::None))
      LOG(Message, "Doing remote save");
  } while (isDirty_ && inGame_ && !IsBlocked());  // the disk has refused
  isDeferring_ = false;
}

bool SaveKeeper::Commit() {
  if (phase_ == Phase::Loading) isCommitOwed_ = true;
  if (phase_ != Phase::Playing) return false;
  std::string saveData;
  Generate(saveData);
  return Write(saveData);
}

std::optional<CoroutinePlus> SaveKeeper::Save(bool saveRemote, bool force, Haste haste) {
  if (IsBlocked() || !(inGame_ || force)) return {};
  if (gatherings_ > 0) {
    gatheredSave_ = gatheredSave_.value_or(false) || saveRemote;
    return {};
  }
  std::string saveData;
  SaveFile save = Generate(saveData);
  haste == Haste::Now ? void(Write(saveData)) : WriteSoon(saveData);
  if (!saveRemote) return {};
  return CoroutineDirector::StartCoroutine(cloud_.Upload(std::move(save)));
}

void SaveKeeper::AsOneSave(const std::function<void()>& changes) {
  ++gatherings_;
  try {
    changes();
  } catch (...) {
    ReportCaughtException("A change of the progress failed");
  }
  if (--gatherings_ == 0 && gatheredSave_)
    Progression::Save(*std::exchange(gatheredSave_, std::nullopt), true);
}

SaveFile SaveKeeper::Generate(std::string& saveData) {
  Log::Production("[Progression] Saving now");
  SaveFile save = CollectSave();
  save.Index = ++lastIndex_;
  cloud_.Date(save);
  if (const auto deal = deal_.lock()) deal->LeaveOutOf(save);
  saveData = save.ToText();
  PlayerService::LogEvent("save", {.f1 = {"data_length", saveData.size()},
                                   .f2 = {"tasks_completed", save.CompletedTasks.size()},
                                   .f3 = {"save_file_version", save.FileVersion}});
  return save;
}

bool SaveKeeper::Write(const std::string& saveData) {
  if (!MustHold(!IsBlocked())) return false;
  cloud_.NoteOwner();
  isDirty_ = false;
  const bool isWritten = LocalSave::Write(saveData);
  NoteWrite(isWritten);
  return isWritten;
}

void SaveKeeper::WriteSoon(const std::string& saveData) {
  cloud_.NoteOwner();
  isDirty_ = false;
  LocalSave::WriteSoon(saveData)->Then(*this, [this](bool isWritten) { NoteWrite(isWritten); });
}

void SaveKeeper::NoteWrite(bool isWritten) {
  const bool isAllWritten = strings_.SaveChanges() && isWritten && deal_.expired();
  if (!isAllWritten) SetDirty();
  Shared<RenovationGame::SaveTrouble>().NoteWrite(isWritten);
}

DealRef SaveKeeper::OpenDeal() {
  auto deal = deal_.lock();
  if (!deal) deal_ = deal = std::make_shared<Deal>(CollectSave());
  return deal;
}

bool SaveKeeper::TrySpend(Currency& currency, int amount) {
  const auto deal = deal_.lock();
  return deal ? deal->TrySpend(currency, amount) : currency.TryDeduct(amount);
}

// Written at once and not in the background: a save that follows may name furniture whose look is told only
// here. No more than a few scripts ever ask for it.
void SaveKeeper::PersistString(const std::string& key, std::string data) {
  strings_.Set(key, std::move(data));
  if (!IsBlocked() && !strings_.SaveChanges()) SetDirty();
}

}  // namespace Vantorel::Museum
