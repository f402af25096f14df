#pragma once

#include "engine/base/Fields.h"
#include "services/Answer.h"

namespace Services {

// A description of the device. Values that the system doesn't reveal are empty.
struct Hardware {
  std::string platform, system, model, name, processor, processorMegahertz;
};

// Copied: the system can't share texts directly. The text was copied to the clipboard instead, so that the
// player can paste it.
enum class ShareResult { Done, Cancelled, Copied };
ENUM_NAMES(ShareResult, Done, Cancelled, Copied)

// Functions of the operating system: information about the device, the clipboard, links and the screen saver.
class Device {
 public:
  virtual ~Device() = default;

  // Returns the identifier of the game in the app store.
  virtual std::string AppIdentifier() const = 0;
  virtual FutureAnswer<std::string> RequestAdvertisingId() = 0;
  virtual Hardware DescribeHardware() const = 0;
  virtual int SystemMemoryMegabytes() const = 0;

  // Allows or forbids that the screen switches itself off while the game runs. At the start it is forbidden.
  virtual void AllowScreenSleep(bool maySleep) = 0;

  // Opens the URL in the browser or another suitable program. Returns false if that is not possible.
  virtual bool OpenUrl(const std::string& url) = 0;
  virtual void CopyToClipboard(const std::string& text) = 0;
  virtual FutureAnswer<ShareResult> Share(const std::string& text, const std::string& link) = 0;
  // AppStoreLink returns the link that opens the page of an app in the store's own program, and
  // AppStoreWebSite the address of the store's web pages. Either is empty if it doesn't exist.
  virtual std::string AppStoreLink(const std::string& appIdentifier) const = 0;
  virtual std::string AppStoreWebSite() const = 0;
};

}  // namespace Services
