/*
 * Turns the parsed script of a room into a Room by executing its lines in order. ExecuteLine
 * offers a line to the control statements first, then to the settings, the shapes and finally the
 * parts, and the bodies of control statements and parts go back through ExecuteScript. Variables
 * and the current transform travel in a Scope, while faces, materials, part definitions and the
 * random sequence are state that all lines share. So a material or a part has to be defined before
 * the line that uses it. Two separate functions read a script without building it, for the
 * hideable items and the fingerprint.
 */
#include "scenes/RoomBuilder.h"

#include <fmt/ranges.h>

#include <mutex>
#include <regex>
#include <sstream>
#include <stdexcept>

#include "BuildQueue.h"
#include "pictures/Svg.h"
#include "scenes/ClutterPlacer.h"
#include "scenes/ShapeBuilder.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

// Each running ExecuteScript counts as one level: the room's own script, used files, the bodies of
// "if", "repeat" and "at", and the bodies of parts.
constexpr int largestNestingDepth = 40;
// The maximum number of copies of a small decorative object that one line of a room's script can place.
// Players learn to ignore objects that they see too often.
constexpr int maxCopiesOfPart = 4;

// Returns a reference into the map, so the map has to outlive the result. A missing name ends in
// an exception such as: there is no material "oak".
template <class T>
const T& FindOrReportMissing(const std::map<std::string, T>& definitions, const std::string& name,
                             const char* kind) {
  const auto found = definitions.find(name);
  if (found == definitions.end()) throw std::runtime_error(fmt::format("there is no {} \"{}\"", kind, name));
  return found->second;
}

// Skips white space before each piece but keeps it before a separator. An empty text gives no
// pieces, and a separator at the very end adds no empty one: "a, b," becomes "a" and "b".
std::vector<std::string> Split(const std::string& text, char separator) {
  std::vector<std::string> pieces;
  std::istringstream stream(text);
  for (std::string piece; std::getline(stream >> std::ws, piece, separator);) pieces.push_back(piece);
  return pieces;
}

RoomScript LoadScriptFile(const fs::path& scenes, const std::string& folder, const std::string& name) {
  const std::string file = fmt::format("{}/{}.room", folder, name);
  return ParseRoomScript(ReadFile(scenes / file), file);
}

fs::path PictureFile(const fs::path& scenes, const std::string& name) {
  return scenes / "pictures" / (name + ".svg");
}

// Returns a rendered drawing. Each drawing is rendered only once for all rooms. The cache needs a mutex,
// because several rooms are built at the same time.
std::shared_ptr<const LinearColourPicture> LoadDrawing(const fs::path& file) {
  // The lock is held while a drawing is rendered, so two threads that want the same file can't
  // both render it. Entries stay until the program ends, so a file that changes in the meantime
  // isn't read again. If rendering throws, the entry stays null and the next call tries again.
  static std::map<fs::path, std::shared_ptr<const LinearColourPicture>> drawings;
  static std::mutex mutex;
  const std::lock_guard lock(mutex);
  auto& drawing = drawings[file];
  if (!drawing)
    drawing = std::make_shared<const LinearColourPicture>(ToLinearColours(Svg(ReadFile(file)).Paint(1)));
  return drawing;
}

// Returns the names of the groups in an SVG drawing. They tell what it shows, such as "boat".
std::set<std::string> GroupsIn(const std::string& svg) {
  // Finds a group only if its id directly follows "<g " and consists of lower-case letters and
  // hyphens. An id with a digit, such as "boat2", is ignored.
  static const std::regex group("<g id=\"([a-z-]+)\"");
  std::set<std::string> names;
  for (std::sregex_iterator found(svg.begin(), svg.end(), group), end; found != end; ++found)
    names.insert(found->str(1));
  return names;
}

