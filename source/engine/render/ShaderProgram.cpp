/*
 * Builds an OpenGL program from GLSL files in a single pass through the constructor. The helpers
 * throw std::runtime_error for a missing file, a compile error or a link error; the constructor
 * catches it, reports it and leaves the id at 0. One flag, shared by all programs, records that
 * the driver's compiler may be loaded.
 */
#include "engine/render/ShaderProgram.h"

#include <epoxy/gl.h>

#include "engine/base/Report.h"
#include "engine/files/Content.h"

namespace Engine {
namespace {

bool compilerIsLoaded = false;

// Bit i belongs to macros[i], so bits = 5 defines the macros 0 and 2. The version comes first
// because GLSL allows only comments and blanks before it.
std::string HeaderWithMacros(std::span<const char* const> macros, unsigned bits) {
  std::string header = epoxy_gl_version() < 32 ? "#version 300 es\n" : "#version 320 es\n";
  for (size_t i = 0; i < macros.size(); ++i) {
    if (bits >> i & 1) header += fmt::format("#define {}\n", macros[i]);
  }
  return header;
}

// Restarts the line numbers for each file, so that compile errors count from its own first line,
// not from the header.
std::string ReadSource(const std::string& folder, const std::string& name) {
  const std::string file = fmt::format("shaders/{}/{}.glsl", folder, name);
  const auto text = ReadContentText(file);
  if (!text) throw std::runtime_error(file + " is missing");
  return fmt::format("#line 1\n{}\n", *text);
}

template <class GetStatus, class GetLog>
void ThrowIfFailed(unsigned id, GLenum status, GetStatus getStatus, GetLog getLog) {
  GLint succeeded = 0;
  getStatus(id, status, &succeeded);
  if (succeeded) return;
  // OpenGL cuts a longer log to fit and ends it with a zero.
  std::array<char, 1024> log{};
  getLog(id, log.size(), nullptr, log.data());
  throw std::runtime_error(log.data());
}

unsigned AttachShader(unsigned program, GLenum kind, const std::string& source) {
  const unsigned shader = glCreateShader(kind);
  glAttachShader(program, shader);
  glDeleteShader(shader);  // OpenGL deletes the shader only when it is detached
  const char* text = source.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  ThrowIfFailed(shader, GL_COMPILE_STATUS, glGetShaderiv, glGetShaderInfoLog);
  return shader;
}

}  // namespace

ShaderProgram::ShaderProgram(const std::string& folder, const std::string& name,
                             std::span<const char* const> macros, unsigned bits)
    : id_(glCreateProgram()) {
  compilerIsLoaded = true;
  try {
    const std::string header = HeaderWithMacros(macros, bits);
    const unsigned vertex = AttachShader(id_, GL_VERTEX_SHADER, header + ReadSource(folder, "vertex"));
    const unsigned fragment = AttachShader(
        id_, GL_FRAGMENT_SHADER, header + ReadSource(folder, "fragment") + ReadSource(folder, name));
    glLinkProgram(id_);
    ThrowIfFailed(id_, GL_LINK_STATUS, glGetProgramiv, glGetProgramInfoLog);
    // The shaders are already marked for deletion, so detaching frees them.
    for (const unsigned shader : {vertex, fragment}) glDetachShader(id_, shader);
  } catch (const std::runtime_error& error) {
    ReportError("The shader \"{}/{}\" can't be used: {}", folder, name, error.what());
    // Deleting the program also detaches and so frees its shaders. The destructor may pass 0
    // later, which OpenGL ignores.
    glDeleteProgram(std::exchange(id_, 0));
  }
}

ShaderProgram::~ShaderProgram() {
  glDeleteProgram(id_);
}

// A program built later sets the flag again, so the next call releases once more.
bool ShaderProgram::ReleaseShaderCompiler() {
  if (!std::exchange(compilerIsLoaded, false)) return false;
  glReleaseShaderCompiler();
  return true;
}

void ShaderProgram::Use() const {
  glUseProgram(id_);
}

int ShaderProgram::UniformLocation(const char* uniform) const {
  return id_ ? glGetUniformLocation(id_, uniform) : -1;
}

}  // namespace Engine
