#pragma once

namespace App {

// Makes the gallery's components known to templates.
void RegisterGalleryComponents();

}  // namespace App
