#pragma once

#include <string>

namespace Vantorel::Modelling {

// Something in the museum that the player or a developer tool can select: furniture, a wall, a floor or a
// waypoint.
class ISelectableObject {
 public:
  virtual void SetHighlighted(bool highlight) = 0;
  // The id of a piece of furniture ("1234"), of a waypoint ("waypoint.5"), or of a group of walls or floors
  // that change together ("main-lobby::wall-group-0").
  virtual std::string NamespacedEngineId() const = 0;
  // True for parts of the building, such as walls and floors.
  virtual bool IsEngineObject() const = 0;
  virtual bool IsWaypoint() const = 0;
  virtual std::string RoomId() const = 0;

 protected:
  ~ISelectableObject() = default;
};

}  // namespace Vantorel::Modelling
