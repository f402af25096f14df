/*
 * Turns the text of a room's file into a RoomContents, in one pass from top to bottom. The "room"
 * line has to come first, because the positions and the usual resolution that later lines build on
 * come from it. After it, a line at the outermost level either adds an element to the result, or
 * it is a definition that is kept and copied into the models that follow. Models aren't built
 * here: each stays a script for RoomBuilder, with the lines of museum parts already inserted and
 * the paths of museum pictures adapted. Names of animations and effects, and the drawings of walls
 * and floors, are checked while reading, so that an error can be reported with its line.
 */
#include "museum/RoomContents.h"

#include <fmt/format.h>

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <stdexcept>

#include "BuildQueue.h"
#include "Json.h"
#include "museum/ErrorLocation.h"
#include "scenes/ScriptArguments.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

// By default, the player can choose the design of an object only if it has at least this number of designs:
// the ruined one, which the object has at first, and two repaired ones.
constexpr size_t fewestDesignsForAChoice = 3;

void ThrowIfLinesAreIndentedBelow(const RoomScriptLine& line) {
  if (!line.body.empty()) throw std::runtime_error("nothing can be indented below this");
}

// Reads the file of a room line by line.
class RoomFileReader {
 public:
  RoomFileReader(fs::path content, std::string roomName)
      : content_(std::move(content)), roomName_(std::move(roomName)) {}

  // Can be called only on a temporary or moved reader, because it moves the result out. A reader
  // therefore serves for one file.
  RoomContents Read(const RoomScript& script) && {
    for (const RoomScriptLine& line : script) ReadLine(line);
    return std::move(contents_);
  }

 private:
  // Calls `read` with the arguments of a line. Then throws an exception if it hasn't read all of them.
  void ReadArguments(const RoomScriptLine& line, auto read) {
    AddLocationToErrors(line.where, [&] {
      ScriptArguments arguments(line, scope_, dice_);
      read(arguments);
      arguments.CheckAllRead();
    });
  }

  // Doesn't use ReadArguments, because that would reject a definition: its arguments are still
  // unread at this point, and CheckAllRead must run only for elements of the room.
  void ReadLine(const RoomScriptLine& line) {
    AddLocationToErrors(line.where, [&] {
      ScriptArguments arguments(line, scope_, dice_);
      if (TryReadRoomElement(line, arguments)) {
        arguments.CheckAllRead();
      } else {
        // RoomBuilder reads the arguments later, when it builds a model.
        AddToModel(line, sharedByAllModels_);
      }
    });
  }

  // Returns false if the line defines a material or a reusable part for the models instead.
  bool TryReadRoomElement(const RoomScriptLine& line, ScriptArguments& arguments) {
    if (line.keyword == "room") {
      ThrowIfLinesAreIndentedBelow(line);
      ReadRoomLine(arguments);
    } else if (contents_.roomId.empty()) {
      throw std::runtime_error("the first line must be \"room\"");
    } else if (line.keyword == "waypoint") {
      ThrowIfLinesAreIndentedBelow(line);
      // The values in braces are evaluated from left to right, so the name is read before the
      // position. Positions in the file are relative to the room: in a room at (10, 5), a waypoint
      // at (2, 3) gets the position (12, 8).
      contents_.waypoints.push_back({line.where, ReadName(arguments), roomPosition_ + arguments.ReadPair()});
    } else if (line.keyword == "prop") {
      contents_.movableModels.push_back(ReadMovableModel(line, arguments));
    } else if (line.keyword == "texture") {
      ThrowIfLinesAreIndentedBelow(line);
      const std::string name = ReadName(arguments);
      // The name already begins with the room's name, so the texture "rug" of the room "lobby" has
      // the drawing museum/pictures/lobby/rug.svg.
      contents_.textures.push_back(
          {.definedAt = line.where, .name = name, .drawingFile = MuseumPicture(name)});
    } else if (line.keyword == "walls" || line.keyword == "floor") {
      contents_.objects.push_back(ReadWallsOrFloor(line, arguments));
    } else if (line.keyword == "object" || line.keyword == "decoration") {
      contents_.objects.push_back(ReadFurniture(line, arguments));
    } else {
      return false;
    }
    return true;
  }

