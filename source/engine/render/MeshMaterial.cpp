#include "engine/render/MeshMaterial.h"

#include "engine/base/Assets.h"
#include "engine/files/Content.h"

namespace Engine {
namespace {

MaterialRef ReadMaterial(const std::string& path) {
  auto material = std::make_shared<MeshMaterial>();
  material->name = path;
  const std::string file = "materials/" + path + ".json";
  JsonReader reader(file);
  try {
    const auto text = ReadContentText(file);
    if (!text) throw JsonProblem("the material is missing");
    reader.ReadHandwritten(ParseJson(*text), *material);
  } catch (const JsonProblem& problem) {
    reader.ReportProblem(problem.what());
  }
  return material;
}

}  // namespace

MaterialRef MeshMaterial::Load(const std::string& path) {
  return Assets::Load<MeshMaterial>(path, Assets::Keep::WhileUsed, [&] { return ReadMaterial(path); });
}

bool MeshMaterial::CanShareDrawCall(const MeshMaterial& other) const {
  const auto settings = [](const MeshMaterial& of) {
    return std::tie(of.depth, of.lit, of.soft, of.clipsToFrame, of.cutoff, of.drawsColor, of.stencil,
                    of.shader, of.secondTexture, of.secondTiling, of.sweep);
  };
  // Additive and alpha-blended materials can be drawn in one call, because each vertex contains which of the
  // two it uses.
  const auto group = [](Blend blend) { return blend == Blend::Additive ? Blend::Alpha : blend; };
  // Fading objects of different queues need separate calls, because the depth of each queue is written
  // separately; see MeshList::AddPrepasses.
  const bool needSeparateCalls = depth == Depth::Prepass && queue != other.queue;
  return this == &other ||
         (!needSeparateCalls && group(blend) == group(other.blend) && settings(*this) == settings(other));
}

AtlasFrame AtlasFrame::Of(const Sprite& sprite) {
  const Rect uv = sprite.Uv();
  return {.toAtlas = {{uv.width, 0}, {0, uv.height}, {uv.x, 1 - uv.Top()}}};
}

void JsonCodec<MaterialRef>::Read(JsonReader& reader, const Json& json, MaterialRef& value) {
  if (json.is_string()) {
    value = MeshMaterial::Load(json.get<std::string>());
  } else {
    value = std::make_shared<MeshMaterial>();
    reader.ReadHandwritten(json, *value);
  }
}

}  // namespace Engine
