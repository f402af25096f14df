#pragma once

namespace App {

// Registers the components of the gallery, so that templates can contain them.
void RegisterGalleryComponents();

}  // namespace App
