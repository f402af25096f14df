#pragma once

#include <map>

#include "Json.h"
#include "pictures/Svg.h"
#include "scenes/Patina.h"

namespace ContentBuilder {

class Fingerprint;

// What sits is never tipped over. What leans may also hang.
enum class Pose { Stands, Sits, Lies, Leans, Hangs, Clings };
NLOHMANN_JSON_SERIALIZE_ENUM(Pose, {{Pose::Stands, "stands"},
                                    {Pose::Sits, "sits"},
                                    {Pose::Lies, "lies"},
                                    {Pose::Leans, "leans"},
                                    {Pose::Hangs, "hangs"},
                                    {Pose::Clings, "clings"}})
NLOHMANN_JSON_SERIALIZE_ENUM(Skin, {{Skin::Smooth, "smooth"},
                                    {Skin::Metal, "metal"},
                                    {Skin::Wood, "wood"},
                                    {Skin::Cloth, "cloth"},
                                    {Skin::Silk, "silk"},
                                    {Skin::Leather, "leather"},
                                    {Skin::Paper, "paper"},
                                    {Skin::Plant, "plant"},
                                    {Skin::Fur, "fur"},
                                    {Skin::Feathers, "feathers"},
                                    {Skin::Stone, "stone"},
                                    {Skin::Glass, "glass"}})

// Something that can be hidden in a scene. content/scenes/README.md describes the settings.
struct Thing {
  std::string name, de, es, fr;
  std::string emoji;  // without one it is drawn, or else modelled
  std::string made;   // the one colour of which it is made, whatever its picture has
  Skin skin = Skin::Smooth;
  int cm = 25;
  Pose pose = Pose::Stands;
  int turn = 0;
  std::string like;
  bool mirror = true;
  NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Thing, name, de, es, fr, emoji, made, skin, cm, pose, turn,
                                              like, mirror)

  // Things of one kind could be taken for each other.
  const std::string& Kind() const { return like.empty() ? name : like; }
  // The name of its drawing or its model.
  std::string FileName() const;
};

// All things that scenes can hide.
class Catalogue {
 public:
  explicit Catalogue(std::filesystem::path scenes);

  const Thing& Find(const std::string& name) const;
  Paint PictureOf(const Thing& thing) const;
  // Adds all that decides how these things look.
  void AddSources(const std::vector<std::string>& names, Fingerprint& sources) const;

 private:
  Paint PlainPictureOf(const Thing& thing) const;
  std::filesystem::path DrawingOf(const Thing& thing) const;

  std::filesystem::path scenes_;
  DrawingKit kit_;
  std::map<std::string, Thing> things_;
};

}  // namespace ContentBuilder
