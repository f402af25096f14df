#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "engine/render/DrawList.h"
#include "engine/render/Material.h"
#include "engine/render/Picture.h"
#include "engine/render/PixelEffects.h"
#include "engine/render/TriangleBuffers.h"

namespace Engine {

class MeshPainter;
class Texture;
struct Lighting;
struct MeshMaterial;

// Draws draw lists, and the 3D scene behind them, with OpenGL ES 3. A renderer exists as long as there is a
// window, which can be invisible.
class Renderer {
 public:
  Renderer();
  ~Renderer();
  Renderer(const Renderer&) = delete;
  Renderer& operator=(const Renderer&) = delete;

  // Returns the renderer, or null if there is no window.
  static Renderer* Current();
  static bool IsReady() { return Current() != nullptr; }

  // The purpose of a drawing: a frame for the screen, or a picture that is kept. Without a graphics card,
  // smoothing the edges of meshes takes too long for a frame, so only pictures have smooth edges.
  enum class Purpose { Frame, Picture };

  void Draw(const DrawList& list, int screenWidth, int screenHeight, Purpose purpose = Purpose::Frame);
  // Draws a part of the list into a new texture. `area` is in screen pixels, and can have another size than
  // the texture. If the background is transparent, the colours of the texture are premultiplied with their
  // opacity.
  std::shared_ptr<Texture> DrawToTexture(const DrawList& list, const Rect& area, int width, int height,
                                         const Color& background, Purpose purpose = Purpose::Frame);
  // Builds the shader for a material under this lighting, so that the first frame with the material doesn't
  // have to wait for it. This can clear the screen, so call it before a frame is drawn.
  void PrepareShaderFor(const MeshMaterial& material, const Lighting& lighting);
  // Returns a picture of the current screen.
  Picture ReadScreen(int width, int height) const;
  // Returns the pixels of a texture, which must have four channels.
  Picture ReadTexture(const Texture& texture) const;

  // Returns how many draw calls the last call of Draw or DrawToTexture needed.
  size_t DrawCallCount() const { return drawCallCount_; }

 private:
  struct Shader;
  struct View;

  const Shader& ShaderFor(const std::string& name, PixelEffectTypes enabledEffects);
  void ReserveIndices(size_t quadCount);
  void DrawBackground(const DrawList& list, const View& view, const Color& background);
  void DrawInView(const DrawList& list, const View& view, const Color& background);
  void SetUpShader(const DrawList::Look& look, const View& view);
  void MakeDriverBuildShader(const MeshMaterial& material, const Lighting& lighting);

  // The transform from the pixels of a draw list to the clip space of the framebuffer, and the size of the
  // framebuffer.
  struct View {
    Vec2 scale, offset;
    int width, height;
    bool allowsHighQuality = true;

    // Converts an area from the coordinates of the draw list to pixels of the framebuffer.
    Rect ToPixels(const Rect& area) const;
  };

  // The shaders by name. There is a version for each combination of pixel effects. It is null until it is
  // first needed.
  std::unordered_map<std::string, std::array<std::unique_ptr<Shader>, 16>> shaders_;
  const bool isSoftware_;
  std::unique_ptr<MeshPainter> meshes_;
  TriangleBuffers buffers_;
  size_t indexedQuads_ = 0, drawCallCount_ = 0;
};

}  // namespace Engine
