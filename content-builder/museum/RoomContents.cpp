#include "museum/RoomContents.h"

#include <fmt/format.h>

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <span>
#include <stdexcept>

#include "BuildQueue.h"
#include "Json.h"
#include "museum/ErrorLocation.h"
#include "scenes/Arguments.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

constexpr size_t fewestLooksForAChoice = 3;  // the ruin and two new looks

// Reads the file of a room line by line.
class RoomFileReader {
 public:
  RoomFileReader(fs::path content, std::string name) : content_(std::move(content)), name_(std::move(name)) {}

  RoomContents Read(const Plan& plan) && {
    for (const PlanLine& step : plan) {
      WithArguments(step, [&](Arguments& arguments) { return TakeLine(step, arguments); });
    }
    return std::move(contents_);
  }

 private:
  // Calls `take` with the arguments of a line. If it returns true, throws an exception for arguments that it
  // hasn't used. It returns false for lines that the painter will read.
  void WithArguments(const PlanLine& step, auto take) {
    AddLocationToErrors(step.where, [&] {
      Arguments arguments(step, scope_, dice_);
      if (take(arguments)) arguments.CheckAllRead();
    });
  }

  bool TakeLine(const PlanLine& step, Arguments& arguments) {
    if (step.keyword == "room") {
      ReadRoomLine(arguments);
    } else if (contents_.roomId.empty()) {
      throw std::runtime_error("the first line must be \"room\"");
    } else if (step.keyword == "waypoint") {
      contents_.waypoints.push_back({step.where, ReadName(arguments), origin_ + arguments.ReadPair()});
    } else if (step.keyword == "prop") {
      if (step.body.empty()) throw std::runtime_error("\"prop\" needs its model below it");
      contents_.props.push_back(
          {step.where, ReadName(arguments), PlanOfModel(step, arguments.NumberOption("turn", 0))});
    } else if (step.keyword == "texture") {
      const std::string name = ReadName(arguments);
      contents_.textures.push_back({.where = step.where, .name = name, .drawing = MuseumPicture(name)});
    } else if (step.keyword == "walls" || step.keyword == "floor") {
      contents_.objects.push_back(ReadSurface(step, arguments));
    } else if (step.keyword == "object" || step.keyword == "decoration") {
      contents_.objects.push_back(ReadFurniture(step, arguments));
    } else {
      AddToPlan(step, sharedPlan_);
      return false;
    }
    return true;
  }

  void ReadRoomLine(Arguments& arguments) {
    contents_.roomId = arguments.ReadWord();
    origin_ = arguments.ReadPair();
    contents_.height = arguments.NumberOption("height", 0);
    contents_.pack = arguments.FindOption("pack").value_or("");
    contents_.packVersion = static_cast<int>(arguments.NumberOption("version", 1));
    detail_ = arguments.NumberOption("detail", 1);
  }

  RoomObject ReadSurface(const PlanLine& step, Arguments& arguments) {
    RoomObject object{.where = step.where, .places = {origin_}};
    object.name = arguments.HasMore() ? ReadName(arguments) : name_ + "/" + step.keyword;
    object.surface = fmt::format("{}-group-{}", step.keyword == "walls" ? "wall" : "floor",
                                 arguments.NumberOption("group", 0));
    ReadLooks(step, arguments, "", object);
    return object;
  }

  RoomObject ReadFurniture(const PlanLine& step, Arguments& arguments) {
    RoomObject object{
        .where = step.where, .name = ReadName(arguments), .isDecoration = step.keyword == "decoration"};
    do {
      object.places.push_back(origin_ + arguments.ReadPair());
    } while (arguments.HasMore());
    object.turn = arguments.NumberOption("turn", 0);
    object.isFlat = arguments.NumberOption("flat", 0) != 0;
    const float detail = arguments.NumberOption("detail", detail_);
    const std::string animation = ReadAnimation(arguments, "animation", "");
    if (object.isDecoration) {
      Look look{.where = step.where, .name = object.name, .animation = animation};
      ReadModel(step, object.turn, look);
      object.looks = {look};
    } else {
      ReadLooks(step, arguments, ReadAnimation(arguments, "transition", "Drop"), object);
      // The first look is a ruin, which has no animation.
      for (Look& look : std::span(object.looks).subspan(1)) {
        if (look.animation.empty()) look.animation = animation;
      }
    }
    for (Look& look : object.looks) look.detail = detail;
    return object;
  }

  void ReadLooks(const PlanLine& step, Arguments& arguments, const std::string& transition,
                 RoomObject& object) {
    if (step.body.empty())
      throw std::runtime_error(fmt::format("\"{}\" needs a \"look\" below it", step.keyword));
    for (const PlanLine& line : step.body) {
      WithArguments(line, [&](Arguments& lineArguments) {
        object.looks.push_back(ReadLook(line, lineArguments, transition, object));
        return true;
      });
    }
    object.offersChoice = arguments.NumberOption("choice", object.looks.size() >= fewestLooksForAChoice) != 0;
  }

