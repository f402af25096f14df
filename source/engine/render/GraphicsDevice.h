#pragma once

#include <string>

namespace Engine {

// Limits and features that differ between OpenGL ES 3 drivers.
struct GraphicsDevice {
  // Reads the values from the driver, which needs an open window.
  static GraphicsDevice Query();

  // Returns whether the driver draws with the CPU instead of a graphics card.
  bool IsSoftware() const;

  std::string name, vendor, version;
  int level = 0;  // 31 for version 3.1
  int maxTextureSize = 0, maxCubemapSize = 0, renderTargets = 0, samples = 0;
  int maxComputeGroupSize = 0, randomWriteTargets = 0;  // 0 before version 3.1
  int memoryMegabytes = 0;                              // 0 if unknown
  bool sparseTextures = false, autoResolve = false;
};

}  // namespace Engine
