#include "museum/scripting/furniture/FurnitureChangeManager.h"

#include "engine/canvas/Canvases.h"
#include "engine/input/Input.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/MetagameState.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "museum/scripting/Screens.h"
#include "museum/scripting/Stagecraft.h"
#include "museum/scripting/chatter/ChatterChecker.h"
#include "museum/scripting/furniture/PlacementChoice.h"
#include "museum/scripting/furniture/Upgradable.h"
#include "museum/world/rooms/FloorAnimationDirector.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Stagecraft;
using namespace Zelbrook::Vtui;
using RenovationGame::RenovationGameApi;
using Zelbrook::Utils::CoroutineDirector;

namespace {

constexpr double kSecondsUntilCountdown = 0.2, kSecondsOfAPress = 1;
constexpr float kMostDriftSquared = 0.0003f;

// Nobody walks in front of the furniture, or talks, while the player chooses.
class Hush {
 public:
  Hush() { ChatterChecker::Current()->EndAllChatters(/*isCut=*/false); }
  ~Hush() {
    if (auto* chatter = ChatterChecker::Current()) chatter->ResumeChatters();
  }
};

Routine PlacementChoicesCheck(Upgradable upgradable) {
  PlacementChoice choice = PlacementChoice::ByThePlayer(upgradable.Objects(), upgradable.groupId);
  const auto& delays = FloorAnimationDirector::ObjectGroupDelaysDict();
  const auto delay = upgradable.groupId ? delays.find(*upgradable.groupId) : delays.end();
  if (delay != delays.end()) choice.objectAnimationDelay = delay->second;
  co_await PlacementChoice::Offer(choice);
}

std::vector<ObjectDefinition> ObjectsWithReward(ModelId modelId) {
  std::vector models{modelId};
  if (const auto* group = MetagameSettings::Current().FurnitureRewardGroups().TryGetGroup(modelId))
    models.insert(models.end(), group->attachedModelIds.begin(), group->attachedModelIds.end());

  std::vector<ObjectDefinition> objects;
  for (const ModelId model : models) {
    for (const auto& [object, look] : RenoDatabase::GetPlacementsUsingModel(model)) {
      if (std::ranges::find(objects, object->ObjectId, &ObjectDefinition::ObjectId) == objects.end())
        objects.push_back(*object);
    }
  }
  return objects;
}

Routine OfferReward(ModelId modelId) {
  const Turn choice(Asker::Choice);
  const Hush hush;
  co_await PlacementChoice::Offer(PlacementChoice::ByThePlayer(ObjectsWithReward(modelId)));
}

}  // namespace

void FurnitureChangeManager::OnStart() {
  RenovationGameApi::Metagame().GotoRewardFurnitureRequested = [self = Ref(*this)](ModelId modelId) {
    return self && self->GotoUnlockedReward(modelId);
  };
}

void FurnitureChangeManager::OnFrame() {
  if (!Turns::Current().IsFree()) return GiveUpPress();
  HandleTapInput();
  CheckRewardGotoQueue();
}

void FurnitureChangeManager::HandleTapInput() {
  const World& world = Self().GetWorld();
  const auto& input = world.Get<Input>();
  const Pointer& pointer = input.Primary();
  const Vec2 place = pointer.position / world.Get<Canvases>().ScreenSize();
  if (std::ranges::count_if(input.Pointers(), &Pointer::isDown) != 1) {  // two of them zoom
    GiveUpPress();
  } else if (pointer.wentDown) {
    if (!world.Get<Canvases>().TopmostAt(pointer.position)) BeginPress(place);
  } else if (press_) {
    HoldPress(place);
  }
}

void FurnitureChangeManager::BeginPress(Vec2 place) {
  if (!Upgradable::Along(RayThrough(place), *SequenceExecutor->BuildingManager).empty())
    press_ = {place, GameClock().realNow};
}

void FurnitureChangeManager::HoldPress(Vec2 place) {
  const Vec2 start = press_->place, drift = place - start;
  const double elapsed = GameClock().realNow - press_->since;
  if (glm::dot(drift, drift) > kMostDriftSquared) {
    GiveUpPress();
  } else if (elapsed >= kSecondsOfAPress) {
    EndPress();
    choosing_ = CoroutineDirector::StartCoroutine(CheckTappedPlacements(*this, RayThrough(start)));
  } else if (elapsed >= kSecondsUntilCountdown) {
    if (!std::exchange(press_->isCounting, true) && UpgradeSound) UpgradeSound->Play();
    const auto countdown = std::make_shared<UpgradeCountdownIntent>();
    countdown->ViewportPosition = start;
    countdown->Progress = static_cast<float>(elapsed / kSecondsOfAPress);
    Screens::Open(CountdownElement, countdown);
  }
}

void FurnitureChangeManager::EndPress() {
  press_.reset();
  Screens::Close(CountdownElement);
}

void FurnitureChangeManager::GiveUpPress() {
  if (!press_) return;
  EndPress();
  if (UpgradeSound) UpgradeSound->Stop();
}

Ray FurnitureChangeManager::RayThrough(Vec2 place) const {
  return SequenceExecutor->CameraMovement->Cam->ViewportRay(place);
}

Routine FurnitureChangeManager::CheckTappedPlacements(Ref<FurnitureChangeManager> self, Ray ray) {
  const Turn choice(Asker::Choice);
  const Hush hush;
  const std::vector candidates = Upgradable::Along(ray, *Executor().BuildingManager);
  int meant = candidates.size() == 1 ? 0 : ObjectChoiceDialogIntent::kCancelled;
  if (candidates.size() > 1) {
    const auto question = std::make_shared<ObjectChoiceDialogIntent>();
    question->UpgradeChoices = Upgradable::Offer(candidates, Shared<Random>());
    question->AllowCancel = true;
    TheCamera().SetPosition(ray.origin, false);
    co_await Screens::OpenAndWait(self->ObjectChoiceElement, question, question->Result);
    if (!question->Result->Waiting()) meant = question->Result->Result();
  }
  if (meant >= 0) co_await PlacementChoicesCheck(candidates.at(meant));
}

bool FurnitureChangeManager::GotoUnlockedReward(ModelId modelId) {
  if (!Progression::CheckRewardPlacementModelUnlocked(modelId)) return false;
  if (std::ranges::find(gotoRewardQueue_, modelId) == gotoRewardQueue_.end())
    gotoRewardQueue_.push_back(modelId);
  return true;
}

// A model stays in the queue until it has been shown, so that asking again meanwhile adds nothing.
void FurnitureChangeManager::CheckRewardGotoQueue() {
  if (gotoRewardQueue_.empty() || choosing_.Running()) return;
  choosing_ = CoroutineDirector::StartCoroutine(GotoRewardPlacement(*this));
}

// Should the offer fail, that ends the inner routine alone, and the model isn't offered again.
Routine FurnitureChangeManager::GotoRewardPlacement(Ref<FurnitureChangeManager> self) {
  co_await OfferReward(self->gotoRewardQueue_.front());
  if (self) self->gotoRewardQueue_.pop_front();
}

}  // namespace Vantorel::Museum
