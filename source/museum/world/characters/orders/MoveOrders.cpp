#include "museum/world/characters/orders/MoveOrders.h"

#include "engine/base/MustHold.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/orders/Seats.h"
#include "museum/world/characters/pose/Footwork.h"

namespace Vantorel::Museum {

using namespace Engine;

CharacterPtrUntilNextOrder::CharacterPtrUntilNextOrder(CharacterInstance& character)
    : character_(character), orderNumber_(character.Movement.currentNumber_) {}

CharacterPtrUntilNextOrder::operator bool() const {
  return character_ && character_->Movement.currentNumber_ == orderNumber_;
}

CharacterInstance& CharacterPtrUntilNextOrder::operator*() const {
  MustHold(static_cast<bool>(*this));
  return *character_;
}

CharacterPtrUntilNextOrder MoveOrders::StartNewOrder() {
  ++currentNumber_;
  ClearReturnPositionAndLookTarget();
  return CharacterPtrUntilNextOrder(owner_);
}

void MoveOrders::Halt() {
  ++currentNumber_;
  owner_.Locomotion->StopWalking();
}

void MoveOrders::ClearReturnPositionAndLookTarget() {
  returnPosition.reset();
  lookTarget.reset();
}

Routine MoveOrders::PrepareForWalk(CharacterPtrUntilNextOrder character, float floorHeight) {
  if (character->Animation->IsSitting() && character->Self().Get<Footwork>())
    Seats::StartMovingToFloorInFrontOfSeat(*character, floorHeight);
  co_await character->Animation->WaitForWalkable();
  if (!character || !character->PropManager->IsSwitchingProps()) co_return;
  character->TurnPartlyToCamera();
  co_await Until([&] { return !character || !character->PropManager->IsSwitchingProps(); });
}

}  // namespace Vantorel::Museum
