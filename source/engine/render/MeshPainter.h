#pragma once

#include <unordered_map>

#include "engine/render/AntialiasingTarget.h"
#include "engine/render/MeshList.h"
#include "engine/render/TriangleBuffers.h"

namespace Engine {

// Draws the meshes of 3D space for the Renderer, into a framebuffer that has depth and stencil buffers.
class MeshPainter {
 public:
  explicit MeshPainter(bool isSoftwareRenderer);
  ~MeshPainter();
  MeshPainter(const MeshPainter&) = delete;
  MeshPainter& operator=(const MeshPainter&) = delete;

  // Clears the current framebuffer and draws the list. `cropTransform` is applied after the list's own
  // transform to clip space, so that a part of the view can fill the framebuffer. Without
  // `allowsHighQuality`, edges aren't smoothed, and light isn't computed per pixel.
  void Draw(const MeshList& list, const Mat4& cropTransform, int width, int height, bool allowsHighQuality);

 private:
  struct Shader;
  static constexpr size_t kMacroCount = 8;

  int ChooseViewportScaleToAvoidClipping(int framebufferWidth, int framebufferHeight) const;
  void ExecuteDrawCalls(const MeshList& list, const Mat4& cropTransform, const Lighting& lighting);
  const Shader& ShaderFor(const std::string& name, unsigned enabledMacros);
  // Sets the shader, its parameters and the textures for a call. Returns false if the shader doesn't work.
  bool SetUpCall(const MeshList& list, const MeshList::Call& call, const Mat4& toView,
                 const Lighting& lighting);
  int ChooseMipmapLevel(const MeshList& list, const MeshList::Call& call, size_t textureIndex) const;
  float TexelsPerPixel(const MeshList& list, const MeshList::Call& call, size_t textureIndex,
                       Vec2 textureSize) const;
  static void BindTexture(unsigned textureUnit, const Texture* texture, int mostDetailedMipmapLevel,
                          unsigned sampler);

  const bool isSoftwareRenderer_;
  int largestView_ = 0;
  glm::mat4x2 toPixels_{1};  // from world coordinates to pixels
  // The shaders by name. There is a version for each combination of the macros in MeshPainter.cpp. It is null
  // until it is first needed.
  std::unordered_map<std::string, std::array<std::unique_ptr<Shader>, 1 << kMacroCount>> shaders_;
  AntialiasingTarget smoothing_;
  TriangleBuffers buffers_;
  unsigned repeatingSampler_ = 0, clampingSampler_ = 0;
};

}  // namespace Engine