  Look ReadLook(const PlanLine& step, Arguments& arguments, const std::string& transition,
                const RoomObject& object) {
    if (step.keyword != "look") throw std::runtime_error("this line must begin with \"look\"");
    Look look{.where = step.where, .name = object.name + "/" + arguments.ReadWord()};
    look.price = static_cast<int>(arguments.NumberOption("price", 0));
    look.prize = static_cast<int>(arguments.NumberOption("prize", 0));
    look.isWalkedOn = arguments.NumberOption("walked", 0) != 0;
    look.isOffered = arguments.NumberOption("offered", 1) != 0;
    look.rim = arguments.NumberOption("rim", 0);
    if (look.price && look.prize) throw std::runtime_error("a look can't have both a price and a prize");
    if (object.surface.empty()) {
      ReadModel(step, object.turn, look);
      look.animation = ReadAnimation(arguments, "animation", "");
      look.transition = ReadAnimation(arguments, "transition", look.model.empty() ? "Sweep" : transition);
    } else {
      if (!step.body.empty()) throw std::runtime_error("nothing can be indented below this");
      look.drawing = MuseumPicture(arguments.FindOption("picture").value_or(look.name));
      if (!fs::exists(look.drawing)) throw std::runtime_error("there is no " + look.drawing.string());
      look.detail = arguments.NumberOption("detail", 1);
    }
    return look;
  }

  std::string ReadAnimation(Arguments& arguments, const std::string& option,
                            const std::string& defaultName) const {
    const auto given = arguments.FindOption(option);
    if (!given) return defaultName;
    const Json furnisher = ReadJson(content_ / "museum/furnisher.json");
    for (const Json& component : furnisher.at("components")) {
      for (const Json& animation : component.value("Animations", Json::array())) {
        if (animation.at("name") == *given) return *given;
      }
    }
    throw std::runtime_error(fmt::format("there is no {} \"{}\"", option, *given));
  }

  // Reads the model of a look. Its lines can contain effects, such as flames, whose positions are relative to
  // the model.
  void ReadModel(PlanLine step, float turn, Look& look) {
    const auto effects = std::ranges::stable_partition(
        step.body, [](const PlanLine& line) { return line.keyword != "effect"; });
    for (const PlanLine& line : effects) {
      WithArguments(line, [&](Arguments& lineArguments) {
        look.effects.push_back(ReadEffect(lineArguments, turn));
        return true;
      });
    }
    step.body.erase(effects.begin(), effects.end());
    look.model = PlanOfModel(step, turn);
  }

  Effect ReadEffect(Arguments& arguments, float turn) const {
    const std::string name = arguments.ReadWord();
    if (!fs::exists(content_ / "templates/museum/effects" / (name + ".json")))
      throw std::runtime_error(fmt::format("there is no effect \"{}\"", name));
    const vec3 place =
        glm::rotate(glm::mat4(1), glm::radians(turn), vec3(0, 1, 0)) * vec4(arguments.ReadTriple(), 1);
    return {name, {place.x, place.y, -place.z}};
  }

  Plan PlanOfModel(const PlanLine& step, float turn) const {
    if (step.body.empty()) return {};
    Plan model = sharedPlan_;
    AddToPlan({step.where, "at", {"0", "0", "0"}, {{"turn", fmt::format("{}", turn)}}, step.body}, model);
    return model;
  }

  // Adds a line to the plan of a model that will be painted. The painter looks for parts and pictures in
  // content/scenes. If the museum has its own part or picture of this name, that one is used.
  void AddToPlan(PlanLine step, Plan& plan) const {
    if (step.keyword == "use") return AddParts(step, plan);
    if (const auto picture = step.options.find("picture");
        picture != step.options.end() && fs::exists(MuseumPicture(picture->second)))
      picture->second.insert(0, "../../museum/pictures/");
    for (const PlanLine& inner : std::exchange(step.body, {})) AddToPlan(inner, step.body);
    plan.push_back(std::move(step));
  }

  void AddParts(const PlanLine& step, Plan& plan) const {
    for (const std::string& name : step.words) {
      const std::string file = fmt::format("museum/parts/{}.room", name);
      if (!fs::exists(content_ / file)) {
        plan.push_back({step.where, step.keyword, {name}});
        continue;
      }
      for (const PlanLine& inner : ReadPlan(ReadFile(content_ / file), file)) AddToPlan(inner, plan);
    }
  }

  fs::path MuseumPicture(const std::string& name) const {
    return content_ / "museum/pictures" / (name + ".svg");
  }
  std::string ReadName(Arguments& arguments) const { return name_ + "/" + arguments.ReadWord(); }

  fs::path content_;
  std::string name_;
  RoomContents contents_;
  vec2 origin_{};
  float detail_ = 1;
  Plan sharedPlan_;
  Scope scope_;
  RandomNumbers dice_{""};
};

}  // namespace

RoomContents ReadRoomFile(const fs::path& content, const std::string& name, const std::string& text) {
  return RoomFileReader(content, name).Read(ReadPlan(text, fmt::format("museum/rooms/{}.room", name)));
}

}  // namespace ContentBuilder
