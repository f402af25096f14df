/*
 * Switches a piece of furniture between its designs, which are ObjectPlacement children of one
 * container node. BuildContainer makes the node, AddDesigns fills it, and SetObjectPlacementIndex
 * then handles changes. It completes a transition that is still running, stores the new index, and
 * either starts a coroutine or shows the design at once. Both paths end with ShowOnlyCurrentDesign
 * and then SetupAnimation. This order matters, because Enable resets the pose and would stop a
 * clip that had already been started.
 */
#include "museum/world/furnishing/ObjectVisuals.h"

#include "engine/base/MustHold.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/world/furnishing/Transitions.h"
#include "museum/world/rooms/RoomDefinition.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using Mode = DesignChange::Mode;
using Zelbrook::Utils::CoroutineDirector;
using Zelbrook::Utils::CoroutinePlus;

namespace {

constexpr char kPreviewAnimation[] = "Try", kRuinPreviewAnimation[] = "Wreck";

std::string NodeName(const PlacementDefinition& design) {
  const std::string name = fmt::format("Placement {}", design.PlacementId);
  // The id 0 marks a design that is empty on purpose, so there is no model to look up or to report
  // as missing.
  if (design.ModelId == 0) return name;
  const ModelDefinition* model = RenoDatabase::ModelDefinition(
      design.ModelId, "Referenced from attached placement definition (see data)", design);
  return model ? name + " - " + model->Name : name;
}

}  // namespace

// There are no designs yet, so UpdatePositions places just the container here. The offsets of the
// designs are applied later, by Setup in AddDesigns.
ObjectVisuals& ObjectVisuals::BuildContainer(const ObjectDefinition& object, Node& parent) {
  const std::string name = fmt::format("Object {} - {}", object.ObjectId, object.Name);
  auto& visuals = parent.AddChild<SpaceNode>(name).Add<ObjectVisuals>();
  visuals.ObjectId = object.ObjectId;
  visuals.UpdatePositions(object);
  return visuals;
}

void ObjectVisuals::AddDesigns(const ObjectDefinition& object, const MaterialRef& defaultMaterial,
                               RoomDefinition* room) {
  // Can be called again after the definition has gained designs: with 2 nodes and 3 definitions,
  // it adds index 2 and leaves the others alone. The order must match object.Placements, because
  // the same index is used for both. Setup leaves new designs hidden.
  while (Placements.size() < object.Placements.size()) {
    const int index = static_cast<int>(Placements.size());
    auto& design = Self().AddChild(NodeName(object.Placements[index])).Add<ObjectPlacement>();
    design.DefaultMaterial = defaultMaterial;
    design.Setup(object, index);
    if (room) room->RegisterPlacement(design);
    Placements.emplace_back(design);
  }
}

// Moves each object slightly towards the camera, by a distance that depends on its id, so that objects at the
// same position are drawn in a fixed order.
void ObjectVisuals::UpdatePositions(const ObjectDefinition& object) {
  constexpr Vec3 kMaxShift{-0.005f, 0.005f, -0.005f};
  // For the id 1000, 1022 % 50 is 22, so the fraction is 0.22 and the shift is (-0.0011, 0.0011,
  // -0.0011). Ids from 0 upwards give fractions from 0 to 0.49, and two such ids that differ by a
  // multiple of 50 get the same shift.
  const float fraction = static_cast<float>((object.ObjectId.number + int64_t{22}) % 50) / 100;
  const Vec3 shiftForFixedDrawOrder = kMaxShift * fraction;
  Self().SetWorldPosition(object.Position + shiftForFixedDrawOrder);
  for (int index = 0; const PlacementDefinition& design : object.Placements) {
    if (ObjectPlacement* furniture = DesignAt(index++)) furniture->Self().SetLocalPosition(design.Offset);
  }
}

// Null means that no furniture is shown. The index -1 and indices past the end both give null, so
// callers treat them alike.
ObjectPlacement* ObjectVisuals::DesignAt(int index) const {
  return index >= 0 && index < std::ssize(Placements) ? Placements[index].Get() : nullptr;
}

int ObjectVisuals::GetPlacementIndexFromPlacementId(PlacementId id) const {
  const auto found = std::ranges::find_if(
      Placements, [&](const auto& design) { return design->Definition().PlacementId == id; });
  return id == -1 || found == Placements.end() ? -1 : static_cast<int>(found - Placements.begin());
}

