#pragma once

namespace Vantorel::Museum {

// Options for changing an object to another design.
struct DesignChange {
  enum class Mode {
    Animated,  // with the transition of the furniture, wall or floor
    // Used for a design that the player sees but hasn't chosen yet. Furniture usually changes with a short
    // animation. Walls and floors change without an animation, unless they are still ruined.
    Preview,
    AtOnce,
  };

  Mode mode = Mode::Animated;
  bool saved = true;

  static const DesignChange kAnimated, kAtOnce, kPreview, kRestored;
};

inline constexpr DesignChange DesignChange::kAnimated{Mode::Animated, true};
inline constexpr DesignChange DesignChange::kAtOnce{Mode::AtOnce, true};
inline constexpr DesignChange DesignChange::kPreview{Mode::Preview, false};
// Shows a design that the save already contains, for example after loading, or when the player has finished
// trying out others.
inline constexpr DesignChange DesignChange::kRestored{Mode::AtOnce, false};

}  // namespace Vantorel::Museum
