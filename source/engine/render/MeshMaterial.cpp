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
    reader.ReadAndReportUnknownMembers(ParseJson(*text), *material);
  } catch (const JsonProblem& problem) {
    reader.ReportProblem(problem.what());
  }
  return material;
}

// Each vertex contains whether it is additive or alpha-blended, so one call can draw both.
bool CanDrawInOneCall(Blend a, Blend b) {
  const auto isAdditiveOrAlpha = [](Blend blend) {
    return blend == Blend::Additive || blend == Blend::Alpha;
  };
  return a == b || (isAdditiveOrAlpha(a) && isAdditiveOrAlpha(b));
}

// Returns the settings that must be equal for all objects in a draw call.
auto SettingsOfDrawCall(const MeshMaterial& material) {
  return std::tie(material.depth, material.lit, material.soft, material.clipsToFrame, material.cutoff,
                  material.drawsColor, material.stencil, material.shader, material.secondTexture,
                  material.secondTiling, material.sweep);
}

}  // namespace

MaterialRef MeshMaterial::Load(const std::string& path) {
  return Assets::Load<MeshMaterial>(path, Assets::Keep::WhileUsed, [&] { return ReadMaterial(path); });
}

bool MeshMaterial::CanShareDrawCall(const MeshMaterial& other) const {
  if (this == &other) return true;
  // Objects with Depth::Prepass get an additional draw call, which writes only their depth.
  // MeshList::AddDepthPrepasses adds these calls separately for each queue. So such objects can share a draw
  // call only if they have the same queue.
  const bool needSeparateDepthPrepasses = depth == Depth::Prepass && queue != other.queue;
  return CanDrawInOneCall(blend, other.blend) && !needSeparateDepthPrepasses &&
         SettingsOfDrawCall(*this) == SettingsOfDrawCall(other);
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
    reader.ReadAndReportUnknownMembers(json, *value);
  }
}

}  // namespace Engine
