#include "museum/world/characters/orders/MoveOrders.h"

#include "engine/base/MustHold.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/orders/Seats.h"
#include "museum/world/characters/pose/Footwork.h"

namespace Vantorel::Museum {

using namespace Engine;

CharacterUntilNewOrder::CharacterUntilNewOrder(CharacterInstance& character)
    : character_(character), number_(character.Movement.currentNumber_) {}

CharacterUntilNewOrder::operator bool() const {
  return character_ && character_->Movement.currentNumber_ == number_;
}

CharacterInstance& CharacterUntilNewOrder::operator*() const {
  MustHold(static_cast<bool>(*this));
  return *character_;
}

CharacterUntilNewOrder MoveOrders::Begin() {
  ++currentNumber_;
  ForgetHomeAndLookTarget();
  return CharacterUntilNewOrder(owner_);
}

void MoveOrders::Halt() {
  ++currentNumber_;
  owner_.Locomotion->StopWalking();
}

void MoveOrders::ForgetHomeAndLookTarget() {
  home.reset();
  lookTarget.reset();
}

Routine MoveOrders::PrepareForWalk(CharacterUntilNewOrder order, float floorHeight) {
  if (order->Animation->IsSitting() && order->Self().Get<Footwork>()) Seats::MoveOffSeat(*order, floorHeight);
  co_await order->Animation->WaitForWalkable();
  if (!order || !order->PropManager->IsSwitchingProps()) co_return;
  order->TurnPartlyToCamera();
  co_await Until([&] { return !order || !order->PropManager->IsSwitchingProps(); });
}

}  // namespace Vantorel::Museum
