/*
 * Turns a long press on furniture, a wall or a floor, or a request for a won reward, into a dialog
 * in which the player chooses a design. While the player is free, each frame follows the press in
 * press_ from BeginLongPress through UpdateLongPress until it is cancelled or has lasted long
 * enough. Requested rewards wait in gotoRewardQueue_ until CheckRewardGotoQueue can offer them.
 * Both ways start a coroutine that is kept in choosing_, and no reward is offered while that
 * coroutine still runs.
 */
#include "museum/scripting/furniture/FurnitureChangeManager.h"

#include "engine/canvas/Canvases.h"
#include "engine/input/Input.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/MetagameState.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "museum/scripting/Screens.h"
#include "museum/scripting/ScriptContext.h"
#include "museum/scripting/chatter/ChatterChecker.h"
#include "museum/scripting/furniture/DesignChoice.h"
#include "museum/scripting/furniture/UpgradableObject.h"
#include "museum/world/rooms/FloorAnimationDirector.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace ScriptContext;
using namespace Zelbrook::Vtui;
using RenovationGame::RenovationGameApi;
using Zelbrook::Utils::CoroutineDirector;

namespace {

// The countdown appears after 0.2 s, so a shorter tap shows nothing, and the choice opens after 1
// s. The displayed progress therefore begins at about 0.2 and not at 0.
constexpr double kSecondsUntilCountdown = 0.2, kLongPressSeconds = 1;
// The square of the allowed distance in viewport units, which is about 0.017. A movement of (0.01,
// 0.01) gives 0.0002 and is allowed, but (0.02, 0) gives 0.0004 and ends the press.
constexpr float kMaxMovementSquared = 0.0003f;

// Stops the characters' chatter while the player chooses, so that nobody talks or walks in front of the
// furniture.
class ChatterPause {
 public:
  ChatterPause() { ChatterChecker::Current()->EndAllChatters(/*removesLargeToolsFromHands=*/false); }
  ~ChatterPause() {
    // The pause lives in a coroutine that can last many frames, so the checker may be gone by the
    // time the pause ends.
    if (auto* chatter = ChatterChecker::Current()) chatter->ResumeChatters();
  }
};

Routine PlacementChoicesCheck(UpgradableObject upgradable) {
  DesignChoice choice = DesignChoice::RequestedByPlayer(upgradable.Objects(), upgradable.groupId);
  const auto& delays = FloorAnimationDirector::ObjectGroupDelaysDict();
  const auto delay = upgradable.groupId ? delays.find(*upgradable.groupId) : delays.end();
  // An object without a group, or a group without an entry in the dictionary, keeps the delay that
  // the choice already has.
  if (delay != delays.end()) choice.objectAnimationDelay = delay->second;
  co_await DesignChoice::Offer(choice);
}

// Returns the arguments for the dialog that asks the player which of several objects to change.
std::shared_ptr<ObjectChoiceDialogIntent> MakeObjectQuestion(const std::vector<UpgradableObject>& objects) {
  auto question = std::make_shared<ObjectChoiceDialogIntent>();
  question->UpgradeChoices = UpgradableObject::MakeDialogEntries(objects, Shared<Random>());
  question->AllowCancel = true;
  return question;
}

// Returns the index of the chosen object, or nullopt if the dialog was closed without a choice.
std::optional<size_t> ChosenObjectIndex(const ObjectChoiceDialogIntent& closedDialog) {
  const bool wasClosedWithoutAnswer = closedDialog.Result->Waiting();
  if (wasClosedWithoutAnswer || closedDialog.Result->Result() < 0) return std::nullopt;
  // The answer is the PlacementIndex of the entry, which MakeDialogEntries sets to the position in
  // the full list of objects, not in the dialog. If the dialog shows objects 0, 2 and 4 of five,
  // choosing the last entry returns 4.
  return closedDialog.Result->Result();
}

// Returns the rewarded model and the models that are unlocked together with it.
std::vector<ModelId> ModelsInReward(ModelId rewardId) {
  std::vector models{rewardId};
  if (const auto* group = MetagameSettings::Current().FurnitureRewardGroups().TryGetGroup(rewardId))
    models.insert(models.end(), group->attachedModelIds.begin(), group->attachedModelIds.end());
  return models;
}

std::vector<ObjectDefinition> FindObjectsThatCanUseReward(ModelId rewardId) {
  std::vector<ObjectDefinition> objects;
  for (const ModelId model : ModelsInReward(rewardId)) {
    for (const auto& [object, design] : RenoDatabase::GetPlacementsUsingModel(model)) {
      // An object that has designs with two of the models would otherwise be in the list twice.
      if (std::ranges::find(objects, object->ObjectId, &ObjectDefinition::ObjectId) == objects.end())
        objects.push_back(*object);
    }
  }
  return objects;
}

Routine LetPlayerChooseObject(UiElementRef dialog, std::vector<UpgradableObject> pressedObjects) {
  const auto question = MakeObjectQuestion(pressedObjects);
  co_await Screens::OpenAndWait(dialog, question, question->Result);
  if (const auto chosenIndex = ChosenObjectIndex(*question))
    co_await PlacementChoicesCheck(pressedObjects.at(*chosenIndex));
}

Routine OfferReward(ModelId modelId) {
  const ScopedActivity furnitureChoice(PlayerActivity::Choice);
  const ChatterPause chatterPause;
  co_await DesignChoice::Offer(DesignChoice::RequestedByPlayer(FindObjectsThatCanUseReward(modelId)));
}

}  // namespace

