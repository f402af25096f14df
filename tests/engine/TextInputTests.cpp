/*
 * Drives a text field with simulated keys, typed text and taps, then compares its text, its label
 * and its events with the expected ones. Each test starts with its own world and one field with a
 * label as its child. Change and submit events add lines to one shared list, so a comparison
 * checks their order as well as their content.
 */
#include "engine/canvas/Canvases.h"
#include "engine/canvas/TextInput.h"
#include "support/TestWorld.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

struct TextInputTest : testing::Test {
  TestWorld stage;
  TextInput& input =
      *stage
           .Make(R"({"rect": {"size": [300, 60]}, "components": [{"type": "TextInput"}], "children": [
                                    {"name": "Label", "rect": {"inset": 0},
                                     "components": [{"type": "Text", "horizontal": "Left", "wraps": false}]}]})")
           .Get<TextInput>();
  Notes notes;

  TextInputTest() {
    input.onChange.Subscribe(input, [this](const std::string& text) { notes.push_back(text); });
    input.onSubmit.Subscribe(input, [this](const std::string& text) {
      notes.push_back((input.WasCancelled() ? "cancelled " : "submitted ") + text);
    });
  }

  // All keys go down and up before the one step, so Backspace twice in a list is two presses
  // within one frame.
  void Press(std::initializer_list<Key> keys) {
    for (const Key key : keys) {
      stage.world.Get<Input>().PressKey(key);
      stage.world.Get<Input>().ReleaseKey(key);
    }
    stage.Step();
  }
  void Type(const std::string& text) {
    stage.world.Get<Input>().Type(text);
    stage.Step();
  }
};

}  // namespace

TEST_F(TextInputTest, KeysEditTheTextByWholeCharacters) {
  Type("ignored without focus");
  stage.Tap({500, 250});
  ASSERT_TRUE(input.HasFocus());
  Type("Pé👩‍🚀ter");
  // Home and two Rights put the caret after the é. One Delete must then remove the whole
  // astronaut, which consists of three code points.
  Press({Key::Home, Key::Right, Key::Right, Key::Delete});
  EXPECT_EQ(input.text, "Péter");
  Press({Key::End, Key::Backspace, Key::Backspace, Key::Left});
  Type("ó");
  EXPECT_EQ(input.text, "Péót");
  // The limit counts characters and not bytes: "Péót" has four, so a and b still fit and c is
  // dropped.
  input.maxLength = 6;
  Type("abc\n");
  EXPECT_EQ(input.text, "Péóabt");
  EXPECT_NE(input.Self().Tint(), Color()) << "a full text field changes its colour";
  EXPECT_EQ(input.label->text, "Péóabt");

  // The accent joins the e before the caret, so the text still has two characters. A caret that
  // moved on by one for each code point would put the t behind the b.
  input.SetText("eb");
  Press({Key::Home, Key::Right});
  Type("\u0301");  // an accent, which combines with the e
  Type("t");
  EXPECT_EQ(input.text, "e\u0301tb");
}

TEST_F(TextInputTest, TypingEndsWithEnterATapElsewhereOrTheBackKey) {
  input.Focus();
  Type("Ada");
  Press({Key::Enter});
  stage.Tap({500, 250});
  Type("m");
  stage.Tap({10, 10});
  EXPECT_THAT(notes, ElementsAre("Ada", "submitted Ada", "Adam", "submitted Adam"));

  notes.clear();
  input.Focus();
  Type("!");
  // Back restores the text from the moment the field got the focus, which raises a change event
  // before the cancelled one.
  Press({Key::Back});
  EXPECT_THAT(notes, ElementsAre("Adam!", "Adam", "cancelled Adam"));
  EXPECT_FALSE(stage.world.Get<Input>().WentDown(Key::Back))
      << "the back key must not close the panel as well";
  EXPECT_FALSE(stage.world.Get<Input>().Focus());
}

TEST_F(TextInputTest, HeldKeysRepeatOnlyInTextFields) {
  Input& keys = stage.world.Get<Input>();
  // Presses again without a release, as a held key does. A text field takes each repeat as a
  // press, but a held Back must not count again outside it until it is released.
  const auto hold = [&](Key key) {
    keys.PressKey(key);
    stage.Step();
  };
  input.SetTextWithoutEvent("vases");
  input.Focus();
  for (int i = 0; i < 3; ++i) hold(Key::Backspace);
  EXPECT_EQ(input.text, "va");
  hold(Key::Back);
  ASSERT_FALSE(input.HasFocus());
  hold(Key::Back);
  EXPECT_FALSE(keys.WentDown(Key::Back)) << "the back key would also close the panel";
  keys.ReleaseKey(Key::Back);
  hold(Key::Back);
  EXPECT_TRUE(keys.WentDown(Key::Back));
}

TEST_F(TextInputTest, ATapPlacesTheCaretAndTheTextFollowsIt) {
  input.SetTextWithoutEvent("amphora");
  EXPECT_TRUE(notes.empty());
  stage.Step();
  const Rect third = input.label->CharacterRect(2);
  stage.Tap(input.label->Self().ToScreen().Apply({third.x + 1, third.Centre().y}));
  Type("-");
  EXPECT_EQ(input.text, "am-phora");

  input.SetText("a text that is much longer than its rectangle can show at once");
  Press({Key::End});
  // The index one past the last character gives the place of the caret at the end of the text.
  const Rect end = input.label->CharacterRect(input.label->CharacterCount());
  EXPECT_LE(end.x, input.label->Self().LocalRect().Right() + 0.01f);
  Press({Key::Home});
  EXPECT_GE(input.label->CharacterRect(0).x, input.label->Self().LocalRect().x - 0.01f);
}

TEST_F(TextInputTest, PasswordsAreHiddenAndReadOnlyTextsGetNoFocus) {
  input.SetPlaceholder("Your <name>");
  EXPECT_EQ(input.label->text, "Your <name>");
  input.password = true;
  input.SetText("geheim");
  EXPECT_EQ(input.label->text, "••••••");
  input.readOnly = true;
  stage.Tap({500, 250});
  EXPECT_FALSE(input.HasFocus());
}
