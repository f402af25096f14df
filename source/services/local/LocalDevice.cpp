#include "services/local/LocalDevice.h"

#include <SDL.h>

#include "engine/files/Preferences.h"
#include "services/Uuid.h"
#include "services/local/LocalSettings.h"

namespace Services {

using Engine::Preferences;

bool LocalReachability::IsReachable() const {
  return LocalSettings::Current().online;
}

Answer<std::optional<int>> LocalReachability::Ping(const std::string&) {
  return Answered(IsReachable() ? std::optional(0) : std::nullopt);
}

Answer<std::string> LocalDevice::RequestAdvertisingId() {
  constexpr char kKey[] = "services.advertisingId";
  if (!Preferences::Has(kKey)) Preferences::SetText(kKey, NewUuid());
  return Answered(Preferences::GetText(kKey));
}

int LocalDevice::SystemMemoryMegabytes() const {
  const int pretended = LocalSettings::Current().memoryMegabytes;
  return pretended > 0 ? pretended : SDL_GetSystemRAM();
}

void LocalDevice::LetScreenSleep(bool maySleep) {
  maySleep ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
}

bool LocalDevice::OpenAddress(const std::string& address) {
  const char* driver = SDL_GetCurrentVideoDriver();
  const bool hasScreen = driver && driver != std::string_view("offscreen");
  return hasScreen && !address.empty() && SDL_OpenURL(address.c_str()) == 0;
}

void LocalDevice::CopyToClipboard(const std::string& text) {
  SDL_SetClipboardText(text.c_str());
}

std::string LocalDevice::StoreWebSite() const {
  return LocalSettings::Current().storeWebSite;
}

}  // namespace Services
