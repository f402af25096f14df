#include "engine/render/MeshPainter.h"

#include <epoxy/gl.h>

#include "engine/render/Program.h"

namespace Engine {
namespace {

using Call = MeshList::Call;
using MeshVertex = MeshList::Vertex;

// Each work that a material does not need is left out of its program.
constexpr std::array kSwitches{"TEXTURED", "LIT", "CLIPS", "CUTS", "BLENDS", "PER_PIXEL"};
constexpr float kPrepassCutoff = 0.5f;
// In smaller copies than this the frames of an atlas run into each other.
constexpr float kSmallestAtlasCopy = 2;

float CutoffOf(const Call& call) {
  return std::max(call.material->cutoff, call.isPrepass ? kPrepassCutoff : 0);
}

unsigned SwitchesOf(const Call& call, const Lighting& lighting) {
  const MeshMaterial& material = *call.material;
  const std::array on{material.texture != nullptr,     material.lit,
                      material.clipsToFrame,           CutoffOf(call) > 0,
                      material.blend != Blend::Opaque, material.lit && lighting.perPixel};
  unsigned bits = 0;
  for (size_t i = 0; i < on.size(); ++i) bits |= unsigned{on[i]} << i;
  return bits;
}

void Enable(GLenum what, bool enabled) {
  enabled ? glEnable(what) : glDisable(what);
}

unsigned NewSampler(GLint wrap) {
  unsigned sampler = 0;
  glGenSamplers(1, &sampler);
  glSamplerParameteri(sampler, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
  glSamplerParameteri(sampler, GL_TEXTURE_WRAP_S, wrap);
  glSamplerParameteri(sampler, GL_TEXTURE_WRAP_T, wrap);
  return sampler;
}

// Only covering something changes how opaque the target is.
void SetBlend(Blend blend) {
  Enable(GL_BLEND, blend != Blend::Opaque);
  if (blend == Blend::Alpha) glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  if (blend == Blend::Multiply) glBlendFuncSeparate(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE);
  if (blend == Blend::Additive) glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
}

void SetStencil(const Stencil& stencil) {
  constexpr std::array<GLenum, 9> kTests{GL_ALWAYS,  GL_NEVER,    GL_LESS,   GL_EQUAL, GL_LEQUAL,
                                         GL_GREATER, GL_NOTEQUAL, GL_GEQUAL, GL_ALWAYS};
  const bool isUsed = stencil.writes || stencil.comparison != Comparison::Disabled;
  Enable(GL_STENCIL_TEST, isUsed);
  if (!isUsed) return;
  const size_t test = std::min(static_cast<size_t>(stencil.comparison), kTests.size() - 1);
  glStencilFunc(kTests[test], stencil.reference, 0xff);
  glStencilOp(GL_KEEP, GL_KEEP, stencil.writes ? GL_REPLACE : GL_KEEP);
}

void SetState(const Call& call) {
  const MeshMaterial& material = *call.material;
  const bool colors = material.drawsColor && !call.isPrepass;
  glColorMask(colors, colors, colors, colors);
  SetBlend(material.blend);
  Enable(GL_DEPTH_TEST, material.depth != Depth::Ignore);
  glDepthMask(material.depth == Depth::Write || call.isPrepass);
  SetStencil(material.stencil);
  Enable(GL_CULL_FACE, !material.twoSided);
}

// As canvases and clearing expect it.
void ResetState() {
  for (const GLenum test : {GL_DEPTH_TEST, GL_STENCIL_TEST, GL_CULL_FACE}) glDisable(test);
  glColorMask(true, true, true, true);
  glDepthMask(true);
  glBindSampler(0, 0);
  glBindSampler(1, 0);
}

}  // namespace

struct MeshPainter::Shader : Program {
  using Program::Program;

