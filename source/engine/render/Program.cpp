/*
 * Compiles and links two shaders into an OpenGL program, which the object owns until it is
 * destroyed. The helpers throw on a missing file, a compile error or a link error. The constructor
 * catches this, reports it and leaves the id at 0, so callers check Works instead of handling
 * exceptions.
 */
#include "engine/render/Program.h"

#include <epoxy/gl.h>

#include "engine/base/Report.h"
#include "engine/files/Content.h"

namespace Engine {
namespace {

bool compilerIsLoaded = false;

std::string HeadingWith(std::span<const char* const> switches, unsigned bits) {
  // The version directive must come before everything else in the source, so the macros and the
  // files follow it.
  std::string heading = epoxy_gl_version() < 32 ? "#version 300 es\n" : "#version 320 es\n";
  for (size_t i = 0; i < switches.size(); ++i) {
    if (bits >> i & 1) heading += fmt::format("#define {}\n", switches[i]);
  }
  return heading;
}

std::string SourceOf(const std::string& folder, const std::string& name) {
  const std::string file = fmt::format("shaders/{}/{}.glsl", folder, name);
  const auto text = ReadContentText(file);
  if (!text) throw std::runtime_error(file + " is missing");
  // Restarts the line numbers, so that errors in the log refer to lines of the file and not of the
  // joined text.
  return fmt::format("#line 1\n{}\n", *text);
}

template <class GetStatus, class GetLog>
void Check(unsigned id, GLenum status, GetStatus getStatus, GetLog getLog) {
  GLint succeeded = 0;
  getStatus(id, status, &succeeded);
  if (succeeded) return;
  std::array<char, 1024> log{};
  getLog(id, log.size(), nullptr, log.data());
  throw std::runtime_error(log.data());
}

unsigned Attach(unsigned program, GLenum kind, const std::string& source) {
  const unsigned shader = glCreateShader(kind);
  glAttachShader(program, shader);
  glDeleteShader(shader);  // OpenGL deletes the shader only when it is detached
  const char* text = source.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  // If this throws, the shader is still attached, and goes when the constructor deletes the
  // program.
  Check(shader, GL_COMPILE_STATUS, glGetShaderiv, glGetShaderInfoLog);
  return shader;
}

}  // namespace

Program::Program(const std::string& folder, const std::string& name, std::span<const char* const> switches,
                 unsigned bits)
    : id_(glCreateProgram()) {
  compilerIsLoaded = true;
  try {
    const std::string heading = HeadingWith(switches, bits);
    const unsigned vertex = Attach(id_, GL_VERTEX_SHADER, heading + SourceOf(folder, "vertex"));
    const unsigned fragment =
        Attach(id_, GL_FRAGMENT_SHADER, heading + SourceOf(folder, "fragment") + SourceOf(folder, name));
    glLinkProgram(id_);
    Check(id_, GL_LINK_STATUS, glGetProgramiv, glGetProgramInfoLog);
    // The linked program keeps its own code, so detaching lets OpenGL free the shaders.
    for (const unsigned shader : {vertex, fragment}) glDetachShader(id_, shader);
  } catch (const std::runtime_error& error) {
    ReportError("The shader \"{}/{}\" can't be used: {}", folder, name, error.what());
    glDeleteProgram(std::exchange(id_, 0));
  }
}

Program::~Program() {
  glDeleteProgram(id_);
}

bool Program::UnloadCompiler() {
  // Constructing another program sets the flag again, so the next call does release the compiler.
  if (!std::exchange(compilerIsLoaded, false)) return false;
  glReleaseShaderCompiler();
  return true;
}

void Program::Use() const {
  glUseProgram(id_);
}

int Program::PlaceOf(const char* uniform) const {
  // Asking OpenGL about program 0 would raise an error.
  return id_ ? glGetUniformLocation(id_, uniform) : -1;
}

}  // namespace Engine
