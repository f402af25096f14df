#pragma once

#include <unordered_map>

#include "engine/render/MeshList.h"
#include "engine/render/SmoothingTarget.h"
#include "engine/render/TriangleBuffers.h"

namespace Engine {

// The renderer's hand for what lies in space: plays mesh lists into a target that has depth and stencil.
class MeshPainter {
 public:
  explicit MeshPainter(bool isSoftware);
  ~MeshPainter();
  MeshPainter(const MeshPainter&) = delete;
  MeshPainter& operator=(const MeshPainter&) = delete;

  // Clears the target first. `crop` moves what the list's view sees, -1..1, to its place in the target.
  void Play(const MeshList& list, const Mat4& crop, int width, int height, bool maySmooth);

 private:
  struct Shader;
  static constexpr size_t kSwitchCount = 8;

  void PlayCalls(const MeshList& list, const Mat4& crop, const Lighting& lighting);
  const Shader& ShaderFor(const std::string& name, unsigned switches);
  // False when its shader does not work.
  bool Prepare(const MeshList& list, const MeshList::Call& call, const Mat4& toView,
               const Lighting& lighting);
  int CopyToRead(const MeshList& list, const MeshList::Call& call, size_t picture) const;
  static void BindTexture(unsigned place, const Texture* texture, int copy, unsigned sampler);

  const bool isSoftware_;
  int largestView_ = 0;
  glm::mat4x2 toPixels_{1};  // from space
  // For each name, one for each combination of switches.
  std::unordered_map<std::string, std::array<std::unique_ptr<Shader>, 1 << kSwitchCount>> shaders_;
  SmoothingTarget smoothing_;
  TriangleBuffers buffers_;
  unsigned repeating_ = 0, clamping_ = 0;
};

}  // namespace Engine
