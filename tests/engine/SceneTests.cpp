/*
 * Builds node trees from JSON templates or by hand and checks the life of their components: the
 * order of callbacks, references, scene loads, template fields and events. The Witness component
 * writes its callbacks into a list shared by the tests, and Panel offers fields for templates to
 * fill. Creation and activation act at once, while start, frame and destroy callbacks need a
 * stage.Step, so the tests clear the list and step between their checks.
 */
#include "engine/canvas/Image.h"
#include "support/TestWorld.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// This is global because templates create the components, which leaves no way to hand them a list.
// The fixture empties it before each test.
Notes notes;

// Records each callback together with the name of its node.
class Witness : public Component {
 public:
  void Greet(const std::string& whom) { notes.push_back("hello " + whom); }
  // Listing the method here lets a template name it in an event, as "Witness.Greet(you)" does
  // below.
  METHODS(Greet)

 private:
  void RecordCallback(const char* name) { notes.push_back(std::string(name) + " " + Self().name); }
  void OnCreate() override { RecordCallback("create"); }
  void OnStart() override { RecordCallback("start"); }
  void OnEnable() override { RecordCallback("enable"); }
  void OnDisable() override { RecordCallback("disable"); }
  void OnFrame() override { RecordCallback("frame"); }
  void OnLateFrame() override { RecordCallback("late"); }
  void OnDestroy() override { RecordCallback("destroy"); }
};

// Has one field of each kind that a template can set: a list of structs, references to a component
// and to a node, a number and an event. FIELDS also sets the order in which mistakes in them are
// reported.
class Panel : public Component {
 public:
  struct Row {
    int height = 0;
    FIELDS(height)
  };
  std::vector<Row> rows;
  Ref<Image> picture;
  Ref<Node> button;
  float speed = 3;
  Event<> onOpen;
  FIELDS(rows, picture, button, speed, onOpen)
};

struct SceneTest : testing::Test {
  SceneTest() {
    // Templates name components by type, so both types must be registered before a test calls
    // Make.
    REGISTER_COMPONENTS(Witness, Panel)
    notes.clear();
  }
  TestWorld stage;
};

}  // namespace

TEST_F(SceneTest, ComponentCallbacksAreCalledInOrder) {
  Node& parent = stage.Make(R"({"name": "a", "components": [{"type": "Witness"}],
                                "children": [{"name": "b", "components": [{"type": "Witness"}]}]})");
  // Each node is created and enabled before its children are. The start callbacks wait for the
  // first frame.
  EXPECT_THAT(notes, ElementsAre("create a", "enable a", "create b", "enable b"));

  notes.clear();
  stage.Step();
  EXPECT_THAT(notes, ElementsAre("start a", "start b", "frame a", "frame b", "late a", "late b"));

  notes.clear();
  parent.SetActive(false);
  stage.Step();
  parent.SetActive(true);
  // The step in between adds nothing, because inactive components get no frame callbacks. Enabling
  // them again does not start them a second time.
  EXPECT_THAT(notes, ElementsAre("disable a", "disable b", "enable a", "enable b"));

  notes.clear();
  parent.Destroy();
  // Destroy only marks the node. The callbacks follow in the next step, which no longer calls the
  // frame callbacks of these components.
  EXPECT_THAT(notes, ElementsAre());
  stage.Step();
  EXPECT_THAT(notes, ElementsAre("disable a", "destroy a", "disable b", "destroy b"));
}

TEST_F(SceneTest, AHiddenObjectStartsOnlyWhenShown) {
  Node& node = stage.Make(R"({"name": "a", "active": false, "components": [{"type": "Witness"}]})");
  stage.Step();
  // An inactive node still creates its components, but enabling and starting wait until it is
  // shown.
  EXPECT_THAT(notes, ElementsAre("create a"));
  node.SetActive(true);
  stage.Step();
  EXPECT_THAT(notes, ElementsAre("create a", "enable a", "start a", "frame a", "late a"));
}

