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

constexpr int largestNestingDepth = 40;
// How often a `strew` line can place the same object. Players learn to ignore small decoration that they see
// too often.
constexpr int mostCopiesOfClutter = 4;

template <class T>
const T& Find(const std::map<std::string, T>& definitions, const std::string& name, const char* kind) {
  const auto found = definitions.find(name);
  if (found == definitions.end()) throw std::runtime_error(fmt::format("there is no {} \"{}\"", kind, name));
  return found->second;
}

std::vector<std::string> Split(const std::string& text, char separator) {
  std::vector<std::string> pieces;
  std::istringstream stream(text);
  for (std::string piece; std::getline(stream >> std::ws, piece, separator);) pieces.push_back(piece);
  return pieces;
}

Plan ReadPlanFile(const fs::path& scenes, const std::string& folder, const std::string& name) {
  const std::string file = fmt::format("{}/{}.room", folder, name);
  return ReadPlan(ReadFile(scenes / file), file);
}

fs::path PictureFile(const fs::path& scenes, const std::string& name) {
  return scenes / "pictures" / (name + ".svg");
}

// Returns a rendered drawing. Each drawing is rendered only once for all rooms. The cache needs a mutex,
// because several rooms are built at the same time.
std::shared_ptr<const LinearPicture> LoadDrawing(const fs::path& file) {
  static std::map<fs::path, std::shared_ptr<const LinearPicture>> drawings;
  static std::mutex mutex;
  const std::lock_guard lock(mutex);
  auto& drawing = drawings[file];
  if (!drawing)
    drawing = std::make_shared<const LinearPicture>(ToLinearPicture(Svg(ReadFile(file)).Paint(1)));
  return drawing;
}

// Returns the names of the groups in an SVG drawing. They tell what it shows, such as "boat".
std::set<std::string> GroupsIn(const std::string& svg) {
  static const std::regex group("<g id=\"([a-z-]+)\"");
  std::set<std::string> names;
  for (std::sregex_iterator found(svg.begin(), svg.end(), group), end; found != end; ++found)
    names.insert(found->str(1));
  return names;
}

void Mirror(Room& room) {
  const vec3 mirrored(-1, 1, 1);
  for (Face& face : room.faces) {
    for (Corner& corner : face.corners) corner.position *= mirrored, corner.normal *= mirrored;
  }
  for (Lamp& lamp : room.lamps) lamp.position *= mirrored;
  room.toSun *= mirrored;
  room.camera.eye *= mirrored;
  room.camera.forward *= mirrored;
}

}  // namespace

Plan RoomBuilder::ReadRoomPlan(const fs::path& scenes, const std::string& name) {
  return ReadPlanFile(scenes, "rooms", name);
}

Room RoomBuilder::Build(const fs::path& scenes, const Plan& plan, int view, int again, int late) {
  RoomBuilder builder(scenes, view + 2 * again + 4 * late);
  Scope scope{.numbers = {{"view", view}, {"again", again}, {"late", late}}};
  builder.BuildPlan(plan, scope);
  if (again) Mirror(builder.room_);
  return std::move(builder.room_);
}

std::vector<std::string> RoomBuilder::ThingsIn(const Plan& plan) {
  std::vector<std::string> things;
  for (const PlanLine& line : plan) {
    if (line.keyword != "things") continue;
    std::ranges::move(Split(fmt::format("{}", fmt::join(line.words, " ")), ','), std::back_inserter(things));
  }
  return things;
}

// Comments and empty lines are no part of the fingerprint, because they don't change the room.
void RoomBuilder::AddSources(const fs::path& scenes, const Plan& plan, Fingerprint& sources) {
  for (const PlanLine& line : plan) {
    sources.Add(line.keyword);
    for (const std::string& word : line.words) {
      sources.Add(word);
      if (line.keyword == "use") AddSources(scenes, ReadPlanFile(scenes, "parts", word), sources);
    }
    for (const auto& [option, value] : line.options) {
      sources.Add(option).Add(value);
      if (option == "picture") sources.AddFile(PictureFile(scenes, value));
    }
    AddSources(scenes, line.body, sources);
  }
  sources.Add("");
}

void RoomBuilder::BuildPlan(const Plan& plan, Scope& scope) {
  if (++nestingDepth_ > largestNestingDepth) throw std::runtime_error("a part contains itself");
  for (const PlanLine& line : plan) {
    // Each unindented line of the room starts its own sequence of random numbers. So a change to one line
    // doesn't change how the others look.
    if (nestingDepth_ == 1)
      dice_ = Dice(fmt::format("{} {} {}", view_, line.keyword, fmt::join(line.words, " ")));
    try {
      BuildLine(line, scope);
    } catch (const std::exception& problem) {
      throw std::runtime_error(fmt::format("{}: {}", line.where, problem.what()));
    }
  }
  --nestingDepth_;
}

