#include "museum/world/characters/orders/MoveOrders.h"

#include "engine/base/MustHold.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/orders/Seats.h"
#include "museum/world/characters/pose/Footwork.h"

namespace Vantorel::Museum {

using namespace Engine;

MoveOrder::MoveOrder(CharacterInstance& character)
    : character_(character), number_(character.Movement.latest_) {}

MoveOrder::operator bool() const {
  return character_ && character_->Movement.latest_ == number_;
}

CharacterInstance& MoveOrder::operator*() const {
  MustHold(static_cast<bool>(*this));
  return *character_;
}

MoveOrder MoveOrders::Begin() {
  ++latest_;
  ClearTargets();
  return MoveOrder(her_);
}

void MoveOrders::Halt() {
  ++latest_;
  her_.Locomotion->CancelWalk(true);
}

void MoveOrders::ClearTargets() {
  home.reset();
  lookTarget.reset();
}

Routine MoveOrders::PrepareForWalk(MoveOrder errand, float floor) {
  if (errand->Animation->IsSitting() && errand->Self().Get<Footwork>()) Seats::Leave(*errand, floor);
  co_await errand->Animation->WaitForWalkable();
  if (!errand || !errand->PropManager->IsSwitchingProps()) co_return;
  errand->TurnPartlyToCamera();
  co_await Until([&] { return !errand || !errand->PropManager->IsSwitchingProps(); });
}

}  // namespace Vantorel::Museum
