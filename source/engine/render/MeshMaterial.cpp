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
  const auto settingsOf = [](const MeshMaterial& material) {
    return std::tie(material.depth, material.lit, material.soft, material.clipsToFrame, material.cutoff,
                    material.drawsColor, material.stencil, material.shader, material.secondTexture,
                    material.secondTiling, material.sweep);
  };
  // Additive and alpha-blended materials can be drawn in one call, because each vertex contains which of the
  // two it uses.
  const auto blendGroupOf = [](const MeshMaterial& material) {
    return material.blend == Blend::Additive ? Blend::Alpha : material.blend;
  };
  // Fading objects of different queues need separate calls, because the depth of each queue is written
  // separately; see MeshList::AddPrepasses.
  const bool needSeparatePrepasses = depth == Depth::Prepass && queue != other.queue;
  if (this == &other) return true;
  return !needSeparatePrepasses && blendGroupOf(*this) == blendGroupOf(other) &&
         settingsOf(*this) == settingsOf(other);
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