void RoomBuilder::BuildLine(const PlanLine& line, Scope& scope) {
  if (line.keyword == "part" && !line.words.empty()) {
    parts_[line.words[0]] = line;
    return;
  }
  Arguments arguments(line, scope, dice_);
  if (!BuildControlLine(line, arguments, scope)) {
    if (!line.body.empty()) throw std::runtime_error("nothing can be indented below this");
    if (!ApplySetting(line, arguments, scope) && !AddShape(line.keyword, arguments, scope))
      AddPart(line, arguments, scope);
  }
  arguments.CheckAllRead();
}

bool RoomBuilder::BuildControlLine(const PlanLine& line, Arguments& arguments, Scope& scope) {
  if (line.keyword == "use") {
    while (arguments.HasMore()) BuildPlan(ReadPlanFile(scenes_, "parts", arguments.ReadWord()), scope);
  } else if (line.keyword == "let") {
    const std::string& name = arguments.ReadWord();
    scope.numbers[name] = arguments.ReadNumber();
  } else if (line.keyword == "if") {
    if (arguments.ReadNumber() != 0) BuildPlan(line.body, scope);
  } else if (line.keyword == "repeat") {
    const std::string& counter = arguments.ReadWord();
    const int count = static_cast<int>(arguments.ReadNumber());
    for (int i = 0; i < count; ++i) {
      scope.numbers[counter] = i;
      BuildPlan(line.body, scope);
    }
  } else if (line.keyword == "at") {
    Scope inner = scope;
    inner.transform = arguments.ReadTransform();
    BuildPlan(line.body, inner);
  } else {
    return false;
  }
  return true;
}

bool RoomBuilder::ApplySetting(const PlanLine& line, Arguments& arguments, const Scope& scope) {
  const std::string& keyword = line.keyword;
  if (keyword == "material") {
    DefineMaterial(arguments);
  } else if (keyword == "camera") {
    const glm::mat4 transform = arguments.ReadTransform();
    room_.camera = {transform[3], -transform[2], arguments.NumberOption("span", 1),
                    arguments.NumberOption("horizon", 0.4f)};
  } else if (keyword == "lamp") {
    room_.lamps.push_back({scope.transform * vec4(arguments.ReadTriple(), 1), arguments.ReadLight(),
                           arguments.NumberOption("radius", 0.12f)});
  } else if (keyword == "sun") {
    room_.toSun = glm::normalize(arguments.ReadTriple());
    room_.sun = arguments.ReadLight();
    room_.haze = arguments.NumberOption("haze", 0);
  } else if (keyword == "ambient") {
    room_.ambient = arguments.ReadLight();
  } else if (keyword == "fog") {
    room_.fog = ReadColour(arguments.ReadWord());
    room_.fogPerMetre = arguments.ReadNumber();
  } else if (keyword == "strew") {
    PlaceClutter(arguments);
  } else if (keyword == "things") {
    if (nestingDepth_ > 1)
      throw std::runtime_error("\"things\" can only be an unindented line in the file of a room");
    while (arguments.HasMore()) arguments.ReadWord();
  } else {
    return false;
  }
  return true;
}

bool RoomBuilder::AddShape(const std::string& keyword, Arguments& arguments, const Scope& scope) {
  static const std::set<std::string> shapes{"box", "lathe", "ball", "rod", "ring", "tube", "sheet", "slab"};
  if (!shapes.contains(keyword)) return false;
  const int material = UseMaterial(ChooseMaterial(arguments.ReadWord(), scope));
  const glm::mat4 transform = keyword == "rod" ? scope.transform : arguments.ReadTransform();
  ShapeBuilder shape(room_.faces, transform, material, dice_.Between(0, 1));
  if (keyword == "box") {
    shape.AddBox(arguments.ReadTriple());
  } else if (keyword == "lathe") {
    const std::vector<vec2> outline = arguments.ReadOutline();
    shape.AddLathe(outline, static_cast<int>(arguments.NumberOption("sides", 0)));
  } else if (keyword == "ball") {
    const float radius = arguments.ReadNumber();
    shape.AddBall(arguments.HasMore() ? vec3(radius, arguments.ReadPair()) : vec3(radius));
  } else if (keyword == "rod") {
    const vec3 from = arguments.ReadTriple(), to = arguments.ReadTriple();
    const float radius = arguments.ReadNumber();
    shape.AddRod(from, to, radius, arguments.HasMore() ? arguments.ReadNumber() : radius);
  } else if (keyword == "ring") {
    const vec2 radii = arguments.ReadPair(),
               angles = arguments.HasMore() ? arguments.ReadPair() : vec2(0, 360);
    shape.AddRing(radii.x, radii.y, angles.x, angles.y);
  } else if (keyword == "tube") {
    const vec2 radii = arguments.ReadPair();
    shape.AddTube(arguments.ReadOutline(), radii.x, radii.y);
  } else if (keyword == "sheet") {
    const vec2 size = arguments.ReadPair();
    const float folds = arguments.NumberOption("folds", 0), depth = arguments.NumberOption("depth", 0.04f);
    const float bend = arguments.NumberOption("bend", 0);
    shape.AddSheet(size, folds, depth, bend, arguments.NumberOption("gather", 0));
  } else {
    const float depth = arguments.ReadNumber();
    shape.AddSlab(arguments.ReadOutline(), depth);
  }
  return true;
}