void FurnitureChangeManager::OnStart() {
  // This function can be called after the component is gone. The Ref then tests false, and the
  // caller gets the same answer as for a locked model.
  RenovationGameApi::Metagame().GotoRewardFurnitureRequested = [self = Ref(*this)](ModelId modelId) {
    return self && self->GotoUnlockedReward(modelId);
  };
}

void FurnitureChangeManager::OnFrame() {
  if (!PlayerActivityStack::Current().IsPlayerFree()) return CancelLongPress();
  // The press is handled first. If it starts a choice, CheckRewardGotoQueue finds choosing_
  // running and leaves the reward in the queue.
  HandleTapInput();
  CheckRewardGotoQueue();
}

void FurnitureChangeManager::HandleTapInput() {
  const World& world = Self().GetWorld();
  const auto& input = world.Get<Input>();
  const Pointer& finger = input.Primary();
  const Vec2 position = finger.position / world.Get<Canvases>().ScreenSize();
  // A count of zero also covers a finger that was lifted too early, so a release needs no code of
  // its own.
  const auto fingersDown = std::ranges::count_if(input.Pointers(), &Pointer::isDown);
  if (fingersDown != 1) return CancelLongPress();  // two fingers zoom the camera
  if (press_ && !finger.wentDown) return UpdateLongPress(position);
  const bool isUserInterfacePressed = finger.wentDown && world.Get<Canvases>().TopmostAt(finger.position);
  // A press can begin only in the frame in which the finger goes down. A finger that slides from a
  // button onto furniture starts nothing.
  if (finger.wentDown && !isUserInterfacePressed) BeginLongPress(position);
}

void FurnitureChangeManager::BeginLongPress(Vec2 position) {
  if (!UpgradableObject::FindAlong(RayThrough(position), *SequenceExecutor->BuildingManager).empty())
    press_ = {position, GameClock().realNow};
}

void FurnitureChangeManager::UpdateLongPress(Vec2 position) {
  // The movement is measured from the start of the press and not from the last frame, so slow
  // drifting adds up too.
  const Vec2 movement = position - press_->position;
  const double elapsed = GameClock().realNow - press_->since;
  const bool hasMoved = glm::dot(movement, movement) > kMaxMovementSquared;
  if (hasMoved) return CancelLongPress();
  if (elapsed >= kLongPressSeconds) return LetPlayerChangePressedFurniture();
  if (elapsed >= kSecondsUntilCountdown)
    ShowLongPressCountdown(static_cast<float>(elapsed / kLongPressSeconds));
}

