#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "engine/render/DrawList.h"
#include "engine/render/Material.h"
#include "engine/render/Picture.h"
#include "engine/render/TriangleBuffers.h"

namespace Engine {

class MeshPainter;
class Texture;
struct Lighting;
struct MeshMaterial;

// Draws draw lists, and the world behind them, with OpenGL ES 3. Exists while there is a window, seen or
// unseen.
class Renderer {
 public:
  Renderer();
  ~Renderer();
  Renderer(const Renderer&) = delete;
  Renderer& operator=(const Renderer&) = delete;

  // The one there is; none without a window.
  static Renderer* Current();
  static bool IsReady() { return Current() != nullptr; }

  // Without a graphics card smooth edges take longer than a frame has, so there only pictures get them.
  enum class Purpose { Frame, Picture };

  void Draw(const DrawList& list, int screenWidth, int screenHeight, Purpose purpose = Purpose::Frame);
  // The same into a texture: an area of the list's screen, at any size. On a transparent background the
  // colours come out premultiplied.
  std::shared_ptr<Texture> DrawToTexture(const DrawList& list, const Rect& area, int width, int height,
                                         const Color& background, Purpose purpose = Purpose::Frame);
  // Builds the shader that frames of that light will need for it, which takes longer than a frame has. Call
  // it before a frame is drawn.
  void GetReadyFor(const MeshMaterial& material, const Lighting& lighting);
  // What is on the screen now.
  Picture ReadScreen(int width, int height) const;
  // What a texture of four channels holds.
  Picture ReadTexture(const Texture& texture) const;

  // Calls of the last Draw.
  size_t CallCount() const { return callCount_; }

 private:
  struct Shader;
  // Where a part of a draw list goes: from its pixels to those of the target.
  struct View {
    Vec2 scale, offset;
    int width, height;
    bool maySmooth = true;

    Rect Place(const Rect& area) const;
  };

  const Shader& ShaderFor(const std::string& name, unsigned pixelSteps);
  void ReserveIndices(size_t quads);
  void PlayBackground(const DrawList& list, const View& view, const Color& background);
  void Play(const DrawList& list, const View& view, const Color& background);
  void Prepare(const DrawList::Look& look, const View& view);

  // For each name, one for each combination of pixel steps.
  std::unordered_map<std::string, std::array<std::unique_ptr<Shader>, 16>> shaders_;
  const bool isSoftware_;
  std::unique_ptr<MeshPainter> meshes_;
  TriangleBuffers buffers_;
  size_t indexedQuads_ = 0, callCount_ = 0;
};

}  // namespace Engine
