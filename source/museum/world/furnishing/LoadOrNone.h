#pragma once

#include "engine/base/Report.h"
#include "museum/data/content/AssetRecords.h"

namespace Vantorel::Museum {

// Nobody waits longer, so that a slow download stalls neither the launch nor a script.
inline constexpr double kSecondsForALoad = 3;

// Always calls back: with none also when there is no asset, or it is of another type, which is reported.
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
