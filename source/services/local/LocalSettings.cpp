/*
 * Reads the content file first and the data folder's file second, so that values in the latter
 * win; either may be missing.
 */
#include "services/local/LocalSettings.h"

#include "engine/base/Json.h"
#include "engine/files/Content.h"
#include "engine/files/Files.h"

namespace Services {

using namespace Engine;

LocalSettings::LocalSettings() {
  constexpr char kFile[] = "services.json";
  for (const auto& text : {ReadContentText(kFile), ReadText(DataFolder() / kFile)}) {
    if (text) FromJsonText(*text, *this, kFile);
  }
}

}  // namespace Services
