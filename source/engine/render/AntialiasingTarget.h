#pragma once

#include <array>

namespace Engine {

// Smooths the edges of triangles by multisampling, which stores several samples per pixel. Everything that is
// drawn between Begin and End replaces the content of the framebuffer that was current before Begin.
class AntialiasingTarget {
 public:
  AntialiasingTarget();
  ~AntialiasingTarget();
  AntialiasingTarget(const AntialiasingTarget&) = delete;
  AntialiasingTarget& operator=(const AntialiasingTarget&) = delete;

  // If the graphics card can't create the buffers, the edges aren't smoothed.
  void Begin(int width, int height);
  void End() const;

 private:
  void CreateBuffers(int width, int height);

  enum Framebuffer { kMultisampledFramebuffer, kResolvedFramebuffer };
  enum Buffer { kMultisampledColorBuffer, kMultisampledDepthBuffer, kResolvedColorBuffer };

  void Attach(Buffer buffer, Framebuffer framebuffer, int samples, unsigned format,
              unsigned attachment) const;
  void CopyColors(unsigned sourceFramebuffer, unsigned destinationFramebuffer) const;

  std::array<unsigned, 2> framebuffers_{};
  std::array<unsigned, 3> buffers_{};
  int width_ = 0, height_ = 0, previousFramebuffer_ = 0;
  bool isComplete_ = false;
};

}  // namespace Engine
