#pragma once

#include "engine/space/MeshRenderer.h"
#include "museum/modelling/layout/StairModels.h"

namespace App {

// Curved stairs with banisters. Their meshes are computed when the component is created.
class Staircase : public Engine::SpaceComponent {
 public:
  Vantorel::Modelling::StairSettings stairs;
  std::vector<Vantorel::Modelling::BanisterSettings> banisters;
  Engine::Ref<Engine::MeshRenderer> steps, rails;
  FIELDS(stairs, banisters, steps, rails)

 private:
  void OnCreate() override;
};

}  // namespace App
