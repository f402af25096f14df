#include "engine/Components.h"
#include "engine/application/FullWorld.h"
#include "engine/scene/Template.h"
#include "museum/world/Components.h"
#include "museum/world/characters/look/Figure.h"
#include "museum/world/characters/look/Moods.h"
#include "museum/world/characters/props/PropDefinition.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "story/MuseumSurvey.h"

namespace ContentBuilder::Story {

using namespace Engine;
using namespace Vantorel::Museum;

namespace {

// Checks the names that the content files of the characters and the furniture use for each other's parts.
class WorkChecker {
 public:
  WorkChecker(const Acts& acts, std::vector<std::string>& mistakes) : acts_(acts), mistakes_(mistakes) {
    acts.Self().GetAllInChildren(props_);
  }

  std::map<std::string, Work> CheckActs() {
    std::map<std::string, Act> all = acts_.acts;
    all.insert(acts_.answers.begin(), acts_.answers.end());
    std::map<std::string, Work> works;
    for (const auto& [id, act] : all) {
      const std::string user = "person.json: " + id;
      Require(user, "mood", act.face, Mood::Find(act.face));
      Require(user, "form of hands", act.hands, acts_.Self().Get<Figure>()->HasHandShape(act.hands));
      Require(user, "prop", act.tool, std::ranges::count(props_, act.tool, &PropDefinition::PropName) > 0);
      if (!act.work) continue;
      Require(user, "work", act.work->whereLow, acts_.FindFurnitureWork(act.work->whereLow));
      works[id] = *act.work;
    }
    return works;
  }

  void CheckMoods() {
    constexpr size_t kFewestAnswers = 3;  // a listener doesn't repeat its last two reactions
    for (const auto& [name, mood] : Mood::All()) {
      std::vector<std::string> answers = mood.answers;
      if (std::set(answers.begin(), answers.end()).size() < kFewestAnswers)
        mistakes_.push_back(fmt::format("moods.json: {}: it needs {} answers or none", name, kFewestAnswers));
      answers.insert(answers.end(), {mood.first, mood.firstIfExclaimed});
      for (const std::string& answer : answers)
        Require("moods.json: " + name, "answer", answer, acts_.answers.contains(answer));
    }
  }

  void CheckTransitions(const MuseumFurnisher& furnisher) {
    for (const PlacementAnimationDefinition& animation : furnisher.Animations) {
      const Work* work = acts_.FindFurnitureWork(animation.Work);
      Require("furnisher.json: " + animation.name, "work", animation.Work, work);
      if (work && !work->meets)
        mistakes_.push_back(
            fmt::format("person.json: {}: the setting 'meets' is missing, which tells where the hands touch "
                        "the furniture",
                        animation.Work));
    }
  }

 private:
  // Adds a mistake if `user` refers to a name that doesn't exist.
  void Require(const std::string& user, const char* kind, const std::string& name, bool exists) {
    if (!name.empty() && !exists)
      mistakes_.push_back(fmt::format("{}: there is no {} '{}'", user, kind, name));
  }

  const Acts& acts_;
  std::vector<std::string>& mistakes_;
  std::vector<PropDefinition*> props_;
};

}  // namespace

std::map<std::string, Work> FindFurnitureWork(std::vector<std::string>& mistakes) {
  const auto previousSink = SetReportSink([&](Severity severity, const std::string& line) {
    if (severity != Severity::Information) mistakes.push_back(line);
  });
  RegisterEngineComponents();
  RegisterWorldComponents();
  FullWorld world;
  const Acts& acts = Template::Load("museum/characters/person")->Copy<Acts>(world.Scene());
  const auto& furnisher = Template::Load("museum/world/furnisher")->Copy<MuseumFurnisher>(world.Scene());
  world.Step(0);  // the character loads its animation clips
  WorkChecker checker(acts, mistakes);
  std::map<std::string, Work> works = checker.CheckActs();
  checker.CheckMoods();
  checker.CheckTransitions(furnisher);
  SetReportSink(previousSink);
  return works;
}

}  // namespace ContentBuilder::Story