  // The position and the usual resolution stay in the reader and not in the result, since they are
  // merely applied to lines that come later.
  void ReadRoomLine(ScriptArguments& arguments) {
    contents_.roomId = arguments.ReadWord();
    roomPosition_ = arguments.ReadPair();
    contents_.floorHeight = arguments.NumberOption("height", 0);
    contents_.downloadPack = arguments.FindOption("pack").value_or("");
    contents_.packVersion = static_cast<int>(arguments.NumberOption("version", 1));
    usualResolutionFactor_ = arguments.NumberOption("detail", 1);
  }

  ObjectDesign ReadMovableModel(const RoomScriptLine& line, ScriptArguments& arguments) const {
    if (line.body.empty()) throw std::runtime_error("\"prop\" needs its model below it");
    const std::string name = ReadName(arguments);
    return {.definedAt = line.where, .name = name, .model = ModelOf(line, arguments.NumberOption("turn", 0))};
  }

  RoomObject ReadWallsOrFloor(const RoomScriptLine& line, ScriptArguments& arguments) {
    RoomObject object{.definedAt = line.where, .positions = {roomPosition_}};
    object.name = arguments.HasMore() ? ReadName(arguments) : roomName_ + "/" + line.keyword;
    // Must be set before the designs are read. ReadDesign takes an object without this name for
    // furniture, and would then expect a model instead of a drawing.
    object.buildingPartName = fmt::format("{}-group-{}", line.keyword == "walls" ? "wall" : "floor",
                                          arguments.NumberOption("group", 0));
    constexpr char noTransition[] = "";
    ReadDesignsBeforeAndAfterRenovation(line, arguments, noTransition, object);
    return object;
  }

  RoomObject ReadFurniture(const RoomScriptLine& line, ScriptArguments& arguments) {
    RoomObject object{.definedAt = line.where,
                      .name = ReadName(arguments),
                      .positions = ReadPositionsOfCopies(arguments),
                      .isDecoration = line.keyword == "decoration"};
    // The designs need this angle while they are read, because it becomes part of their models and
    // of the positions of their effects.
    object.turnDegrees = arguments.NumberOption("turn", 0);
    object.isFlat = arguments.NumberOption("flat", 0) != 0;
    const float resolutionFactor = arguments.NumberOption("detail", usualResolutionFactor_);
    const std::string animation = ReadAnimation(arguments, "animation", "");
    // A decoration has no "look" lines. Its model is indented directly below it and becomes its
    // single design, to which the object's own animation applies at once.
    if (object.isDecoration) {
      ObjectDesign onlyDesign{.definedAt = line.where, .name = object.name, .animation = animation};
      ReadModelIndentedBelow(line, object.turnDegrees, onlyDesign);
      object.designs = {onlyDesign};
    } else {
      ReadDesignsBeforeAndAfterRenovation(line, arguments, ReadAnimation(arguments, "transition", "Drop"),
                                          object);
      SetAnimationAfterRenovation(object, animation);
    }
    // Replaces the factor in each design, so this has to wait until the designs exist. The
    // object's "detail" takes precedence over that of the room.
    for (ObjectDesign& design : object.designs) design.resolutionFactor = resolutionFactor;
    return object;
  }

  // Reads one or more positions. The room contains a copy of the object at each of them.
  std::vector<vec2> ReadPositionsOfCopies(ScriptArguments& arguments) const {
    std::vector<vec2> positions;
    // Reads a position before it asks for more, so the returned list is never empty.
    do {
      positions.push_back(roomPosition_ + arguments.ReadPair());
    } while (arguments.HasMore());
    return positions;
  }

  // Gives the usual animation to designs whose "look" names none. The initial design is left out:
  // it is animated only if its own "look" says so.
  static void SetAnimationAfterRenovation(RoomObject& object, const std::string& usualAnimation) {
    for (ObjectDesign& design : object.designs) {
      // IsInitialDesign compares addresses, so `design` must be a reference to the element in the
      // list. A copy would never count as the initial design.
      const bool isInRuins = object.IsInitialDesign(design);
      if (!isInRuins && design.animation.empty()) design.animation = usualAnimation;
    }
  }

