/*
 * Shows a generated model on a renderer and writes it as JSON, on request or repeatedly while
 * UpdateEveryFrame is set.
 */
#include "museum/modelling/tooling/ModelExportTool.h"

#include "engine/files/Files.h"
#include "engine/scene/World.h"

namespace Vantorel::Modelling {

void ModelExportTool::OnStart() {
  if (ShowAtStart) Show(Model());
}

void ModelExportTool::Show(const VantorelModelFile& model) {
  model.BuildMeshOverride(*mesh_, Engine::ToEuler(Self().WorldRotation()).y);
  if (!Mesh) Mesh = Self().Get<Engine::MeshRenderer>();
  // Without a renderer nothing is shown, but GenerateMesh still writes the file.
  if (Mesh) Mesh->mesh = mesh_;
}

bool ModelExportTool::GenerateMesh() {
  const VantorelModelFile model = Model();
  Show(model);
  // Joining paths with / drops the left side if the right side is absolute, so an absolute
  // ExportFolder replaces the data folder.
  const auto file =
      Engine::DataFolder() / ExportFolder / (ExportFile.empty() ? DefaultExportFileName() : ExportFile);
  return Engine::WriteFile(file, model.ToJson(/*prettyPrint=*/true));
}

void ModelExportTool::OnFrame() {
  constexpr double kSecondsBetweenExports = 1;
  const double now = Engine::GameClock().realNow;
  if (!UpdateEveryFrame || now < nextExport_) return;
  // Counts from now, not from the time that was due, so a long pause leads to one export and not
  // to several.
  nextExport_ = now + kSecondsBetweenExports;
  GenerateMesh();
}

}  // namespace Vantorel::Modelling
