/*
 * Converts the text arguments of a story screen into the typed fields of its intent. Asset
 * arguments pass through ReadAsset, which parses an id and copies the record found in the
 * RenoDatabase. UiNewspaper, NameEntryIntent and TutorialIntent run the Setup of their base class
 * before they read their own arguments.
 */
#include "museum/scripting/intents/StoryIntents.h"

#include "engine/base/Utf8.h"
#include "museum/data/content/RenoDatabase.h"

namespace Vantorel::Museum {

using namespace Zelbrook::Utils;

namespace {

// Reads the asset whose id is in the argument `key`. Returns false if the argument is missing or not a
// number. If there is no asset with this id, `asset` is not changed.
bool ReadAsset(const QueryArguments& screenArguments, const char* key, AssetDefinition& asset,
               const char* context = "") {
  const auto text = screenArguments.find(key);
  const auto id = text == screenArguments.end() ? std::nullopt : Parsing::TryParse<int>(text->second);
  if (const auto* found = id ? RenoDatabase::AssetDefinition(AssetId(*id), context) : nullptr) asset = *found;
  // True only means that the id was a number. An unknown id gives true as well, and the caller
  // goes on with the asset it had.
  return id.has_value();
}

}  // namespace

void DayEndIntent::Setup(const QueryArguments& screenArguments) {
  // The order must match DayEndPhase, because the index becomes the enum value: both " Sleep" and
  // "2" select Sleep. A text that matches nothing leaves Phase as it was.
  constexpr std::array kNames{"nightmode", "intro", "sleep", "wake"};
  const std::string phase = Engine::ToLower(Parsing::Trimmed(Text(screenArguments, "phase")));
  for (size_t number = 0; number < kNames.size(); ++number) {
    if (phase == kNames[number] || phase == std::to_string(number)) Phase = static_cast<DayEndPhase>(number);
  }
}

void FullscreenImage::Setup(const QueryArguments& screenArguments) {
  // Without a numeric id the animation flags keep their values, but UiNewspaper still reads its
  // texts afterwards.
  if (!ReadAsset(screenArguments, "imageAsset", Image, "Can't find Image Asset for Fullscreen Image."))
    return;
  AnimateStart = Value<bool>(screenArguments, "animateStart");
  AnimateEnd = Value<bool>(screenArguments, "animateEnd");
}

void UiNewspaper::Setup(const QueryArguments& screenArguments) {
  FullscreenImage::Setup(screenArguments);
  Header = Text(screenArguments, "header");
  SubHeader = Text(screenArguments, "subheader");
  Body = Text(screenArguments, "body");
}

void NameEntryIntent::Setup(const QueryArguments& screenArguments) {
  UiAwaitCloseIntent::Setup(screenArguments);
  CharacterId = Text(screenArguments, "characterId");
  InputPrompt = Text(screenArguments, "prompt");
}

void PlayVideo::Setup(const QueryArguments& screenArguments) {
  IsIntro = Value<bool>(screenArguments, "isIntro");
  // Each asset depends on the one before it: without a numeric video id the audio isn't read, and
  // without a numeric audio id the subtitles aren't.
  if (ReadAsset(screenArguments, "videoAsset", Video, "In PlayVideo UI intent") &&
      ReadAsset(screenArguments, "audioAsset", Audio))
    ReadAsset(screenArguments, "subtitleAsset", Subtitles);
}

void TextTransitionIntent::Setup(const QueryArguments& screenArguments) {
  TransitionText = Text(screenArguments, "text", TransitionText.c_str());
  DisplayDuration = Value(screenArguments, "duration", DisplayDuration);
}

void TutorialIntent::Setup(const QueryArguments& screenArguments) {
  UiAwaitContinueIntent::Setup(screenArguments);
  Phase = Value<int>(screenArguments, "phase");
}

}  // namespace Vantorel::Museum
