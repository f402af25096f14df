/*
 * Describes a desktop computer with the help of SDL, uname and the Linux files under /proc and
 * /sys. LocalSettings decides whether there is a network and can replace the real memory size; it
 * is read at each call, so a changed setting takes effect at once. Requests that return a
 * FutureAnswer have finished it already, so no caller has to wait for a later frame.
 */
#include "services/local/LocalDevice.h"

#include <SDL.h>
#include <sys/utsname.h>

#include <fstream>

#include "engine/files/Preferences.h"
#include "services/Uuid.h"
#include "services/local/LocalSettings.h"

namespace Services {

using Engine::Preferences;

namespace {

// Returns the value in the first line of the file that starts with the key, for example "cpu MHz : 2400".
// Without a key, returns the first line.
std::string FindValueInFile(const char* file, std::string_view key = "") {
  std::ifstream lines(file);
  for (std::string line; std::getline(lines, line);) {
    // Skips blanks, tabs and colons behind the key: "cpu MHz : 2400" gives "2400". A key without a
    // value gives an empty text, and so does a file that can't be opened.
    if (line.starts_with(key)) return line.erase(0, line.find_first_not_of(" \t:", key.size()));
  }
  return "";
}

}  // namespace

bool SimulatedReachability::HasNetworkConnection() const {
  return LocalSettings::Current().online;
}

FutureAnswer<std::optional<int>> SimulatedReachability::PingMilliseconds(const std::string&) {
  return MakeFinishedAnswer(HasNetworkConnection() ? std::optional(0) : std::nullopt);
}

FutureAnswer<std::string> LocalDevice::RequestAdvertisingId() {
  constexpr char kKey[] = "services.advertisingId";
  // The id is made at the first request and kept in the preferences, so later starts of the game
  // get the same one.
  if (!Preferences::Has(kKey)) Preferences::SetText(kKey, NewUuid());
  return MakeFinishedAnswer(Preferences::GetText(kKey));
}

Hardware LocalDevice::DescribeHardware() const {
  utsname system{};
  uname(&system);
  const std::string processor = FindValueInFile("/proc/cpuinfo", "model name");
  const std::string megahertz = FindValueInFile("/proc/cpuinfo", "cpu MHz");
  // Without a "model name" the processor is the machine type from uname. The megahertz lose their
  // fraction, so "2400.000" becomes "2400", and stay empty if the entry is missing.
  return {.platform = SDL_GetPlatform(),
          .system = fmt::format("{} {}", std::string_view(system.sysname), std::string_view(system.release)),
          .model = FindValueInFile("/sys/class/dmi/id/product_name"),
          .name = system.nodename,
          .processor = processor.empty() ? system.machine : processor,
          .processorMegahertz = megahertz.substr(0, megahertz.find('.'))};
}

int LocalDevice::SystemMemoryMegabytes() const {
  const int simulatedMemory = LocalSettings::Current().memoryMegabytes;
  return simulatedMemory > 0 ? simulatedMemory : SDL_GetSystemRAM();
}

void LocalDevice::AllowScreenSleep(bool maySleep) {
  maySleep ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
}

bool LocalDevice::OpenUrl(const std::string& url) {
  // SDL returns null if no video driver is initialized, so that is tested before the name is
  // compared.
  const char* driver = SDL_GetCurrentVideoDriver();
  const bool hasScreen = driver && driver != std::string_view("offscreen");
  return hasScreen && !url.empty() && SDL_OpenURL(url.c_str()) == 0;
}

void LocalDevice::CopyToClipboard(const std::string& text) {
  SDL_SetClipboardText(text.c_str());
}

FutureAnswer<ShareResult> LocalDevice::Share(const std::string& text, const std::string& link) {
  CopyToClipboard(link.empty() ? text : text + " " + link);
  return MakeFinishedAnswer(ShareResult::Copied);
}

std::string LocalDevice::AppStoreWebSite() const {
  return LocalSettings::Current().storeWebSite;
}

}  // namespace Services
