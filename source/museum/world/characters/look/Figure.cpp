#include "museum/world/characters/look/Figure.h"

#include "engine/base/Assets.h"
#include "engine/files/Content.h"
#include "engine/space/MeshRenderer.h"
#include "museum/world/characters/look/FigureShape.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// The levels of detail, from close-ups to wide views.
constexpr std::array<FigureDetail, 3> kDetails{
    {{.segments = 24, .isRounded = true}, {.segments = 16}, {.segments = 6, .smallest = 0.12f}}};

constexpr char kAtRest[] = "AtRest";  // the shape of a hand that does nothing

using Shapes = std::vector<FigureShape>;

struct CharacterShapeFile {
  std::vector<std::string> like;   // the base figures: files from which missing parts are taken
  std::optional<FigureFace> face;  // if missing, the face from the files in `like`
  std::map<std::string, Shapes> parts;
  // Shapes of the left hand, by names such as "Fist". They are added to the forearm, and mirrored for the
  // right hand.
  std::map<std::string, Shapes> hands;
  FIELDS(like, face, parts, hands)
};

// Copies the eyes and other parts that lie on the face from the base figure, unless the figure has its own.
void CopyEyesAndOtherPartsOfFace(const CharacterShapeFile& baseFigure, CharacterShapeFile& figure) {
  for (const auto& [part, shapes] : baseFigure.parts) {
    const bool isOnFace = std::ranges::any_of(shapes, IsPartOfFace);
    if (isOnFace) figure.parts.try_emplace(part, shapes);
  }
}

CharacterShapeFile ReadCharacterShapeFile(const std::string& name) {
  const std::string path = "figures/" + name + ".json";
  JsonReader reader(path);
  CharacterShapeFile file;
  try {
    const auto text = ReadContentText(path);
    if (!text) throw JsonProblem("the figure is missing");
    reader.ReadAndReportUnknownMembers(ParseJson(*text), file);
  } catch (const JsonProblem& problem) {
    reader.ReportProblem(problem.what());
  }
  return file;
}

// Takes what is missing in the figure's face from its base figures.
CharacterShapeFile WithCompleteFace(CharacterShapeFile figure) {
  const bool needsPartsThatFitOwnFace = figure.face.has_value();
  for (const std::string& baseName : figure.like) {
    const CharacterShapeFile base = ReadCharacterShapeFile(baseName);
    if (!figure.face) figure.face = base.face;
    if (base.face && figure.face->profile.empty()) figure.face->profile = base.face->profile;
    if (needsPartsThatFitOwnFace) CopyEyesAndOtherPartsOfFace(base, figure);
  }
  if (!figure.face) figure.face.emplace();
  return figure;
}

Shapes Mirrored(Shapes shapes) {
  for (FigureShape& shape : shapes) {
    shape.at.x *= -1;
    shape.turn *= Vec3(1, -1, -1);
    for (Vec4& point : shape.path) point.x *= -1;
  }
  return shapes;
}

struct FigureMeshes {
  std::vector<std::string> baseFigures;  // the files from which missing parts are taken
  std::map<std::string, MeshRef> parts;
  // Meshes of the forearms with their hands. For example, hands["Fist"]["LeftForearm"] is the left forearm
  // with a fist.
  std::map<std::string, std::map<std::string, MeshRef>> hands;
};

// Returns the mesh for close-ups. Each level of detail contains the next one as its member `simplerMesh`.
MeshRef BuildAllLevelsOfDetail(const std::string& part, const Shapes& shapes, const FigureFace& face) {
  MeshRef closest;
  MeshRef* mesh = &closest;
  for (const FigureDetail& detail : kDetails) {
    *mesh = std::make_shared<Mesh>(BuildMesh(shapes, face, detail), part);
    mesh = &(*mesh)->simplerMesh;
  }
  return closest;
}

// Builds both forearms for each shape that the hands can have.
void BuildHands(const CharacterShapeFile& figure, FigureMeshes& meshes) {
  for (const auto& [handShape, leftHand] : figure.hands) {
    for (const bool isLeft : {true, false}) {
      const std::string forearm = isLeft ? "LeftForearm" : "RightForearm";
      Shapes shapes = figure.parts.at(forearm);
      std::ranges::copy(isLeft ? leftHand : Mirrored(leftHand), std::back_inserter(shapes));
      meshes.hands[handShape][forearm] = BuildAllLevelsOfDetail(forearm, shapes, *figure.face);
    }
  }
}

