/*
 * Reads the names, limits and extensions of the OpenGL ES driver into plain values, using 0 or an
 * empty text for what the driver doesn't tell.
 */
#include "engine/render/GraphicsDevice.h"

#include <epoxy/gl.h>

namespace Engine {

namespace {

std::string TextOf(GLenum fact) {
  // glGetString returns null if it fails, and a std::string must not be created from null.
  const auto* text = reinterpret_cast<const char*>(glGetString(fact));
  return text ? text : "";
}

int NumberOf(GLenum fact) {
  // If the driver rejects `fact`, glGetIntegerv leaves this 0 unchanged.
  GLint number = 0;
  glGetIntegerv(fact, &number);
  return number;
}

int MemoryMegabytes() {
  const bool tells = epoxy_has_gl_extension("GL_NVX_gpu_memory_info");
  // The extension reports kilobytes, so 8388608 becomes 8192.
  return tells ? NumberOf(GL_GPU_MEMORY_INFO_DEDICATED_VIDMEM_NVX) / 1024 : 0;
}

}  // namespace

GraphicsDevice GraphicsDevice::Query() {
  constexpr int kOpenGles31 = 31;
  const int openGlesVersion = epoxy_gl_version();
  // Compute shaders and image units came with version 3.1. Asking an older driver for their limits
  // would cause an OpenGL error.
  const bool hasComputeShaders = openGlesVersion >= kOpenGles31;
  return {.name = TextOf(GL_RENDERER),
          .vendor = TextOf(GL_VENDOR),
          .version = TextOf(GL_VERSION),
          .level = openGlesVersion,
          .maxTextureSize = NumberOf(GL_MAX_TEXTURE_SIZE),
          .maxCubemapSize = NumberOf(GL_MAX_CUBE_MAP_TEXTURE_SIZE),
          .renderTargets = NumberOf(GL_MAX_DRAW_BUFFERS),
          .samples = NumberOf(GL_MAX_SAMPLES),
          .maxComputeGroupSize = hasComputeShaders ? NumberOf(GL_MAX_COMPUTE_WORK_GROUP_INVOCATIONS) : 0,
          .randomWriteTargets = hasComputeShaders ? NumberOf(GL_MAX_IMAGE_UNITS) : 0,
          .memoryMegabytes = MemoryMegabytes(),
          .sparseTextures = epoxy_has_gl_extension("GL_EXT_sparse_texture"),
          .autoResolve = epoxy_has_gl_extension("GL_EXT_multisampled_render_to_texture")};
}

bool GraphicsDevice::IsSoftware() const {
  constexpr std::array kNames{"llvmpipe", "softpipe", "SwiftShader"};
  // A part of the name is enough, because drivers can add details around it. Upper and lower case
  // must match.
  return std::ranges::any_of(kNames,
                             [this](const char* part) { return name.find(part) != std::string::npos; });
}

}  // namespace Engine
