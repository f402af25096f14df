#pragma once

namespace Vantorel::Museum {

// Connects the museum's currencies, save, progress reset and player account to the bridge (RenovationGameApi,
// through which the two halves of the game call each other). Also fills in the AssetSettings. This is called
// once, before the hidden-object half is loaded.
void InitializeMuseumData();

}  // namespace Vantorel::Museum
