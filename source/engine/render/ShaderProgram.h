#pragma once

#include <span>
#include <string>

namespace Engine {

// An OpenGL program, built from the shaders in content/shaders.
class ShaderProgram {
 public:
  // The vertex shader is the file vertex.glsl in `folder`, which is below content/shaders. The fragment
  // shader is fragment.glsl followed by the file `name`. `macros` contains the names of macros; those whose
  // bit is set in `bits` are defined. Errors are reported, and IsUsable returns false afterwards.
  ShaderProgram(const std::string& folder, const std::string& name, std::span<const char* const> macros,
                unsigned bits);
  ~ShaderProgram();
  ShaderProgram(const ShaderProgram&) = delete;
  ShaderProgram& operator=(const ShaderProgram&) = delete;

  // Releases the driver's shader compiler, which uses some megabytes of memory. Call this after a frame, when
  // all shaders that it needs have been built, because the compiler is rarely needed later. Returns false if
  // it was already released.
  static bool ReleaseShaderCompiler();

  bool IsUsable() const { return id_ != 0; }
  void Use() const;
  // Returns the location of a uniform. If there is no such uniform, this is -1, and OpenGL ignores all values
  // that are set for it.
  int UniformLocation(const char* uniform) const;

 private:
  unsigned id_ = 0;
};

}  // namespace Engine
