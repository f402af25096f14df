#pragma once

#include <filesystem>

#include "scenes/Room.h"
#include "scenes/ScriptArguments.h"

namespace ContentBuilder {

class Fingerprint;

// Builds the 3D model of a room from its script, a file such as attic.room. content/scenes/README.md
// explains the format.
class RoomBuilder {
 public:
  // Reads the script "rooms/<name>.room" in the folder `scenes`.
  static RoomScript LoadRoomScript(const std::filesystem::path& scenes, const std::string& name);
  // Builds one variant of a room. If `isMirrored` is 1, left and right are swapped in the finished room.
  // Random choices, such as the places of small decoration, also depend on the three parameters.
  //
  // The room's script can read the parameters, for example to choose the camera position or to change the
  // light. There, the variable for `view` is called "view", the one for `isMirrored` is called "again", and
  // the one for `isOtherTimeOfDay` is called "late".
  static Room Build(const std::filesystem::path& scenes, const RoomScript& script, int view = 0,
                    int isMirrored = 0, int isOtherTimeOfDay = 0);
  // Adds to a fingerprint everything from which the room is made. If the fingerprint changes, the pictures of
  // the room are painted again.
  static void AddScriptToFingerprint(const std::filesystem::path& scenes, const RoomScript& script,
                                     Fingerprint& fingerprint);
  // Returns the names of the items that can be hidden in the room.
  static std::vector<std::string> NamesOfHideableItems(const RoomScript& script);

 private:
  RoomBuilder(std::filesystem::path scenes, int variant) : scenes_(std::move(scenes)), variant_(variant) {}

  // These functions execute the lines of a room script. Those that return bool return false if the line has
  // another keyword.
  void ExecuteScript(const RoomScript& script, Scope& variables);
  void ExecuteLine(const RoomScriptLine& line, Scope& variables);
  void SeedRandomNumbersWithLine(const RoomScriptLine& line);
  bool TryExecuteControlStatement(const RoomScriptLine& line, ScriptArguments& arguments, Scope& variables);
  bool TryApplySetting(const RoomScriptLine& line, ScriptArguments& arguments, const Scope& variables);
  void SetCamera(ScriptArguments& arguments);
  bool TryApplyLightSetting(const std::string& keyword, ScriptArguments& arguments, const Scope& variables);
  void SkipHideableItemNames(ScriptArguments& arguments) const;
  bool TryAddShape(const std::string& keyword, ScriptArguments& arguments, const Scope& variables);
  void AddPart(const RoomScriptLine& line, ScriptArguments& arguments, const Scope& variables);
  Scope ReadParametersOfPart(const RoomScriptLine& definition, ScriptArguments& arguments,
                             const Scope& variables);
  void DefineMaterial(ScriptArguments& arguments);
  void PlaceClutter(ScriptArguments& arguments);
  void AddPartAtOrigin(const std::string& partName);

  std::string ChooseMaterialName(const std::string& namesSeparatedByPipe, const Scope& variables);
  bool IsMaterialOfFramedPainting(const std::string& materialName) const;
  const std::string& FindLeastUsedMaterial(const std::vector<std::string>& materialNames) const;
  // Loads the picture of the material if this hasn't happened yet.
  int GetMaterialIndex(const std::string& materialName);

  std::filesystem::path scenes_;
  int variant_;  // number of the room's variant; part of all random seeds, so that the variants differ
  Room room_;
  RandomNumbers random_{""};
  int nestingDepth_ = 0;
  std::map<std::string, RoomScriptLine> parts_;
  std::map<std::string, int> materials_;
  // Names of drawings by the index of their material. A drawing is only loaded when a shape first uses the
  // material.
  std::map<int, std::string> unloadedPictures_;
};

}  // namespace ContentBuilder
