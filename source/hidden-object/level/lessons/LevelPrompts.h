#pragma once

#include "engine/canvas/RectNode.h"
#include "hidden-object/presentation/kit/Action.h"

// What the host says at the panels before and after a level. Those stay usable meanwhile.
namespace HiddenObject::LevelPrompts {

// The level's own introduction, if it has one.
void ShowLevelIntroText(Engine::RectNode& playButton);
void TogglePlayBtnArrow(bool show, Engine::RectNode& btn);

void ShowDoubleStarsButtonHelp(Engine::RectNode& doubleStarsBtn);
// Calls back when it has been said.
void ShowHomeButtonHelp(Engine::RectNode& btn, Action finishHomeBtnTutorial);
// Points at the home button when `levelsComplete` or there is no other.
void ShowLevelCompleteHelp(Engine::RectNode& btn, bool levelsComplete, Engine::RectNode* doubleStarsBtn);
void ShowLevelCompleteHomePrompt(int numStars, Engine::RectNode& homeButton);

}  // namespace HiddenObject::LevelPrompts
