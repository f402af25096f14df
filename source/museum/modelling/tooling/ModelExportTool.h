#pragma once

#include "engine/space/MeshRenderer.h"
#include "museum/modelling/model/VantorelModelFile.h"

namespace Vantorel::Modelling {

// Base class of the tools that show a model while its settings are changed, and export it to a file.
class ModelExportTool : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::MeshRenderer> Mesh;  // by default the MeshRenderer on this node
  // If true, the model is shown at the start, but not exported. So the game can use this component to show a
  // model.
  bool ShowAtStart = false;
  bool UpdateEveryFrame = false;  // in spite of its name, calls GenerateMesh only once a second
  std::string ExportFolder;       // relative to the player's data folder, or an absolute path
  std::string ExportFile;         // by default the result of DefaultExportFileName()

  // Shows the model and exports it. Returns false if the file can't be written, which is also reported.
  bool GenerateMesh();

 private:
  virtual VantorelModelFile Model() const = 0;
  virtual std::string DefaultExportFileName() const = 0;
  void OnStart() override;
  void OnFrame() override;
  void Show(const VantorelModelFile& model);

  double nextExport_ = 0;
  Engine::MeshRef mesh_ = std::make_shared<Engine::Mesh>();
};

}  // namespace Vantorel::Modelling
