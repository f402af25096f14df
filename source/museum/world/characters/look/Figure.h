#pragma once

#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// Creates the meshes of a character from a file in content/figures, and gives them to the renderers below its
// node. Each mesh belongs to the renderer whose node has the same name. The README in content/figures
// describes the files.
class Figure : public Engine::SpaceComponent {
 public:
  std::string shapes;  // name of the file, without its extension
  // Scale of the head in addition to the character's own scale; below 1 for tall people.
  Engine::Vec3 headSize{1};
  float neck = 0;  // how much longer than usual the neck is, in units
  FIELDS(shapes, headSize, neck)

  // Replaces the meshes by those of another file, for example by other clothes. Without a name, the character
  // gets its own meshes back. Events of animation clips can call this function.
  void Wear(const std::string& fileThatReplacesUsualClothes = "");
  METHODS(Wear)
  const std::string& NameOfCharacterShapeFile() const { return currentShapesFile_; }

  // Changes the shape of the hand on a forearm, for example to "Fist". The shapes of hands are defined under
  // the key `hands` of the file that contains the forearm, usually person.json. An empty name means a hand at
  // rest.
  void SetHandShape(Engine::Node& forearm, const std::string& handShape);
  bool HasHandShape(const std::string& handShape) const;

 private:
  void OnCreate() override;

  std::string currentShapesFile_;
};

}  // namespace Vantorel::Museum
