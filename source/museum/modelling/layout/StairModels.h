#pragma once

#include "engine/motion/Curve.h"
#include "museum/modelling/model/VantorelModelFile.h"

namespace Vantorel::Modelling {

// A flight that rises along x. Each step's edge is an arc; the curves run from the first step at 0 to the
// last at 1. With fewer than two steps, or two points to an edge, there are no stairs and no banisters.
struct StairSettings {
  float TotalHeight = 0;
  int NumStairs = 0;
  Engine::KeyCurve StairRadius = Engine::KeyCurve::Straight(0, 4, 1, 1.5f);
  Engine::KeyCurve StairXOffset = Engine::KeyCurve::Straight(0, 2, 1, 0);
  Engine::KeyCurve AngleSweep = Engine::KeyCurve::EaseInOut(0, 45, 1, 90);  // in degrees
  int Divisions = 8;                                                        // points to an edge
  int CircularEndDivisions = 16;                                            // of the first step's round ends
  float XScale = 0.7f, ZScale = 0.6f;
  bool OwnRisers = false;  // the risers are a second submesh, for a material of their own
  FIELDS(TotalHeight, NumStairs, StairRadius, StairXOffset, AngleSweep, Divisions, CircularEndDivisions,
         XScale, ZScale, OwnRisers)

  Vec3 Scale(Vec3 vec) const { return {vec.x * XScale, vec.y, vec.z * ZScale}; }
};

VantorelModelFile StairsModel(const StairSettings& stairs);

// One of the two banisters of a flight. Only the right one, whose top the camera sees, has a handrail.
struct BanisterSettings {
  bool LeftBanister = false;
  Vec3 HandrailOffset{0, 0, 0.15f};
  Vec3 LeftBanisterOffset{0}, RightBanisterOffset{0};  // x and z shift it, y is its height
  Vec3 BanisterBackExtension{0.2f, 0, 0}, BanisterFrontExtension{0.2f, 0, 0};  // mirrored in z on the right
  FIELDS(LeftBanister, HandrailOffset, LeftBanisterOffset, RightBanisterOffset, BanisterBackExtension,
         BanisterFrontExtension)
};

VantorelModelFile BanisterModel(const BanisterSettings& banister, const StairSettings& stairs);

}  // namespace Vantorel::Modelling
