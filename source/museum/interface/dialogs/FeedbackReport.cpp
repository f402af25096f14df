/*
 * Gathers the fields of a feedback message from the player's account, the balances, the current
 * scene, the device and the preferences, and returns them as named texts. It reads the state at
 * the moment of the call and sends nothing itself. Numbers are converted to text, and several
 * values that can be absent have a substitute, so that their fields are still present.
 */
#include "museum/interface/dialogs/FeedbackReport.h"

#include "engine/application/Version.h"
#include "engine/files/Preferences.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/account/PlayerService.h"
#include "museum/data/account/SocialLoginService.h"
#include "museum/data/balances/BalanceManager.h"
#include "services/device/Device.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;

namespace {

constexpr char kUnknown[] = "na";

// Returns the balance as text, or whenAbsent if the hidden-object game has no such currency at the
// moment. The level uses "-1" as its substitute, which still reads as a number, while the energy
// uses "na".
std::string BalanceOr(CurrencyType type, const char* whenAbsent) {
  const Currency* currency = RenovationGameApi::Metagame().TryGetCurrency(type);
  return currency ? std::to_string(currency->CurrentBalance()) : whenAbsent;
}

}  // namespace

NamedValues FeedbackReport(const std::string& message, const std::string& email) {
  const auto player = PlayerService::LoggedInPlayer();
  // Without a logged-in player the id is "not-set". The display name falls back to this id when
  // the social login has no name, so it can be "not-set" as well.
  const std::string playerId = player ? player->id : "not-set";
  const std::string& name = SocialLoginService::State().User.Name;
  const auto& device = Shared<Services::Device>();
  const Services::Hardware hardware = device.DescribeHardware();
  const GraphicsDevice graphics = GraphicsDevice::Query();
  return {{"feedbackMessage", message},
          {"replyEmail", email},
          {"playerID", playerId},
          {"level", BalanceOr(CurrencyType::CurrentLevel, "-1")},
          {"displayName", Zelbrook::Utils::Parsing::IsBlank(name) ? playerId : name},
          {"playerCoins", std::to_string(BalanceManager::GetBalance(BalanceManager::kCoins))},
          {"playerStars", std::to_string(BalanceManager::GetBalance(BalanceManager::kStars))},
          {"energy", BalanceOr(CurrencyType::LivesOrEnergy, kUnknown)},
          {"currentScene", World::Current().SceneName()},
          {"runtimePlatform", hardware.platform},
          {"release", AppVersion()},
          {"deviceModel", hardware.model},
          {"deviceName", hardware.name},
          {"gpuDeviceName", graphics.name},
          {"gpuVendor", graphics.vendor},
          {"gpuMemSize", std::to_string(graphics.memoryMegabytes)},
          {"cpu", hardware.processor},
          {"cpuFreq", hardware.processorMegahertz},
          {"memSize", std::to_string(device.SystemMemoryMegabytes())},
          {"os", hardware.system},
          {"config", Preferences::GetText("selectedBranchIDKey", kUnknown)}};
}

}  // namespace Vantorel::Museum