// Does nothing if the figure's file defines no hands of its own.
void ShowHandsAtRestByDefault(FigureMeshes& meshes) {
  const auto handsAtRest = meshes.hands.find(kAtRest);
  if (handsAtRest == meshes.hands.end()) return;
  for (const auto& [forearm, mesh] : handsAtRest->second) meshes.parts[forearm] = mesh;
}

std::shared_ptr<FigureMeshes> BuildMeshes(const CharacterShapeFile& figure) {
  auto meshes = std::make_shared<FigureMeshes>();
  meshes->baseFigures = figure.like;
  for (const auto& [part, shapes] : figure.parts)
    meshes->parts[part] = BuildAllLevelsOfDetail(part, shapes, *figure.face);
  BuildHands(figure, *meshes);
  ShowHandsAtRestByDefault(*meshes);
  return meshes;
}

std::shared_ptr<FigureMeshes> LoadMeshes(const std::string& name) {
  return Assets::Load<FigureMeshes>(name, Assets::Keep::UntilReleased, [&] {
    return BuildMeshes(WithCompleteFace(ReadCharacterShapeFile(name)));
  });
}

void SetMesh(Node& root, const std::string& part, const MeshRef& mesh) {
  const Node* node = root.FindDeep(part);
  if (auto* renderer = node ? node->Get<MeshRenderer>() : nullptr) {
    renderer->mesh = mesh;
  } else {
    ReportWarning("The figure \"{}\" has no renderer \"{}\"", root.name, part);
  }
}

// Shows the meshes of the base figures, and then the figure's own meshes. If both have a mesh for the same
// part, the figure's own mesh is shown.
void ShowFigure(Node& root, const std::string& name) {
  const auto figure = LoadMeshes(name);
  const auto showMeshes = [&](const FigureMeshes& meshes) {
    for (const auto& [part, mesh] : meshes.parts) SetMesh(root, part, mesh);
  };
  for (const std::string& base : figure->baseFigures) showMeshes(*LoadMeshes(base));
  showMeshes(*figure);
}

void RemoveFigure(Node& root, const std::string& name) {
  const auto figure = LoadMeshes(name);
  const auto removeMeshes = [&](const FigureMeshes& meshes) {
    for (const auto& [part, mesh] : meshes.parts) SetMesh(root, part, nullptr);
  };
  for (const std::string& base : figure->baseFigures) removeMeshes(*LoadMeshes(base));
  removeMeshes(*figure);
}

// Returns the meshes of the figure if they contain the part. Otherwise, returns those of the last base figure
// that contains it. Figure::Wear uses the same order.
std::shared_ptr<FigureMeshes> MeshesWithPart(const std::string& name, const std::string& part) {
  const auto own = LoadMeshes(name);
  if (own->parts.contains(part)) return own;
  for (const std::string& otherName : own->baseFigures | std::views::reverse) {
    if (const auto other = LoadMeshes(otherName); other->parts.contains(part)) return other;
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

void Figure::Wear(const std::string& fileThatReplacesUsualClothes) {
  const std::string& name = fileThatReplacesUsualClothes.empty() ? shapes : fileThatReplacesUsualClothes;
  if (name == currentShapesFile_) return;
  if (!currentShapesFile_.empty()) RemoveFigure(Self(), currentShapesFile_);
  currentShapesFile_ = name;
  ShowFigure(Self(), name);
}

bool Figure::HasHandShape(const std::string& handShape) const {
  return MeshesWithPart(currentShapesFile_, "LeftForearm")->hands.contains(handShape);
}

void Figure::SetHandShape(Node& forearm, const std::string& handShape) {
  const auto meshes = MeshesWithPart(currentShapesFile_, forearm.name);
  const auto hands = meshes->hands.find(handShape.empty() ? kAtRest : handShape);
  auto* renderer = forearm.Get<MeshRenderer>();
  if (renderer && hands != meshes->hands.end()) renderer->mesh = hands->second.at(forearm.name);
}

}  // namespace Vantorel::Museum
