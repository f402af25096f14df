/*
 * Starts each reward flight as a new child node and passes its arrival on to an impact effect.
 * AnimateOnPath connects the callbacks and the impact handler to a Flight before launching it. No
 * list of flights is stored: stopping, querying and removing callbacks all search the child nodes
 * through RunningFlights.
 */
#include "hidden-object/presentation/flights/PathItemAnimator.h"

#include "hidden-object/presentation/flights/Flight.h"
#include "hidden-object/presentation/flights/ImpactSFX.h"

namespace HiddenObject {

using namespace Engine;

namespace {

std::string NameOf(const PathItemAnimator::RectRef& node) {
  return node ? node->name : "";
}

}  // namespace

void PathItemAnimator::AnimateOnPath(Type3D coinBoltOrStar, RectRef source, RectRef target,
                                     Action onAnimationComplete, Action onImpactAnimationFinished) {
  if (!source || !target) {
    ReportInformation("AnimateOnPath Null Error: |  source rect: {} | target_rt : {}", NameOf(source),
                      NameOf(target));
    // `onAnimationComplete` is dropped here, so a caller that must continue in every case can't
    // rely on it alone.
    return CallIfSet(onImpactAnimationFinished);
  }
  ReportInformation("AnimateOnPath : type3D: {}", EnumText(coinBoltOrStar));
  // A new star flight ends the running ones first, and their callbacks are skipped. Flights of
  // coins and bolts may overlap with earlier ones.
  if (coinBoltOrStar == Type3D::STAR && animatingStar()) StopStarAnim();

  auto& flight = Self().AddChild("Flight").Add<Flight>();
  flight.onAnimationComplete = std::move(onAnimationComplete);
  flight.onImpactAnimationFinished = std::move(onImpactAnimationFinished);
  // The target is held as a Ref, because it may be destroyed during the flight. Strike then finds
  // null and removes the effect without calling `onImpactEnd`.
  flight.onImpact.Subscribe(*this, [this, target](Vec2 position, const Action& onImpactEnd) {
    ShowImpact(position, target, onImpactEnd);
  });
  // This object is itself the FlightKit from which the flight takes its templates and timing.
  flight.Launch(*this, coinBoltOrStar, *source, *target);
}

void PathItemAnimator::ShowImpact(Vec2 position, RectRef target, Action onFinished) {
  auto& effect = impact->Copy<ImpactSFX>(Self());
  effect.Self().SetScreenPosition(position);
  effect.Strike(target, std::move(onFinished));
}

void PathItemAnimator::StopBoltAnim() {
  ReportInformation("Path Anim : animating: {}", animating());
  StopFlightsOf(Type3D::BOLT);
}

void PathItemAnimator::StopStarAnim() {
  ReportInformation("StopStarAnim : animating: {}", animatingStar());
  StopFlightsOf(Type3D::STAR);
}

void PathItemAnimator::RemoveCallbacksOfRunningFlights() {
  for (Flight* flight : RunningFlights())
    flight->onAnimationComplete = flight->onImpactAnimationFinished = {};
}

void PathItemAnimator::onLevelCompleteDestroyed() {
  ReportInformation("onLevelCompleteDestroyed");
}

Rect PathItemAnimator::GetScreenCoordinates(const RectNode* uiElement) {
  if (uiElement) return uiElement->ScreenRect();
  ReportError("Path Item Animator | GetScreenCoordinates : no UI element found!");
  return {0, 0, 50, 50};
}

// Takes the size from the lengths of the transformed axes and treats the offset as the centre. A
// node of 100 x 50 at scale 2 with its offset at (300, 200) gives a rectangle of 200 x 100 whose
// corner is at (200, 150).
Rect PathItemAnimator::RectTransformToScreenSpace(const RectNode& transform) {
  const Affine& toScreen = transform.ToScreen();
  const Vec2 size = transform.Size() * Vec2(glm::length(toScreen.xAxis), glm::length(toScreen.yAxis));
  return {toScreen.offset.x - size.x / 2, toScreen.offset.y - size.y / 2, size.x, size.y};
}

std::vector<Flight*> PathItemAnimator::RunningFlights() const {
  std::vector<Flight*> flights;
  Self().GetAllInChildren(flights);
  return flights;
}

bool PathItemAnimator::IsFlying(Type3D coinBoltOrStar) const {
  return std::ranges::any_of(
      RunningFlights(), [coinBoltOrStar](const Flight* flight) { return flight->IsFlying(coinBoltOrStar); });
}

void PathItemAnimator::StopFlightsOf(Type3D coinBoltOrStar) {
  // Stop is called only on flights that still count as flying, so a flight that has already ended
  // is left alone.
  for (Flight* flight : RunningFlights()) {
    if (flight->IsFlying(coinBoltOrStar)) flight->Stop();
  }
}

}  // namespace HiddenObject