// Flips the x axis, so a corner at x = 2 moves to x = -2. Directions have to be flipped together
// with positions, or the light and the camera would no longer fit the walls. The texture
// coordinates stay with their corners, so pictures appear mirrored as well.
void Mirror(Room& room) {
  const vec3 swapLeftAndRight(-1, 1, 1);
  for (Face& face : room.faces) {
    for (Corner& corner : face.corners)
      corner.position *= swapLeftAndRight, corner.normal *= swapLeftAndRight;
  }
  for (Lamp& lamp : room.lamps) lamp.position *= swapLeftAndRight;
  room.toSun *= swapLeftAndRight;
  room.camera.eye *= swapLeftAndRight;
  room.camera.forward *= swapLeftAndRight;
}

// Moves elements from the beginning to the end, so that a random one comes first.
void RotateToRandomFirstName(std::vector<std::string>& names, RandomNumbers& random) {
  // The cyclic order is kept: with index 1, the names a, b, c become b, c, a. The list must not be
  // empty, which ChooseMaterialName checks before the call.
  const auto newFirstName = names.begin() + static_cast<ptrdiff_t>(random.IndexBelow(names.size()));
  std::ranges::rotate(names, newFirstName);
}

// Returns the name of a material. Inside a part, which is a reusable piece of a room, the name can be a
// parameter that stands for another material.
std::string ReplaceParameterByMaterial(const std::string& name, const Scope& variables) {
  // One lookup is enough, because ReadParametersOfPart has already replaced the caller's own
  // parameters before it stores a material here.
  const auto parameter = variables.materials.find(name);
  const bool isParameter = parameter != variables.materials.end();
  return isParameter ? parameter->second : name;
}

SupportingSurface ReadSupportingSurface(ScriptArguments& arguments) {
  static const std::map<std::string, SupportingSurface> surfacesByName{{"floor", SupportingSurface::Floor},
                                                                       {"top", SupportingSurface::Furniture},
                                                                       {"wall", SupportingSurface::Wall}};
  return FindOrReportMissing(surfacesByName, arguments.ReadWord(), /*kind=*/"ground");
}

}  // namespace

RoomScript RoomBuilder::LoadRoomScript(const fs::path& scenes, const std::string& name) {
  return LoadScriptFile(scenes, "rooms", name);
}

Room RoomBuilder::Build(const fs::path& scenes, const RoomScript& script, int view, int isMirrored,
                        int isOtherTimeOfDay) {
  // The variant goes into the random seeds. If all three parameters are 0 or 1, each combination
  // has its own number from 0 to 7: view 1 in a mirrored room gives 1 + 2 = 3.
  RoomBuilder builder(scenes, view + 2 * isMirrored + 4 * isOtherTimeOfDay);
  Scope variables{.numbers = {{"view", view}, {"again", isMirrored}, {"late", isOtherTimeOfDay}}};
  builder.ExecuteScript(script, variables);
  // Mirroring comes last, so scripts and the placing of clutter work with unmirrored coordinates
  // throughout.
  if (isMirrored) Mirror(builder.room_);
  return std::move(builder.room_);
}

// Works on the parsed lines without executing them, so no room has to be built. An item can have
// several words: they are joined by spaces again and then split at the commas, so "brass key, red
// ball" gives two items. It looks only at unindented lines, which is why SkipHideableItemNames
// rejects all others.
std::vector<std::string> RoomBuilder::NamesOfHideableItems(const RoomScript& script) {
  std::vector<std::string> items;
  for (const RoomScriptLine& line : script) {
    if (line.keyword != "things") continue;
    std::ranges::move(Split(fmt::format("{}", fmt::join(line.words, " ")), ','), std::back_inserter(items));
  }
  return items;
}

