#pragma once

#include "services/device/Device.h"
#include "services/device/Reachability.h"

namespace Services {

// Simulates a network connection. It is always there, unless a test or developer sets LocalSettings::online
// to false.
class SimulatedReachability : public Reachability {
 public:
  bool HasNetworkConnection() const override;
  FutureAnswer<std::optional<int>> PingMilliseconds(const std::string& host) override;
};

// A desktop computer. It has a browser, but no app store.
class LocalDevice : public Device {
 public:
  std::string AppIdentifier() const override { return "vantorel.quorvane"; }
  FutureAnswer<std::string> RequestAdvertisingId() override;
  Hardware DescribeHardware() const override;
  int SystemMemoryMegabytes() const override;

  void AllowScreenSleep(bool maySleep) override;

  bool OpenUrl(const std::string& url) override;
  void CopyToClipboard(const std::string& text) override;
  FutureAnswer<ShareResult> Share(const std::string& text, const std::string& link) override;
  std::string AppStoreLink(const std::string&) const override { return ""; }
  std::string AppStoreWebSite() const override;
};

}  // namespace Services