  void ReadDesignsBeforeAndAfterRenovation(const RoomScriptLine& objectLine, ScriptArguments& arguments,
                                           const std::string& usualTransition, RoomObject& object) {
    if (objectLine.body.empty())
      throw std::runtime_error(fmt::format("\"{}\" needs a \"look\" below it", objectLine.keyword));
    for (const RoomScriptLine& lookLine : objectLine.body) {
      ReadArguments(lookLine, [&](ScriptArguments& lookArguments) {
        // The order of the lines matters: the first "look" becomes the design that the object has
        // at first.
        object.designs.push_back(ReadDesign(lookLine, lookArguments, usualTransition, object));
      });
    }
    const bool hasEnoughDesigns = object.designs.size() >= fewestDesignsForAChoice;
    // The default is a truth value that becomes 1 or 0. With three looks the player gets a choice,
    // with two not, unless the line sets "choice" to another number than 0.
    object.offersChoice = arguments.NumberOption("choice", hasEnoughDesigns) != 0;
  }

  ObjectDesign ReadDesign(const RoomScriptLine& line, ScriptArguments& arguments,
                          const std::string& usualTransition, const RoomObject& object) {
    if (line.keyword != "look") throw std::runtime_error("this line must begin with \"look\"");
    ObjectDesign design{.definedAt = line.where, .name = object.name + "/" + arguments.ReadWord()};
    design.priceInCoins = static_cast<int>(arguments.NumberOption("price", 0));
    design.questRewardId = static_cast<int>(arguments.NumberOption("prize", 0));
    design.isWalkedOn = arguments.NumberOption("walked", 0) != 0;
    design.isOffered = arguments.NumberOption("offered", 1) != 0;
    design.rimHeight = arguments.NumberOption("rim", 0);
    if (design.priceInCoins && design.questRewardId)
      throw std::runtime_error("a look can't have both a price and a prize");
    const bool isFurniture = object.buildingPartName.empty();
    if (isFurniture) {
      ReadModelIndentedBelow(line, object.turnDegrees, design);
      design.animation = ReadAnimation(arguments, "animation", "");
      // Can be decided only after the model has been read. A look with nothing below it has an
      // empty model, and so has one with nothing but effects, because those are taken out first.
      const bool isEmptyPlace = design.model.empty();
      // The look's own transition comes first, then "Sweep" for an empty place, then the
      // transition of the object, which is "Drop" if its line names none.
      design.transition = ReadAnimation(arguments, "transition", isEmptyPlace ? "Sweep" : usualTransition);
    } else {
      ReadDrawing(line, arguments, design);
    }
    return design;
  }

  void ReadDrawing(const RoomScriptLine& line, ScriptArguments& arguments, ObjectDesign& design) const {
    ThrowIfLinesAreIndentedBelow(line);
    // Without the option, the name of the design is also the path of its drawing:
    // "lobby/floor/oak" leads to museum/pictures/lobby/floor/oak.svg. A path in the option gets no
    // room name in front, so several rooms can use the same drawing.
    design.drawingFile = MuseumPicture(arguments.FindOption("picture").value_or(design.name));
    if (!fs::exists(design.drawingFile))
      throw std::runtime_error("there is no " + design.drawingFile.string());
    // The "detail" of the room doesn't apply to drawings; without an own value the factor is 1.
    design.resolutionFactor = arguments.NumberOption("detail", 1);
  }

  // Returns the default unchecked. A name from the file must occur among the animations of some
  // component, except for the transition "Tween".
  std::string ReadAnimation(ScriptArguments& arguments, const std::string& option,
                            const std::string& defaultName) const {
    const auto chosenName = arguments.FindOption(option);
    if (!chosenName) return defaultName;
    const bool needsNoDefinition = option == "transition" && *chosenName == "Tween";
    if (needsNoDefinition) return *chosenName;
    const Json furnitureAnimationsFile = ReadJson(content_ / "museum/furnisher.json");
    for (const Json& component : furnitureAnimationsFile.at("components")) {
      for (const Json& animation : component.value("Animations", Json::array())) {
        if (animation.at("name") == *chosenName) return *chosenName;
      }
    }
    throw std::runtime_error(fmt::format("there is no {} \"{}\"", option, *chosenName));
  }

  // Reads the model of a design from the lines that are indented below `line`. Some of these lines can define
  // effects, such as flames.
  void ReadModelIndentedBelow(RoomScriptLine line, float turnDegrees, ObjectDesign& design) {
    const auto isEffect = [](const RoomScriptLine& modelLine) { return modelLine.keyword == "effect"; };
    for (const RoomScriptLine& modelLine : line.body) {
      if (!isEffect(modelLine)) continue;
      ReadArguments(modelLine, [&](ScriptArguments& arguments) {
        ThrowIfLinesAreIndentedBelow(modelLine);
        design.effects.push_back(ReadEffect(arguments, turnDegrees));
      });
    }
    // `line` is a copy, so the caller's script keeps its effects. Only effects directly below the
    // line are taken out; one that is nested deeper stays in the model.
    std::erase_if(line.body, isEffect);
    design.model = ModelOf(line, turnDegrees);
  }

