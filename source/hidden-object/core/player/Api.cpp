/*
 * Gives the hidden-object levels one interface to balances, settings, boosters and saves, wherever
 * these are stored. Balances go through the Balance constants and sound switches through
 * GetSetting and SetSetting; both ask inMetagame on each call and then use either the museum or
 * the preferences. Booster counts take another path: they are fields of the player's record and
 * are changed through PlayerRecord in both modes. Changes of balances from both modes meet in the
 * event of BalancesChanged.
 */
#include "hidden-object/core/player/Api.h"

#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/helpers/Log.h"
#include "hidden-object/core/player/Boosters.h"
#include "hidden-object/core/state/Consts.h"
#include "ui/VtUserInterface.h"

namespace HiddenObject::metagame {

using namespace Engine;
using namespace Vantorel::RenovationGame;

namespace {

MetagameApi& Museum() {
  return RenovationGameApi::Metagame();
}
PlayerRecord& Player() {
  return PlayerRecord::Instance();
}

// Passes on the museum's currency changes as an event without arguments. Balance::Set raises the
// same event itself in standalone mode, because writing a preference changes no currency.
struct BalanceEvents {
  Event<> balances;
  Subscription toMuseum = Museum().CurrencyChanged.Subscribe([this](Currency&) { balances.Raise(); });
};

struct StandaloneLevel {
  Currency currency{"currentlevel", CurrencyType::CurrentLevel};
};

// Adds in 64 bits and then limits the result to the range of int. For example, 2147483647 + 1
// gives 2147483647 and doesn't wrap to a negative balance.
int AddWithoutOverflow(int a, int b) {
  return static_cast<int>(std::clamp<int64_t>(int64_t{a} + b, INT_MIN, INT_MAX));
}

// Stores the time at which the player's unlimited energy ends. This struct is used only in standalone mode,
// in which the game runs without the museum. Otherwise the museum stores this time.
struct StandaloneEnergy {
  static constexpr char kKey[] = "unlimitedEnergyUntil";  // the value is in milliseconds since 1970

  Currency& Get() {
    // The exchange returns the old flag, so only the first call gets past this line and
    // subscribes.
    if (std::exchange(loaded, true)) return currency;
    // Done before subscribing, so that loading the time doesn't write it back. Text that doesn't
    // start with a number is read as 0, a time in 1970, which has long passed.
    currency.SetUnlimitedUntil(
        DateTime(std::chrono::milliseconds(std::atoll(Preferences::GetText(kKey).c_str()))));
    saving = Museum().CurrencyChanged.Subscribe([this](Currency& changed) {
      // The event is raised for other currencies too, so the address tells whether this one has
      // changed.
      if (&changed == &currency)
        Preferences::SetText(kKey, std::to_string(currency.UnlimitedUntil().time_since_epoch() /
                                                  std::chrono::milliseconds(1)));
    });
    return currency;
  }

  Currency currency{"energy", CurrencyType::LivesOrEnergy};
  bool loaded = false;
  Subscription saving;
};

// One of the player's balances, such as the coins. The museum part of the game stores it as a currency. In
// standalone mode, the game runs without the museum, and the balance is stored in the preferences.
struct Balance {
  CurrencyType type;
  const char* preference;
  const char* name;

  // The action completes the error message: "incremented" gives "Coins could not be incremented."
  // Callers must handle null.
  Currency* FindCurrency(const char* action) const {
    Currency* currency = Museum().TryGetCurrency(type);
    if (!currency) Log::logAPIError(fmt::format("{} could not be {}.", name, action));
    return currency;
  }

  int Get() const {
    if (!Api::inMetagame()) return Preferences::GetInt(preference);
    const Currency* currency = FindCurrency("get");
    return currency ? currency->CurrentBalance() : -1;
  }

  void Set(int value) const {
    if (!Api::inMetagame()) {
      Preferences::SetInt(preference, value);
      Api::BalancesChanged().Raise();
    } else if (Currency* currency = FindCurrency("set")) {
      currency->SetCurrentBalance(value);
    }
  }