TEST_F(SceneTest, ReferencesToADestroyedObjectAreNullAtOnce) {
  Node& parent = stage.Canvas().AddChild("parent");
  const Ref<Node> child = parent.AddChild("child");
  const Ref<Witness> witness = child->Add<Witness>();
  child->Destroy();
  // No step is needed here: the references and the parent's list of children forget the node at
  // once, although its destroy callbacks would come later. Using the empty reference throws
  // instead of reaching the old node.
  EXPECT_FALSE(child);
  EXPECT_FALSE(witness);
  EXPECT_TRUE(parent.Children().empty());
  EXPECT_THROW(child->SetActive(false), std::logic_error);
}

TEST_F(SceneTest, ASceneLoadDestroysAllButPersistentNodes) {
  Node& kept = stage.world.Scene().AddChild("kept");
  Node& lost = stage.world.Scene().AddChild("lost");
  kept.Add<Witness>();
  lost.Add<Witness>();
  kept.SurviveSceneLoads();
  notes.clear();
  // No template exists for this scene, yet the old nodes go all the same. The missing file is only
  // reported.
  stage.world.LoadScene("nowhere");
  stage.Step();
  EXPECT_THAT(notes, testing::Contains("destroy lost"));
  EXPECT_THAT(notes, testing::Not(testing::Contains("destroy kept")));
  EXPECT_THAT(stage.reports, testing::Contains("templates/scenes/nowhere.json: the template is missing"));
}

TEST_F(SceneTest, TemplateFieldsFindTheirTargets) {
  // Paths start at the panel's own node. The targets, a later component and the child nodes, come
  // after the panel in the text, so they can be found only once the whole tree exists.
  Node& root = stage.Make(R"json({
    "name": "root", "components": [
      {"type": "Panel", "picture": "Frame/Picture", "button": "Frame", "speed": 5, "onOpen": "Witness.Greet(you)"},
      {"type": "Witness"}],
    "children": [{"name": "Frame", "children": [{"name": "Picture", "components": [{"type": "Image"}]}]}]})json");
  const Panel& panel = *root.Get<Panel>();
  EXPECT_EQ(panel.picture->Self().name, "Picture");
  EXPECT_EQ(panel.button->name, "Frame");
  EXPECT_EQ(panel.speed, 5);
  notes.clear();
  panel.onOpen.Raise();
  EXPECT_THAT(notes, ElementsAre("hello you"));
}

TEST_F(SceneTest, MistakesInATemplateAreReportedAndTheRestIsCreated) {
  const Node& root = stage.Make(R"({
    "name": "root", "components": [
      {"type": "Panel", "picture": "Nowhere", "speed": "fast", "colour": 1, "onOpen": "Panel.Fly",
       "rows": [{"hight": 1}]},
      {"type": "Unheard"}, {"type": 5}]})");
  // The text "fast" is no number, so the field keeps its default of 3.
  EXPECT_EQ(root.Get<Panel>()->speed, 3);
  EXPECT_THAT(
      stage.reports,
      ElementsAre(HasSubstr("\"Unheard\""), HasSubstr("no component"),
                  "test: root/Panel: rows[0]: there is no field \"hight\"",
                  "test: root/Panel: picture: there is no node at \"Nowhere\"",
                  "test: root/Panel: speed: expected a number",
                  "test: root/Panel: onOpen: there is no method \"Panel.Fly\" on this node or above it",
                  "test: root/Panel: there is no field \"colour\""));
}

TEST_F(SceneTest, HandlersAddedDuringAnEventWaitForTheNextOne) {
  Event<int> event;
  Node& owner = stage.world.Scene().AddChild("owner");
  Notes heard;
  const Subscription first = event.Subscribe([&](int n) {
    heard.push_back("first " + std::to_string(n));
    // This handler joins while the event is being raised, so it is not called for 1. The throw
    // below it does not keep the second handler from running.
    event.Subscribe(owner, [&](int) { heard.push_back("late"); });
    throw std::runtime_error("broken");
  });
  Subscription second = event.Subscribe([&](int) { heard.push_back("second"); });
  event.Raise(1);
  EXPECT_THAT(heard, ElementsAre("first 1", "second"));
  EXPECT_THAT(stage.reports, ElementsAre("An event handler failed: broken"));

  heard.clear();
  second.End();
  // Handlers tied to an owner end with it. So the "late" handler from the first round stays silent
  // for 2, as does the second one, which was ended by hand.
  owner.Destroy();
  event.Raise(2);
  EXPECT_THAT(heard, ElementsAre("first 2"));
}
