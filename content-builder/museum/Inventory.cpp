/*
 * Turns the text of a room's file into an Inventory. The plan's top-level steps are taken once, in
 * file order: a known keyword adds an entry to one of the inventory's lists, and other steps
 * gather in common_ as lines for the painter. A model copies common_ as it stands at that moment,
 * so materials and parts have to come before the things that use them. The "room" step comes
 * first, because it sets the origin and the default detail that later steps build on.
 */
#include "museum/Inventory.h"

#include <fmt/format.h>

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <span>
#include <stdexcept>

#include "BuildQueue.h"
#include "Json.h"
#include "museum/Mistakes.h"
#include "scenes/Arguments.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

constexpr size_t fewestLooksForAChoice = 3;  // the ruin and two more

// Follows a room's file line by line.
class Reader {
 public:
  Reader(fs::path content, std::string name) : content_(std::move(content)), name_(std::move(name)) {}

  // Moves the inventory out at the end, which is why it can be called only on a reader that is
  // given up.
  Inventory Read(const Plan& plan) && {
    for (const PlanLine& step : plan) {
      WithArguments(step, [&](Arguments& arguments) { return Take(step, arguments); });
    }
    return std::move(inventory_);
  }

 private:
  // `take` says whether the step was its own, rather than the painter's.
  void WithArguments(const PlanLine& step, auto take) {
    // Calls nest: a mistake in a "look" is reported with the place of the thing first, then that
    // of the look.
    At(step.where, [&] {
      Arguments arguments(step, scope_, dice_);
      // Words of the painter's steps stay unread here, so they must not be checked for leftovers.
      if (take(arguments)) arguments.CheckAllRead();
    });
  }

  bool Take(const PlanLine& step, Arguments& arguments) {
    if (step.keyword == "room") {
      TakeHead(arguments);
    } else if (inventory_.roomId.empty()) {
      // An empty roomId is the sign that no "room" step has been taken yet.
      throw std::runtime_error("the first line must be \"room\"");
    } else if (step.keyword == "waypoint") {
      // Braces evaluate from left to right, so the name is read before the pair. A call with
      // parentheses wouldn't guarantee that order.
      inventory_.waypoints.push_back({step.where, NameOf(arguments), origin_ + arguments.ReadPair()});
    } else if (step.keyword == "prop") {
      if (step.body.empty()) throw std::runtime_error("\"prop\" needs its model below it");
      inventory_.props.push_back(
          {step.where, NameOf(arguments), ModelOf(step, arguments.NumberOption("turn", 0))});
    } else if (step.keyword == "texture") {
      const std::string name = NameOf(arguments);
      // In the room "lobby", the texture "glow" is named "lobby/glow" and drawn in
      // museum/pictures/lobby/glow.svg.
      inventory_.textures.push_back({.where = step.where, .name = name, .drawing = OwnPicture(name)});
    } else if (step.keyword == "walls" || step.keyword == "floor") {
      inventory_.things.push_back(Surface(step, arguments));
    } else if (step.keyword == "object" || step.keyword == "decoration") {
      inventory_.things.push_back(Furniture(step, arguments));
    } else {
      AddForPainter(step, common_);
      return false;
    }
    return true;
  }

  void TakeHead(Arguments& arguments) {
    inventory_.roomId = arguments.ReadWord();
    origin_ = arguments.ReadPair();
    inventory_.height = arguments.NumberOption("height", 0);
    inventory_.pack = arguments.FindOption("pack").value_or("");
    inventory_.packVersion = static_cast<int>(arguments.NumberOption("version", 1));
    detail_ = arguments.NumberOption("detail", 1);
  }

  Furnishing Surface(const PlanLine& step, Arguments& arguments) {
    Furnishing thing{.where = step.where, .places = {origin_}};
    thing.name = arguments.HasMore() ? NameOf(arguments) : name_ + "/" + step.keyword;
    // Must be set before TakeLooks, because LookOf tells by it whether a look is a drawing or a
    // model.
    thing.surface = fmt::format("{}-group-{}", step.keyword == "walls" ? "wall" : "floor",
                                arguments.NumberOption("group", 0));
    TakeLooks(step, arguments, "", thing);
    return thing;
  }

