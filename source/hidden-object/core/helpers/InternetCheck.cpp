/*
 * Trusts the device if it reports a connection, and otherwise starts a routine that pings an
 * address and passes on the outcome.
 */
#include "hidden-object/core/helpers/InternetCheck.h"

#include "engine/scene/Shared.h"
#include "engine/scene/World.h"
#include "services/device/Reachability.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr double kPingTimeoutSeconds = 2;

Routine WaitForPing(Services::FutureAnswer<std::optional<int>> ping, std::function<void(bool)> onCheck) {
  co_await Services::WaitAtMost(kPingTimeoutSeconds, ping);
  // The result is read only if the ping has ended in time. It counts as success if it holds a
  // value, even 0 milliseconds.
  onCheck(!ping->Waiting() && ping->Result());
}

}  // namespace

void InternetCheck(std::function<void(bool)> onCheck, const std::string& pingAddress) {
  auto& network = Shared<Services::Reachability>();
  if (network.HasNetworkConnection()) return onCheck(true);
  World::Current().routines.Start(WaitForPing(network.PingMilliseconds(pingAddress), std::move(onCheck)));
}

}  // namespace HiddenObject
