#pragma once

#include "museum/modelling/model/VantorelModelFile.h"
#include "museum/modelling/parts/StructuralPart.h"

namespace Vantorel::Modelling {

// A part that builds its mesh from its settings, and again in the frame after they have changed or it was
// turned.
template <class Settings>
class GeneratedPart : public StructuralPart, public Settings {
 public:
  VantorelModelFile GeneratedModel;  // as it was built last
  FIELDS_OF(Settings, MeshRenderer)

  void RequestRebuild() { built_.reset(); }

  void RebuildIfChanged() override {
    std::pair wanted(SettingsInForce(), Self().WorldRotation());
    if (built_ == wanted) return;
    built_ = std::move(wanted);
    GeneratedModel = ModelOf(built_->first);
    GeneratedModel.BuildMeshOverride(*mesh_, Engine::ToEuler(built_->second).y);
    Renderer().mesh = mesh_;
    ReassignMeshCollider();
    OnRebuilt();
  }

 protected:
  virtual Settings SettingsInForce() const { return *this; }
  virtual VantorelModelFile ModelOf(const Settings& settings) const = 0;
  virtual void OnRebuilt() = 0;

 private:
  void OnFrame() override { RebuildIfChanged(); }

  std::optional<std::pair<Settings, Engine::Quat>> built_;
  Engine::MeshRef mesh_ = std::make_shared<Engine::Mesh>();
};

}  // namespace Vantorel::Modelling
