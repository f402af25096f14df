#pragma once

#include <optional>
#include <string>

namespace Vantorel::Museum {

// Names what is papered or laid as one: "wall-group-0", "floor-group-2", "floor-group-2-alt".
struct SurfaceId {
  enum class Kind { Wall, Floor };

  Kind kind = Kind::Wall;
  int group = 0;
  int slot = 0;  // 1 is a floor's second texture

  // None for any other engine id.
  static std::optional<SurfaceId> Parse(std::string_view engineId);
  std::string EngineId() const;
  const char* KindName() const { return kind == Kind::Wall ? "wall" : "floor"; }
};

}  // namespace Vantorel::Museum