  const int toView = PlaceOf("toView"), secondTiling = PlaceOf("secondTiling"), light = PlaceOf("light");
  const int cutoff = PlaceOf("cutoff"), sweep = PlaceOf("sweep"), secondPicture = PlaceOf("secondPicture");
};

MeshPainter::MeshPainter() : repeating_(NewSampler(GL_REPEAT)), clamping_(NewSampler(GL_CLAMP_TO_EDGE)) {
  static_assert(kSwitches.size() == kSwitchCount);
  glSamplerParameterf(clamping_, GL_TEXTURE_MAX_LOD, kSmallestAtlasCopy);
  glGenVertexArrays(1, &vertexArray_);
  glBindVertexArray(vertexArray_);
  glGenBuffers(1, &vertices_);
  glGenBuffers(1, &indices_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_);
  const auto attribute = [](unsigned index, int size, GLenum type, size_t offset) {
    glEnableVertexAttribArray(index);
    glVertexAttribPointer(index, size, type, type != GL_FLOAT, sizeof(MeshVertex),
                          reinterpret_cast<void*>(offset));
  };
  attribute(0, 3, GL_FLOAT, offsetof(MeshVertex, position));
  attribute(1, 3, GL_FLOAT, offsetof(MeshVertex, normal));
  attribute(2, 2, GL_FLOAT, offsetof(MeshVertex, uv));
  attribute(3, 2, GL_FLOAT, offsetof(MeshVertex, inFrame));
  attribute(4, 2, GL_FLOAT, offsetof(MeshVertex, meshUv));
  attribute(5, 4, GL_UNSIGNED_BYTE, offsetof(MeshVertex, color));
  attribute(6, 1, GL_FLOAT, offsetof(MeshVertex, darkness));
}

MeshPainter::~MeshPainter() {
  glDeleteVertexArrays(1, &vertexArray_);
  glDeleteBuffers(1, &vertices_);
  glDeleteBuffers(1, &indices_);
  glDeleteSamplers(1, &repeating_);
  glDeleteSamplers(1, &clamping_);
}

void MeshPainter::Play(const MeshList& list, const Mat4& crop, int width, int height, bool maySmooth) {
  Lighting lighting = list.GetView().lighting;
  lighting.perPixel &= maySmooth;
  if (!maySmooth || !list.GetView().smoothEdges) return PlayCalls(list, crop, lighting);
  smoothing_.Begin(width, height);
  PlayCalls(list, crop, lighting);
  smoothing_.End();
}

void MeshPainter::PlayCalls(const MeshList& list, const Mat4& crop, const Lighting& lighting) {
  const MeshList::View& view = list.GetView();
  glClearColor(view.background.r, view.background.g, view.background.b, view.background.a);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
  glDepthFunc(GL_LEQUAL);
  Send(list);

  const Mat4 toView = crop * view.toView;
  glFrontFace(glm::determinant(crop) < 0 ? GL_CCW : GL_CW);
  for (const Call& call : list.Calls()) {
    if (!Prepare(call, toView, lighting)) continue;
    SetState(call);
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(call.indexCount), GL_UNSIGNED_INT,
                   reinterpret_cast<void*>(call.firstIndex * sizeof(uint32_t)));
  }
  ResetState();
}

void MeshPainter::Send(const MeshList& list) const {
  const auto send = [](GLenum kind, const auto& content) {
    glBufferData(kind, static_cast<GLsizeiptr>(content.size() * sizeof(content[0])), content.data(),
                 GL_STREAM_DRAW);
  };
  glBindVertexArray(vertexArray_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  send(GL_ARRAY_BUFFER, list.Vertices());
  send(GL_ELEMENT_ARRAY_BUFFER, list.Indices());
}

const MeshPainter::Shader& MeshPainter::ShaderFor(const std::string& name, unsigned switches) {
  auto& shader = shaders_[name][switches];
  if (!shader) shader = std::make_unique<Shader>("space", name, kSwitches, switches);
  return *shader;
}

bool MeshPainter::Prepare(const Call& call, const Mat4& toView, const Lighting& lighting) {
  const MeshMaterial& material = *call.material;
  const Shader& shader = ShaderFor(material.shader, SwitchesOf(call, lighting));
  if (!shader.Works()) return false;
  shader.Use();
  const std::array light{lighting.ambient, lighting.direct, -lighting.direction};
  glUniformMatrix4fv(shader.toView, 1, false, &toView[0].x);
  glUniform4fv(shader.secondTiling, 1, &material.secondTiling.scale.x);
  glUniform3fv(shader.light, light.size(), &light[0].x);
  glUniform1f(shader.cutoff, CutoffOf(call));
  glUniform1f(shader.sweep, material.sweep);
  if (shader.secondPicture >= 0) {
    glUniform1i(shader.secondPicture, 1);
    BindTexture(1, material.secondTexture.get(), true);
  }
  BindTexture(0, material.texture.get(), !material.clipsToFrame);
  return true;
}

void MeshPainter::BindTexture(unsigned place, const Texture* texture, bool repeats) const {
  glActiveTexture(GL_TEXTURE0 + place);
  glBindTexture(GL_TEXTURE_2D, (texture ? *texture : *Texture::White()).HandleWithMipmaps());
  glBindSampler(place, repeats ? repeating_ : clamping_);
}

}  // namespace Engine
