#pragma once

#include <filesystem>

#include "scenes/Arguments.h"
#include "scenes/Room.h"

namespace ContentBuilder {

class Fingerprint;

// Builds the 3D model of a room from its description, a file such as attic.room. content/scenes/README.md
// explains the format.
class RoomBuilder {
 public:
  // Reads the description "rooms/<name>.room" in the folder `scenes`.
  static Plan ReadRoomPlan(const std::filesystem::path& scenes, const std::string& name);
  // Builds one variant of a room. Its description can use the numbers `view`, `again` and `late`, for example
  // to change the camera or the light. If `again` is not 0, the room is mirrored. Random choices, such as the
  // places of small decoration, also depend on the variant.
  static Room Build(const std::filesystem::path& scenes, const Plan& plan, int view = 0, int again = 0,
                    int late = 0);
  // Adds everything that the room is made from to the fingerprint `sources`.
  static void AddSources(const std::filesystem::path& scenes, const Plan& plan, Fingerprint& sources);
  // Returns the names of the things that can be hidden in the room.
  static std::vector<std::string> ThingsIn(const Plan& plan);

 private:
  RoomBuilder(std::filesystem::path scenes, int view) : scenes_(std::move(scenes)), view_(view) {}

  void BuildPlan(const Plan& plan, Scope& scope);
  void BuildLine(const PlanLine& line, Scope& scope);
  bool BuildControlLine(const PlanLine& line, Arguments& arguments, Scope& scope);
  bool ApplySetting(const PlanLine& line, Arguments& arguments, const Scope& scope);
  bool AddShape(const std::string& keyword, Arguments& arguments, const Scope& scope);
  void AddPart(const PlanLine& line, Arguments& arguments, const Scope& scope);
  void DefineMaterial(Arguments& arguments);
  void PlaceClutter(Arguments& arguments);
  std::string ChooseMaterial(const std::string& choices, const Scope& scope);
  bool IsPainting(const std::string& material) const;
  int UseMaterial(const std::string& name);

  std::filesystem::path scenes_;
  int view_;
  Room room_;
  Dice dice_{""};
  int nestingDepth_ = 0;
  std::map<std::string, PlanLine> parts_;
  std::map<std::string, int> materials_;
  // Names of drawings by the index of their material. A drawing is only loaded when a shape first uses the
  // material.
  std::map<int, std::string> unloadedPictures_;
};

}  // namespace ContentBuilder
