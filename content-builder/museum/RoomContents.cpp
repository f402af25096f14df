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
    for (const Step& step : plan) {
      WithArguments(step, [&](Arguments& arguments) { return TakeLine(step, arguments); });
    }
    return std::move(contents_);
  }

 private:
  // Calls `take` with the arguments of a line. If it returns true, throws an exception for arguments that it
  // hasn't used. It returns false for lines that the painter will read.
  void WithArguments(const Step& step, auto take) {
    AddLocationToErrors(step.where, [&] {
      Arguments arguments(step, scope_, dice_);
      if (take(arguments)) arguments.CheckForUnknownSettings();
    });
  }

  bool TakeLine(const Step& step, Arguments& arguments) {
    if (step.keyword == "room") {
      ReadRoomLine(arguments);
    } else if (contents_.roomId.empty()) {
      throw std::runtime_error("the first line must be \"room\"");
    } else if (step.keyword == "waypoint") {
      contents_.waypoints.push_back({step.where, ReadName(arguments), origin_ + arguments.Pair()});
    } else if (step.keyword == "prop") {
      if (step.body.empty()) throw std::runtime_error("\"prop\" needs its model below it");
      contents_.props.push_back(
          {step.where, ReadName(arguments), PlanOfModel(step, arguments.Option("turn", 0))});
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
    contents_.roomId = arguments.Word();
    origin_ = arguments.Pair();
    contents_.height = arguments.Option("height", 0);
    contents_.pack = arguments.Text("pack").value_or("");
    contents_.packVersion = static_cast<int>(arguments.Option("version", 1));
    detail_ = arguments.Option("detail", 1);
  }

  RoomObject ReadSurface(const Step& step, Arguments& arguments) {
    RoomObject object{.where = step.where, .places = {origin_}};
    object.name = arguments.HasMore() ? ReadName(arguments) : name_ + "/" + step.keyword;
    object.surface =
        fmt::format("{}-group-{}", step.keyword == "walls" ? "wall" : "floor", arguments.Option("group", 0));
    ReadLooks(step, arguments, "", object);
    return object;
  }

  RoomObject ReadFurniture(const Step& step, Arguments& arguments) {
    RoomObject object{
        .where = step.where, .name = ReadName(arguments), .isDecoration = step.keyword == "decoration"};
    do {
      object.places.push_back(origin_ + arguments.Pair());
    } while (arguments.HasMore());
    object.turn = arguments.Option("turn", 0);
    object.isFlat = arguments.Option("flat", 0) != 0;
    const float detail = arguments.Option("detail", detail_);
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

  void ReadLooks(const Step& step, Arguments& arguments, const std::string& transition, RoomObject& object) {
    if (step.body.empty())
      throw std::runtime_error(fmt::format("\"{}\" needs a \"look\" below it", step.keyword));
    for (const Step& line : step.body) {
      WithArguments(line, [&](Arguments& lineArguments) {
        object.looks.push_back(ReadLook(line, lineArguments, transition, object));
        return true;
      });
    }
    object.offersChoice = arguments.Option("choice", object.looks.size() >= fewestLooksForAChoice) != 0;
  }

  Look ReadLook(const Step& step, Arguments& arguments, const std::string& transition,
                const RoomObject& object) {
    if (step.keyword != "look") throw std::runtime_error("this line must begin with \"look\"");
    Look look{.where = step.where, .name = object.name + "/" + arguments.Word()};
    look.price = static_cast<int>(arguments.Option("price", 0));
    look.prize = static_cast<int>(arguments.Option("prize", 0));
    look.isWalkedOn = arguments.Option("walked", 0) != 0;
    look.isOffered = arguments.Option("offered", 1) != 0;
    look.rim = arguments.Option("rim", 0);
    if (look.price && look.prize) throw std::runtime_error("a look can't have both a price and a prize");
    if (object.surface.empty()) {
      ReadModel(step, object.turn, look);
      look.animation = ReadAnimation(arguments, "animation", "");
      look.transition = ReadAnimation(arguments, "transition", look.model.empty() ? "Sweep" : transition);
    } else {
      if (!step.body.empty()) throw std::runtime_error("nothing can be indented below this");
      look.drawing = MuseumPicture(arguments.Text("picture").value_or(look.name));
      if (!fs::exists(look.drawing)) throw std::runtime_error("there is no " + look.drawing.string());
      look.detail = arguments.Option("detail", 1);
    }
    return look;
  }

  std::string ReadAnimation(Arguments& arguments, const std::string& option,
                            const std::string& defaultName) const {
    const auto given = arguments.Text(option);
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
  void ReadModel(Step step, float turn, Look& look) {
    const auto effects =
        std::ranges::stable_partition(step.body, [](const Step& line) { return line.keyword != "effect"; });
    for (const Step& line : effects) {
      WithArguments(line, [&](Arguments& lineArguments) {
        look.effects.push_back(ReadEffect(lineArguments, turn));
        return true;
      });
    }
    step.body.erase(effects.begin(), effects.end());
    look.model = PlanOfModel(step, turn);
  }

  Effect ReadEffect(Arguments& arguments, float turn) const {
    const std::string name = arguments.Word();
    if (!fs::exists(content_ / "templates/museum/effects" / (name + ".json")))
      throw std::runtime_error(fmt::format("there is no effect \"{}\"", name));
    const vec3 place =
        glm::rotate(glm::mat4(1), glm::radians(turn), vec3(0, 1, 0)) * vec4(arguments.Triple(), 1);
    return {name, {place.x, place.y, -place.z}};
  }

  Plan PlanOfModel(const Step& step, float turn) const {
    if (step.body.empty()) return {};
    Plan model = sharedPlan_;
    AddToPlan({step.where, "at", {"0", "0", "0"}, {{"turn", fmt::format("{}", turn)}}, step.body}, model);
    return model;
  }

  // Adds a line to the plan of a model that will be painted. The painter looks for parts and pictures in
  // content/scenes. If the museum has its own part or picture of this name, that one is used.
  void AddToPlan(Step step, Plan& plan) const {
    if (step.keyword == "use") return AddParts(step, plan);
    if (const auto picture = step.options.find("picture");
        picture != step.options.end() && fs::exists(MuseumPicture(picture->second)))
      picture->second.insert(0, "../../museum/pictures/");
    for (const Step& inner : std::exchange(step.body, {})) AddToPlan(inner, step.body);
    plan.push_back(std::move(step));
  }

  void AddParts(const Step& step, Plan& plan) const {
    for (const std::string& name : step.words) {
      const std::string file = fmt::format("museum/parts/{}.room", name);
      if (!fs::exists(content_ / file)) {
        plan.push_back({step.where, step.keyword, {name}});
        continue;
      }
      for (const Step& inner : ReadPlan(ReadFile(content_ / file), file)) AddToPlan(inner, plan);
    }
  }

  fs::path MuseumPicture(const std::string& name) const {
    return content_ / "museum/pictures" / (name + ".svg");
  }
  std::string ReadName(Arguments& arguments) const { return name_ + "/" + arguments.Word(); }

  fs::path content_;
  std::string name_;
  RoomContents contents_;
  vec2 origin_{};
  float detail_ = 1;
  Plan sharedPlan_;
  Scope scope_;
  Dice dice_{""};
};

}  // namespace

RoomContents ReadRoomFile(const fs::path& content, const std::string& name, const std::string& text) {
  return RoomFileReader(content, name).Read(ReadPlan(text, fmt::format("museum/rooms/{}.room", name)));
}

}  // namespace ContentBuilder
