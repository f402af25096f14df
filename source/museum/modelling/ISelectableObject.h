#pragma once

#include <string>

namespace Vantorel::Modelling {

// What the player or the developer tools can pick in the museum: a piece of furniture, a wall, a waypoint.
class ISelectableObject {
 public:
  virtual void SetHighlighted(bool highlight) = 0;
  // The same for all that belongs together: an object's id in decimal, or "room::wall-group-0".
  virtual std::string NamespacedEngineId() const = 0;
  // Whether it is furnished by code instead of by placements.
  virtual bool IsEngineObject() const = 0;
  virtual bool IsWaypoint() const = 0;
  virtual std::string RoomId() const = 0;

 protected:
  ~ISelectableObject() = default;
};

}  // namespace Vantorel::Modelling
