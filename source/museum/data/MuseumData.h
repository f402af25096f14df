#pragma once

namespace Vantorel::Museum {

// Joins the museum's data to the bridge (the currencies, the save with its Commit, the reset, the cloud) and
// fills in the AssetSettings. The museum's root calls it once, before the hidden-object half is loaded.
void StartMuseumData();

}  // namespace Vantorel::Museum