  Effect ReadEffect(ScriptArguments& arguments, float turnDegrees) const {
    const std::string name = arguments.ReadWord();
    if (!fs::exists(content_ / "templates/museum/effects" / (name + ".json")))
      throw std::runtime_error(fmt::format("there is no effect \"{}\"", name));
    // The turn must come before the sign of z changes, or it would go the other way round. With 90
    // degrees, (1, 0, 0) first becomes (0, 0, -1) and then (0, 0, 1): an effect one metre to the
    // east ends up one metre to the north.
    const glm::mat4 turn = glm::rotate(glm::mat4(1), glm::radians(turnDegrees), vec3(0, 1, 0));
    const vec3 position = turn * vec4(arguments.ReadTriple(), 1);
    return {name, {position.x, position.y, -position.z}};
  }

  // Returns a script that describes a 3D model. It consists of the definitions that all models of the room
  // share, and of the lines that are indented below `line`. If there are no such lines, the script is empty.
  RoomScript ModelOf(const RoomScriptLine& line, float turnDegrees) const {
    // Returning the shared definitions here would make the model of an empty place non-empty, so
    // IsInvisible would be false and ReadDesign wouldn't choose "Sweep".
    if (line.body.empty()) return {};
    RoomScript model = sharedByAllModels_;
    // Puts the lines into one additional line that turns them together around the object's origin.
    // The shared definitions have been through AddToModel before, so they are copied as they are;
    // otherwise their picture paths would get the prefix twice.
    AddToModel({line.where, "at", {"0", "0", "0"}, {{"turn", fmt::format("{}", turnDegrees)}}, line.body},
               model);
    return model;
  }

  // Adds a line to the description of a model, from which RoomBuilder builds the model later. The line can
  // refer to a picture, or to files with reusable parts of models. If content/museum contains no such file,
  // RoomBuilder looks for it in content/scenes.
  void AddToModel(RoomScriptLine line, RoomScript& model) const {
    if (line.keyword == "use") return AddParts(line, model);
    if (const auto picture = line.options.find("picture");
        picture != line.options.end() && fs::exists(MuseumPicture(picture->second)))
      picture->second.insert(0, "../../museum/pictures/");
    // Empties the body and fills it again, because one inner "use" line can be replaced by many
    // lines.
    for (const RoomScriptLine& inner : std::exchange(line.body, {})) AddToModel(inner, line.body);
    model.push_back(std::move(line));
  }

  // Handles each name separately. If only "lamps" is a museum part, "use lamps chairs" becomes the
  // lines of lamps.room, followed by the line "use chairs".
  void AddParts(const RoomScriptLine& line, RoomScript& model) const {
    for (const std::string& name : line.words) {
      const std::string file = fmt::format("museum/parts/{}.room", name);
      if (!fs::exists(content_ / file)) {
        model.push_back({line.where, line.keyword, {name}});
        continue;
      }
      // The lines of a part go through AddToModel too, so a part can itself use other parts and
      // museum pictures.
      for (const RoomScriptLine& inner : ParseRoomScript(ReadFile(content_ / file), file))
        AddToModel(inner, model);
    }
  }

  fs::path MuseumPicture(const std::string& name) const {
    return content_ / "museum/pictures" / (name + ".svg");
  }
  std::string ReadName(ScriptArguments& arguments) const { return roomName_ + "/" + arguments.ReadWord(); }

  fs::path content_;
  std::string roomName_;
  RoomContents contents_;
  vec2 roomPosition_{};
  float usualResolutionFactor_ = 1;
  RoomScript sharedByAllModels_;  // definitions of materials and reusable parts
  Scope scope_;
  RandomNumbers dice_{""};
};

}  // namespace

// `name` serves two purposes: it tells in which file an error is, and it is the prefix of the
// names that the file defines.
RoomContents ReadRoomFile(const fs::path& content, const std::string& name, const std::string& text) {
  return RoomFileReader(content, name).Read(ParseRoomScript(text, fmt::format("museum/rooms/{}.room", name)));
}

}  // namespace ContentBuilder
