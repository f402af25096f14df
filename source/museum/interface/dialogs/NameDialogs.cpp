#include "museum/interface/dialogs/NameDialogs.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/account/PlayerService.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/text/Localization.h"
#include "museum/scripting/intents/StoryIntents.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;
using Zelbrook::Utils::Parsing;

namespace {

constexpr std::string_view kAutomatedName = "Snowball";
constexpr double kSecondsAroundTyping = 1, kSecondsPerLetter = 0.15;

std::optional<GameCharacterInfo> FindCharacter(const std::string& id) {
  const MetagameApi& museum = RenovationGameApi::Metagame();
  if (id == "player" || id == GameCharacterInfo::kPlayerId) return museum.GetPlayerInfo();
  const GameCharacterInfo* character = museum.TryGetCharacterInfo(id);
  return character ? std::optional(*character) : std::nullopt;
}

// Animates the text field after a blank name was rejected. Without a reaction, the button would seem broken.
void RejectName(TextInput& field) {
  constexpr float kExtraScale = 0.12f;
  constexpr double kSeconds = 0.2;
  field.Focus();
  field.Self().SetScale(1 + kExtraScale);
  ScaleTo(field.Self(), 1.f, kSeconds);
}

}  // namespace

void UiNameEntry::OnCreate() {
  NameInput->onSubmit.Subscribe(*this, [this](const std::string&) {
    const Input& input = World::Current().Get<Input>();
    if (std::ranges::count(input.KeyPresses(), Key::Enter) > 0) return ApplyName();
    // A tap next to the field ends the input. The player might not notice that the name wasn't accepted, so
    // the field gets the focus again.
    if (IsOpen() && !input.Focus() && !NameInput->WasCancelled()) NameInput->Focus();
  });
}

void UiNameEntry::HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) {
  const auto* request = openingArguments->As<NameEntryIntent>();
  characterInfo_ = FindCharacter(request ? request->CharacterId : GameCharacterInfo::kPlayerId);
  if (!characterInfo_) return Close();

  const std::string& name = characterInfo_->Name();
  NameInput->SetTextWithoutEvent("");
  // A default name, such as "Player", can have a translation.
  NameInput->SetPlaceholder(Parsing::IsBlank(name) ? Localized("Enter name...") : Localized(name));
  Prompt->SetText(Localized(request ? request->InputPrompt : "Your Name"));
  NameInput->Focus();
  const bool isPlayedAutomatically = TaskManager::AutomateAllInteraction();
  if (isPlayedAutomatically) StartRoutine(EnterNameAutomatically());
}

Routine UiNameEntry::EnterNameAutomatically() {
  co_await Seconds{kSecondsAroundTyping};
  for (const char letter : kAutomatedName) {
    NameInput->SetText(NameInput->text + letter);
    co_await Seconds{kSecondsPerLetter};
  }
  co_await Seconds{kSecondsAroundTyping};
  ApplyName();
}

void UiNameEntry::ApplyName() {
  if (!IsOpen()) return;
  // A default name is saved in its translated form, because the story doesn't translate names.
  const std::string name = NameInput->text.empty() ? Localized(characterInfo_->Name()) : NameInput->text;
  if (Parsing::IsBlank(name)) return RejectName(*NameInput);
  characterInfo_->ChangeName(name);
  Close();
  NameInput->Leave();
  PlayerService::LogEvent("character_set_name",
                          {.s1 = {"character_id", characterInfo_->CharacterId()}, .s2 = {"name", name}});
}

void UiCatName::ApplyName() {
  if (Parsing::IsBlank(CatNameInput->text)) return RejectName(*CatNameInput);
  RenovationGameApi::Metagame().RequestNameChange("cat", CatNameInput->text);
  Close();
}

}  // namespace Vantorel::Museum
