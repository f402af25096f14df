/*
 * Numbers a character's movements with one counter, which each MoveOrder copies. Starting an order
 * or halting raises the counter, so older orders no longer match it and count as cancelled. A
 * routine can thus find out after a wait whether it may go on.
 */
#include "museum/world/characters/orders/MoveOrders.h"

#include "engine/base/MustHold.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/orders/Seats.h"
#include "museum/world/characters/pose/Footwork.h"

namespace Vantorel::Museum {

using namespace Engine;

MoveOrder::MoveOrder(CharacterInstance& character, int number) : character_(character), number_(number) {}

bool MoveOrder::IsCancelled() const {
  return !character_ || character_->Movement.currentNumber_ != number_;
}

CharacterInstance& MoveOrder::Character() const {
  MustHold(!IsCancelled());
  return *character_;
}

MoveOrder MoveOrders::StartNewOrder() {
  ++currentNumber_;
  ClearReturnPositionAndLookTarget();
  return CurrentOrder();
}

void MoveOrders::Halt() {
  ++currentNumber_;
  owner_.Locomotion->StopWalking();
}

void MoveOrders::ClearReturnPositionAndLookTarget() {
  returnPosition.reset();
  lookTarget.reset();
}

Routine MoveOrders::PrepareForWalk(MoveOrder order, float floorHeight) {
  // This comes before the wait, because the function requires a character who is still sitting.
  if (order.Character().Animation->IsSitting() && order.Character().Self().Get<Footwork>())
    Seats::StartMovingToFloorInFrontOfSeat(order.Character(), floorHeight);
  co_await order.Character().Animation->WaitForWalkable();
  // The order may have been cancelled during the wait. IsCancelled() is tested first, because
  // Character() must not be called then.
  if (order.IsCancelled() || !order.Character().PropManager->IsSwitchingProps()) co_return;
  order.Character().TurnPartlyToCamera();
  co_await Until([&] { return order.IsCancelled() || !order.Character().PropManager->IsSwitchingProps(); });
}

}  // namespace Vantorel::Museum