void RoomBuilder::AddPart(const PlanLine& line, Arguments& arguments, const Scope& scope) {
  const PlanLine& part = Find(parts_, line.keyword, "part");
  room_.parts.insert(line.keyword);
  Scope inner;
  inner.transform = arguments.ReadTransform();
  for (const std::string& name : std::span(part.words).subspan(1))
    inner.numbers[name] = arguments.ReadNumber();
  for (const auto& [name, usual] : part.options) {
    inner.materials[name] = ChooseMaterial(arguments.FindOption(name).value_or(usual), scope);
  }
  BuildPlan(part.body, inner);
}

void RoomBuilder::DefineMaterial(Arguments& arguments) {
  static const std::map<std::string, Pattern> patterns{
      {"plain", Pattern::Plain},   {"wood", Pattern::Wood},   {"planks", Pattern::Planks},
      {"bricks", Pattern::Bricks}, {"tiles", Pattern::Tiles}, {"marble", Pattern::Marble}};
  const int index = materials_[arguments.ReadWord()] = static_cast<int>(room_.materials.size());
  Material& material = room_.materials.emplace_back();
  material.pattern = Find(patterns, arguments.ReadWord(), "pattern");
  material.first = ReadColour(arguments.ReadWord());
  material.second = arguments.HasMore() ? ReadColour(arguments.ReadWord()) : material.first * 0.75f;
  material.size = arguments.NumberOption("size", material.size);
  material.vary = arguments.NumberOption("vary", material.vary);
  material.gloss = arguments.NumberOption("gloss", 0);
  material.metal = arguments.NumberOption("metal", 0);
  material.glass = arguments.NumberOption("glass", 0);
  material.glow = arguments.NumberOption("glow", 0);
  material.bare = arguments.NumberOption("bare", 0) != 0;
  material.upright = arguments.NumberOption("upright", 0) != 0;
  material.tile = arguments.NumberOption("tile", 0);
  material.cut = arguments.NumberOption("cut", 0) != 0;
  if (const auto picture = arguments.FindOption("picture")) {
    unloadedPictures_[index] = *picture;
  } else if (material.cut) {
    throw std::runtime_error("only a material with a picture can be cut");
  }
}

void RoomBuilder::PlaceClutter(Arguments& arguments) {
  static const std::map<std::string, Ground> grounds{
      {"floor", Ground::Floor}, {"top", Ground::Top}, {"wall", Ground::Wall}};
  ClutterPlacer placer(room_, Find(grounds, arguments.ReadWord(), "ground"));
  const int count = static_cast<int>(arguments.ReadNumber());
  std::vector<std::string> parts{arguments.ReadWord()};
  while (arguments.HasMore()) parts.push_back(arguments.ReadWord());
  std::vector<int> copies(parts.size());
  for (int i = 0; i < count; ++i) {
    const size_t part = i % parts.size(), before = room_.faces.size();
    if (copies[part] == mostCopiesOfClutter) continue;
    Scope origin;
    BuildLine({.keyword = parts[part], .words = {"0", "0", "0"}}, origin);
    if (placer.Place(std::span(room_.faces).subspan(before), dice_)) {
      ++copies[part];
    } else {
      room_.faces.resize(before);
    }
  }
}

// Chooses one of several materials at random, such as "oak|pine". If all of them are paintings, it chooses
// the one that the room has used least, so that a painting is only repeated if there are no others.
std::string RoomBuilder::ChooseMaterial(const std::string& choices, const Scope& scope) {
  std::vector<std::string> names = Split(choices, '|');
  if (names.empty()) throw std::runtime_error("a material is missing");
  std::ranges::rotate(names, names.begin() + static_cast<ptrdiff_t>(dice_.Below(names.size())));
  if (std::ranges::all_of(names, [this](auto& name) { return IsPainting(name); })) {
    const auto timesSeen = [this](auto& name) {
      return std::ranges::count(room_.faces, materials_.at(name), &Face::material);
    };
    std::iter_swap(names.begin(), std::ranges::min_element(names, {}, timesSeen));
  }
  const auto passed = scope.materials.find(names[0]);
  return passed == scope.materials.end() ? names[0] : passed->second;
}

bool RoomBuilder::IsPainting(const std::string& material) const {
  const auto index = materials_.find(material);
  return index != materials_.end() && room_.materials[index->second].bare;
}

int RoomBuilder::UseMaterial(const std::string& name) {
  const int index = Find(materials_, name, "material");
  if (const auto picture = unloadedPictures_.extract(index)) {
    const fs::path file = PictureFile(scenes_, picture.mapped());
    room_.materials[index].picture = LoadDrawing(file);
    room_.parts.merge(GroupsIn(ReadFile(file)));
  }
  return index;
}

}  // namespace ContentBuilder
