#pragma once

#include "engine/base/Maths.h"

// Tells which parts of the screen are not covered by dialogues, buttons and other displays, so that the
// camera can place characters and furniture there. Positions are measured from the middle of the screen, in
// units of half its height.
namespace ContentBuilder::Story {

// Parts of the user interface that cover a part of the 3D view. Dialogue: a spoken line with the portraits of
// the speakers. FurnitureMenu: the list from which the player chooses the design of a piece of furniture.
// Buttons: everything that is visible between two tasks, such as balances, buttons and notices of new tasks.
enum class UiOverlay { Dialogue, FurnitureMenu, Buttons };

// Aspect ratio (width divided by height) of the narrowest screen and of the most common ones.
inline constexpr float kNarrowestAspect = 4 / 3.f, kUsualAspect = 16 / 9.f;
// The displays of coins and other balances are above this height. They are hidden during a dialogue or a
// choice of furniture, but appear again as soon as it has ended, so their space counts as covered.
inline constexpr float kTopOfUncoveredArea = 0.87f;

// Returns the height on the screen below which everything counts as covered by this overlay.
float TopEdgeOfOverlay(UiOverlay overlay);
// Returns whether the overlay leaves this position visible on a screen with the given aspect ratio. Returns
// false for positions outside the screen.
bool IsUncovered(Engine::Vec2 screenPosition, UiOverlay overlay, float aspect = kUsualAspect);

}  // namespace ContentBuilder::Story
