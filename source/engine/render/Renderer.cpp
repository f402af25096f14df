#include "engine/render/Renderer.h"

#include <epoxy/gl.h>

#include "engine/base/Report.h"
#include "engine/render/Shaders.h"
#include "engine/render/Texture.h"

namespace Engine {
namespace {

bool ready = false;

unsigned CompileShader(GLenum kind, const std::string& source) {
  const unsigned shader = glCreateShader(kind);
  const char* text = source.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  GLint compiled = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
  if (!compiled) {
    std::array<char, 1024> log{};
    glGetShaderInfoLog(shader, log.size(), nullptr, log.data());
    ReportError("A shader does not compile: {}", log.data());
  }
  return shader;
}

}  // namespace

bool Renderer::IsReady() { return ready; }

Renderer::Renderer() {
  ready = true;
  Texture::BeginScreen();
  glGenVertexArrays(1, &vertexArray_);
  glBindVertexArray(vertexArray_);
  glGenBuffers(1, &vertices_);
  glGenBuffers(1, &indices_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_);
  const auto attribute = [](unsigned index, int size, GLenum type, bool normalised, size_t offset) {
    glEnableVertexAttribArray(index);
    glVertexAttribPointer(index, size, type, normalised, sizeof(Vertex), reinterpret_cast<void*>(offset));
  };
  attribute(0, 2, GL_FLOAT, false, offsetof(Vertex, position));
  attribute(1, 2, GL_FLOAT, false, offsetof(Vertex, uv));
  attribute(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color));
}

Renderer::~Renderer() {
  for (const auto& [name, program] : programs_) glDeleteProgram(program.id);
  glDeleteVertexArrays(1, &vertexArray_);
  glDeleteBuffers(1, &vertices_);
  glDeleteBuffers(1, &indices_);
  ready = false;
}

const Renderer::Program& Renderer::ProgramFor(const std::string& shader) {
  const auto known = programs_.find(shader);
  if (known != programs_.end()) return known->second;
  const std::string source = FragmentShader(shader);
  if (source.empty()) {
    ReportError("There is no shader \"{}\"", shader);
    return programs_[shader] = ProgramFor("");
  }
  const unsigned program = glCreateProgram();
  for (const unsigned part : {CompileShader(GL_VERTEX_SHADER, kVertexShader), CompileShader(GL_FRAGMENT_SHADER, source)}) {
    glAttachShader(program, part);
    glDeleteShader(part);
  }
  glLinkProgram(program);
  glUseProgram(program);
  glUniform1i(glGetUniformLocation(program, "picture"), 0);
  glUniform1i(glGetUniformLocation(program, "extra"), 1);
  return programs_[shader] = {program, glGetUniformLocation(program, "screen"),
                              glGetUniformLocation(program, "values"), glGetUniformLocation(program, "time")};
}

// Every quad is the same two triangles, so the indices are written once and only ever grow.
void Renderer::ReserveIndices(size_t quads) {
  if (quads <= indexedQuads_) return;
  indexedQuads_ = std::max(quads, indexedQuads_ * 2);
  std::vector<uint32_t> indices;
  indices.reserve(indexedQuads_ * 6);
  for (uint32_t quad = 0; quad < indexedQuads_; ++quad) {
    for (const uint32_t corner : {0, 1, 2, 2, 3, 0}) indices.push_back(quad * 4 + corner);
  }
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(uint32_t)), indices.data(),
               GL_STATIC_DRAW);
}

void Renderer::Draw(const DrawList& list, int screenWidth, int screenHeight) {
  glViewport(0, 0, screenWidth, screenHeight);
  glDisable(GL_SCISSOR_TEST);
  glClearColor(0, 0, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glEnable(GL_SCISSOR_TEST);

  glBindVertexArray(vertexArray_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(list.Quads().size() * sizeof(Quad)), list.Quads().data(),
               GL_STREAM_DRAW);
  ReserveIndices(list.Quads().size());

  const Rect screen{0, 0, static_cast<float>(screenWidth), static_cast<float>(screenHeight)};
  callCount_ = 0;
  for (const DrawList::Call& call : list.Calls()) {
    const Rect clip = call.look.clip.Intersection(screen);
    if (clip.width < 1 || clip.height < 1) continue;
    glScissor(RoundToInt(clip.x), RoundToInt(clip.y), RoundToInt(clip.width), RoundToInt(clip.height));

    const Material* material = call.look.material;
    const Program& program = ProgramFor(material ? material->shader : "");
    glUseProgram(program.id);
    glUniform2f(program.screen, screen.width, screen.height);
    if (material) glUniform4fv(program.values, 3, &material->values[0].x);
    if (material && material->extra) {
      glActiveTexture(GL_TEXTURE1);
      glBindTexture(GL_TEXTURE_2D, material->extra->Handle());
    }
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, call.look.texture->Handle());
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(call.quadCount * 6), GL_UNSIGNED_INT,
                   reinterpret_cast<void*>(call.firstQuad * 6 * sizeof(uint32_t)));
    ++callCount_;
  }
}

Picture Renderer::ReadScreen(int width, int height) const {
  Picture upsideDown(width, height), picture(width, height);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.pixels.data());
  const size_t row = static_cast<size_t>(width) * 4;
  for (int y = 0; y < height; ++y) {
    std::memcpy(picture.pixels.data() + y * row, upsideDown.pixels.data() + (height - 1 - y) * row, row);
  }
  for (size_t i = 3; i < picture.pixels.size(); i += 4) picture.pixels[i] = 255;
  return picture;
}

}  // namespace Engine
