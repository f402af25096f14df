#include "museum/scripting/intents/StoryIntents.h"

#include "engine/base/Utf8.h"
#include "museum/data/content/RenoDatabase.h"

namespace Vantorel::Museum {

using namespace Zelbrook::Utils;

namespace {

// Reads the asset whose id is in the argument `key`. Returns false if the argument is missing or not a
// number. If there is no asset with this id, `asset` is not changed.
bool ReadAsset(const QueryArguments& arguments, const char* key, AssetDefinition& asset,
               const char* context = "") {
  const auto text = arguments.find(key);
  const auto id = text == arguments.end() ? std::nullopt : Parsing::TryParse<int>(text->second);
  if (const auto* found = id ? RenoDatabase::AssetDefinition(AssetId(*id), context) : nullptr) asset = *found;
  return id.has_value();
}

}  // namespace

void DayEndIntent::Setup(const QueryArguments& arguments) {
  constexpr std::array kNames{"nightmode", "intro", "sleep", "wake"};
  const std::string phase = Engine::ToLower(Parsing::Trimmed(Text(arguments, "phase")));
  for (size_t number = 0; number < kNames.size(); ++number) {
    if (phase == kNames[number] || phase == std::to_string(number)) Phase = static_cast<DayEndPhase>(number);
  }
}

void FullscreenImage::Setup(const QueryArguments& arguments) {
  if (!ReadAsset(arguments, "imageAsset", Image, "Can't find Image Asset for Fullscreen Image.")) return;
  AnimateStart = Value<bool>(arguments, "animateStart");
  AnimateEnd = Value<bool>(arguments, "animateEnd");
}

void UiNewspaper::Setup(const QueryArguments& arguments) {
  FullscreenImage::Setup(arguments);
  Header = Text(arguments, "header");
  SubHeader = Text(arguments, "subheader");
  Body = Text(arguments, "body");
}

void NameEntryIntent::Setup(const QueryArguments& arguments) {
  UiAwaitCloseIntent::Setup(arguments);
  CharacterId = Text(arguments, "characterId");
  InputPrompt = Text(arguments, "prompt");
}

void PlayVideo::Setup(const QueryArguments& arguments) {
  IsIntro = Value<bool>(arguments, "isIntro");
  if (ReadAsset(arguments, "videoAsset", Video, "In PlayVideo UI intent") &&
      ReadAsset(arguments, "audioAsset", Audio))
    ReadAsset(arguments, "subtitleAsset", Subtitles);
}

void TextTransitionIntent::Setup(const QueryArguments& arguments) {
  TransitionText = Text(arguments, "text", TransitionText.c_str());
  DisplayDuration = Value(arguments, "duration", DisplayDuration);
}

void TutorialIntent::Setup(const QueryArguments& arguments) {
  UiAwaitContinueIntent::Setup(arguments);
  Phase = Value<int>(arguments, "phase");
}

}  // namespace Vantorel::Museum
