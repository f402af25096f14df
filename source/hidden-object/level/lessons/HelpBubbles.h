#pragma once

#include "engine/canvas/RectNode.h"
#include "hidden-object/presentation/kit/Action.h"

// Short lessons on one thing of the level or of its start panel.
namespace HiddenObject::HelpBubbles {

enum class HelpType {
  TIME_DISPLAY,
  BONUS_BAR,
  MAX_BONUS,
  WATCH_AD,
  ENERGY_HUD,
  BUY_BOOSTER,
  WATCH_AD_MAX_BONUS,
  MAX_BOONUS_ZOOM,
  ENERGY_HUD_DEBUG
};
ENUM_NAMES(HelpType, TIME_DISPLAY, BONUS_BAR, MAX_BONUS, WATCH_AD, ENERGY_HUD, BUY_BOOSTER,
           WATCH_AD_MAX_BONUS, MAX_BOONUS_ZOOM, ENERGY_HUD_DEBUG)

struct Help {
  HelpType type;
  Engine::Ref<Engine::RectNode> helpItem;
  Action onTutHelpClosed;
  Engine::Ref<Engine::RectNode> helpItem2;
};

void ShowHelp(const Help& help);
// The player has done what the help of that type asks for; nothing happens unless it is showing.
void Obeyed(HelpType type);
// Goes on from the help on double rewards.
void WatchAdMaxBonus(Engine::RectNode& helpItem, Engine::RectNode& helpItem2);

}  // namespace HiddenObject::HelpBubbles
