#pragma once

namespace Vantorel::Museum {

// How an object changes to another placement (look).
struct PlacementChange {
  enum class Pace {
    Played,  // with the transition of the furniture, wall or floor
    // Quickly, because the player only tries out looks. Walls and floors change at once, unless they replace
    // a ruined look.
    Faded,
    AtOnce,
  };

  Pace pace = Pace::Played;
  bool saved = true;

  static const PlacementChange kPlayed, kAtOnce, kPreview, kRestored;
};

inline constexpr PlacementChange PlacementChange::kPlayed{Pace::Played, true};
inline constexpr PlacementChange PlacementChange::kAtOnce{Pace::AtOnce, true};
inline constexpr PlacementChange PlacementChange::kPreview{Pace::Faded, false};
// For a look that the save already contains: after the save has been loaded, or at the end of a preview.
inline constexpr PlacementChange PlacementChange::kRestored{Pace::AtOnce, false};

}  // namespace Vantorel::Museum
