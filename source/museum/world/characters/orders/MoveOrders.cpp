#include "museum/world/characters/orders/MoveOrders.h"

#include "engine/base/MustHold.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/orders/Seats.h"
#include "museum/world/characters/pose/Footwork.h"

namespace Vantorel::Museum {

using namespace Engine;

CancellableCharacterPtr::CancellableCharacterPtr(CharacterInstance& character)
    : character_(character), orderNumber_(character.Movement.currentNumber_) {}

CancellableCharacterPtr::operator bool() const {
  return character_ && character_->Movement.currentNumber_ == orderNumber_;
}

CharacterInstance& CancellableCharacterPtr::operator*() const {
  MustHold(static_cast<bool>(*this));
  return *character_;
}

CancellableCharacterPtr MoveOrders::StartNewOrder() {
  ++currentNumber_;
  ClearReturnPositionAndLookTarget();
  return CancellableCharacterPtr(owner_);
}

void MoveOrders::Halt() {
  ++currentNumber_;
  owner_.Locomotion->StopWalking();
}

void MoveOrders::ClearReturnPositionAndLookTarget() {
  returnPosition.reset();
  lookTarget.reset();
}

Routine MoveOrders::PrepareForWalk(CancellableCharacterPtr character, float floorHeight) {
  if (character->Animation->IsSitting() && character->Self().Get<Footwork>())
    Seats::StartMovingOffSeat(*character, floorHeight);
  co_await character->Animation->WaitForWalkable();
  if (!character || !character->PropManager->IsSwitchingProps()) co_return;
  character->TurnPartlyToCamera();
  co_await Until([&] { return !character || !character->PropManager->IsSwitchingProps(); });
}

}  // namespace Vantorel::Museum
