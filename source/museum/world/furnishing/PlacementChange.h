#pragma once

namespace Vantorel::Museum {

// How an object comes to show another placement.
struct PlacementChange {
  enum class Pace {
    Played,  // with the placement's transition, or the sweep of a wall or floor
    Faded,   // quickly, for trying looks out; walls and floors at once, but ruins are seen to go
    AtOnce,
  };

  Pace pace = Pace::Played;
  bool saved = true;

  static const PlacementChange kPlayed, kAtOnce, kPreview, kRestored;
};

inline constexpr PlacementChange PlacementChange::kPlayed{Pace::Played, true};
inline constexpr PlacementChange PlacementChange::kAtOnce{Pace::AtOnce, true};
inline constexpr PlacementChange PlacementChange::kPreview{Pace::Faded, false};
// To what the save holds already: when it is loaded, or after previews.
inline constexpr PlacementChange PlacementChange::kRestored{Pace::AtOnce, false};

}  // namespace Vantorel::Museum
