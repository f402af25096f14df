/*
 * Redirects OpenGL drawing into a texture through a temporary framebuffer: the constructor
 * remembers which framebuffer was bound and the destructor binds it again, so nested targets must
 * end in reverse order.
 */
#include "engine/render/TextureTarget.h"

#include <epoxy/gl.h>

#include "engine/base/Report.h"

namespace Engine {

TextureTarget::TextureTarget(const Texture& texture, Buffers buffers) {
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &previousFramebuffer_);
  glGenFramebuffers(1, &framebuffer_);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
  // Handle() first creates the texture if necessary and uploads its pending pixels, so later
  // drawing goes on top of them.
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.Handle(), 0);
  if (buffers == Buffers::WithDepthAndStencil) {
    glGenRenderbuffers(1, &depth_);
    glBindRenderbuffer(GL_RENDERBUFFER, depth_);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, texture.Width(), texture.Height());
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depth_);
  }
  if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
    ReportError("The graphics card can't draw into a texture of {} x {}", texture.Width(), texture.Height());
}

TextureTarget::~TextureTarget() {
  glBindFramebuffer(GL_FRAMEBUFFER, static_cast<unsigned>(previousFramebuffer_));
  glDeleteFramebuffers(1, &framebuffer_);
  // Without a depth buffer, depth_ is still 0, which OpenGL ignores here.
  glDeleteRenderbuffers(1, &depth_);
}

}  // namespace Engine
