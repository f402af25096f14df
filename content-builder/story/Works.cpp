/*
 * Loads the character and the furnisher into a temporary world, returns the works of the
 * character's acts and answers by id, and checks that the names used by acts, moods and furnishing
 * animations exist. Mistakes are collected in the caller's list instead of stopping the search, so
 * one run can report many of them.
 */
#include "engine/Components.h"
#include "engine/application/FullWorld.h"
#include "engine/scene/Template.h"
#include "museum/world/Components.h"
#include "museum/world/characters/look/Figure.h"
#include "museum/world/characters/look/Moods.h"
#include "museum/world/characters/props/PropDefinition.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "story/Ground.h"

namespace ContentBuilder::Story {

using namespace Engine;
using namespace Vantorel::Museum;

std::map<std::string, Work> FindWorks(std::vector<std::string>& mistakes) {
  // From here until the previous sink is restored, each reported line that is more than
  // information also becomes a mistake.
  const auto previousSink = SetReportSink([&](Severity severity, const std::string& line) {
    if (severity != Severity::Information) mistakes.push_back(line);
  });
  RegisterEngineComponents();
  RegisterWorldComponents();
  FullWorld world;
  const Acts& her = Template::Load("museum/characters/person")->Copy<Acts>(world.Scene());
  const auto& furnisher = Template::Load("museum/world/furnisher")->Copy<MuseumFurnisher>(world.Scene());
  world.Step(0);  // the character loads its animation clips
  std::vector<PropDefinition*> props;
  her.Self().GetAllInChildren(props);

  // An empty name means that nothing was asked for, so it passes.
  const auto need = [&](const std::string& who, const char* kind, const std::string& name, bool isThere) {
    if (!name.empty() && !isThere)
      mistakes.push_back(fmt::format("{}: there is no {} '{}'", who, kind, name));
  };
  std::map<std::string, Act> acts = her.acts;
  // insert keeps what is already there: if an act and an answer share an id, the act stays.
  acts.insert(her.answers.begin(), her.answers.end());
  std::map<std::string, Work> works;
  for (const auto& [id, act] : acts) {
    const std::string who = "person.json: " + id;
    need(who, "mood", act.face, Mood::Find(act.face));
    need(who, "form of hands", act.hands, her.Self().Get<Figure>()->HasHandShape(act.hands));
    need(who, "prop", act.tool, std::ranges::count(props, act.tool, &PropDefinition::PropName) > 0);
    // Acts without work have been checked above, but don't appear in the result.
    if (!act.work) continue;
    need(who, "work", act.work->whereLow, her.FindWork(act.work->whereLow));
    // Copied, because the original belongs to the world, which ends with this function.
    works[id] = *act.work;
  }
  constexpr size_t kFewestAnswers = 3;  // a listener doesn't repeat its last two reactions
  for (const auto& [name, mood] : Mood::All()) {
    std::vector<std::string> answers = mood.answers;
    if (std::set(answers.begin(), answers.end()).size() < kFewestAnswers)
      mistakes.push_back(fmt::format("moods.json: {}: it needs {} answers or none", name, kFewestAnswers));
    // Added after the count, so these two don't help to reach the minimum, but must name existing
    // answers unless they are empty.
    answers.insert(answers.end(), {mood.first, mood.firstIfExclaimed});
    for (const std::string& answer : answers)
      need("moods.json: " + name, "answer", answer, her.answers.contains(answer));
  }
  for (const PlacementAnimationDefinition& animation : furnisher.Animations) {
    // Null if the work is unknown. Then only the missing name is reported, and 'meets' isn't
    // looked at.
    const Work* work = her.FindWork(animation.Work);
    need("furnisher.json: " + animation.name, "work", animation.Work, work);
    if (work && !work->meets)
      mistakes.push_back(fmt::format(
          "person.json: {}: 'meets' has to say where her hands meet what she restores", animation.Work));
  }
  // The lambda refers to `mistakes` of the caller, so it must not stay installed after the return.
  SetReportSink(previousSink);
  return works;
}

}  // namespace ContentBuilder::Story
