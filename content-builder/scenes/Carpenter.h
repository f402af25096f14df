#pragma once

#include <filesystem>

#include "scenes/Arguments.h"
#include "scenes/Room.h"

namespace ContentBuilder {

class Fingerprint;

// Builds a room by following its plan. content/scenes/README.md describes what a plan can say.
class Carpenter {
 public:
  // The plan "rooms/<name>.room" below a folder.
  static Plan PlanOf(const std::filesystem::path& scenes, const std::string& name);
  // The plan knows the numbers under the same names. A view that is seen again is mirrored, and strewn anew.
  static Room Build(const std::filesystem::path& scenes, const Plan& plan, int view = 0, int again = 0,
                    int late = 0);
  // Adds every file that the room is made from.
  static void AddSources(const std::filesystem::path& scenes, const Plan& plan, Fingerprint& sources);
  // The names of the things that may be hidden in it.
  static std::vector<std::string> ThingsOf(const Plan& plan);

 private:
  Carpenter(std::filesystem::path scenes, int view) : scenes_(std::move(scenes)), view_(view) {}

  void Follow(const Plan& plan, Scope& scope);
  void CarryOut(const Step& step, Scope& scope);
  bool Steer(const Step& step, Arguments& arguments, Scope& scope);
  bool SetUp(const Step& step, Arguments& arguments, const Scope& scope);
  bool Shape(const std::string& verb, Arguments& arguments, const Scope& scope);
  void Furnish(const Step& step, Arguments& arguments, const Scope& scope);
  void DefineMaterial(Arguments& arguments);
  void Strew(Arguments& arguments);
  std::string ChooseMaterial(const std::string& choices, const Scope& scope);
  bool IsPainting(const std::string& material) const;
  int IndexOfMaterial(const std::string& name);

  std::filesystem::path scenes_;
  int view_;
  Room room_;
  Dice dice_{""};
  int nesting_ = 0;
  std::map<std::string, Step> parts_;
  std::map<std::string, int> materials_;
  std::map<int, std::string> unpainted_;  // the pictures of materials that nothing is made of yet
};

}  // namespace ContentBuilder
