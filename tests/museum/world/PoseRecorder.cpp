/*
 * Records the poses of the museum's characters as raw numbers and compares them with an earlier
 * recording. For each figure and act, a fresh copy is made from the same random seed, the act is
 * run in steps of a sixtieth of a second, and the whole node tree is written down after each step.
 * If a recording of that name exists, it is compared, and otherwise the new one is stored. The
 * first recording of a figure also collects the names of the acts, answers and props that the
 * later ones go through.
 */
#include "engine/Components.h"
#include "engine/base/Random.h"
#include "engine/files/Files.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/Navigation.h"
#include "engine/space/Camera.h"
#include "engine/space/Colliders.h"
#include "museum/data/DataTest.h"
#include "museum/world/Components.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/furnishing/Handhold.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {
namespace {

constexpr double kFrame = 1. / 60;
constexpr size_t kNumbers = 7;  // of each joint: where it is and how it is turned, and what it shows

// Keeps where each of the cast has all her joints in each frame, whatever she does, in the folder that
// QUORVANE_POSES names. What lies there already is compared, so run it before a change and after it.
struct PoseRecorder : DataTest {
  PoseRecorder() {
    RegisterEngineComponents();
    RegisterWorldComponents();
    GroundPlan plan;
    plan.AddFloor(MeshShape::Square(), PlaceMatrix(Vec3(0), FromEuler({90, 0, 0}), Vec3(40)));
    stage->world.Get<Navigation>().SetGround(Ground(plan));
    // From this place the view direction passes through the point 1 above the origin, near which
    // the figures act.
    auto& camera = scene.AddChild("Camera").Add<Camera>();
    camera.Self().SetWorldPosition({-20, 21, -20});
    camera.Self().SetWorldRotation(LookAlong({1, -1, 1}));
    Template::Load("museum/world/furnisher")->Copy(scene);
  }

  // Each begins with a new figure, by the same chance.
  void Record(const std::string& what, const std::function<void()>& act) {
    // A new generator makes a recording independent of those before it, so that acts can be added
    // or left out without changing the others.
    Shared<Random>() = Random(7);
    who = Template::Load("museum/characters/" + id)->Copy<CharacterInstance>(scene);
    who->SetRotation(FromYaw(200));
    poses.clear();
    act();
    const auto file = std::filesystem::path(folder) / fmt::format("{} {}", id, what);
    const std::string now(reinterpret_cast<const char*>(poses.data()), poses.size() * sizeof(float));
    // An existing recording is not overwritten. To accept new poses, remove the old file and run
    // the test again.
    if (const auto before = ReadText(file)) {
      Compare(*before, file.filename().string());
    } else {
      ASSERT_TRUE(WriteFile(file, now));
    }
    who->Self().Destroy();
    stage->Step(kFrame);
  }

  void Compare(const std::string& text, const std::string& what) {
    constexpr float kTenthOfAMillimetre = 0.0001f;
    std::vector<float> before(text.size() / sizeof(float));
    std::memcpy(before.data(), text.data(), text.size());
    EXPECT_EQ(poses.size(), before.size()) << what;
    size_t worst = 0, moved = 0;
    const auto apart = [&](size_t i) { return std::abs(poses[i] - before[i]); };
    // If the lengths differ, the part that both have is still compared, which shows where the two
    // begin to part.
    for (size_t i = 0; i < std::min(poses.size(), before.size()); ++i) {
      if (apart(i) > apart(worst)) worst = i;
      moved += apart(i) > kTenthOfAMillimetre;
    }
    // Splits an index into frame, joint and number, with the joint count of the last frame. With
    // 30 joints a frame has 210 numbers, so index 437 is number 3 of joint 2 in frame 2, all
    // counted from 0.
    const size_t frame = kNumbers * names.size();
    if (moved > 0)
      ADD_FAILURE() << fmt::format("{}: {} numbers differ, number {} of {} in frame {} most, by {}", what,
                                   moved, worst % kNumbers, names[worst % frame / kNumbers], worst / frame,
                                   apart(worst));
  }

  void Pass(double seconds) {
    for (double left = seconds; left > 0; left -= kFrame) PassFrame();
  }
  // The limit keeps a routine that does not end from blocking the test. After 9 seconds, about 540
  // frames, the recording simply goes on.
  void Finish(Routine routine, double most = 9) {
    const auto running = CoroutineDirector::StartCoroutine(std::move(routine));
    for (double left = most; left > 0 && running.Running(); left -= kFrame) PassFrame();
  }
  void PassFrame() {
    stage->Step(kFrame);
    // The names are those of the latest frame, while the poses of all frames pile up until the
    // next recording.
    names.clear();
    Write(who->Self());
  }

