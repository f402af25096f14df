/*
 * Carries what a story screen needs when it opens. DialogueSlideIntent and SkipIntent are filled
 * directly by C++ code, while the others declare a Slug and a Setup that reads their fields from
 * text arguments. The initial values of those fields matter, because some Setup methods leave a
 * field alone if its argument can't be used.
 */
#pragma once

#include "museum/data/content/AssetRecords.h"
#include "museum/data/content/SequenceRecords.h"
#include "museum/scripting/intents/IntentCreatedInCode.h"
#include "utils/Boxed.h"

// The intents (arguments) of the screens that the story opens.
namespace Vantorel::Museum {

class WorldCharacterManager;

// Becomes true when the player skips a script. The script, the skip button and the dialogue screen share it.
using SkipFlagRef = std::shared_ptr<Zelbrook::Utils::Boxed<bool>>;

// Wait is created together with the intent, so the code that opens the screen can hold the same
// object as the screen. As a const member it also prevents assigning one intent to another.
class DialogueSlideIntent : public IntentCreatedInCode {
 public:
  DialogueSlideDefinition SlideDefinition;
  Engine::Ref<WorldCharacterManager> CharacterManager;
  // Null until the creator of the intent sets it. It has to be the same object that the script
  // holds, because a separate flag would not show the skip.
  SkipFlagRef SkipFlag;
  // The screen calls Wait->Continue() when the player has read the line.
  const std::shared_ptr<Zelbrook::Utils::WaitForContinue> Wait =
      std::make_shared<Zelbrook::Utils::WaitForContinue>();
};

class SkipIntent : public IntentCreatedInCode {
 public:
  explicit SkipIntent(std::function<void()> skipAction) : SkipAction(std::move(skipAction)) {}

  // Calling this while it is empty throws std::bad_function_call.
  std::function<void()> SkipAction;
};

class DayEndIntent : public Zelbrook::Vtui::UiAwaitContinueIntent {
 public:
  // DayEndIntent::Setup finds these by position in its own list of names, so a new or moved member
  // needs the same change there.
  enum class DayEndPhase { NightMode, Intro, Sleep, Wake };

  static constexpr const char* Slug = "DayEnd";
  void Setup(const Zelbrook::Utils::QueryArguments& screenArguments) override;

  DayEndPhase Phase = DayEndPhase::Intro;
};

class FullscreenImage : public Zelbrook::Vtui::UiAwaitCloseIntent {
 public:
  static constexpr const char* Slug = "FullscreenImage";
  void Setup(const Zelbrook::Utils::QueryArguments& screenArguments) override;

  AssetDefinition Image;
  bool AnimateStart = false, AnimateEnd = false;
};

// Inherits the image and its animation flags. Its own Slug hides the inherited one.
class UiNewspaper : public FullscreenImage {
 public:
  static constexpr const char* Slug = "Newspaper";
  void Setup(const Zelbrook::Utils::QueryArguments& screenArguments) override;

  std::string Header, SubHeader, Body;
};

class NameEntryIntent : public Zelbrook::Vtui::UiAwaitCloseIntent {
 public:
  static constexpr const char* Slug = "NameEntry";
  void Setup(const Zelbrook::Utils::QueryArguments& screenArguments) override;

  std::string CharacterId, InputPrompt;
};

class PlayVideo : public Zelbrook::Vtui::UiAwaitCloseIntent {
 public:
  static constexpr const char* Slug = "PlayVideo";
  void Setup(const Zelbrook::Utils::QueryArguments& screenArguments) override;

  // Setup fills these from left to right and stops at the first id that isn't a number, so the
  // later ones can stay default-constructed.
  AssetDefinition Video, Audio, Subtitles;
  bool IsIntro = false;
};

class TextTransitionIntent : public Zelbrook::Vtui::UiIntent {
 public:
  static constexpr const char* Slug = "TextTransition";
  void Setup(const Zelbrook::Utils::QueryArguments& screenArguments) override;

  std::string TransitionText = "Some Time Later...";
  float DisplayDuration = 3;
};

class TutorialIntent : public Zelbrook::Vtui::UiAwaitContinueIntent {
 public:
  static constexpr const char* Slug = "Tutorial";
  void Setup(const Zelbrook::Utils::QueryArguments& screenArguments) override;

  int Phase = 0;
};

}  // namespace Vantorel::Museum
