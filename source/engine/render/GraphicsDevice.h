#pragma once

#include <string>

namespace Engine {

// What the driver tells of itself, as far as that differs between those that have OpenGL ES 3.
struct GraphicsDevice {
  // Needs the window.
  static GraphicsDevice Ask();

  // Whether the processor does the drawing.
  bool IsSoftware() const;

  std::string name, vendor, version;
  int level = 0;  // 31 for version 3.1
  int maxTextureSize = 0, maxCubemapSize = 0, renderTargets = 0, samples = 0;
  int maxComputeGroupSize = 0, randomWriteTargets = 0;  // none before 3.1
  int memoryMegabytes = 0;                              // 0 when it does not tell
  bool sparseTextures = false, autoResolve = false;
};

}  // namespace Engine
