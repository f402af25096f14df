#pragma once

#include "engine/base/Fields.h"
#include "services/Answer.h"

namespace Services {

// Empty where the system does not tell.
struct Hardware {
  std::string platform, system, model, name, processor, processorMegahertz;
};

// Copied: there is no sheet for sharing, and the player pastes it wherever they like.
enum class ShareResult { Done, Cancelled, Copied };
ENUM_NAMES(ShareResult, Done, Cancelled, Copied)

// What else the game needs of the system that it runs on.
class Device {
 public:
  virtual ~Device() = default;

  // The game's name in the store.
  virtual std::string AppIdentifier() const = 0;
  virtual Answer<std::string> RequestAdvertisingId() = 0;
  virtual Hardware DescribeHardware() const = 0;
  virtual int SystemMemoryMegabytes() const = 0;

  // The screen stays awake while the game runs, unless it is let sleep as the system is set.
  virtual void LetScreenSleep(bool maySleep) = 0;

  // In whatever program is there for it; false when there is none.
  virtual bool OpenAddress(const std::string& address) = 0;
  virtual void CopyToClipboard(const std::string& text) = 0;
  virtual Answer<ShareResult> Share(const std::string& text, const std::string& link) = 0;
  // The store's own link to an app's page, and where its web pages are. Either is empty when there is no such
  // thing.
  virtual std::string StoreLink(const std::string& appIdentifier) const = 0;
  virtual std::string StoreWebSite() const = 0;
};

}  // namespace Services
