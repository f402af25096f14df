#include "engine/render/Program.h"

#include <epoxy/gl.h>

#include "engine/base/Report.h"
#include "engine/files/Content.h"

namespace Engine {
namespace {

std::string SourceOf(std::span<const std::string> files, std::span<const std::string> switches) {
  std::string source = "#version 300 es\n";
  for (const std::string& name : switches) source += "#define " + name + "\n";
  for (size_t i = 0; i < files.size(); ++i) {
    const auto text = ReadContentText("shaders/" + files[i] + ".glsl");
    if (!text) throw std::runtime_error(fmt::format("\"{}\" is missing", files[i]));
    source += fmt::format("#line 1 {}\n{}\n", i, *text);
  }
  return source;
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

void Attach(unsigned program, GLenum kind, const std::string& source) {
  const unsigned shader = glCreateShader(kind);
  glAttachShader(program, shader);
  glDeleteShader(shader);  // it lasts as long as the program
  const char* text = source.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  Check(shader, GL_COMPILE_STATUS, glGetShaderiv, glGetShaderInfoLog);
}

}  // namespace

Program::Program(const std::string& vertexFile, std::span<const std::string> fragmentFiles,
                 std::span<const std::string> switches)
    : id_(glCreateProgram()) {
  try {
    Attach(id_, GL_VERTEX_SHADER, SourceOf({&vertexFile, 1}, switches));
    Attach(id_, GL_FRAGMENT_SHADER, SourceOf(fragmentFiles, switches));
    glLinkProgram(id_);
    Check(id_, GL_LINK_STATUS, glGetProgramiv, glGetProgramInfoLog);
  } catch (const std::runtime_error& error) {
    ReportError("The shader \"{}\" can't be used: {}", fragmentFiles.back(), error.what());
    glDeleteProgram(std::exchange(id_, 0));
  }
}

Program::~Program() {
  glDeleteProgram(id_);
}

void Program::Use() const {
  glUseProgram(id_);
}

int Program::PlaceOf(const char* uniform) const {
  return id_ ? glGetUniformLocation(id_, uniform) : -1;
}

}  // namespace Engine
