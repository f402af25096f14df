#pragma once

namespace Vantorel::Museum {

// How an object changes to another placement (look).
struct PlacementChange {
  enum class Mode {
    Animated,  // with the transition of the furniture, wall or floor
    // Quickly, because the player only tries out looks. Walls and floors change at once, unless they replace
    // a ruined look.
    Preview,
    AtOnce,
  };

  Mode mode = Mode::Animated;
  bool saved = true;

  static const PlacementChange kAnimated, kAtOnce, kPreview, kRestored;
};

inline constexpr PlacementChange PlacementChange::kAnimated{Mode::Animated, true};
inline constexpr PlacementChange PlacementChange::kAtOnce{Mode::AtOnce, true};
inline constexpr PlacementChange PlacementChange::kPreview{Mode::Preview, false};
// Shows a look that the save already contains, for example after loading, or when the player has finished
// trying out other looks.
inline constexpr PlacementChange PlacementChange::kRestored{Mode::AtOnce, false};

}  // namespace Vantorel::Museum
