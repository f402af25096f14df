#pragma once

namespace Vantorel::Museum {

// How an object changes to another placement, which is one of its appearances.
struct PlacementChange {
  enum class Mode {
    Animated,  // with the transition of the furniture, wall or floor
    // Quickly, because the player only tries out furniture. Walls and floors change at once, unless they are
    // still ruined.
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
// Shows an appearance that the save already contains, for example after loading, or when the player has
// finished trying out others.
inline constexpr PlacementChange PlacementChange::kRestored{Mode::AtOnce, false};

}  // namespace Vantorel::Museum