// `script` contains no comments or empty lines, so changes to them in the file don't change the fingerprint.
void RoomBuilder::AddScriptToFingerprint(const fs::path& scenes, const RoomScript& script,
                                         Fingerprint& fingerprint) {
  // Follows the same paths as the execution: into the files that "use" names, into indented bodies
  // and to the pictures of materials. The position in line.where is not added.
  for (const RoomScriptLine& line : script) {
    fingerprint.Add(line.keyword);
    const bool includesOtherScripts = line.keyword == "use";
    for (const std::string& word : line.words) {
      fingerprint.Add(word);
      if (includesOtherScripts)
        AddScriptToFingerprint(scenes, LoadScriptFile(scenes, "parts", word), fingerprint);
    }
    for (const auto& [option, value] : line.options) {
      fingerprint.Add(option).Add(value);
      if (option == "picture") fingerprint.AddFile(PictureFile(scenes, value));
    }
    AddScriptToFingerprint(scenes, line.body, fingerprint);
  }
  constexpr char endOfScript[] = "";
  fingerprint.Add(endOfScript);
}

// Executes the lines in the given scope itself, not in a copy, so variables that they set remain
// visible to the caller. An exception skips the decrement at the end, which does no harm because
// it also ends Build and with it the life of this builder.
void RoomBuilder::ExecuteScript(const RoomScript& script, Scope& variables) {
  ++nestingDepth_;
  const bool isEndlessRecursion = nestingDepth_ > largestNestingDepth;
  if (isEndlessRecursion) throw std::runtime_error("a part contains itself");
  const bool isScriptOfWholeRoom = nestingDepth_ == 1;
  for (const RoomScriptLine& line : script) {
    // Lines at deeper levels continue the sequence of the unindented line above them. So the
    // copies of a part in a "repeat" draw different random numbers.
    if (isScriptOfWholeRoom) SeedRandomNumbersWithLine(line);
    try {
      ExecuteLine(line, variables);
    } catch (const std::exception& problem) {
      // Each level puts its own position in front, so the message leads from the line in the
      // room's file through the nested scripts to the line that failed.
      throw std::runtime_error(fmt::format("{}: {}", line.where, problem.what()));
    }
  }
  --nestingDepth_;
}

// Starts a new sequence of random numbers for an unindented line of the room script. So a change to one of
// these lines doesn't change the random numbers of the others.
void RoomBuilder::SeedRandomNumbersWithLine(const RoomScriptLine& line) {
  // An example of a seed is "3 strew floor 12 cup". Options and the indented body are not part of
  // it, so changing them keeps the seed, and two lines with equal keywords and words start with
  // the same sequence.
  const std::string randomSeed = fmt::format("{} {} {}", variant_, line.keyword, fmt::join(line.words, " "));
  random_ = RandomNumbers(randomSeed);
}

void RoomBuilder::ExecuteLine(const RoomScriptLine& line, Scope& variables) {
  // A definition is only stored, before any arguments are evaluated, because its words are names
  // of parameters and not values. A later definition with the same name replaces the earlier one.
  const bool definesPart = line.keyword == "part" && !line.words.empty();
  if (definesPart) {
    const std::string& partName = line.words[0];
    parts_[partName] = line;
    return;
  }
  ScriptArguments arguments(line, variables, random_);
  // The order decides which meaning a keyword has. A part with the name of a control statement, a
  // setting or a shape can be defined, but a line with that keyword never reaches AddPart.
  if (!TryExecuteControlStatement(line, arguments, variables)) {
    if (!line.body.empty()) throw std::runtime_error("nothing can be indented below this");
    if (!TryApplySetting(line, arguments, variables) && !TryAddShape(line.keyword, arguments, variables))
      AddPart(line, arguments, variables);
  }
  arguments.CheckAllRead();
}

