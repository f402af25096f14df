#include "engine/render/Renderer.h"

#include <dlfcn.h>
#include <epoxy/gl.h>
#include <pthread.h>

#include <atomic>

#include "engine/base/Memory.h"
#include "engine/base/Rotation.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/MeshPainter.h"
#include "engine/render/ShaderProgram.h"
#include "engine/render/TextureTarget.h"

namespace {

// True as soon as there has been a software renderer, which draws with several threads.
std::atomic<bool> drawsWithThreads = false;

}  // namespace

// Works around a fault in Mesa's software renderer. It treats a frame as finished while one of its threads is
// still unlocking a mutex, and then destroys this mutex and frees its memory. The thread could then write to
// memory that already has another use. This function replaces the system's own one. It waits until nobody
// holds the mutex, but at most one second, and then destroys it.
extern "C" int pthread_mutex_destroy(pthread_mutex_t* lock) noexcept {
  static const auto destroy =
      reinterpret_cast<decltype(&pthread_mutex_destroy)>(dlsym(RTLD_NEXT, "pthread_mutex_destroy"));
  timespec patience{};
  if (drawsWithThreads && clock_gettime(CLOCK_REALTIME, &patience) == 0) {
    ++patience.tv_sec;
    if (pthread_mutex_timedlock(lock, &patience) == 0) pthread_mutex_unlock(lock);
  }
  return destroy(lock);
}

namespace Engine {
namespace {

Renderer* current = nullptr;

constexpr size_t kIndicesPerQuad = 6;  // two triangles
// The texture units of the textures that the shaders use.
constexpr int kMainTexture = 0, kMaterialTexture = 1, kEffectTexture = 2;

const std::string kPlain = "plain";
// The macros that enable the pixel effects in the shaders, in the order of PixelEffectType.
constexpr std::array kPixelEffectMacros{"COLOR_MATRIX", "OVERLAY", "SHINE", "DISSOLVE"};

void BindTexture(unsigned textureUnit, const Texture& texture) {
  glActiveTexture(GL_TEXTURE0 + textureUnit);
  glBindTexture(GL_TEXTURE_2D, texture.Handle());
}

// Returns the transform from the clip space of the whole screen to the clip space of a framebuffer that shows
// a part of it. `scale` and `offset` transform pixels of the screen to the clip space of the framebuffer.
Mat4 CropToFramebuffer(Vec2 screenSize, Vec2 scale, Vec2 offset) {
  const Vec2 halfScreen = screenSize / 2.f * scale;
  const Vec2 screenCentre = halfScreen + offset;
  return MakeTransform({screenCentre, 0}, kNoRotation, {halfScreen, 1});
}

}  // namespace

struct Renderer::Shader : ShaderProgram {
  Shader(const std::string& name, PixelEffectTypes enabledEffects)
      : ShaderProgram("canvas", name, kPixelEffectMacros, enabledEffects) {
    Use();
    glUniform1i(UniformLocation("extra"), kMaterialTexture);
    glUniform1i(UniformLocation("effectPicture"), kEffectTexture);
  }

  // Sets the parameters of the effects. Call Use before it.
  void SetEffects(const PixelEffects& pixelEffects) const {
    const PixelEffectParameters parameters = pixelEffects.Values();
    glUniform4fv(effects, sizeof parameters / sizeof(Vec4), &parameters.colorMatrix[0].x);
    glUniformMatrix3x2fv(toGraphic, 1, false, &pixelEffects.screenToUnitSquare.xAxis.x);
    if (const Texture* texture = pixelEffects.AdditionalShaderTexture())
      BindTexture(kEffectTexture, *texture);
  }

