#pragma once

#include "engine/motion/Curve.h"
#include "museum/modelling/model/VantorelModelFile.h"

namespace Vantorel::Modelling {

// Settings of a curved flight of stairs that rises along x. The edge of each step is an arc. The curves below
// give its measurements for each step, from the first step (0) to the last one (1). With fewer than 2 steps
// or fewer than 2 points per edge, the models of the stairs and the banisters are empty.
struct StairSettings {
  float TotalHeight = 0;
  int NumStairs = 0;
  Engine::KeyCurve StairRadius = Engine::KeyCurve::Straight(0, 4, 1, 1.5f);
  Engine::KeyCurve StairXOffset = Engine::KeyCurve::Straight(0, 2, 1, 0);
  Engine::KeyCurve AngleSweep = Engine::KeyCurve::EaseInOut(0, 45, 1, 90);  // in degrees
  int Divisions = 8;                                                        // points per edge
  int CircularEndDivisions = 16;  // segments in each round end of the first step
  float XScale = 0.7f, ZScale = 0.6f;
  bool OwnRisers = false;  // makes the risers a separate submesh, so that they can have another material
  FIELDS(TotalHeight, NumStairs, StairRadius, StairXOffset, AngleSweep, Divisions, CircularEndDivisions,
         XScale, ZScale, OwnRisers)

  Vec3 Scale(Vec3 point) const { return {point.x * XScale, point.y, point.z * ZScale}; }
};

VantorelModelFile BuildStairsModel(const StairSettings& stairs);

// Settings of one banister of a flight of stairs. LeftBanister decides whether this is the left or the right
// one. Only the right banister has a handrail.
struct BanisterSettings {
  bool LeftBanister = false;
  Vec3 HandrailOffset{0, 0, 0.15f};
  // x and z move the banister. y isn't an offset, but the height from the banister's lower edge to its upper
  // edge. A left banister uses only LeftBanisterOffset, and a right one only RightBanisterOffset.
  Vec3 LeftBanisterOffset{0}, RightBanisterOffset{0};
  // On the right banister, z is mirrored.
  Vec3 BanisterBackExtension{0.2f, 0, 0}, BanisterFrontExtension{0.2f, 0, 0};
  FIELDS(LeftBanister, HandrailOffset, LeftBanisterOffset, RightBanisterOffset, BanisterBackExtension,
         BanisterFrontExtension)
};

VantorelModelFile BuildBanisterModel(const BanisterSettings& banister, const StairSettings& stairs);

}  // namespace Vantorel::Modelling
