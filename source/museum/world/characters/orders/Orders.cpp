/*
 * Ties each errand to the value of a counter that its character's orders keep. Begin and Halt
 * raise the counter, which ends earlier errands without having to know them. GetReady therefore
 * tests its errand again after waiting.
 */
#include "museum/world/characters/orders/Orders.h"

#include "engine/base/MustHold.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/orders/Seats.h"
#include "museum/world/characters/pose/Footwork.h"

namespace Vantorel::Museum {

using namespace Engine;

// Joins the move under way instead of beginning one: made while latest_ is 4, it ends when latest_
// becomes 5.
Errand::Errand(CharacterInstance& character) : character_(character), number_(character.Told.latest_) {}

Errand::operator bool() const {
  return character_ && character_->Told.latest_ == number_;
}

CharacterInstance& Errand::operator*() const {
  MustHold(static_cast<bool>(*this));
  return *character_;
}

Errand Orders::Begin() {
  ++latest_;
  Forget();
  return Errand(her_);
}

void Orders::Halt() {
  ++latest_;
  her_.Locomotion->CancelWalk(true);
}

void Orders::Forget() {
  home.reset();
  sight.reset();
}

Routine Orders::GetReady(Errand errand, float floor) {
  if (errand->Animation->IsSitting() && errand->Self().Get<Footwork>()) Seats::Leave(*errand, floor);
  co_await errand->Animation->WaitForWalkable();
  if (!errand || !errand->PropManager->IsReaching()) co_return;
  errand->TurnHalfToUs();
  co_await Until([&] { return !errand || !errand->PropManager->IsReaching(); });
}

}  // namespace Vantorel::Museum
