/*
 * Creates sparkles over an item's area in the picture, and places them again when the picture is
 * flipped. They stop early if the item is found, but their node is destroyed only after
 * sparkleDuration.
 */
#include "hidden-object/level/boosters/ScannerParticlesWapper.h"

#include "engine/motion/Motion.h"
#include "engine/scene/Template.h"

namespace HiddenObject {

using namespace Engine;

void ScannerParticlesWapper::ShowSparklesOver(Findable& item, SceneView& scene) {
  auto& sparkles = Template::Load("hidden-object/level/boosters/scanner-sparkles")
                       ->Copy<ScannerParticlesWapper>(*scene.effects);
  ReportInformation("minSize: {} maxSize: {}", sparkles.particles->size.low, sparkles.particles->size.high);
  sparkles.CoverScannedItemWithSparkles(scene.RectInScene(item.Self()));
  // The item is held as a Ref because it may be destroyed before the sparkles are.
  scene.onFlipped.Subscribe(sparkles, [&sparkles, &scene, item = Ref<Findable>(item)](Flip) {
    if (item) sparkles.CoverScannedItemWithSparkles(scene.RectInScene(item->Self()));
  });
  item.onFound.Subscribe(sparkles, [&sparkles] { sparkles.particles->Stop(); });
  sparkles.AfterRealTime(sparkles.sparkleDuration, [&sparkles] { sparkles.Self().Destroy(); });
}

void ScannerParticlesWapper::CoverScannedItemWithSparkles(const Rect& areaInScene) {
  SceneView::Place(particles->Self(), areaInScene);
  // Placing the node isn't enough: the particle box needs the item's size, too.
  particles->boxSize = areaInScene.Size();
}

}  // namespace HiddenObject