bool RoomBuilder::TryExecuteControlStatement(const RoomScriptLine& line, ScriptArguments& arguments,
                                             Scope& variables) {
  if (line.keyword == "use") {
    while (arguments.HasMore())
      ExecuteScript(LoadScriptFile(scenes_, "parts", arguments.ReadWord()), variables);
  } else if (line.keyword == "let") {
    const std::string& name = arguments.ReadWord();
    // The number is read before the brackets can create the variable, because an assignment
    // evaluates its right side first. So a failed read leaves no new variable behind.
    variables.numbers[name] = arguments.ReadNumber();
  } else if (line.keyword == "if") {
    const bool isConditionTrue = arguments.ReadNumber() != 0;
    if (isConditionTrue) ExecuteScript(line.body, variables);
  } else if (line.keyword == "repeat") {
    const std::string& counter = arguments.ReadWord();
    // The fraction is cut off, and a count below 1 skips the body. With 3, the counter takes the
    // values 0, 1 and 2, and it keeps the 2 after the loop. The body can change the variable
    // without affecting the number of rounds, because i is separate.
    const int count = static_cast<int>(arguments.ReadNumber());
    for (int i = 0; i < count; ++i) {
      variables.numbers[counter] = i;
      ExecuteScript(line.body, variables);
    }
  } else if (line.keyword == "at") {
    // The copy limits the new transform to the body. Variables that are set in the body are lost
    // after it too, unlike in "if" and "repeat".
    Scope movedScope = variables;
    movedScope.transform = arguments.ReadTransform();
    ExecuteScript(line.body, movedScope);
  } else {
    return false;
  }
  return true;
}

bool RoomBuilder::TryApplySetting(const RoomScriptLine& line, ScriptArguments& arguments,
                                  const Scope& variables) {
  if (line.keyword == "material") {
    DefineMaterial(arguments);
  } else if (line.keyword == "camera") {
    SetCamera(arguments);
  } else if (line.keyword == "strew") {
    PlaceClutter(arguments);
  } else if (line.keyword == "things") {
    SkipHideableItemNames(arguments);
  } else {
    return TryApplyLightSetting(line.keyword, arguments, variables);
  }
  return true;
}

void RoomBuilder::SetCamera(ScriptArguments& arguments) {
  const glm::mat4 transform = arguments.ReadTransform();
  // The fourth column of the matrix is the position and the third one is its z axis. As z points
  // towards the viewer, the camera looks along the negative axis: without a rotation, forward is
  // (0, 0, -1).
  const vec3 eye = transform[3], forward = -transform[2];
  const float widthAtOneMetre = arguments.NumberOption("span", 1);
  room_.camera = {eye, forward, widthAtOneMetre, arguments.NumberOption("horizon", 0.4f)};
}

bool RoomBuilder::TryApplyLightSetting(const std::string& keyword, ScriptArguments& arguments,
                                       const Scope& variables) {
  if (keyword == "lamp") {
    // Lamps accumulate, whereas a second "sun", "ambient" or "fog" line overwrites the first. The
    // 1 in the vector makes the translation of the transform count. The arguments are read in the
    // written order, because braces guarantee evaluation from left to right.
    room_.lamps.push_back({variables.transform * vec4(arguments.ReadTriple(), 1), arguments.ReadLightColour(),
                           arguments.NumberOption("radius", 0.12f)});
  } else if (keyword == "sun") {
    // The direction ignores the transform of the scope, so an enclosing "at" doesn't turn the sun.
    // It needs a length above zero to be normalized.
    room_.toSun = glm::normalize(arguments.ReadTriple());
    room_.sunColour = arguments.ReadLightColour();
    room_.haze = arguments.NumberOption("haze", 0);
  } else if (keyword == "ambient") {
    room_.ambient = arguments.ReadLightColour();
  } else if (keyword == "fog") {
    room_.fog = ReadColour(arguments.ReadWord());
    room_.fogPerMetre = arguments.ReadNumber();
  } else {
    return false;
  }
  return true;
}

// Skips a line that lists items that can be hidden in the room, because RoomBuilder::NamesOfHideableItems
// reads it.
void RoomBuilder::SkipHideableItemNames(ScriptArguments& arguments) const {
  if (nestingDepth_ > 1)
    throw std::runtime_error("\"things\" can only be an unindented line in the file of a room");
  while (arguments.HasMore()) arguments.ReadWord();
}

