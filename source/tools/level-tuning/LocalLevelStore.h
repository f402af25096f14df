#pragma once

namespace Tools {

// Adds the game's levels and art sets to the designers' level database if it contains no levels. Does so only
// if the database is the local stand-in, because nobody else fills that one.
void FillEmptyLocalLevelStore();

}  // namespace Tools