void FurnitureChangeManager::LetPlayerChangePressedFurniture() {
  // EndLongPress resets press_, so the position must be copied before. Unlike CancelLongPress, it
  // doesn't stop the sound.
  const Vec2 position = press_->position;
  EndLongPress();
  choosing_ = CoroutineDirector::StartCoroutine(CheckTappedPlacements(*this, RayThrough(position)));
}

void FurnitureChangeManager::ShowLongPressCountdown(float progress) {
  // std::exchange returns the old value, so the sound starts only at the first call for each
  // press.
  const bool countdownBegins = !std::exchange(press_->isCounting, true);
  if (countdownBegins && UpgradeSound) UpgradeSound->Play();
  const auto countdown = std::make_shared<UpgradeCountdownIntent>();
  countdown->ViewportPosition = press_->position;
  countdown->Progress = progress;
  Screens::Open(CountdownElement, countdown);
}

void FurnitureChangeManager::EndLongPress() {
  press_.reset();
  Screens::Close(CountdownElement);
}

void FurnitureChangeManager::CancelLongPress() {
  // This is also called in frames without a press. Going on would then stop the sound of a press
  // that has just succeeded.
  if (!press_) return;
  EndLongPress();
  if (UpgradeSound) UpgradeSound->Stop();
}

Ray FurnitureChangeManager::RayThrough(Vec2 position) const {
  return SequenceExecutor->CameraMovement->Cam->ViewportRay(position);
}

// The parameters are passed by value because the coroutine can outlive the statement that starts
// it, and with it the temporary ray.
Routine FurnitureChangeManager::CheckTappedPlacements(Ref<FurnitureChangeManager> self, Ray ray) {
  const ScopedActivity keepsOtherWindowsClosed(PlayerActivity::Choice);
  const ChatterPause chatterPause;
  const std::vector pressedObjects = UpgradableObject::FindAlong(ray, *Executor().BuildingManager);
  if (pressedObjects.size() == 1) co_await PlacementChoicesCheck(pressedObjects.front());
  // Ends the coroutine after the choice for a single object, and also if the ray no longer hits
  // anything that can be changed.
  if (pressedObjects.size() <= 1) co_return;
  const Vec3 cameraPositionAbovePress = ray.origin;
  CameraMovement().SetPosition(cameraPositionAbovePress, /*instant=*/false);
  co_await LetPlayerChooseObject(self->ObjectChoiceElement, pressedObjects);
}

bool FurnitureChangeManager::GotoUnlockedReward(ModelId modelId) {
  if (!Progression::CheckRewardPlacementModelUnlocked(modelId)) return false;
  if (std::ranges::find(gotoRewardQueue_, modelId) == gotoRewardQueue_.end())
    gotoRewardQueue_.push_back(modelId);
  // A model that is already waiting in the queue counts as accepted too.
  return true;
}

// Offers the player the first furniture model in the queue, unless the player is still choosing. The model
// stays in the queue until the player has answered, so that GotoUnlockedReward doesn't add it a second time.
void FurnitureChangeManager::CheckRewardGotoQueue() {
  if (gotoRewardQueue_.empty() || choosing_.Running()) return;
  choosing_ = CoroutineDirector::StartCoroutine(GotoRewardPlacement(*this));
}

// The offered furniture model is removed from the queue even if OfferReward throws an exception, because the
// exception ends only the inner coroutine.
Routine FurnitureChangeManager::GotoRewardPlacement(Ref<FurnitureChangeManager> self) {
  co_await OfferReward(self->gotoRewardQueue_.front());
  // The choice can outlast the component, hence the check. New models are added only at the end of
  // the queue, so the first one is still the one that was offered.
  if (self) self->gotoRewardQueue_.pop_front();
}

}  // namespace Vantorel::Museum
