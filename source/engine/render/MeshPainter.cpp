#include "engine/render/MeshPainter.h"

#include <epoxy/gl.h>

#include "engine/base/Rotation.h"
#include "engine/render/ShaderProgram.h"

namespace Engine {
namespace {

using Call = MeshList::Call;

// Macros that enable parts of the shaders. Each material gets a version of its shader that contains only the
// parts that it needs.
constexpr std::array kShaderMacros{"SOFTWARE", "LIT",       "CLIPS", "CUTS",
                                   "BLENDS",   "PER_PIXEL", "SOFT",  "TORCHLIT"};
constexpr int kTextures = Call::kMaxTextures, kSecondTexture = kTextures;
static_assert(sizeof(Lighting::Torch) == 3 * sizeof(Vec4));  // the shaders read each torch as three vec4
constexpr float kPrepassCutoff = 0.5f;
// The highest mipmap level for an atlas. In smaller mipmaps, neighbouring pictures blend into each other.
constexpr int kMaxAtlasMipmapLevel = 2;
// Added to the mipmap level, so that the larger of two mipmaps is preferred, which is sharper.
constexpr float kMipmapBias = -0.4f;

float CutoffOf(const Call& call) {
  return std::max(call.material->cutoff, call.isPrepass ? kPrepassCutoff : 0);
}

// Returns the bit for one of kShaderMacros. A shader is compiled with the macros whose bits are set.
consteval unsigned BitOf(std::string_view macro) {
  size_t index = 0;
  while (kShaderMacros.at(index) != macro) ++index;
  return 1u << index;
}

unsigned MacrosFor(const Call& call, const Lighting& lighting, bool isSoftwareRenderer) {
  const MeshMaterial& material = *call.material;
  const bool isLitLikeSkinOrCloth = material.lit && material.soft;
  const bool isLitPerPixel = material.lit && !material.soft && lighting.perPixel;
  const bool hasTorches = lighting.torches.front().reach > 0;
  const bool hidesPixelsOutsideTexture = material.clipsToFrame, hidesFaintPixels = CutoffOf(call) > 0;
  unsigned macros = 0;
  if (isSoftwareRenderer) macros |= BitOf("SOFTWARE");
  if (material.lit) macros |= BitOf("LIT");
  if (hidesPixelsOutsideTexture) macros |= BitOf("CLIPS");
  if (hidesFaintPixels) macros |= BitOf("CUTS");
  if (material.blend != Blend::Opaque) macros |= BitOf("BLENDS");
  if (isLitPerPixel) macros |= BitOf("PER_PIXEL");
  if (isLitLikeSkinOrCloth) macros |= BitOf("SOFT");
  if (hasTorches) macros |= BitOf("TORCHLIT");
  return macros;
}

void Enable(GLenum what, bool enabled) {
  enabled ? glEnable(what) : glDisable(what);
}

float AreaBetween(Vec2 one, Vec2 other) {
  return std::abs(one.x * other.y - one.y * other.x);
}

unsigned NewSampler(GLint wrap, bool usesMipmaps) {
  unsigned sampler = 0;
  glGenSamplers(1, &sampler);
  glSamplerParameteri(sampler, GL_TEXTURE_MIN_FILTER, usesMipmaps ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
  glSamplerParameteri(sampler, GL_TEXTURE_WRAP_S, wrap);
  glSamplerParameteri(sampler, GL_TEXTURE_WRAP_T, wrap);
  return sampler;
}

TriangleBuffers MakeVertexBuffers() {
  return {sizeof(MeshVertex),
          {{3, VertexNumbers::Floats, offsetof(MeshVertex, position)},
           {3, VertexNumbers::Floats, offsetof(MeshVertex, normal)},
           {2, VertexNumbers::Floats, offsetof(MeshVertex, uv)},
           {2, VertexNumbers::Floats, offsetof(MeshVertex, placeInFrame)},
           {4, VertexNumbers::Bytes, offsetof(MeshVertex, color)},
           {4, VertexNumbers::Bytes, offsetof(MeshVertex, darknessTextureBlend)}}};
}

// Returns the number of pixels that neither the width nor the height of a viewport may exceed.
int LargestViewportSize() {
  std::array<GLint, 2> size{};
  glGetIntegerv(GL_MAX_VIEWPORT_DIMS, size.data());
  return std::ranges::min(size);
}

Mat4 Scaling(Vec2 factors) {
  return MakeTransform(Vec3(0), kNoRotation, {factors, 1});
}

// Sets a viewport that is `scale` times as wide and as high as the framebuffer. The framebuffer is in the
// middle of the viewport. `scale` is odd.
void SetViewportAroundFramebuffer(int width, int height, int scale) {
  const int framebuffersOnEachSide = (scale - 1) / 2;
  glViewport(-framebuffersOnEachSide * width, -framebuffersOnEachSide * height, scale * width,
             scale * height);
}

// Returns the mipmap level that has about one texel per pixel. Each level has half the width and height of
// the previous one, and so a quarter of its texels.
float LevelWithOneTexelPerPixel(float texelsPerPixelWithoutMipmaps) {
  return std::log2(texelsPerPixelWithoutMipmaps) / 2;
}

// The colours from the shaders are premultiplied with their opacity. Additive materials need no mode of their
// own, because their shader returns the opacity 0. Multiply doesn't change the opacity of the target.
void SetBlend(Blend blend) {
  Enable(GL_BLEND, blend != Blend::Opaque);
  if (blend == Blend::Multiply)
    return glBlendFuncSeparate(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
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

void SetBlendDepthAndStencil(const Call& call) {
  const MeshMaterial& material = *call.material;
  const bool colors = material.drawsColor && !call.isPrepass;
  glColorMask(colors, colors, colors, colors);
  SetBlend(material.blend);
  Enable(GL_DEPTH_TEST, material.depth != Depth::Ignore);
  glDepthMask(material.depth == Depth::Write || call.isPrepass);
  SetStencil(material.stencil);
}

// Restores the OpenGL state that the drawing of canvases and glClear rely on.
void ResetState() {
  for (const GLenum test : {GL_DEPTH_TEST, GL_STENCIL_TEST}) glDisable(test);
  glColorMask(true, true, true, true);
  glDepthMask(true);
  for (int place = 0; place <= kSecondTexture; ++place) glBindSampler(place, 0);
}

}  // namespace

struct MeshPainter::Shader : ShaderProgram {
  Shader(const std::string& name, unsigned macros) : ShaderProgram("space", name, kShaderMacros, macros) {
    Use();
    std::array<int, kTextures> places{};
    std::iota(places.begin(), places.end(), 0);
    glUniform1iv(UniformLocation("pictures"), kTextures, places.data());
    glUniform1i(secondPicture, kSecondTexture);
  }

  const int toView = UniformLocation("toView"), secondTiling = UniformLocation("secondTiling"),
            light = UniformLocation("light"), lamps = UniformLocation("lamps"),
            torches = UniformLocation("torches");
  const int cutoff = UniformLocation("cutoff"), sweep = UniformLocation("sweep"),
            secondPicture = UniformLocation("secondPicture");
};

MeshPainter::MeshPainter(bool isSoftwareRenderer)
    : isSoftwareRenderer_(isSoftwareRenderer),
      buffers_(MakeVertexBuffers()),
      repeatingSampler_(NewSampler(GL_REPEAT, !isSoftwareRenderer)),
      clampingSampler_(NewSampler(GL_CLAMP_TO_EDGE, !isSoftwareRenderer)) {
  static_assert(kShaderMacros.size() == kMacroCount);
  largestView_ = LargestViewportSize();
  glSamplerParameterf(clampingSampler_, GL_TEXTURE_MAX_LOD, kMaxAtlasMipmapLevel);
}

MeshPainter::~MeshPainter() {
  glDeleteSamplers(1, &repeatingSampler_);
  glDeleteSamplers(1, &clampingSampler_);
}

void MeshPainter::Draw(const MeshList& list, const Mat4& cropTransform, int width, int height,
                       bool allowsHighQuality) {
  Lighting lighting = list.GetCameraView().lighting;
  lighting.perPixel &= allowsHighQuality;
  const bool smoothsEdges = allowsHighQuality && list.GetCameraView().smoothEdges;
  if (smoothsEdges) smoothing_.Begin(width, height);
  const int viewportScale = ChooseViewportScaleToAvoidClipping(width, height);
  SetViewportAroundFramebuffer(width, height, viewportScale);
  const Mat4 fromFramebufferToViewport = Scaling(Vec2(1.f / static_cast<float>(viewportScale)));
  toPixels_ = glm::mat4x2(Scaling(Vec2(width, height) / 2.f) * cropTransform * list.GetCameraView().toView);
  ExecuteDrawCalls(list, fromFramebufferToViewport * cropTransform, lighting);
  glViewport(0, 0, width, height);
  if (smoothsEdges) smoothing_.End();
}

// Triangles are cut off at the edges of the viewport. For a software renderer, that takes longer than drawing
// them whole. So it gets a viewport three times as wide and high, whose outer parts are outside the
// framebuffer.
int MeshPainter::ChooseViewportScaleToAvoidClipping(int framebufferWidth, int framebufferHeight) const {
  constexpr int kLargeScale = 3;
  const bool canBeLarge = kLargeScale * std::max(framebufferWidth, framebufferHeight) <= largestView_;
  return isSoftwareRenderer_ && canBeLarge ? kLargeScale : 1;
}

void MeshPainter::ExecuteDrawCalls(const MeshList& list, const Mat4& cropTransform,
                                   const Lighting& lighting) {
  const MeshList::View& view = list.GetCameraView();
  glClearColor(view.background.r, view.background.g, view.background.b, view.background.a);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
  glDepthFunc(GL_LEQUAL);
  buffers_.Use();
  buffers_.SendVertices(list.Vertices());
  buffers_.SendIndices(list.Indices());

  const Mat4 toView = cropTransform * view.toView;
  for (const Call& call : list.Calls()) {
    if (call.indexCount == 0 || !SetUpCall(list, call, toView, lighting)) continue;
    SetBlendDepthAndStencil(call);
    const size_t byteOffset = call.firstIndex * sizeof(uint32_t);
    glDrawRangeElements(GL_TRIANGLES, call.firstVertex, call.endVertex - 1,
                        static_cast<GLsizei>(call.indexCount), GL_UNSIGNED_INT,
                        reinterpret_cast<void*>(byteOffset));
  }
  ResetState();
}

const MeshPainter::Shader& MeshPainter::ShaderFor(const std::string& name, unsigned enabledMacros) {
  auto& shader = shaders_[name][enabledMacros];
  if (!shader) shader = std::make_unique<Shader>(name, enabledMacros);
  return *shader;
}

bool MeshPainter::SetUpCall(const MeshList& list, const Call& call, const Mat4& toView,
                            const Lighting& lighting) {
  const MeshMaterial& material = *call.material;
  const Shader& shader = ShaderFor(material.shader, MacrosFor(call, lighting, isSoftwareRenderer_));
  if (!shader.IsUsable()) return false;
  shader.Use();
  const std::array light{lighting.ambient, lighting.direct, -lighting.direction};
  glUniformMatrix4fv(shader.toView, 1, false, &toView[0].x);
  glUniform4fv(shader.secondTiling, 1, &material.secondTiling.scale.x);
  glUniform3fv(shader.light, light.size(), &light[0].x);
  glUniform4fv(shader.lamps, lighting.lamps.size(), &lighting.lamps[0].x);
  glUniform4fv(shader.torches, sizeof(lighting.torches) / sizeof(Vec4), &lighting.torches[0].position.x);
  glUniform1f(shader.cutoff, CutoffOf(call));
  glUniform1f(shader.sweep, material.sweep);
  const unsigned sampler = material.clipsToFrame ? clampingSampler_ : repeatingSampler_;
  // All texture units of the shader must have a texture. Otherwise a software renderer compiles the shader
  // again.
  const size_t places = material.blend == Blend::Opaque ? 1 : kTextures;
  for (size_t i = 0; i < places; ++i) {
    const bool isUsed = i < call.textures.size();
    BindTexture(i, isUsed ? call.textures[i].get() : nullptr, isUsed ? ChooseMipmapLevel(list, call, i) : 0,
                sampler);
  }
  if (shader.secondPicture >= 0)
    BindTexture(kSecondTexture, material.secondTexture.get(), ChooseMipmapLevel(list, call, 0),
                repeatingSampler_);
  return true;
}

// Returns the highest mipmap level that the material may use. With clipsToFrame, its texture can be an atlas
// of many pictures. In the smallest mipmaps of an atlas, neighbouring pictures blend into each other.
static int MaxMipmapLevel(const MeshMaterial& material, Vec2 textureSize) {
  const bool couldUseAtlas = material.clipsToFrame;
  return couldUseAtlas ? kMaxAtlasMipmapLevel
                       : static_cast<int>(std::log2(std::max(textureSize.x, textureSize.y)));
}

// Returns the mipmap level that has about one texel per pixel. It is the same on a whole surface, because
// there is no perspective. Only software renderers need this: if they chose the level for each pixel, drawing
// would take a fifth longer.
int MeshPainter::ChooseMipmapLevel(const MeshList& list, const Call& call, size_t textureIndex) const {
  const Texture* texture = call.textures[textureIndex].get();
  const bool doesGraphicsCardChoose = !isSoftwareRenderer_;
  if (doesGraphicsCardChoose || !texture) return 0;
  const Vec2 size(texture->Width(), texture->Height());
  const float texelsPerPixel = TexelsPerPixel(list, call, textureIndex, size);
  const bool isReduced = texelsPerPixel > 1;
  if (!isReduced) return 0;
  return std::min(RoundToInt(LevelWithOneTexelPerPixel(texelsPerPixel) + kMipmapBias),
                  MaxMipmapLevel(*call.material, size));
}

float MeshPainter::TexelsPerPixel(const MeshList& list, const Call& call, size_t textureIndex,
                                  Vec2 textureSize) const {
  constexpr float kMeasuredPixels = 10'000;
  constexpr size_t kIndicesPerStep = 1000;
  float texels = 0, pixels = 0;
  const auto measure = [&](const MeshVertex& a, const MeshVertex& b, const MeshVertex& c) {
    const auto onScreen = [&](const MeshVertex& corner) {
      return toPixels_ * Vec4(corner.position - a.position, 0);
    };
    texels += AreaBetween((b.uv - a.uv) * textureSize, (c.uv - a.uv) * textureSize);
    pixels += AreaBetween(onScreen(b), onScreen(c));
  };
  // If the draw call has only one texture, measuring some of its triangles is enough. This saves time for
  // characters, which have many small triangles.
  const size_t step = call.textures.size() > 1 ? 3 : 3 * (1 + call.indexCount / kIndicesPerStep);
  const auto corner = [&](size_t i) -> const MeshVertex& { return list.Vertices()[list.Indices()[i]]; };
  const size_t end = call.firstIndex + call.indexCount;
  for (size_t i = call.firstIndex; i < end && pixels < kMeasuredPixels; i += step) {
    if (corner(i).darknessTextureBlend.g == textureIndex) measure(corner(i), corner(i + 1), corner(i + 2));
  }
  return pixels > 0 ? texels / pixels : 0;
}

void MeshPainter::BindTexture(unsigned textureUnit, const Texture* texture, int mostDetailedMipmapLevel,
                              unsigned sampler) {
  glActiveTexture(GL_TEXTURE0 + textureUnit);
  glBindTexture(GL_TEXTURE_2D, (texture ? *texture : *Texture::White()).CreateMipmapsAndGetHandle());
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_BASE_LEVEL, mostDetailedMipmapLevel);
  glBindSampler(textureUnit, sampler);
}

}  // namespace Engine