bool RoomBuilder::TryAddShape(const std::string& keyword, ScriptArguments& arguments,
                              const Scope& variables) {
  // This set and the branches below have to match. The last branch has no condition and stands for
  // "slab", so a name that is added only here would be built as a slab.
  static const std::set<std::string> shapes{"box", "lathe", "ball", "rod", "ring", "tube", "sheet", "slab"};
  if (!shapes.contains(keyword)) return false;
  const int material = GetMaterialIndex(ChooseMaterialName(arguments.ReadWord(), variables));
  // A rod is given by its two end points, so it has no transform of its own and uses that of the
  // scope.
  const glm::mat4 transform = keyword == "rod" ? variables.transform : arguments.ReadTransform();
  // The shape appends its faces to those of the room, and PlaceClutter relies on finding new faces
  // at the end. The random number is drawn once for the whole shape.
  ShapeBuilder shape(room_.faces, transform, material, random_.Between(0, 1));
  if (keyword == "box") {
    shape.AddBox(arguments.ReadTriple());
  } else if (keyword == "lathe") {
    const std::vector<vec2> outline = arguments.ReadRemainingPairs();
    shape.AddLathe(outline, static_cast<int>(arguments.NumberOption("sides", 0)));
  } else if (keyword == "ball") {
    const float radius = arguments.ReadNumber();
    // A single number is the radius along all three axes. With three numbers, such as 0.2 0.1 0.3,
    // each axis has its own.
    shape.AddBall(arguments.HasMore() ? vec3(radius, arguments.ReadPair()) : vec3(radius));
  } else if (keyword == "rod") {
    // Values that depend on their order in the script are read into variables first, because C++
    // doesn't fix the order in which the arguments of a function call are evaluated.
    const vec3 from = arguments.ReadTriple(), to = arguments.ReadTriple();
    const float radius = arguments.ReadNumber();
    shape.AddRod(from, to, radius, arguments.HasMore() ? arguments.ReadNumber() : radius);
  } else if (keyword == "ring") {
    const vec2 radii = arguments.ReadPair(),
               angles = arguments.HasMore() ? arguments.ReadPair() : vec2(0, 360);
    shape.AddRing(radii.x, radii.y, angles.x, angles.y);
  } else if (keyword == "tube") {
    const vec2 radii = arguments.ReadPair();
    shape.AddTube(arguments.ReadRemainingPairs(), radii.x, radii.y);
  } else if (keyword == "sheet") {
    const vec2 size = arguments.ReadPair();
    const float folds = arguments.NumberOption("folds", 0), depth = arguments.NumberOption("depth", 0.04f);
    const float bend = arguments.NumberOption("bend", 0);
    shape.AddSheet(size, folds, depth, bend, arguments.NumberOption("gather", 0));
  } else {
    const float depth = arguments.ReadNumber();
    shape.AddSlab(arguments.ReadRemainingPairs(), depth);
  }
  return true;
}

// Adds a copy of a part, such as a table. The keyword of the line is the name of the part.
void RoomBuilder::AddPart(const RoomScriptLine& line, ScriptArguments& arguments, const Scope& variables) {
  const std::string& partName = line.keyword;
  // The reference stays valid if the body defines further parts, because a std::map doesn't move
  // its elements.
  const RoomScriptLine& definition = FindOrReportMissing(parts_, partName, "part");
  room_.parts.insert(partName);
  Scope variablesOfPart = ReadParametersOfPart(definition, arguments, variables);
  ExecuteScript(definition.body, variablesOfPart);
}

