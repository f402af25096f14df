#pragma once

#include "engine/space/MeshRenderer.h"
#include "museum/modelling/model/VantorelModelFile.h"

namespace Vantorel::Modelling {

// Base of the tools that show a model while its settings are tuned, and write it to a file to be published.
class ModelAuthor : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::MeshRenderer> Mesh;  // by default the one on this node
  bool ShowAtStart = false;                // for one that stands in the game: writes no file
  bool UpdateEveryFrame = false;           // generates once a second
  std::string ExportFolder;                // below the player's data folder, unless it is a full path
  std::string ExportFile;                  // by default the tool's own name for it

  // False, and reported, when the file could not be written.
  bool GenerateMesh();

 private:
  virtual VantorelModelFile Model() const = 0;
  virtual std::string DefaultFile() const = 0;
  void OnStart() override;
  void OnFrame() override;
  void Show(const VantorelModelFile& model);

  double nextGeneration_ = 0;
  Engine::MeshRef mesh_ = std::make_shared<Engine::Mesh>();
};

}  // namespace Vantorel::Modelling