  const int view = UniformLocation("view"), values = UniformLocation("values");
  const int toGraphic = UniformLocation("toGraphic"), effects = UniformLocation("effects");
};

Renderer* Renderer::Current() {
  return current;
}

Renderer::Renderer()
    : isSoftware_(GraphicsDevice::Query().IsSoftware()),
      meshes_(std::make_unique<MeshPainter>(isSoftware_)),
      buffers_(sizeof(Vertex), {{2, VertexNumbers::Floats, offsetof(Vertex, position)},
                                {2, VertexNumbers::Floats, offsetof(Vertex, uv)},
                                {4, VertexNumbers::Bytes, offsetof(Vertex, color)}}) {
  current = this;
  drawsWithThreads = drawsWithThreads || isSoftware_;
  Texture::MarkAllTexturesLost();
}

Renderer::~Renderer() {
  Texture::MarkAllTexturesLost();  // OpenGL deletes all textures together with the window
  current = nullptr;
}

const Renderer::Shader& Renderer::ShaderFor(const std::string& name, PixelEffectTypes enabledEffects) {
  auto& shader = shaders_[name][enabledEffects];
  if (!shader) shader = std::make_unique<Shader>(name, enabledEffects);
  return shader->IsUsable() || name == kPlain ? *shader : ShaderFor(kPlain, enabledEffects);
}

// The indices follow the same pattern for every quad. So they are written only when there are more quads than
// ever before.
void Renderer::ReserveIndices(size_t quadCount) {
  if (quadCount <= indexedQuads_) return;
  indexedQuads_ = std::max(quadCount, indexedQuads_ * 2);
  std::vector<uint32_t> indices;
  indices.reserve(indexedQuads_ * kIndicesPerQuad);
  for (uint32_t quad = 0; quad < indexedQuads_; ++quad) {
    for (const uint32_t corner : {0, 1, 2, 2, 3, 0}) indices.push_back(quad * 4 + corner);
  }
  buffers_.SendIndices(indices);
}

void Renderer::Draw(const DrawList& list, int screenWidth, int screenHeight, Purpose purpose) {
  const Vec2 size(screenWidth, screenHeight);
  const bool allowsHighQuality = purpose == Purpose::Picture || !isSoftware_;
  DrawInView(list, {2.f / size, Vec2(-1), screenWidth, screenHeight, allowsHighQuality}, {0, 0, 0, 1});
  ShaderProgram::ReleaseShaderCompiler();
}

std::shared_ptr<Texture> Renderer::DrawToTexture(const DrawList& list, const Rect& area, int width,
                                                 int height, const Color& background, Purpose purpose) {
  auto texture = std::make_shared<Texture>(Picture(width, height));
  using Buffers = TextureTarget::Buffers;
  const TextureTarget target(*texture,
                             list.SceneBehindCanvases() ? Buffers::WithDepthAndStencil : Buffers::Color);
  // Draws upside down, so that the first row of the texture is the top of the picture, as in all textures.
  const Vec2 scale = Vec2(2, -2) / area.Size();
  // Copies of a frame are only used for blurring, so they don't need smooth edges, and smoothing would need
  // buffers of another size.
  const bool allowsHighQuality = purpose == Purpose::Picture;
  DrawInView(list, {scale, Vec2(-1, 1) - Vec2(area.x, area.y) * scale, width, height, allowsHighQuality},
             background);
  return texture;
}

Rect Renderer::View::ToPixels(const Rect& area) const {
  const Vec2 half = Vec2(width, height) / 2.f;
  const Vec2 a = (Vec2(area.x, area.y) * scale + offset + 1.f) * half;
  const Vec2 b = (Vec2(area.Right(), area.Top()) * scale + offset + 1.f) * half;
  const Vec2 low = glm::min(a, b), high = glm::max(a, b);
  return Rect{low.x, low.y, high.x - low.x, high.y - low.y}.Intersection(
      {0, 0, static_cast<float>(width), static_cast<float>(height)});
}

void Renderer::DrawBackground(const DrawList& list, const View& view, const Color& background) {
  glViewport(0, 0, view.width, view.height);
  glDisable(GL_SCISSOR_TEST);
  const MeshList* scene = list.SceneBehindCanvases();
  drawCallCount_ = scene ? scene->Calls().size() : 0;
  if (scene) {
    const Mat4 crop = CropToFramebuffer(list.ScreenSize(), view.scale, view.offset);
    return meshes_->Draw(*scene, crop, view.width, view.height, view.allowsHighQuality);
  }
  glClearColor(background.r, background.g, background.b, background.a);
  glClear(GL_COLOR_BUFFER_BIT);
}

void Renderer::DrawInView(const DrawList& list, const View& view, const Color& background) {
  // Decode the pictures of all textures in parallel. The first frame needs several large ones.
  for (const DrawList::Call& call : list.Calls()) call.look.texture->StartDecoding();
  DrawBackground(list, view, background);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glEnable(GL_SCISSOR_TEST);

  buffers_.Use();
  buffers_.SendVertices(list.Quads());
  ReserveIndices(list.Quads().size());

  for (const DrawList::Call& call : list.Calls()) {
    const Rect clip = view.ToPixels(call.look.clip);
    const bool isHidden = clip.width < 1 || clip.height < 1;
    if (isHidden) continue;
    glScissor(RoundToInt(clip.x), RoundToInt(clip.y), RoundToInt(clip.width), RoundToInt(clip.height));
    SetUpShader(call.look, view);
    const size_t byteOffset = call.firstQuad * kIndicesPerQuad * sizeof(uint32_t);
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(call.quadCount * kIndicesPerQuad), GL_UNSIGNED_INT,
                   reinterpret_cast<void*>(byteOffset));
    ++drawCallCount_;
  }
}

