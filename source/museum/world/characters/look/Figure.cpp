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

constexpr char kAtRest[] = "AtRest";  // the form of a hand that does nothing

using Shapes = std::vector<FigureShape>;

struct FigureFile {
  std::vector<std::string> like;   // the files that supply the parts which this one leaves out
  std::optional<FigureFace> face;  // or else theirs
  std::map<std::string, Shapes> parts;
  std::map<std::string, Shapes> hands;  // the forms of the left one, which end the forearms among the parts
  FIELDS(like, face, parts, hands)
};

struct FigureMeshes {
  std::vector<std::string> like;
  std::map<std::string, MeshRef> parts;
  std::map<std::string, std::map<std::string, MeshRef>> hands;  // both forearms by the form of their hands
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

Shapes Mirrored(Shapes shapes) {
  for (FigureShape& shape : shapes) {
    shape.at.x *= -1;
    shape.turn *= Vec3(1, -1, -1);
    for (Vec4& point : shape.path) point.x *= -1;
  }
  return shapes;
}

MeshRef MeshOf(const std::string& part, const Shapes& shapes, const FigureFace& face) {
  MeshRef closest;
  MeshRef* mesh = &closest;
  for (const FigureDetail& detail : kDetails) {
    *mesh = std::make_shared<Mesh>(Joined(shapes, face, detail), part);
    mesh = &(*mesh)->simplerMesh;
  }
  return closest;
}

std::shared_ptr<FigureMeshes> LoadMeshes(const std::string& name) {
  return Assets::Load<FigureMeshes>(name, Assets::Keep::UntilReleased, [&] {
    const FigureFile file = WithFace(ReadFigure(name));
    auto meshes = std::make_shared<FigureMeshes>();
    meshes->like = file.like;
    for (const auto& [part, shapes] : file.parts) meshes->parts[part] = MeshOf(part, shapes, *file.face);
    for (const auto& [form, left] : file.hands) {
      for (const bool isLeft : {true, false}) {
        const std::string part = isLeft ? "LeftForearm" : "RightForearm";
        Shapes shapes = file.parts.at(part);
        std::ranges::copy(isLeft ? left : Mirrored(left), std::back_inserter(shapes));
        meshes->hands[form][part] = MeshOf(part, shapes, *file.face);
      }
    }
    const auto atRest = meshes->hands.find(kAtRest);  // a cloak has none
    if (atRest == meshes->hands.end()) return meshes;
    for (const auto& [part, mesh] : atRest->second) meshes->parts[part] = mesh;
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

// The last that has the part, as when she is dressed.
std::shared_ptr<FigureMeshes> Supplier(const std::string& name, const std::string& part) {
  const auto own = LoadMeshes(name);
  if (own->parts.contains(part)) return own;
  for (const std::string& other : own->like | std::views::reverse) {
    if (const auto theirs = LoadMeshes(other); theirs->parts.contains(part)) return theirs;
  }
  return own;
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
  if (!worn_.empty()) {
    const auto before = LoadMeshes(worn_);
    for (const std::string& other : before->like) Dress(Self(), *LoadMeshes(other), true);
    Dress(Self(), *before, true);
  }
  worn_ = name;
  const auto own = LoadMeshes(name);
  for (const std::string& other : own->like) Dress(Self(), *LoadMeshes(other));
  Dress(Self(), *own);
}

bool Figure::HasHands(const std::string& form) const {
  return Supplier(worn_, "LeftForearm")->hands.contains(form);
}

void Figure::ShapeHand(Node& forearm, const std::string& form) {
  const auto meshes = Supplier(worn_, forearm.name);
  const auto hands = meshes->hands.find(form.empty() ? kAtRest : form);
  auto* renderer = forearm.Get<MeshRenderer>();
  if (renderer && hands != meshes->hands.end()) renderer->mesh = hands->second.at(forearm.name);
}

}  // namespace Vantorel::Museum
