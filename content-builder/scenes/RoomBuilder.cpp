#include "scenes/RoomBuilder.h"

#include <fmt/ranges.h>

#include <mutex>
#include <regex>
#include <sstream>
#include <stdexcept>

#include "BuildQueue.h"
#include "pictures/Svg.h"
#include "scenes/ShapeBuilder.h"
#include "scenes/Strewer.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

constexpr int deepestNesting = 40;
// How often a `strew` line can place the same object. Players learn to ignore small decoration that they see
// too often.
constexpr int mostAlike = 4;

template <class T>
const T& Find(const std::map<std::string, T>& known, const std::string& name, const char* kind) {
  const auto found = known.find(name);
  if (found == known.end()) throw std::runtime_error(fmt::format("there is no {} \"{}\"", kind, name));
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
std::shared_ptr<const Paint> Drawn(const fs::path& file) {
  static std::map<fs::path, std::shared_ptr<const Paint>> drawings;
  static std::mutex mutex;
  const std::lock_guard lock(mutex);
  auto& drawing = drawings[file];
  if (!drawing) drawing = std::make_shared<const Paint>(ToPaint(Svg(ReadFile(file)).Paint(1)));
  return drawing;
}

// Returns the names of the groups in an SVG drawing. They tell what it shows, such as "boat".
std::set<std::string> FiguresIn(const std::string& svg) {
  static const std::regex group("<g id=\"([a-z-]+)\"");
  std::set<std::string> figures;
  for (std::sregex_iterator found(svg.begin(), svg.end(), group), end; found != end; ++found)
    figures.insert(found->str(1));
  return figures;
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

Plan RoomBuilder::PlanOf(const fs::path& scenes, const std::string& name) {
  return ReadPlanFile(scenes, "rooms", name);
}

Room RoomBuilder::Build(const fs::path& scenes, const Plan& plan, int view, int again, int late) {
  RoomBuilder carpenter(scenes, view + 2 * again + 4 * late);
  Scope scope{.numbers = {{"view", view}, {"again", again}, {"late", late}}};
  carpenter.Follow(plan, scope);
  if (again) Mirror(carpenter.room_);
  return std::move(carpenter.room_);
}

std::vector<std::string> RoomBuilder::ThingsOf(const Plan& plan) {
  std::vector<std::string> things;
  for (const PlanLine& step : plan) {
    if (step.verb != "things") continue;
    std::ranges::move(Split(fmt::format("{}", fmt::join(step.words, " ")), ','), std::back_inserter(things));
  }
  return things;
}

// Comments and empty lines are no part of the fingerprint, because they don't change the room.
void RoomBuilder::AddSources(const fs::path& scenes, const Plan& plan, Fingerprint& sources) {
  for (const PlanLine& step : plan) {
    sources.Add(step.verb);
    for (const std::string& word : step.words) {
      sources.Add(word);
      if (step.verb == "use") AddSources(scenes, ReadPlanFile(scenes, "parts", word), sources);
    }
    for (const auto& [option, value] : step.options) {
      sources.Add(option).Add(value);
      if (option == "picture") sources.AddFile(PictureFile(scenes, value));
    }
    AddSources(scenes, step.body, sources);
  }
  sources.Add("");
}

void RoomBuilder::Follow(const Plan& plan, Scope& scope) {
  if (++nesting_ > deepestNesting) throw std::runtime_error("a part contains itself");
  for (const PlanLine& step : plan) {
    // Each unindented line of the room starts its own sequence of random numbers. So a change to one line
    // doesn't change how the others look.
    if (nesting_ == 1) dice_ = Dice(fmt::format("{} {} {}", view_, step.verb, fmt::join(step.words, " ")));
    try {
      CarryOut(step, scope);
    } catch (const std::exception& problem) {
      throw std::runtime_error(fmt::format("{}: {}", step.where, problem.what()));
    }
  }
  --nesting_;
}

void RoomBuilder::CarryOut(const PlanLine& step, Scope& scope) {
  if (step.verb == "part" && !step.words.empty()) {
    parts_[step.words[0]] = step;
    return;
  }
  Arguments arguments(step, scope, dice_);
  if (!Steer(step, arguments, scope)) {
    if (!step.body.empty()) throw std::runtime_error("nothing can be indented below this");
    if (!SetUp(step, arguments, scope) && !Shape(step.verb, arguments, scope))
      Furnish(step, arguments, scope);
  }
  arguments.CheckAllUsed();
}

bool RoomBuilder::Steer(const PlanLine& step, Arguments& arguments, Scope& scope) {
  if (step.verb == "use") {
    while (arguments.HasMore()) Follow(ReadPlanFile(scenes_, "parts", arguments.Word()), scope);
  } else if (step.verb == "let") {
    const std::string& name = arguments.Word();
    scope.numbers[name] = arguments.Number();
  } else if (step.verb == "if") {
    if (arguments.Number() != 0) Follow(step.body, scope);
  } else if (step.verb == "repeat") {
    const std::string& counter = arguments.Word();
    const int count = static_cast<int>(arguments.Number());
    for (int i = 0; i < count; ++i) {
      scope.numbers[counter] = i;
      Follow(step.body, scope);
    }
  } else if (step.verb == "at") {
    Scope inner = scope;
    inner.frame = arguments.Frame();
    Follow(step.body, inner);
  } else {
    return false;
  }
  return true;
}

bool RoomBuilder::SetUp(const PlanLine& step, Arguments& arguments, const Scope& scope) {
  const std::string& verb = step.verb;
  if (verb == "material") {
    DefineMaterial(arguments);
  } else if (verb == "camera") {
    const glm::mat4 frame = arguments.Frame();
    room_.camera = {frame[3], -frame[2], arguments.Option("span", 1), arguments.Option("horizon", 0.4f)};
  } else if (verb == "lamp") {
    room_.lamps.push_back(
        {scope.frame * vec4(arguments.Triple(), 1), arguments.Light(), arguments.Option("radius", 0.12f)});
  } else if (verb == "sun") {
    room_.toSun = glm::normalize(arguments.Triple());
    room_.sun = arguments.Light();
    room_.haze = arguments.Option("haze", 0);
  } else if (verb == "ambient") {
    room_.ambient = arguments.Light();
  } else if (verb == "fog") {
    room_.fog = ReadColour(arguments.Word());
    room_.fogPerMetre = arguments.Number();
  } else if (verb == "strew") {
    Strew(arguments);
  } else if (verb == "things") {
    if (nesting_ > 1)
      throw std::runtime_error("\"things\" can only be an unindented line in the file of a room");
    while (arguments.HasMore()) arguments.Word();
  } else {
    return false;
  }
  return true;
}

bool RoomBuilder::Shape(const std::string& verb, Arguments& arguments, const Scope& scope) {
  static const std::set<std::string> shapes{"box", "lathe", "ball", "rod", "ring", "tube", "sheet", "slab"};
  if (!shapes.contains(verb)) return false;
  const int material = IndexOfMaterial(ChooseMaterial(arguments.Word(), scope));
  const glm::mat4 frame = verb == "rod" ? scope.frame : arguments.Frame();
  ShapeBuilder solid(room_.faces, frame, material, dice_.Between(0, 1));
  if (verb == "box") {
    solid.Box(arguments.Triple());
  } else if (verb == "lathe") {
    const std::vector<vec2> outline = arguments.Outline();
    solid.Lathe(outline, static_cast<int>(arguments.Option("sides", 0)));
  } else if (verb == "ball") {
    const float radius = arguments.Number();
    solid.Ball(arguments.HasMore() ? vec3(radius, arguments.Pair()) : vec3(radius));
  } else if (verb == "rod") {
    const vec3 from = arguments.Triple(), to = arguments.Triple();
    const float radius = arguments.Number();
    solid.Rod(from, to, radius, arguments.HasMore() ? arguments.Number() : radius);
  } else if (verb == "ring") {
    const vec2 radii = arguments.Pair(), angles = arguments.HasMore() ? arguments.Pair() : vec2(0, 360);
    solid.Ring(radii.x, radii.y, angles.x, angles.y);
  } else if (verb == "tube") {
    const vec2 radii = arguments.Pair();
    solid.Tube(arguments.Outline(), radii.x, radii.y);
  } else if (verb == "sheet") {
    const vec2 size = arguments.Pair();
    const float folds = arguments.Option("folds", 0), depth = arguments.Option("depth", 0.04f);
    const float bend = arguments.Option("bend", 0);
    solid.Sheet(size, folds, depth, bend, arguments.Option("gather", 0));
  } else {
    const float depth = arguments.Number();
    solid.Slab(arguments.Outline(), depth);
  }
  return true;
}

void RoomBuilder::Furnish(const PlanLine& step, Arguments& arguments, const Scope& scope) {
  const PlanLine& part = Find(parts_, step.verb, "part");
  room_.parts.insert(step.verb);
  Scope inner;
  inner.frame = arguments.Frame();
  for (const std::string& name : std::span(part.words).subspan(1)) inner.numbers[name] = arguments.Number();
  for (const auto& [name, usual] : part.options) {
    inner.materials[name] = ChooseMaterial(arguments.Text(name).value_or(usual), scope);
  }
  Follow(part.body, inner);
}

void RoomBuilder::DefineMaterial(Arguments& arguments) {
  static const std::map<std::string, Pattern> patterns{
      {"plain", Pattern::Plain},   {"wood", Pattern::Wood},   {"planks", Pattern::Planks},
      {"bricks", Pattern::Bricks}, {"tiles", Pattern::Tiles}, {"marble", Pattern::Marble}};
  const int index = materials_[arguments.Word()] = static_cast<int>(room_.materials.size());
  Material& material = room_.materials.emplace_back();
  material.pattern = Find(patterns, arguments.Word(), "pattern");
  material.first = ReadColour(arguments.Word());
  material.second = arguments.HasMore() ? ReadColour(arguments.Word()) : material.first * 0.75f;
  material.size = arguments.Option("size", material.size);
  material.vary = arguments.Option("vary", material.vary);
  material.gloss = arguments.Option("gloss", 0);
  material.metal = arguments.Option("metal", 0);
  material.glass = arguments.Option("glass", 0);
  material.glow = arguments.Option("glow", 0);
  material.bare = arguments.Option("bare", 0) != 0;
  material.upright = arguments.Option("upright", 0) != 0;
  material.tile = arguments.Option("tile", 0);
  material.cut = arguments.Option("cut", 0) != 0;
  if (const auto picture = arguments.Text("picture")) {
    unpainted_[index] = *picture;
  } else if (material.cut) {
    throw std::runtime_error("only a material with a picture can be cut");
  }
}

void RoomBuilder::Strew(Arguments& arguments) {
  static const std::map<std::string, Ground> grounds{
      {"floor", Ground::Floor}, {"top", Ground::Top}, {"wall", Ground::Wall}};
  Strewer strewer(room_, Find(grounds, arguments.Word(), "ground"));
  const int count = static_cast<int>(arguments.Number());
  std::vector<std::string> parts{arguments.Word()};
  while (arguments.HasMore()) parts.push_back(arguments.Word());
  std::vector<int> strewn(parts.size());
  for (int i = 0; i < count; ++i) {
    const size_t part = i % parts.size(), before = room_.faces.size();
    if (strewn[part] == mostAlike) continue;
    Scope origin;
    CarryOut({.verb = parts[part], .words = {"0", "0", "0"}}, origin);
    if (strewer.Put(std::span(room_.faces).subspan(before), dice_)) {
      ++strewn[part];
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
  const auto handed = scope.materials.find(names[0]);
  return handed == scope.materials.end() ? names[0] : handed->second;
}

bool RoomBuilder::IsPainting(const std::string& material) const {
  const auto index = materials_.find(material);
  return index != materials_.end() && room_.materials[index->second].bare;
}

int RoomBuilder::IndexOfMaterial(const std::string& name) {
  const int index = Find(materials_, name, "material");
  if (const auto picture = unpainted_.extract(index)) {
    const fs::path file = PictureFile(scenes_, picture.mapped());
    room_.materials[index].picture = Drawn(file);
    room_.parts.merge(FiguresIn(ReadFile(file)));
  }
  return index;
}

}  // namespace ContentBuilder