void Renderer::SetUpShader(const DrawList::Look& look, const View& view) {
  const auto [texture, material, clip, effects] = look;
  const PixelEffectTypes effectsInShader = effects ? effects->TypesInUse() : 0;
  const Shader& shader = ShaderFor(material ? material->shader : kPlain, effectsInShader);
  shader.Use();
  glUniform4f(shader.view, view.scale.x, view.scale.y, view.offset.x, view.offset.y);
  if (material) glUniform4fv(shader.values, material->values.size(), &material->values[0].x);
  if (material && material->extra) BindTexture(kMaterialTexture, *material->extra);
  if (effects) shader.SetEffects(*effects);
  BindTexture(kMainTexture, *texture);
}

void Renderer::PrepareShaderFor(const MeshMaterial& material, const Lighting& lighting) {
  MakeDriverBuildShader(material, lighting);
  // Return the compiler's memory to the system. Renderer::Draw also releases the shader compiler, but keeps
  // the freed memory for the next frame.
  const bool hasFreedCompilerMemory = ShaderProgram::ReleaseShaderCompiler();
  if (hasFreedCompilerMemory) ReturnFreedMemoryToSystem();
}

// Drivers finish building a shader only when it is first used. So this uses it once, for a square that is too
// small to be visible.
void Renderer::MakeDriverBuildShader(const MeshMaterial& material, const Lighting& lighting) {
  const MaterialRef untextured = material.Copy();
  untextured->texture = nullptr;
  const MeshRef square = Mesh::Basic("square");
  const Vec3 position(0), invisiblySmallScale(0);
  const Mat4 transform = MakeTransform(position, kNoRotation, invisiblySmallScale);
  MeshList invisibleSquare;
  invisibleSquare.BeginCollecting({.lighting = lighting});
  invisibleSquare.Add(square, /*submesh=*/0, untextured, transform, {}, position);
  invisibleSquare.BuildDrawCalls();
  const Mat4 uncropped(1);
  const int viewportWidth = 1, viewportHeight = 1;
  const bool allowsHighQuality = !isSoftware_;
  meshes_->Draw(invisibleSquare, uncropped, viewportWidth, viewportHeight, allowsHighQuality);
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

Picture Renderer::ReadTexture(const Texture& texture) const {
  const TextureTarget source(texture);
  Picture picture(texture.Width(), texture.Height());
  glReadPixels(0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
  return picture;
}

}  // namespace Engine