  // In the museum, a change of energy is ignored while energy is unlimited, so neither costs nor
  // gifts alter the balance. The currency is looked up once and used directly: going through Get
  // would turn a missing currency into a balance of -1.
  void Increment(int by) const {
    if (!Api::inMetagame()) return Set(AddWithoutOverflow(Get(), by));
    Currency* currency = FindCurrency("incremented");
    if (!currency || (type == CurrencyType::LivesOrEnergy && currency->IsUnlimited())) return;
    currency->SetCurrentBalance(AddWithoutOverflow(currency->CurrentBalance(), by));
  }
};

constexpr Balance kEnergy{CurrencyType::LivesOrEnergy, Consts::ENERGY, "Energy"};
constexpr Balance kLevel{CurrencyType::CurrentLevel, Consts::LEVEL, "Levels"};
constexpr Balance kCoins{CurrencyType::PrimaryCurrency, Consts::COINS, "Coins"};
constexpr Balance kStars{CurrencyType::Progression, Consts::STARS, "Stars"};

template <class Setting>
bool GetSetting(const Setting& setting, const char* preference) {
  // The default of 1 means that sound is on until a value has been stored.
  return Api::inMetagame() ? setting.Value() : Preferences::GetInt(preference, 1) != 0;
}

template <class Setting>
void SetSetting(Setting& setting, const char* preference, bool isOn) {
  if (Api::inMetagame()) {
    setting.SetValue(isOn);
  } else {
    Preferences::SetInt(preference, isOn);
  }
}

}  // namespace

// The mode follows from whether the museum's user interface exists. The result isn't cached, so it
// can change while the game runs.
bool Api::inMetagame() {
  return Zelbrook::Vtui::VtUserInterface::Instance() != nullptr;
}

std::optional<UserDataVO> Api::LoadUserData() {
  auto record = Museum().TryLoadGameData<UserDataVO>();
  if (!record) Log::logAPIError("Could not load data");
  return record;
}

void Api::SaveUserData(const UserDataVO& userData) {
  Player().Save(userData);
}

// The current record is handed over first, so that the commit that follows includes it.
bool Api::CommitSave() {
  SaveUserData(Player().Get());
  return Museum().CommitSave();
}

void Api::RemoteSave() {
  Museum().EnableRemoteSavegame();
}

// The table entry holds a pointer to a member of the record, so HINT reads NumHints. Types that
// can't be owned have no entry and count as 0.
int Api::GetBoosterCount(PowerUpType boosterType) {
  const Booster* booster = BoosterOf(boosterType);
  return booster ? Player().Get().*booster->count : 0;
}

void Api::SaveBoosterCount(PowerUpType boosterType, int amount) {
  const Booster* booster = BoosterOf(boosterType);
  if (booster) Player().Change([&](UserDataVO& record) { record.*booster->count = amount; });
}

// For a type without an entry, the sum is computed from 0, and SaveBoosterCount then drops it.
void Api::AddBoosterCount(PowerUpType boosterType, int amount) {
  ReportInformation("BoosterCount added for type: {} | {}", EnumText(boosterType), amount);
  SaveBoosterCount(boosterType, AddWithoutOverflow(GetBoosterCount(boosterType), amount));
}

bool Api::GetAudioSFX() {
  return GetSetting(Museum().AudioSettings.SoundEffectsEnabled, Consts::SFX_ON);
}
void Api::SetAudioSFX(bool isOn) {
  SetSetting(Museum().AudioSettings.SoundEffectsEnabled, Consts::SFX_ON, isOn);
}
bool Api::GetMusic() {
  return GetSetting(Museum().AudioSettings.MusicEnabled, Consts::MUSIC_ON);
}
void Api::SetMusic(bool isOn) {
  SetSetting(Museum().AudioSettings.MusicEnabled, Consts::MUSIC_ON, isOn);
}

int Api::GetEnergy() {
  return kEnergy.Get();
}
void Api::SetEnergy(int newBalance) {
  kEnergy.Set(newBalance);
}
void Api::IncrementEnergy(int by) {
  kEnergy.Increment(by);
}

// A currency of the museum has priority, even in standalone mode. The substitute is used only if
// there is none and the museum isn't running; with the museum running, the result is null.
Currency* Api::EnergyCurrency() {
  Currency* energy = Museum().TryGetCurrency(kEnergy.type);
  return energy || inMetagame() ? energy : &Shared<StandaloneEnergy>().Get();
}

// Either of two sources is enough: the flag in the player's record or the time stored in the
// currency. SetUnlimitedEnergy and ResetUnlimitedEnergy change only the time.
bool Api::IsEnergyUnlimited() {
  const Currency* energy = EnergyCurrency();
  return Player().Get().UnlimitedEnergy || (energy && energy->IsUnlimited());
}

void Api::SetUnlimitedEnergy(int hours) {
  Currency* energy = EnergyCurrency();
  if (!energy) return ReportError("Energy Currency could not be retrieved");
  // Converts hours to seconds, so 2 hours give 7200.
  energy->GiveUnlimitedTime(static_cast<float>(hours) * 3600);
}

void Api::ResetUnlimitedEnergy() {
  Currency* energy = EnergyCurrency();
  if (!energy) return ReportError("Could not remote unlimited energy");
  energy->RemoveUnlimitedTime();
}

int Api::GetLevel() {
  return kLevel.Get();
}
void Api::SetLevel(int playersNewLevel) {
  kLevel.Set(playersNewLevel);
}
void Api::IncrementCurrentLevel(int by) {
  kLevel.Increment(by);
}

Currency* Api::GetLevelCurrency() {
  if (inMetagame()) return kLevel.FindCurrency("get");
  Currency& copy = Shared<StandaloneLevel>().currency;
  // Copied on each call, because SetLevel writes to the preferences and not to this object.
  copy.SetCurrentBalance(GetLevel());
  return &copy;
}

int Api::GetCoins() {
  return kCoins.Get();
}
void Api::SetCoins(int newBalance) {
  kCoins.Set(newBalance);
}
void Api::IncrementCoinsBalance(int by) {
  kCoins.Increment(by);
}

int Api::GetStars() {
  return kStars.Get();
}
void Api::SetStars(int newBalance) {
  kStars.Set(newBalance);
}
// `caller` is a default argument that is evaluated where the function is called, so the log names
// the calling function.
void Api::IncrementStarsCount(int by, std::source_location caller) {
  ReportInformation("IncrementStarsCountcalled. Stack Trace:\n{}", caller.function_name());
  kStars.Increment(by);
}

Event<>& Api::BalancesChanged() {
  return Shared<BalanceEvents>().balances;
}

void Api::AddChangeListener() {
  listening_ = Museum().CurrencyChanged.Subscribe([](Currency&) {});
}

}  // namespace HiddenObject::metagame
