#pragma once

namespace Tools {

// Adds the game's levels and art sets to the designers' level database if it contains no levels. Changes only
// the local stand-in for this database, not a real one.
void FillEmptyLocalLevelDatabase();

}  // namespace Tools
