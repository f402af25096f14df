#include "museum/world/characters/orders/Exits.h"

#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum::Exits {

using namespace Engine;
using Zelbrook::Utils::CoroutineDirector;

namespace {

constexpr float kFadeSeconds = CharacterLook::kFadeSeconds;

Routine Leave(MoveOrder self, std::vector<Vec3> exits) {
  constexpr double kSecondsToPan = 2;  // wait at an exit: the camera may move away from the character
  constexpr float kSpeed = 1.3f, kExtraSeconds = 4;
  const auto isSeen = [&] { return CharacterInstance::IsInPicture(self->Self().WorldPosition()); };
  for (const Vec3 exit : exits) {
    const auto way = self && isSeen() ? self->GetWalkPath(exit) : std::nullopt;
    if (!way) continue;
    self->BeginWalk(*way, kSpeed, self->Locomotion->EstimatePathWalkTime(kSpeed, *way) + kExtraSeconds);
    co_await Until([&] { return !self || !isSeen() || self->Locomotion->Idle(); });
    const double panned = GameClock().now + kSecondsToPan;
    co_await Until([&] { return !self || !isSeen() || !GameClock().IsBefore(panned); });
  }
  if (!self) co_return;
  self->Locomotion->CancelWalk(true);
  self->ToggleHide(isSeen() && !exits.empty() ? kFadeSeconds : 0);
}

Routine Return(MoveOrder self, Vec3 home, float wait) {
  constexpr float kLongestReturn = 4;
  self->Movement.BeginWalk();
  co_await NextFrame{};  // until StepIn has reserved a place for every character
  co_await Seconds{wait};
  if (!self) co_return;
  CharacterInstance& her = *self;  // WalkTo begins a new move order, which ends `self`
  Routine walk = her.WalkTo(home, 1, kLongestReturn, 1, 1);
  her.Movement.home = home;
  co_await std::move(walk);
}

}  // namespace

void LeavePicture(CharacterInstance& character, const std::vector<Vec3>& exits) {
  if (character.IsToggledHidden()) return;
  const Vec3 home = character.Home();  // the character may still be returning there after an earlier scene
  character.Halt();
  CoroutineDirector::StartCoroutine(Leave(character.Movement.Begin(), exits));
  character.Movement.home = home;
}

void ReturnToPicture(CharacterInstance& character, Vec3 entrance, float wait) {
  const Vec3 here = character.Self().WorldPosition();
  const auto& left = character.Movement.home;
  const Vec3 home =
      left ? character.Locomotion->FindFreePlace(*left, CharacterLocomotion::kStandingSpacing) : here;
  const bool isHidden = character.IsToggledHidden();
  if (left && !isHidden && character.IsVeryCloseTo(home)) {  // the character hasn't left yet
    character.Halt();
    character.Movement.home.reset();
  }
  if (!left) return character.ToggleShow(CharacterInstance::IsInPicture(here) ? kFadeSeconds : 0);
  const Vec3 start = isHidden && CharacterInstance::IsInPicture(here) ? entrance : here;
  const bool isHomeSeen = CharacterInstance::IsInPicture(home),
             hasWay = isHomeSeen && CharacterInstance::GetWalkPath(home, start);
  character.ToggleShow(hasWay || !isHomeSeen ? 0 : kFadeSeconds);
  character.PlaceAt(hasWay ? start : home, false);
  if (!hasWay) return;
  CharacterPropManager& props = *character.PropManager;
  if (!props.ComesFor.empty()) props.SpawnProp(props.ComesFor);
  CoroutineDirector::StartCoroutine(Return(character.Movement.Begin(), home, wait));
  character.Movement.home = home;  // still needed if the next scene stops the character on its way
  character.Locomotion->ReservePlace(home);
}

}  // namespace Vantorel::Museum::Exits
