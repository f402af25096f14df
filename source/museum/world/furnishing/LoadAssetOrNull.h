#pragma once

#include "engine/base/Report.h"
#include "museum/data/content/AssetRecords.h"

namespace Vantorel::Museum {

// Longest time for which a script or the start of the game waits for a slow download.
inline constexpr double kLoadTimeoutSeconds = 3;

// Loads an asset and calls `onLoaded` with it. If there is no asset or it can't be loaded, `onLoaded` gets
// null. If the asset has the wrong type, an error is reported, too.
//
//   LoadAssetOrNull(picture, &AssetDefinition::LoadTexture, [](const auto& texture) { ... });
template <class OnLoaded>
void LoadAssetOrNull(const AssetDefinition* asset, void (AssetDefinition::*load)(OnLoaded) const,
                     const std::type_identity_t<OnLoaded>& onLoaded) {
  constexpr std::nullptr_t kNoAsset = nullptr;
  if (!asset) return onLoaded(kNoAsset);
  try {
    (asset->*load)(onLoaded);
  } catch (const std::invalid_argument& problem) {
    Engine::ReportError("{} {}", problem.what(), asset->AssetId);
    onLoaded(kNoAsset);
  }
}

}  // namespace Vantorel::Museum
