/*
 * Smooths edges by letting the caller draw into a multisampled framebuffer between Begin and End,
 * and then copying the result to the framebuffer that was bound before. The buffers are kept from
 * frame to frame and get new storage when the size changes. If they can't be used at the current
 * size, Begin leaves the drawing in the previous framebuffer and End does nothing. The OpenGL
 * context must be current in all functions, including the destructor.
 */
#include "engine/render/AntialiasingTarget.h"

#include <epoxy/gl.h>

#include "engine/base/Report.h"

namespace Engine {
namespace {

constexpr int kSamplesPerPixel = 4;  // every OpenGL ES 3 device supports this number
constexpr int kNoMultisampling = 0;

// Leaves the framebuffer bound, so the caller must bind the one for drawing afterwards.
bool IsComplete(unsigned framebuffer) {
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  return glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE;
}

}  // namespace

AntialiasingTarget::AntialiasingTarget() {
  glGenFramebuffers(static_cast<GLsizei>(framebuffers_.size()), framebuffers_.data());
  glGenRenderbuffers(static_cast<GLsizei>(buffers_.size()), buffers_.data());
}

AntialiasingTarget::~AntialiasingTarget() {
  glDeleteFramebuffers(static_cast<GLsizei>(framebuffers_.size()), framebuffers_.data());
  glDeleteRenderbuffers(static_cast<GLsizei>(buffers_.size()), buffers_.data());
}

void AntialiasingTarget::CreateBuffers(int width, int height) {
  width_ = width;
  height_ = height;
  // Attach reads the new width_ and height_, so they must be set before. New storage replaces the
  // old one under the same buffer name, so nothing has to be deleted.
  Attach(kMultisampledColorBuffer, kMultisampledFramebuffer, kSamplesPerPixel, GL_RGBA8,
         GL_COLOR_ATTACHMENT0);
  Attach(kMultisampledDepthBuffer, kMultisampledFramebuffer, kSamplesPerPixel, GL_DEPTH24_STENCIL8,
         GL_DEPTH_STENCIL_ATTACHMENT);
  // Has no depth buffer, because it only receives colours.
  Attach(kResolvedColorBuffer, kResolvedFramebuffer, kNoMultisampling, GL_RGBA8, GL_COLOR_ATTACHMENT0);
  isComplete_ =
      IsComplete(framebuffers_[kMultisampledFramebuffer]) && IsComplete(framebuffers_[kResolvedFramebuffer]);
  // Begin calls this function only for a new size, so the warning isn't repeated in every frame.
  if (!isComplete_) ReportWarning("Edges can't be smoothed at {} x {}", width, height);
}

void AntialiasingTarget::Begin(int width, int height) {
  // Must come before CreateBuffers, which binds other framebuffers.
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &previousFramebuffer_);
  const bool hasNewSize = width != width_ || height != height_;
  if (hasNewSize) CreateBuffers(width, height);
  if (isComplete_) {
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffers_[kMultisampledFramebuffer]);
  } else {
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<unsigned>(previousFramebuffer_));
  }
}

// First merges the samples of each pixel into a second buffer with the same format, and then copies this
// buffer to the previous framebuffer. The samples can't be merged into that directly, because its format may
// differ.
void AntialiasingTarget::End() const {
  if (!isComplete_) return;
  const auto target = static_cast<unsigned>(previousFramebuffer_);
  CopyColors(framebuffers_[kMultisampledFramebuffer], framebuffers_[kResolvedFramebuffer]);
  CopyColors(framebuffers_[kResolvedFramebuffer], target);
  // The copies have left different framebuffers bound for reading and drawing. This restores both.
  glBindFramebuffer(GL_FRAMEBUFFER, target);
}

void AntialiasingTarget::Attach(Buffer buffer, Framebuffer framebuffer, int samples, unsigned format,
                                unsigned attachment) const {
  glBindRenderbuffer(GL_RENDERBUFFER, buffers_[buffer]);
  glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width_, height_);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffers_[framebuffer]);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffers_[buffer]);
}

void AntialiasingTarget::CopyColors(unsigned sourceFramebuffer, unsigned destinationFramebuffer) const {
  glBindFramebuffer(GL_READ_FRAMEBUFFER, sourceFramebuffer);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, destinationFramebuffer);
  // Both rectangles are equal, as OpenGL ES demands when samples are merged. Nothing is scaled, so
  // GL_NEAREST loses no quality.
  glBlitFramebuffer(0, 0, width_, height_, 0, 0, width_, height_, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

}  // namespace Engine