  // Writes a node before its children, so the order of the nodes decides the layout of the
  // recording. Adding, removing or moving a joint shifts the numbers after it. Hidden nodes are
  // written too, which keeps the count the same when something is switched off.
  void Write(const SpaceNode& node) {
    // A position alone does not show how a joint is turned. This point lies on none of the joint's
    // axes, so a turn about any one of them moves it.
    constexpr Vec3 kAside{0.1f, 0.2f, 0.3f};
    float look = node.IsActive() ? 0 : -1;
    if (const auto* renderer = node.Get<MeshRenderer>(); renderer && renderer->mesh) {
      const Box box = renderer->mesh->Bounds();
      // The weights differ so that changes in different places rarely cancel out. A box from 0 to
      // 1 on each axis gives 4 + 5 + 6 = 15, or 14 if the node is hidden. A texture moved by 0.5
      // in x adds 3.5.
      look += glm::dot(box.min, {1, 2, 3}) + glm::dot(box.max, {4, 5, 6});
      for (const auto& material : renderer->materials)
        if (material) look += 7 * material->tiling.offset.x + 8 * material->tiling.offset.y;
    }
    const Vec3 place = node.WorldPosition(), aside = TransformPoint(node.ToWorld(), kAside);
    poses.insert(poses.end(), {place.x, place.y, place.z, aside.x, aside.y, aside.z, look});
    names.push_back(node.name);
    for (const Node* child : node.Children())
      if (const auto* part = dynamic_cast<const SpaceNode*>(child)) Write(*part);
  }

