#pragma once

#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// Gives the renderers below its node their meshes, each by its node's name, from a file in content/figures.
// The README there tells how one is written.
class Figure : public Engine::SpaceComponent {
 public:
  std::string shapes;        // the file's name without ending
  Engine::Vec3 headSize{1};  // as a share of what her height would give her; tall people have smaller ones
  float neck = 0;            // how much longer it is than everybody's
  FIELDS(shapes, headSize, neck)

  // Dresses her in the shapes of another file, or without a name in her own again. Clips may call it.
  void Wear(const std::string& others = "");
  METHODS(Wear)
  const std::string& Worn() const { return worn_; }

  // Gives a forearm a hand of that form, as the file has it from which her forearms come. Without a name the
  // hand is at rest.
  void ShapeHand(Engine::Node& forearm, const std::string& form);
  bool HasHands(const std::string& form) const;

 private:
  void OnCreate() override;

  std::string worn_;
};

}  // namespace Vantorel::Museum
