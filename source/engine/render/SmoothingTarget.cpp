/*
 * Smooths edges by letting a drawing go to a multisampled framebuffer and then copying the merged
 * result to where it belongs. Begin remembers the bound framebuffer and redirects drawing; End
 * copies the colours there and binds it again, so the two are called in pairs. If the framebuffers
 * are incomplete, drawing goes straight to the original target and End does nothing.
 */
#include "engine/render/SmoothingTarget.h"

#include <epoxy/gl.h>

#include "engine/base/Report.h"

namespace Engine {
namespace {

constexpr int kSamples = 4;  // every OpenGL ES 3 device supports this number

// Leaves `frame` bound, so the caller has to bind the framebuffer it needs afterwards.
bool IsComplete(unsigned frame) {
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  return glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE;
}

}  // namespace

SmoothingTarget::SmoothingTarget() {
  glGenFramebuffers(static_cast<GLsizei>(frames_.size()), frames_.data());
  glGenRenderbuffers(static_cast<GLsizei>(buffers_.size()), buffers_.data());
}

SmoothingTarget::~SmoothingTarget() {
  glDeleteFramebuffers(static_cast<GLsizei>(frames_.size()), frames_.data());
  glDeleteRenderbuffers(static_cast<GLsizei>(buffers_.size()), buffers_.data());
}

void SmoothingTarget::Begin(int width, int height) {
  // This must come first, because Attach and IsComplete change the binding.
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before_);
  // Storage is allocated only when the size changes; until then works_ keeps its result, so a
  // failure is reported once, not at each call.
  if (width != width_ || height != height_) {
    width_ = width;
    height_ = height;
    Attach(kSampledColor, kSampled, kSamples, GL_RGBA8, GL_COLOR_ATTACHMENT0);
    Attach(kSampledDepth, kSampled, kSamples, GL_DEPTH24_STENCIL8, GL_DEPTH_STENCIL_ATTACHMENT);
    // With 0 samples this is an ordinary buffer. It needs no depth, because only colours are
    // copied into it.
    Attach(kResolvedColor, kResolved, 0, GL_RGBA8, GL_COLOR_ATTACHMENT0);
    works_ = IsComplete(frames_[kSampled]) && IsComplete(frames_[kResolved]);
    if (!works_) ReportWarning("Edges can't be smoothed at {} x {}", width, height);
  }
  glBindFramebuffer(GL_FRAMEBUFFER, works_ ? frames_[kSampled] : static_cast<unsigned>(before_));
}

// The samples are merged into a second buffer and copied from there, because they can't be merged into a
// buffer with another format, and the window may have one.
void SmoothingTarget::End() const {
  if (!works_) return;
  const auto target = static_cast<unsigned>(before_);
  Copy(frames_[kSampled], frames_[kResolved]);
  Copy(frames_[kResolved], target);
  glBindFramebuffer(GL_FRAMEBUFFER, target);
}

void SmoothingTarget::Attach(Buffer buffer, Frame frame, int samples, unsigned format,
                             unsigned attachment) const {
  glBindRenderbuffer(GL_RENDERBUFFER, buffers_[buffer]);
  glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width_, height_);
  glBindFramebuffer(GL_FRAMEBUFFER, frames_[frame]);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffers_[buffer]);
}

// Merging samples requires equal rectangles in source and target, so nothing is scaled here.
void SmoothingTarget::Copy(unsigned from, unsigned to) const {
  glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
  glBlitFramebuffer(0, 0, width_, height_, 0, 0, width_, height_, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

}  // namespace Engine
