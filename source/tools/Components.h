#pragma once

namespace Tools {

void RegisterToolComponents();
// Makes the tools reachable from the game, once its residents exist.
void OfferTools();

}  // namespace Tools
