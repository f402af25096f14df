/*
 * Fills in the copied energy display once at the start, then fits it to the real one in every late
 * frame.
 */
#include "hidden-object/level/tutorials/FakeEnergyHUDButton.h"

#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/player/EnergyManager.h"
#include "hidden-object/economy/hud/HUDManager.h"

namespace HiddenObject {

using namespace Engine;

void FakeEnergyHUDButton::OnStart() {
  const int balance = metagame::Api::GetEnergy(), full = std::max(EnergyManager::Instance().maxEnergy, 1);
  // Energy above the maximum, such as 7/5, still gives a full bar.
  const float fraction = std::min(static_cast<float>(balance) / static_cast<float>(full), 1.f);
  perc_txt->SetText(fmt::format("{}/{}", balance, full));
  // With 2/5, the clipping is 0.6 of the width.
  progressBarMask->SetClipping(Vec4(0, 0, (1 - fraction) * progressBarMask->Size().x, 0));
}

void FakeEnergyHUDButton::OnLateFrame() {
  const Rect real = HUDManager::Instance()->energyRT->ParentRect()->ScreenRect();
  // Dividing by the parent's screen scale makes both heights equal on the screen.
  Self().SetScale(real.height / Self().Size().y / Self().ParentRect()->ToScreen().xAxis.x);
  Self().SetScreenPosition({real.x, real.Centre().y});
}

}  // namespace HiddenObject
