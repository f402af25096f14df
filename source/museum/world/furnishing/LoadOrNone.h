#pragma once

#include "engine/base/Report.h"
#include "museum/data/content/AssetRecords.h"

namespace Vantorel::Museum {

// How long the launch or a script waits for a slow download.
inline constexpr double kSecondsForALoad = 3;

// Loads an asset and calls `arrived` with it. If there is no asset or it can't be loaded, `arrived` gets
// null. An asset of the wrong type is also reported.
//
//   LoadOrNone(picture, &AssetDefinition::LoadTexture, [](const auto& texture) { ... });
template <class Arrived>
void LoadOrNone(const AssetDefinition* asset, void (AssetDefinition::*load)(Arrived) const,
                const std::type_identity_t<Arrived>& arrived) {
  if (!asset) return arrived(nullptr);
  try {
    (asset->*load)(arrived);
  } catch (const std::invalid_argument& problem) {
    Engine::ReportError("{} {}", problem.what(), asset->AssetId);
    arrived(nullptr);
  }
}

}  // namespace Vantorel::Museum