  Furnishing Furniture(const PlanLine& step, Arguments& arguments) {
    Furnishing thing{
        .where = step.where, .name = NameOf(arguments), .isDecoration = step.keyword == "decoration"};
    // Reads at least one place, then goes on as long as words are left.
    do {
      thing.places.push_back(origin_ + arguments.ReadPair());
    } while (arguments.HasMore());
    // Has to be known before the looks are read, since their models and effects are turned by it.
    thing.turn = arguments.NumberOption("turn", 0);
    thing.isFlat = arguments.NumberOption("flat", 0) != 0;
    const float detail = arguments.NumberOption("detail", detail_);
    const std::string animation = Animation(arguments, "animation", "");
    if (thing.isDecoration) {
      Look look{.where = step.where, .name = thing.name, .animation = animation};
      TakeModel(step, thing.turn, look);
      thing.looks = {look};
    } else {
      // Throws if there are no looks, so leaving out the first one below is valid.
      TakeLooks(step, arguments, Animation(arguments, "transition", "Drop"), thing);
      // What has gone to ruin doesn't move.
      for (Look& look : std::span(thing.looks).subspan(1)) {
        // A look's own animation takes precedence over that of the whole thing.
        if (look.animation.empty()) look.animation = animation;
      }
    }
    for (Look& look : thing.looks) look.detail = detail;
    return thing;
  }

  void TakeLooks(const PlanLine& step, Arguments& arguments, const std::string& transition,
                 Furnishing& thing) {
    if (step.body.empty())
      throw std::runtime_error(fmt::format("\"{}\" needs a \"look\" below it", step.keyword));
    for (const PlanLine& line : step.body) {
      WithArguments(line, [&](Arguments& own) {
        thing.looks.push_back(LookOf(line, own, transition, thing));
        return true;
      });
    }
    // Counts the looks, so it has to follow the loop. Without the option, two looks offer no
    // choice and three do.
    thing.offersChoice = arguments.NumberOption("choice", thing.looks.size() >= fewestLooksForAChoice) != 0;
  }

  Look LookOf(const PlanLine& step, Arguments& arguments, const std::string& transition,
              const Furnishing& thing) {
    if (step.keyword != "look") throw std::runtime_error("a \"look\" is expected here");
    Look look{.where = step.where, .name = thing.name + "/" + arguments.ReadWord()};
    look.price = static_cast<int>(arguments.NumberOption("price", 0));
    look.prize = static_cast<int>(arguments.NumberOption("prize", 0));
    look.isWalkedOn = arguments.NumberOption("walked", 0) != 0;
    look.isOffered = arguments.NumberOption("offered", 1) != 0;
    look.rim = arguments.NumberOption("rim", 0);
    if (look.price && look.prize) throw std::runtime_error("a look can't have both a price and a prize");
    if (thing.surface.empty()) {
      TakeModel(step, thing.turn, look);
      look.animation = Animation(arguments, "animation", "");
      // The model is also empty if the look has nothing but effects below it. Such a look falls
      // back to "Sweep" rather than to the thing's transition.
      look.transition = Animation(arguments, "transition", look.model.empty() ? "Sweep" : transition);
    } else {
      if (!step.body.empty()) throw std::runtime_error("nothing can be indented below this");
      // A given picture is looked up without the room's name before it, but the usual one has the
      // full name, such as "lobby/walls/plain".
      look.drawing = OwnPicture(arguments.FindOption("picture").value_or(look.name));
      if (!fs::exists(look.drawing)) throw std::runtime_error("there is no " + look.drawing.string());
      look.detail = arguments.NumberOption("detail", 1);
    }
    return look;
  }

  // Checks a given name against the animations of all components. The usual value is returned
  // unchecked, so it may be empty.
  std::string Animation(Arguments& arguments, const std::string& option, const std::string& usual) const {
    const auto given = arguments.FindOption(option);
    if (!given) return usual;
    const Json furnisher = ReadJson(content_ / "museum/furnisher.json");
    for (const Json& component : furnisher.at("components")) {
      for (const Json& animation : component.value("Animations", Json::array())) {
        if (animation.at("name") == *given) return *given;
      }
    }
    throw std::runtime_error(fmt::format("there is no {} \"{}\"", option, *given));
  }

