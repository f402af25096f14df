#include "museum/world/characters/look/Figure.h"

#include "engine/base/Assets.h"
#include "engine/files/Content.h"
#include "engine/space/MeshRenderer.h"
#include "museum/world/characters/look/FigureShape.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// From close-ups to wide views.
constexpr std::array<FigureDetail, 3> kDetails{
    {{.segments = 24, .isRounded = true}, {.segments = 16}, {.segments = 6, .smallest = 0.12f}}};

struct FigureFile {
  std::vector<std::string> like;   // the files that supply the parts which this one leaves out
  std::optional<FigureFace> face;  // or else theirs
  std::map<std::string, std::vector<FigureShape>> parts;
  FIELDS(like, face, parts)
};

struct FigureMeshes {
  std::vector<std::string> like;
  std::map<std::string, MeshRef> parts;
};

FigureFile ReadFigure(const std::string& name) {
  const std::string path = "figures/" + name + ".json";
  JsonReader reader(path);
  FigureFile file;
  try {
    const auto text = ReadContentText(path);
    if (!text) throw JsonProblem("the figure is missing");
    reader.ReadHandwritten(ParseJson(*text), file);
  } catch (const JsonProblem& problem) {
    reader.ReportProblem(problem.what());
  }
  return file;
}

// A face of her own takes along the parts that lie on it and are the same for all.
FigureFile WithFace(FigureFile file) {
  const bool isOwn = file.face.has_value();
  for (const std::string& other : file.like) {
    const FigureFile theirs = ReadFigure(other);
    if (!file.face) file.face = theirs.face;
    if (theirs.face && file.face->profile.empty()) file.face->profile = theirs.face->profile;
    for (const auto& [part, shapes] : theirs.parts)
      if (isOwn && std::ranges::any_of(shapes, LiesOnFace)) file.parts.try_emplace(part, shapes);
  }
  if (!file.face) file.face.emplace();
  return file;
}

std::shared_ptr<FigureMeshes> LoadMeshes(const std::string& name) {
  return Assets::Load<FigureMeshes>(name, Assets::Keep::UntilReleased, [&] {
    const FigureFile file = WithFace(ReadFigure(name));
    auto meshes = std::make_shared<FigureMeshes>();
    meshes->like = file.like;
    for (const auto& [part, shapes] : file.parts) {
      MeshRef* mesh = &meshes->parts[part];
      for (const FigureDetail& detail : kDetails) {
        *mesh = std::make_shared<Mesh>(Joined(shapes, *file.face, detail), part);
        mesh = &(*mesh)->fromAfar;
      }
    }
    return meshes;
  });
}

void Dress(Node& root, const FigureMeshes& meshes, bool isTakenOff = false) {
  for (const auto& [part, mesh] : meshes.parts) {
    const Node* node = root.FindDeep(part);
    if (auto* renderer = node ? node->Get<MeshRenderer>() : nullptr) {
      renderer->mesh = isTakenOff ? nullptr : mesh;
    } else {
      ReportWarning("The figure \"{}\" has no renderer \"{}\"", root.name, part);
    }
  }
}

}  // namespace

void Figure::OnCreate() {
  if (auto* head = dynamic_cast<SpaceNode*>(Self().FindDeep("Head"))) {
    head->SetLocalScale(headSize);
    head->SetLocalPosition(head->LocalPosition() + neck * kUp);
  }
  Wear("");
}

void Figure::Wear(const std::string& others) {
  const std::string& name = others.empty() ? shapes : others;
  if (name == worn_) return;
  if (!worn_.empty()) Dress(Self(), *LoadMeshes(worn_), true);
  worn_ = name;
  const auto own = LoadMeshes(name);
  for (const std::string& other : own->like) Dress(Self(), *LoadMeshes(other));
  Dress(Self(), *own);
}

}  // namespace Vantorel::Museum