// Reads the values for the parameters in the definition of a part. They are numbers and materials.
Scope RoomBuilder::ReadParametersOfPart(const RoomScriptLine& definition, ScriptArguments& arguments,
                                        const Scope& variables) {
  // The scope starts empty, so a part sees none of the caller's variables, not even "view", unless
  // they are passed as parameters.
  Scope variablesOfPart;
  variablesOfPart.transform = arguments.ReadTransform();
  // ExecuteLine stores only definitions with at least one word, so there is always a name to skip.
  // For the words "table width", the first number after the transform becomes "width".
  const auto numberParameters = std::span(definition.words).subspan(1);  // after the name of the part
  for (const std::string& parameter : numberParameters)
    variablesOfPart.numbers[parameter] = arguments.ReadNumber();
  const auto& materialParameters = definition.options;
  for (const auto& [parameter, defaultMaterial] : materialParameters) {
    const std::string material = arguments.FindOption(parameter).value_or(defaultMaterial);
    // The choice from a list such as "oak|pine" is made here, once per copy, so all shapes that
    // use the parameter get the same material. The name is looked up in the caller's scope, which
    // lets a part pass its own parameter on to a part inside it.
    variablesOfPart.materials[parameter] = ChooseMaterialName(material, variables);
  }
  return variablesOfPart;
}

void RoomBuilder::DefineMaterial(ScriptArguments& arguments) {
  static const std::map<std::string, Pattern> patterns{
      {"plain", Pattern::Plain},   {"wood", Pattern::Wood},   {"planks", Pattern::Planks},
      {"bricks", Pattern::Bricks}, {"tiles", Pattern::Tiles}, {"marble", Pattern::Marble}};
  // The size before the insertion is the index of the new material. If a name is defined again, it
  // refers to the new index from then on, while existing faces keep the old material.
  const int index = static_cast<int>(room_.materials.size());
  const std::string& materialName = arguments.ReadWord();
  materials_[materialName] = index;
  Material& material = room_.materials.emplace_back();
  material.pattern = FindOrReportMissing(patterns, arguments.ReadWord(), "pattern");
  material.firstColour = ReadColour(arguments.ReadWord());
  // Without a second colour, a darker shade of the first is used: a component of 0.8 becomes 0.6.
  material.secondColour =
      arguments.HasMore() ? ReadColour(arguments.ReadWord()) : material.firstColour * 0.75f;
  material.size = arguments.NumberOption("size", material.size);
  material.brightnessVariation = arguments.NumberOption("vary", material.brightnessVariation);
  material.gloss = arguments.NumberOption("gloss", 0);
  material.metal = arguments.NumberOption("metal", 0);
  material.glass = arguments.NumberOption("glass", 0);
  material.glow = arguments.NumberOption("glow", 0);
  // IsMaterialOfFramedPainting also relies on this value, so "bare" affects how ChooseMaterialName
  // chooses from a list.
  material.mustStayFreeOfObjects = arguments.NumberOption("bare", 0) != 0;
  material.hasVerticalPlanks = arguments.NumberOption("upright", 0) != 0;
  material.pictureRepeatMetres = arguments.NumberOption("tile", 0);
  material.isCutOut = arguments.NumberOption("cut", 0) != 0;
  if (const auto picture = arguments.FindOption("picture")) {
    // Only the name is noted. GetMaterialIndex loads the drawing at the first use, so a material
    // that no shape uses costs no rendering and adds no names to the parts of the room.
    unloadedPictures_[index] = *picture;
  } else if (material.isCutOut) {
    throw std::runtime_error("only a material with a picture can be cut");
  }
}

void RoomBuilder::PlaceClutter(ScriptArguments& arguments) {
  ClutterPlacer placer(room_, ReadSupportingSurface(arguments));
  const int totalCopiesWanted = static_cast<int>(arguments.ReadNumber());
  std::vector<std::string> partNames{arguments.ReadWord()};
  while (arguments.HasMore()) partNames.push_back(arguments.ReadWord());
  std::vector<int> copiesOfEachPart(partNames.size());
  // The parts take turns, and a turn without a free place isn't repeated, so the number in the
  // script is an upper limit. With 10 copies of two parts, each has 5 turns but stops at 4 copies,
  // so at most 8 are placed.
  for (int i = 0; i < totalCopiesWanted; ++i) {
    const size_t part = i % partNames.size();
    if (copiesOfEachPart[part] == maxCopiesOfPart) continue;
    const size_t faceCountBefore = room_.faces.size();
    AddPartAtOrigin(partNames[part]);
    // The span can only be taken after the part has been added, because a growing vector may move
    // its elements.
    const std::span<Face> facesOfNewCopy = std::span(room_.faces).subspan(faceCountBefore);
    const bool foundFreePlace = placer.MoveToFreePlace(facesOfNewCopy, random_);
    if (foundFreePlace) {
      ++copiesOfEachPart[part];
    } else {
      // The new faces are the last ones, so shortening the vector removes exactly the copy that
      // found no place.
      room_.faces.resize(faceCountBefore);
    }
  }
}