  // Effects stand among the model's own lines, and count in its space.
  void TakeModel(PlanLine step, float turn, Look& look) {
    // The other lines keep their order, and the returned range holds the effects at the end of the
    // body. The step is a copy, so the plan stays as it was.
    const auto effects = std::ranges::stable_partition(
        step.body, [](const PlanLine& line) { return line.keyword != "effect"; });
    for (const PlanLine& line : effects) {
      WithArguments(line, [&](Arguments& own) {
        look.effects.push_back(EffectOf(own, turn));
        return true;
      });
    }
    step.body.erase(effects.begin(), effects.end());
    look.model = ModelOf(step, turn);
  }

  Effect EffectOf(Arguments& arguments, float turn) const {
    const std::string name = arguments.ReadWord();
    if (!fs::exists(content_ / "templates/museum/effects" / (name + ".json")))
      throw std::runtime_error(fmt::format("there is no effect \"{}\"", name));
    // Turns the place as the model is turned, then flips z for the game. With a turn of 90, (1, 0,
    // 0) becomes (0, 0, -1) and ends as (0, 0, 1).
    const vec3 place =
        glm::rotate(glm::mat4(1), glm::radians(turn), vec3(0, 1, 0)) * vec4(arguments.ReadTriple(), 1);
    return {name, {place.x, place.y, -place.z}};
  }

  Plan ModelOf(const PlanLine& step, float turn) const {
    // Without this, the lines from common_ would make a look that shows nothing count as a model.
    if (step.body.empty()) return {};
    Plan model = common_;
    // Wraps the body in an "at" step at the origin, which turns the whole model at once.
    AddForPainter({step.where, "at", {"0", "0", "0"}, {{"turn", fmt::format("{}", turn)}}, step.body}, model);
    return model;
  }

  // The painter looks for parts and pictures among those of the scenes; the museum's own come first.
  void AddForPainter(PlanLine step, Plan& plan) const {
    if (step.keyword == "use") return Use(step, plan);
    // The prefix is added only if the museum has the picture; otherwise the name stays as written.
    if (const auto picture = step.options.find("picture");
        picture != step.options.end() && fs::exists(OwnPicture(picture->second)))
      picture->second.insert(0, "../../museum/pictures/");
    // Empties the body before refilling it, since the loop must not run over a list that it adds
    // to. An inner "use" can put several lines in its place.
    for (const PlanLine& inner : std::exchange(step.body, {})) AddForPainter(inner, step.body);
    plan.push_back(std::move(step));
  }

  void Use(const PlanLine& step, Plan& plan) const {
    for (const std::string& name : step.words) {
      const std::string file = fmt::format("museum/parts/{}.room", name);
      if (!fs::exists(content_ / file)) {
        // A part that the museum doesn't have is left to the painter, as a "use" of that one name.
        plan.push_back({step.where, step.keyword, {name}});
        continue;
      }
      // Goes through AddForPainter, so parts can use other parts and the museum's pictures.
      for (const PlanLine& inner : ReadPlan(ReadFile(content_ / file), file)) AddForPainter(inner, plan);
    }
  }

  fs::path OwnPicture(const std::string& name) const {
    return content_ / "museum/pictures" / (name + ".svg");
  }
  std::string NameOf(Arguments& arguments) const { return name_ + "/" + arguments.ReadWord(); }

  fs::path content_;
  std::string name_;
  Inventory inventory_;
  vec2 origin_{};
  float detail_ = 1;
  // Grows while the file is read; models that were made earlier don't get the later lines.
  Plan common_;
  Scope scope_;
  Dice dice_{""};
};

}  // namespace

Inventory ReadInventory(const fs::path& content, const std::string& name, const std::string& text) {
  // The path is only passed along with the text; no room file is opened here.
  return Reader(content, name).Read(ReadPlan(text, fmt::format("museum/rooms/{}.room", name)));
}

}  // namespace ContentBuilder
