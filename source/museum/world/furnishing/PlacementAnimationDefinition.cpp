/*
 * Works out the duration, readable name and looping of a furniture animation from its clips and
 * its spawned effect.
 */
#include "museum/world/furnishing/PlacementAnimationDefinition.h"

#include <regex>

#include "engine/motion/Clip.h"

namespace Vantorel::Museum {

using Engine::Clip;

float PlacementAnimationDefinition::Duration() const {
  const auto lengthOf = [](const std::string& clip) { return clip.empty() ? 0 : Clip::Load(clip)->length; };
  return std::max({1.f, lengthOf(PreviousKeyframeClip), lengthOf(CurrentKeyframeClip),
                   SpawnSceneObject ? TemplateAnimationDuration : 0});
}

std::string PlacementAnimationDefinition::DisplayName() const {
  // A run of capitals stays together up to the capital that starts the next word, so "OldTVStand"
  // becomes "Old TV Stand".
  const std::regex innerCapitals(R"((\B[A-Z]+?(?=[A-Z][^A-Z])|\B[A-Z]+?(?=[^A-Z])))");
  return std::regex_replace(name, innerCapitals, " $1");
}

bool PlacementAnimationDefinition::Looping() const {
  return (SpawnSceneObject && TemplateIsLooping) ||
         (!CurrentKeyframeClip.empty() && Clip::Load(CurrentKeyframeClip)->loop);
}

}  // namespace Vantorel::Museum