void RoomBuilder::AddPartAtOrigin(const std::string& partName) {
  Scope noVariables;
  // Acts like a script line with the position 0 0 0. It passes no further numbers or options, so
  // material parameters get their defaults and there are no values for number parameters.
  // ExecuteLine doesn't restart the random sequence, so copies can differ.
  ExecuteLine({.keyword = partName, .words = {"0", "0", "0"}}, noVariables);
}

// Chooses one of several materials, whose names are separated by "|", such as "oak|pine". Usually, the choice
// is random. But if all of the materials are paintings for the walls, this function chooses the painting that
// the room has used least. So a painting is repeated only when all others in the list have been used.
std::string RoomBuilder::ChooseMaterialName(const std::string& namesSeparatedByPipe, const Scope& variables) {
  std::vector<std::string> names = Split(namesSeparatedByPipe, '|');
  if (names.empty()) throw std::runtime_error("a material is missing");
  // The code below chooses the first name, or the first of the least used paintings. Rotating the list makes
  // this choice random.
  RotateToRandomFirstName(names, random_);
  const auto isPainting = [this](const std::string& name) { return IsMaterialOfFramedPainting(name); };
  const bool areAllPaintings = std::ranges::all_of(names, isPainting);
  // The reference points into `names`, so that list has to live until the name has been replaced
  // below.
  const std::string& chosenName = areAllPaintings ? FindLeastUsedMaterial(names) : names.front();
  return ReplaceParameterByMaterial(chosenName, variables);
}

// Returns the material that the fewest faces of the room have. If several materials are used equally, returns
// the first of these.
const std::string& RoomBuilder::FindLeastUsedMaterial(const std::vector<std::string>& materialNames) const {
  const auto countFacesWithMaterial = [this](const std::string& name) {
    // at() would throw for an unknown name, but ChooseMaterialName gets here only after it has
    // found all names among the materials. It counts faces, not shapes, in the room as built so
    // far.
    return std::ranges::count(room_.faces, materials_.at(name), &Face::material);
  };
  return *std::ranges::min_element(materialNames, {}, countFacesWithMaterial);
}

bool RoomBuilder::IsMaterialOfFramedPainting(const std::string& materialName) const {
  const auto index = materials_.find(materialName);
  // An unknown name gives false instead of an error, because it may be a parameter. If it isn't,
  // GetMaterialIndex reports it later.
  return index != materials_.end() && room_.materials[index->second].mustStayFreeOfObjects;
}

int RoomBuilder::GetMaterialIndex(const std::string& materialName) {
  const int index = FindOrReportMissing(materials_, materialName, "material");
  // extract() also removes the entry, so the picture is loaded at the first use only. For
  // materials without a picture, or with a loaded one, the result is empty and the block is
  // skipped.
  if (const auto picture = unloadedPictures_.extract(index)) {
    const fs::path file = PictureFile(scenes_, picture.mapped());
    room_.materials[index].picture = LoadDrawing(file);
    // The file is read as text here because LoadDrawing returns only the rendered picture. This
    // has to happen for each room, even if the picture comes from the cache.
    room_.parts.merge(GroupsIn(ReadFile(file)));
  }
  return index;
}

}  // namespace ContentBuilder
