#pragma once

#include <map>

#include "Json.h"
#include "pictures/Svg.h"
#include "scenes/Colours.h"

namespace ContentBuilder {

enum class Pose { Stands, Lies, Hangs, Clings };
NLOHMANN_JSON_SERIALIZE_ENUM(
    Pose, {{Pose::Stands, "stands"}, {Pose::Lies, "lies"}, {Pose::Hangs, "hangs"}, {Pose::Clings, "clings"}})

// Something that can be hidden in a scene. content/scenes/README.md describes the settings.
struct Thing {
  std::string name, de, es, fr;
  std::string emoji;  // without one it is drawn in things/<name>.svg
  int cm = 25;
  Pose pose = Pose::Stands;
  int turn = 0;
  std::string like;
  bool mirror = true;
  NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Thing, name, de, es, fr, emoji, cm, pose, turn, like, mirror)

  // Things of one kind could be taken for each other.
  const std::string& Kind() const { return like.empty() ? name : like; }
};

// All things that scenes can hide.
class Catalogue {
 public:
  explicit Catalogue(std::filesystem::path scenes);

  const Thing& Find(const std::string& name) const;
  Paint PictureOf(const Thing& thing) const;
  // All that decides how a thing looks, as a text.
  std::string SourceOf(const Thing& thing) const;

 private:
  std::string DrawingOf(const Thing& thing) const;

  std::filesystem::path scenes_;
  DrawingKit kit_;
  std::map<std::string, Thing> things_;
};

}  // namespace ContentBuilder
