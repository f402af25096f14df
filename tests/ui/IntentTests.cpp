/*
 * Checks how the text that opens a screen becomes an intent. The name in the address selects a
 * registered type, and Setup reads the query into its fields; text without the scheme becomes a
 * string intent, and blank text an empty one unless the screen has a default. Describe condenses
 * type and content into one string, so that a table can cover both.
 */
#include "support/TestWorld.h"
#include "ui/UiIntentFactory.h"

using namespace Zelbrook::Vtui;

namespace {

class DoorIntent : public UiIntent {
 public:
  static constexpr const char* Slug = "Door";
  void Setup(const Zelbrook::Utils::QueryArguments& arguments) override {
    // 7 applies when the argument is missing. An unreadable number such as "three" gives 0
    // instead.
    number = Value<int>(arguments, "number", 7);
    open = Value<bool>(arguments, "open");
  }
  int number = 0;
  bool open = false;
};

// Describes the type and the content of an intent. Intents contain the arguments with which a screen is
// opened.
std::string Describe(UiIntent& intent) {
  if (const auto* text = intent.As<UiStringIntent>()) return "text: " + text->Data;
  if (const auto* door = intent.As<DoorIntent>()) return fmt::format("door {} {}", door->number, door->open);
  if (intent.As<UiAwaitCloseIntent>()) return "await close";
  return intent.As<UiEmptyIntent>() ? "empty" : "?";
}

}  // namespace

TEST(IntentTest, AnAddressCreatesTheRegisteredIntentWithItsArguments) {
  // Without this, "intent:/Door" would be as unknown as "intent:/Unheard" and give an empty
  // intent.
  UiIntentFactory::Register<DoorIntent>();
  // A query is decoded like a web form, so "a+b%21" becomes "a b!", while plain text keeps its +
  // and %. Names are case-sensitive. One slash after the name is accepted, two are not.
  const std::pair<const char*, const char*> cases[] = {
      {"intent:/String?data=Saving your progress, please wait...",
       "text: Saving your progress, please wait..."},
      {"intent:/String?data=a+b%21", "text: a b!"},
      {"intent:/String", "text: "},
      {"intent:/String/?data=x", "text: x"},
      {"intent://String?data=x", "text: x"},
      {"intent:/String//", "empty"},
      {"intent:/string?data=x", "empty"},
      {"intent:/Unheard?data=x", "empty"},
      {"intent:/String?", "text: "},
      {"intent:/AwaitClose", "await close"},
      {"intent:/Door?open=True&number=+3", "door 3 true"},
      {"intent:/Door?number=three&open=1", "door 0 false"},
      {"intent:/Door", "door 7 false"},
      {"plain + 100%", "text: plain + 100%"},
      {"  ", "empty"},
  };
  for (const auto& [address, expected] : cases) {
    EXPECT_EQ(Describe(*UiIntentFactory::Create(address)), expected) << address;
  }
}

TEST(IntentTest, ABlankAddressCreatesTheDefaultIntentOfTheScreen) {
  const TestWorld stage;
  auto element = std::make_shared<UiElement>();
  EXPECT_EQ(Describe(*UiIntentFactory::Create("", element)), "empty");
  element->DefaultIntent = "intent:/AwaitClose?timeout=2.5";
  const auto intent = UiIntentFactory::Create(" ", element);
  const auto yield = intent->As<UiAwaitCloseIntent>()->Yield;
  EXPECT_TRUE(yield->Waiting());
  // Advances by exactly the timeout, so the wait must end at 2.5 seconds and not just after them.
  Engine::World::Current().clock.Advance(2.5);
  EXPECT_FALSE(yield->Waiting());
}

TEST(IntentTest, AQuestionCanBeAskedByAddressAndHasDefaultTexts) {
  const TestWorld stage;
  const auto intent = UiIntentFactory::Create("intent:/Confirm?title=Quit%3F&redYes=TRUE&redNo=yes");
  ASSERT_NE(intent->As<ConfirmDialogIntent>(), nullptr);
  const auto& question = *intent->As<ConfirmDialogIntent>();
  // The address sets only the title here, so the buttons fall back to "Ok" and "Cancel" and the
  // prompt is empty.
  EXPECT_EQ(question.Title + question.YesButtonText + question.NoButtonText + question.Prompt,
            "Quit?OkCancel");
  // "TRUE" counts as true in any case of letters shown here, but "yes" does not.
  EXPECT_TRUE(question.RedYesButton);
  EXPECT_FALSE(question.RedNoButton);
}