CoroutinePlus ObjectVisuals::SetObjectPlacementIndex(int newDesignIndex, Mode mode) {
  // Must run before the index changes, because it shows the design that the interrupted transition
  // was leading to. The next change then starts from there.
  FinishRunningTransition();
  auto* oldDesign = ShownDesign();
  indexOfShownDesign_ = newDesignIndex;
  auto* newDesign = ShownDesign();
  const bool wasPreview = std::exchange(isPreview_, mode == Mode::Preview);
  // For example, a preview of design 2 followed by an animated change to 2 is an acceptance. An
  // animated change to 1 is an ordinary transition instead, and Mode::AtOnce ends the preview
  // without a celebration.
  const bool hasPlayerAcceptedPreview =
      wasPreview && mode == Mode::Animated && newDesign && newDesign == oldDesign;
  if (hasPlayerAcceptedPreview)
    return runningTransition_ = CoroutineDirector::StartCoroutine(CelebrateAcceptedPreview(*newDesign));
  if (newDesign != oldDesign && mode != Mode::AtOnce)
    return runningTransition_ = CoroutineDirector::StartCoroutine(RunTransition(oldDesign, newDesign, mode));
  ShowOnlyCurrentDesign();
  SetupAnimation();
  return {};
}

// A stopped coroutine doesn't reach its own final ShowOnlyCurrentDesign, so this is made up for
// here. Otherwise the old design could stay visible beside the new one.
void ObjectVisuals::FinishRunningTransition() {
  if (!runningTransition_.Running()) return;
  runningTransition_.Stop();
  ShowOnlyCurrentDesign();
}

Routine ObjectVisuals::PreloadObjectPlacementIndex(int designIndex) {
  ObjectPlacement* design = DesignAt(designIndex);
  if (!design) return {};
  // Visuals that haven't been requested don't count as loaded, so without this call the wait below
  // would last until its deadline.
  design->Preload();
  return design->ContinueWhenVisualsLoaded();
}

// Takes a Ref because the object may be destroyed while the coroutine waits. The loop checks it
// again before it touches the next design.
Routine ObjectVisuals::ReloadSprites(Ref<const ObjectVisuals> self) {
  for (size_t i = 0; self && i < self->Placements.size(); ++i) co_await self->Placements[i]->ReloadTexture();
}

Routine ObjectVisuals::RunTransition(ObjectPlacement* oldDesign, ObjectPlacement* newDesign, Mode mode) {
  if (!MustHold(oldDesign || newDesign)) co_return;
  // The case without a new design comes first because the others dereference it. Previews are
  // checked before "Tween", so trying out such a design doesn't slide it in.
  if (!newDesign) {
    co_await Transitions::Vanish(*oldDesign);
  } else if (mode == Mode::Preview) {
    co_await ChangeToPreview(oldDesign, *newDesign);
  } else if (newDesign->Definition().Transition == "Tween") {
    co_await Transitions::SlideInFromOldPosition(oldDesign, *newDesign);
  } else {
    co_await Transitions::Play(oldDesign, *newDesign, TransitionBetween(oldDesign, *newDesign));
  }
  ShowOnlyCurrentDesign();
  SetupAnimation();
}

Routine ObjectVisuals::CelebrateAcceptedPreview(ObjectPlacement& design) {
  const auto* celebration = FindAnimationForChosenDesign(design);
  if (celebration) co_await Transitions::PlayEffectsOnChosenFurniture(design, *celebration);
  ShowOnlyCurrentDesign();
  SetupAnimation();
}

Routine ObjectVisuals::ChangeToPreview(ObjectPlacement* oldDesign, ObjectPlacement& newDesign) {
  // The optional lives until the end of the if statement, so the pointer to its content stays
  // valid during the wait.
  if (const auto ruinTransition = TransitionFromRuin(oldDesign, newDesign)) {
    co_await Transitions::Play(oldDesign, newDesign, &*ruinTransition);
  } else {
    co_await Transitions::CrossFade(oldDesign, newDesign, FindAnimation(kPreviewAnimation));
  }
}

