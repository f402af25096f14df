/*
 * Waits until the museum has loaded, then adds two routines to the advertisement services. The
 * first unloads the museum's sprite zones before a rewarded advertisement, and the second loads
 * them again afterwards. Both leave the zones alone while the museum is shown.
 */
#include "hidden-object/economy/ads/AdTextureStreamer.h"

#include "game-bridge/MuseumZoneSprites.h"
#include "game-bridge/RenovationGameApi.h"

namespace HiddenObject {

using namespace Engine;
using namespace Vantorel::RenovationGame;

void AdTextureStreamer::OnCreate() {
  museumLoaded_ = RenovationGameApi::Metagame().GameLoadedAndIdle.Subscribe([this] { OnMuseumLoaded(); });
}

void AdTextureStreamer::OnMuseumLoaded() {
  // Ends the subscription first, so that a later event can't add the routines a second time.
  museumLoaded_.End();
  if (!SharedObjectIfCreated<MuseumZoneSprites>()) return;
  RenovationGameApi::Services().PreRewardedAdsRoutines.push_back(PreRewardedAdsRoutine);
  RenovationGameApi::Services().ReturnFromRewardedAdsRoutines.push_back(ReturnFromRewardedAdsRoutine);
  ReportInformation("AdTextureStreamer: Added PreRewardedAdsRoutine and ReturnFromRewardedAdsRoutine");
}

Routine AdTextureStreamer::PreRewardedAdsRoutine() {
  auto& sprites = Shared<MuseumZoneSprites>();
  if (sprites.IsMuseumShown()) co_return;
  sprites.UnloadAllZones();
  co_await RealSeconds{1};
}

Routine AdTextureStreamer::ReturnFromRewardedAdsRoutine() {
  auto& sprites = Shared<MuseumZoneSprites>();
  // This depends on what is shown now, not on whether the first routine has unloaded anything.
  if (!sprites.IsMuseumShown()) co_await sprites.LoadAllZones();
}

}  // namespace HiddenObject
