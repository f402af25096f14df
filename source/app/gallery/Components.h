#pragma once

namespace App {

// Registers the components of the gallery, which demonstrates the user interface and the engine, so that
// scene templates can contain them.
void RegisterWidgetGalleryComponents();

}  // namespace App
