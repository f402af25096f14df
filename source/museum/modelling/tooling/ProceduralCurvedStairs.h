#pragma once

#include "museum/modelling/layout/StairModels.h"
#include "museum/modelling/tooling/ModelExportTool.h"

namespace Vantorel::Modelling {

// A tool that creates the steps of curved stairs.
class ProceduralCurvedStairs : public ModelExportTool, public StairSettings {
 public:
  FIELDS_OF(StairSettings, Mesh, ShowAtStart, UpdateEveryFrame, ExportFolder, ExportFile)

 private:
  VantorelModelFile Model() const override { return BuildStairsModel(*this); }
  std::string DefaultExportFileName() const override { return "terrace-stairs.vtm"; }
};

// A tool that creates one of the two banisters of curved stairs.
class ProceduralCurvedStairBanisters : public ModelExportTool, public BanisterSettings {
 public:
  Engine::Ref<ProceduralCurvedStairs> Stairs;
  FIELDS_OF(BanisterSettings, Stairs, Mesh, ShowAtStart, UpdateEveryFrame, ExportFolder, ExportFile)

  Vec3 Scale(Vec3 unscaled) const { return Stairs->Scale(unscaled); }

 private:
  VantorelModelFile Model() const override { return BuildBanisterModel(*this, *Stairs); }
  std::string DefaultExportFileName() const override {
    return LeftBanister ? "terrace-banister-left.vtm" : "terrace-banister-right.vtm";
  }
};

}  // namespace Vantorel::Modelling
