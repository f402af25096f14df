#include "engine/Components.h"
#include "engine/application/GameWorld.h"
#include "engine/scene/Template.h"
#include "museum/world/Components.h"
#include "museum/world/characters/look/Figure.h"
#include "museum/world/characters/look/Moods.h"
#include "museum/world/characters/props/PropDefinition.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "story/MuseumMeasurements.h"

namespace ContentBuilder::Story {

using namespace Engine;
using namespace Vantorel::Museum;

namespace {

// Checks the files that describe how characters move and work. For example, an animation in person.json must
// use a tool that exists, and furnisher.json must use an animation that person.json contains.
class AnimationSettingsChecker {
 public:
  AnimationSettingsChecker(const Acts& acts, std::vector<std::string>& mistakes)
      : acts_(acts), mistakes_(mistakes) {
    acts.Self().GetAllInChildren(availableTools_);
  }

  // Checks the animations that characters play on the spot, and returns those in which they work on
  // furniture.
  std::map<std::string, Work> CheckAnimations() {
    std::map<std::string, Act> animations = acts_.acts;
    const std::map<std::string, Act>& reactionsOfListeners = acts_.answers;
    animations.insert(reactionsOfListeners.begin(), reactionsOfListeners.end());
    std::map<std::string, Work> animationsOfWorkingCharacters;
    for (const auto& [name, animation] : animations) {
      CheckAnimation("person.json: " + name, animation);
      if (animation.work) animationsOfWorkingCharacters[name] = *animation.work;
    }
    return animationsOfWorkingCharacters;
  }

  // Checks the animations with which listeners react to spoken lines, such as nodding.
  void CheckReactionsOfListeners() {
    for (const auto& [moodName, mood] : Mood::All()) {
      const std::string location = "moods.json: " + moodName;
      // When moods.json was loaded, each mood without reactions of its own got the reactions of the neutral
      // mood. So no mood has to be skipped here.
      ReportIfTooFewReactions(location, mood.answers);
      for (const std::string& reaction : AllReactionsIn(mood)) ReportUnlessReactionExists(location, reaction);
    }
  }

  void CheckFurnitureTransitions(const MuseumFurnisher& furnisher) {
    for (const PlacementAnimationDefinition& animation : furnisher.Animations) {
      const Work* work = acts_.FindWorkOnFurniture(animation.Work);
      ReportUnlessExists("furnisher.json: " + animation.name, "work", animation.Work, work);
      if (work && !work->meets)
        mistakes_.push_back(
            fmt::format("person.json: {}: the setting 'meets' is missing, which tells where the hands touch "
                        "the furniture",
                        animation.Work));
    }
  }

 private:
  static std::vector<std::string> AllReactionsIn(const Mood& mood) {
    std::vector<std::string> reactions = mood.answers;
    reactions.insert(reactions.end(), {mood.first, mood.firstIfExclaimed});
    return reactions;
  }

  void CheckAnimation(const std::string& location, const Act& animation) {
    const bool handShapeExists = acts_.Self().Get<Figure>()->HasHandShape(animation.hands);
    const bool toolExists =
        std::ranges::count(availableTools_, animation.tool, &PropDefinition::PropName) > 0;
    const bool moodExists = Mood::Find(animation.face) != nullptr;
    ReportUnlessExists(location, "mood", animation.face, moodExists);
    ReportUnlessExists(location, "form of hands", animation.hands, handShapeExists);
    ReportUnlessExists(location, "prop", animation.tool, toolExists);
    if (animation.work) CheckReplacementForLowFurniture(location, *animation.work);
  }

  // An animation in which a character works on furniture can name another one that replaces it if the
  // furniture is low.
  void CheckReplacementForLowFurniture(const std::string& location, const Work& furnitureWork) {
    const std::string& replacement = furnitureWork.whereLow;
    ReportUnlessExists(location, "work", replacement, acts_.FindWorkOnFurniture(replacement));
  }

  void ReportIfTooFewReactions(const std::string& location, const std::vector<std::string>& reactions) {
    // Characters who listen react to the spoken words, for example by nodding. The game avoids the last two
    // reactions that it has played, so each mood needs at least three.
    constexpr size_t kFewestReactions = 3;
    const std::set<std::string> differentReactions(reactions.begin(), reactions.end());
    if (differentReactions.size() < kFewestReactions)
      mistakes_.push_back(fmt::format("{}: it needs {} answers or none", location, kFewestReactions));
  }

  void ReportUnlessReactionExists(const std::string& location, const std::string& reaction) {
    ReportUnlessExists(location, "answer", reaction, acts_.answers.contains(reaction));
  }

  // Adds a mistake if a file uses a name that doesn't exist. `location` is the place in the file, such as
  // "person.json: Sweep".
  void ReportUnlessExists(const std::string& location, const char* kind, const std::string& name,
                          bool exists) {
    if (!name.empty() && !exists)
      mistakes_.push_back(fmt::format("{}: there is no {} '{}'", location, kind, name));
  }

  const Acts& acts_;
  std::vector<std::string>& mistakes_;
  std::vector<PropDefinition*> availableTools_;
};

// Checks all settings, and returns the animations in which characters work on furniture.
std::map<std::string, Work> CheckAnimationSettings(GameWorld& world, std::vector<std::string>& mistakes) {
  const Acts& characterAnimations = Template::Load("museum/characters/person")->Copy<Acts>(world.Scene());
  const auto& furnisher = Template::Load("museum/world/furnisher")->Copy<MuseumFurnisher>(world.Scene());
  world.Step(0);  // starts the components, which may report mistakes
  AnimationSettingsChecker checker(characterAnimations, mistakes);
  std::map<std::string, Work> animationsOfWorkingCharacters = checker.CheckAnimations();
  checker.CheckReactionsOfListeners();
  checker.CheckFurnitureTransitions(furnisher);
  return animationsOfWorkingCharacters;
}

}  // namespace

std::map<std::string, Work> LoadAndCheckAnimationsOfWorkingCharacters(std::vector<std::string>& mistakes) {
  const auto previousSink = SetReportSink([&](Severity severity, const std::string& line) {
    if (severity != Severity::Information) mistakes.push_back(line);
  });
  RegisterEngineComponents();
  RegisterWorldComponents();
  GameWorld world;
  std::map<std::string, Work> animationsOfWorkingCharacters = CheckAnimationSettings(world, mistakes);
  SetReportSink(previousSink);
  return animationsOfWorkingCharacters;
}

}  // namespace ContentBuilder::Story
