#pragma once

namespace Tools {

// Where the designers' store is only played by the local database, nobody else fills it: this gives it the
// game's levels and their art sets, if it has no level yet.
void SeedLocalLevelStore();

}  // namespace Tools