  SpaceNode& scene = stage->world.Scene().AddChild<SpaceNode>("Scene");
  std::string id;
  Engine::Ref<CharacterInstance> who;
  std::vector<std::string> names;
  std::vector<float> poses;
  const char* folder = std::getenv("QUORVANE_POSES");
};

TEST_F(PoseRecorder, WritesAllPoses) {
  if (!folder) GTEST_SKIP() << "QUORVANE_POSES names no folder";
  SpaceNode& sight = scene.AddChild("Sight");
  sight.SetWorldPosition({-1, 1.2f, 2});
  for (const std::string cast : {"best-friend", "caretaker", "gardener", "professor", "inspector", "cat"}) {
    id = cast;
    std::vector<std::string> acts, seated, answers, props;
    // This has to be the first recording of a figure, because it fills the lists that the others
    // use. The names are copied, since the figure is destroyed when the recording ends.
    Record("stands", [&] {
      for (const auto& [state, chart] : who->Animation->Animator->states) {
        if (state.ends_with("Seated") && state != "Seated")
          seated.push_back(state.substr(0, state.size() - 6));
        if (!state.ends_with("Seated") && !state.ends_with("WithTheRight")) acts.push_back(state);
      }
      if (!who->Animation->Animator->layers.empty())
        for (const auto& [state, chart] : who->Animation->Animator->layers.front().states)
          answers.push_back(state);
      std::vector<PropDefinition*> all;
      who->Self().GetAllInChildren(all);
      for (const PropDefinition* prop : all) props.push_back(prop->PropName);
      Pass(14);
      who->Animation->BeginLookingAt(&sight);
      Pass(4);
      who->Animation->StopLooking();
      Pass(1);
    });
    Record("turns and walks", [&] {
      // The figure starts at 200 degrees, so these are two half turns, a turn of 60 degrees and
      // another half turn.
      for (const float yaw : {20.f, 200.f, 140.f, -40.f}) Finish(who->TweenRotation(yaw, false));
      for (const auto& [goal, speed] :
           {std::pair(Vec3(2, 0, 1), 1.f), {{-2, 0, 0}, 2.f}, {{-2, 0, 0.4f}, 1.f}, {{0, 0, 0}, 0.5f}}) {
        Finish(who->WalkTo(goal, speed, -1, 1, 1));
        Pass(0.6);
      }
      Finish(who->TeleportTo({1, 0.6f, 0}, false));
      Pass(0.5);
    });
    for (const std::string& act : acts) {
      if (act == "Move" || act == "Listen" || act == "Ready" || act == "Leap") continue;
      Record(act, [&] {
        Pass(0.3);
        Finish(who->PlayAnimation(act, false));
        Pass(0.6);
      });
      // Begins with the figure turned the opposite way and breaks into the act after 0.9 seconds,
      // to record how it changes from an unfinished act to walking.
      Record(act + " other way, called away", [&] {
        who->SetRotation(FromYaw(20));
        who->Animation->BeginLookingAt(&sight);
        const auto playing = CoroutineDirector::StartCoroutine(who->PlayAnimation(act, false));
        Pass(0.9);
        Finish(who->WalkTo({1, 0, -1}, 1, -1, 1, 1));
        Pass(0.3);
      });
    }
    seated.insert(seated.end(), {"SitTalk", "SitTalk2"});
    Record("sits", [&] {
      Finish(who->PlayAnimation("SitDown", false));
      Pass(2);
      for (const std::string& act : seated) Finish(who->PlayAnimation(act, false));
      for (const std::string& answer : answers) {
        who->Animation->Answer(answer);
        Pass(2);
      }
      Finish(who->PlayAnimation("StandUp", false));
      Pass(1);
      Finish(who->PlayAnimation("SitDown", false));
      Pass(2);
      // The first time the figure stands up before it goes on. This time it is sent walking
      // straight from the seat.
      Finish(who->WalkTo({1, 0, -1}, 1, -1, 1, 1));
    });
    for (const std::string& answer : answers) {
      Record("answers " + answer, [&] {
        Pass(0.3);
        who->Animation->Answer(answer);
        Pass(3);
      });
    }
    for (const std::string& prop : props) {
      Record("holds " + prop, [&] {
        Pass(0.5);
        who->PropManager->SpawnProp(prop);
        Pass(2);
        // The prop is carried through a walk and a talking act before it is put away, and the
        // poses after that are recorded as well.
        Finish(who->WalkTo({1, 0, 1}, 1, -1, 1, 1));
        Finish(who->PlayAnimation("TalkEar", false));
        who->PropManager->DespawnCurrentProp();
        Pass(2);
      });
    }
    // The cat has neither the work recordings nor the one in which a cat is petted.
    if (id == "cat") continue;
    // Three heights and 19 kinds of work make 57 recordings for each of the five people.
    for (const float height : {0.3f, 0.9f, 1.4f}) {
      for (const std::string work :
           {"Sweep", "Dig", "WaterPlants", "Wipe", "Paint", "PutDown", "Rummage", "Saw", "Mend", "Push",
            "Heave", "Unhook", "Hammer", "Twist", "Plant", "Fit", "Rub", "Tug", "Crank"}) {
        Record(fmt::format("{} at {}", work, height), [&] {
          SpaceNode& crate = scene.AddChild("Crate");
          auto& look = crate.Add<ObjectPlacement>();
          crate.SetWorldPosition({0, 0, 2});
          crate.Add<BoxCollider>().size = crate.Add<NavObstacle>().size = Vec3(2);
          // Gives the crate an even top. The character counts steps of 0.05 from the character 0,
          // so 0.3 becomes 6. Above 9 the count runs on through the ASCII table: 0.9 is 18 steps
          // and becomes B.
          look.Model.Relief = {
              {-1, -1}, 20, std::string(400, static_cast<char>('0' + std::lround(height / 0.05f)))};
          // The handhold is at z = 1, on the side of the crate that is turned to the figure at z =
          // 0.3.
          if (work == "Crank") crate.AddChild("Part").Add<Handhold>().Self().SetLocalPosition({0.1f, 1, -1});
          who->Put({0, 0, 0.3f}, false);
          who->LookTowards(crate.WorldPosition(), true);
          Pass(0.3);
          Finish(who->PlayAnimation(work, false));
          Pass(0.8);
          // The second time the work is left early. At the greatest height the figure walks away
          // first, and at the others it goes over to clapping on the spot.
          const auto playing = CoroutineDirector::StartCoroutine(who->PlayAnimation(work, false));
          Pass(2.4);
          if (height > 1) Finish(who->WalkTo({0, 0, -1}, 1, -1, 1, 1));
          Finish(who->PlayAnimation("Clap", false));
          Pass(0.8);
          // The crate belongs to the scene and not to the figure, so it has to be removed here or
          // it would stand in the way of the next recording.
          crate.Destroy();
        });
      }
    }
    Record("pets the cat", [&] {
      // The cat is a separate child of the scene. Its own joints are not written, just those of
      // the person who pets it.
      auto& cat = Template::Load("museum/characters/cat")->Copy<CharacterInstance>(scene);
      cat.MoveTo({0, 0, -0.8f}, false);
      const auto nuzzling = CoroutineDirector::StartCoroutine(cat.PlayAnimation("Nuzzle", false));
      Finish(who->PlayAnimation("Pet", false));
      Pass(1);
      cat.Self().Destroy();
    });
  }
}

}  // namespace
}  // namespace Vantorel::Museum
