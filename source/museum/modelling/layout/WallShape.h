#pragma once

#include <optional>
#include <vector>

#include "engine/base/Fields.h"

namespace Vantorel::Modelling {

// What straight and curved walls have in common. Each builds one side of a wall: half of its depth.
struct WallSettings {
  float Height = 0, Depth = 0;
  float TopCrop = 0, BottomCrop = 0;  // shares of the height that are left out
  bool HasBaseboard = false;
  float BaseboardHeight = 0, BaseboardDepth = 0;
  bool HasHeader = false;
  float HeaderHeight = 0, HeaderDepth = 0;
  bool CloseEnds = false;
  bool Backface = false;  // the other side
  // Mitres at the end and the start of a straight wall: 1 reaches out, -1 draws back.
  int Top = 0, Bottom = 0;
  bool Cutaway = false;  // cut down, so that one sees into the room behind
  float CutawayFinalHeight = 0.35f;
  FIELDS(Height, Depth, TopCrop, BottomCrop, HasBaseboard, BaseboardHeight, BaseboardDepth, HasHeader,
         HeaderHeight, HeaderDepth, CloseEnds, Backface, Top, Bottom, Cutaway, CutawayFinalHeight)

  bool operator==(const WallSettings&) const = default;
};

// A wall in cross-section, whatever line it follows.
struct WallShape {
  static constexpr int kCapSubmesh = 1;

  // An upright band of the wall.
  struct Strip {
    float foot, height;
    float out;            // from the wall's centre line; negative on the back
    float vBottom, vTop;  // of the texture
  };

  Strip face;
  std::optional<Strip> header, baseboard;
  float top;
  float vLedgeOuter, vLedgeInner;  // of the texture on top of the baseboard

  // None when nothing is left of the wall.
  static std::optional<WallShape> Of(const WallSettings& wall);

  // The strips that it has, in the order in which they are built and in which their ends are closed.
  std::vector<Strip> Strips() const;
  std::vector<Strip> Ends() const;
  float CapOut() const { return header.value_or(face).out; }
};

}  // namespace Vantorel::Modelling