// If Choice names an animation that doesn't exist, the result is null, not the transition itself.
// The preview is then accepted without effects.
const PlacementAnimationDefinition* ObjectVisuals::FindAnimationForChosenDesign(
    const ObjectPlacement& chosenDesign) const {
  const auto* transition = FindAnimation(chosenDesign.Definition().Transition);
  const bool hasOwnCelebration = transition && !transition->Choice.empty();
  return hasOwnCelebration ? FindAnimation(transition->Choice) : transition;
}

// The new design normally determines the transition, but an old design whose transition has
// IsParting takes precedence.
const PlacementAnimationDefinition* ObjectVisuals::TransitionBetween(const ObjectPlacement* oldDesign,
                                                                     const ObjectPlacement& newDesign) const {
  const auto* oldTransition = oldDesign ? FindAnimation(oldDesign->Definition().Transition) : nullptr;
  if (oldTransition && oldTransition->IsParting) return oldTransition;
  return FindAnimation(newDesign.Definition().Transition);
}

// Returns the transition that is played when the player tries out new furniture in place of the old, ruined
// furniture. Returns nullopt if a quick cross-fade is enough.
std::optional<PlacementAnimationDefinition> ObjectVisuals::TransitionFromRuin(
    const ObjectPlacement* oldDesign, const ObjectPlacement& newDesign) const {
  const auto* transition = TransitionBetween(oldDesign, newDesign);
  const bool isRuin = oldDesign && !oldDesign->Definition().Selectable;
  if (!isRuin || !transition) return std::nullopt;
  const bool isAlwaysPlayedCompletely = transition->IsGreat || transition->IsParting;
  if (isAlwaysPlayedCompletely) return *transition;
  const auto* simplerEffect = FindAnimation(kRuinPreviewAnimation);
  if (transition->EnableStencil || !simplerEffect) return std::nullopt;
  // Changes a copy, because the entry in Animations is also used for complete transitions.
  PlacementAnimationDefinition previewTransition = *transition;
  previewTransition.SpawnTemplate = simplerEffect->SpawnTemplate;
  return previewTransition;
}

// Shows the current design, and hides all others. This is done at the end of each change, so that the result
// doesn't depend on the transition.
void ObjectVisuals::ShowOnlyCurrentDesign() {
  for (const auto& design : Placements) {
    if (design != ShownDesign() && design->VisualsEnabled()) design->Disable();
  }
  if (!ShownDesign()) return;
  // Also needed if the design is already visible, because Enable resets the pose that a transition
  // may have left. It requests the visuals too, which SetOpacity demands for any opacity but 0.
  ShownDesign()->Enable();
  ShownDesign()->SetOpacity(1);
}

void ObjectVisuals::SetupAnimation() {
  if (ShownDesign()) PlayAnimation(ShownDesign()->Definition().Animation);
}

void ObjectVisuals::PlayAnimation(std::string_view animationClipId, ObjectPlacement* design) {
  if (!design) design = ShownDesign();
  const PlacementAnimationDefinition* animation = FindAnimation(animationClipId);
  if (!animation || !design) return;
  // The flag applies to the clip alone. An effect can be spawned without one.
  if (animation->AnimateCurrentKeyframePlacement) design->Play(animation->CurrentKeyframeClip);
  design->SpawnAnimationEffect(*animation);
}

const PlacementAnimationDefinition* ObjectVisuals::FindAnimation(std::string_view name) const {
  const auto found = Animations->find(name);
  return found == Animations->end() ? nullptr : &found->second;
}

// Ask before calling SetObjectPlacementIndex, because the design shown now is taken as the old
// one.
std::string ObjectVisuals::WorkAnimationBeforeChangeTo(int newDesignIndex) const {
  const ObjectPlacement* design = DesignAt(newDesignIndex);
  const auto* transition = design ? TransitionBetween(ShownDesign(), *design) : nullptr;
  return transition ? transition->Work : "";
}

// Hidden designs count too once their mesh is loaded, so the box can grow over time. Without any
// mesh it has no size and lies at the object's position. Movements of Body are ignored, so
// animations don't change the result.
Box ObjectVisuals::GetBounds() const {
  Box bounds = Box::Around(Self().WorldPosition(), Vec3(0));
  for (const auto& design : Placements) {
    const MeshRef& mesh = design->Renderer().mesh;
    if (mesh) bounds = bounds.Including(mesh->Bounds().Transformed(design->Self().ToWorld()));
  }
  return bounds;
}

}  // namespace Vantorel::Museum
