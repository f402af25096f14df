#pragma once

namespace Vantorel::Museum {

// Connects the museum's currencies, save, progress reset and player account to RenovationGameApi, through
// which the museum and the hidden-object game call each other. Also fills in the AssetSettings. This is
// called once, before the hidden-object game is loaded.
void InitializeMuseumData();

}  // namespace Vantorel::Museum
