#pragma once

#include "museum/modelling/model/VantorelModelFile.h"
#include "museum/modelling/parts/StructuralPart.h"

namespace Vantorel::Modelling {

// A part of a room that builds its mesh from its settings. If the settings or the node's rotation change, it
// builds the mesh again in the next frame.
template <class Settings>
class GeneratedPart : public StructuralPart, public Settings {
 public:
  VantorelModelFile GeneratedModel;  // the result of the last build
  FIELDS_OF(Settings, MeshRenderer)

  void RequestRebuild() { builtFrom_.reset(); }

  void RebuildIfChanged() override {
    auto settingsAndRotation = std::pair(SettingsForMesh(), Self().WorldRotation());
    if (builtFrom_ == settingsAndRotation) return;
    builtFrom_ = std::move(settingsAndRotation);
    GeneratedModel = BuildModel(builtFrom_->first);
    GeneratedModel.BuildMeshOverride(*mesh_, Engine::ToEuler(builtFrom_->second).y);
    this->Renderer().mesh = mesh_;
    ReassignMeshCollider();
    OnMeshRebuilt();
  }

 protected:
  virtual Settings SettingsForMesh() const { return *this; }
  virtual VantorelModelFile BuildModel(const Settings& settings) const = 0;
  virtual void OnMeshRebuilt() = 0;

 private:
  void OnFrame() override { RebuildIfChanged(); }

  std::optional<std::pair<Settings, Engine::Quat>> builtFrom_;
  Engine::MeshRef mesh_ = std::make_shared<Engine::Mesh>();
};

}  // namespace Vantorel::Modelling
