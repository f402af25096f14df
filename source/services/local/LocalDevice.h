#pragma once

#include "services/device/Device.h"
#include "services/device/Reachability.h"

namespace Services {

// The stand-ins run on this machine, so the network is always "reachable", unless LocalSettings::online is
// false.
class LocalReachability : public Reachability {
 public:
  bool IsReachable() const override;
  Answer<std::optional<int>> PingMilliseconds(const std::string& host) override;
};

// A desktop computer. It has a browser, but no app store.
class LocalDevice : public Device {
 public:
  std::string AppIdentifier() const override { return "vantorel.quorvane"; }
  Answer<std::string> RequestAdvertisingId() override;
  Hardware DescribeHardware() const override;
  int SystemMemoryMegabytes() const override;

  void AllowScreenSleep(bool maySleep) override;

  bool OpenAddress(const std::string& address) override;
  void CopyToClipboard(const std::string& text) override;
  Answer<ShareResult> Share(const std::string& text, const std::string& link) override;
  std::string AppStoreLink(const std::string&) const override { return ""; }
  std::string AppStoreWebSite() const override;
};

}  // namespace Services
