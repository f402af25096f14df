#include "story/Cast.h"

#include "museum/world/characters/look/Moods.h"
#include "story/Assets.h"

namespace ContentBuilder::Story {
namespace {

constexpr int kPortraitsPerCharacter = 1000;
// Parts of a face that are drawn over the portrait while the character blinks or speaks. Each has the number
// that is added to the portrait's id, and the ending of its file name.
constexpr std::array<std::pair<int, const char*>, 4> kFaceParts{
    {{500, "-lids"}, {600, "-ajar"}, {700, "-oh"}, {800, "-rest"}}};
// "to=all": the line is for everybody, and only the speaker's portrait is shown.
constexpr char kEverybody[] = "all";
constexpr char kUsualMood[] = "neutral";
constexpr char kCalmGestures[] = "calm";  // not a mood, but characters can have gestures for it

void AddMood(const std::string& mood, const ScriptLine& head, CharacterDefinition& character,
             StoryCompilerState& state) {
  if (!Mood::Find(mood)) throw Mistake("the mood '{}' has no row in moods.json", mood);
  const int id = static_cast<int>(character.DialogueSlideStates.size()) + 1;
  const auto addPicture = [&](const char* part, int idOffset, AssetDefinition picture) {
    const std::string name = fmt::format("portraits/{}-{}{}", character.EngineId, mood, part);
    picture.AssetId = AssetId(character.CharacterId.number * kPortraitsPerCharacter + id + idOffset);
    picture.Address = fmt::format("museum/art/{}.png", name);
    AddAssetFile(name, picture, head.location, state);
    return picture.AssetId;
  };
  state.symbols.Define(SymbolTable::KindWithOwner("Mood", head.Word(1)), mood, id);
  const AssetId portrait = addPicture("", 0, {.PixelWidth = 512, .PixelHeight = 640});
  DialogueSlideState& slideState = character.DialogueSlideStates.emplace_back(id, mood, portrait);
  for (const auto& [idOffset, part] : kFaceParts)
    slideState.PartAssetIds.push_back(addPicture(part, idOffset, {}));
}

void AddAnimation(const std::string& name, const ScriptLine& head, CharacterDefinition& character,
                  StoryCompilerState& state) {
  if (state.symbols.Contains(SymbolTable::KindWithOwner("Animation", head.Word(1)), name)) return;
  state.symbols.Define(SymbolTable::KindWithOwner("Animation", head.Word(1)), name, StableId(name));
  character.Animations.push_back({StableId(name), name});
}

// Reads a line such as "gestures happy TalkFists TalkClasp", which lists the gestures for a mood.
void AddGestures(const ScriptLine& line, const ScriptLine& head, CharacterDefinition& character,
                 StoryCompilerState& state) {
  const std::string& mood = line.Word(1);
  line.Word(2);  // throws a Mistake if no gesture is listed
  if (mood != kCalmGestures) state.symbols.GetId(SymbolTable::KindWithOwner("Mood", head.Word(1)), mood);
  auto& gestures = state.gestures[head.Word(1) + " " + mood];
  gestures.assign(line.words.begin() + 2, line.words.end());
  for (const std::string& gesture : gestures) AddAnimation(gesture, head, character, state);
}

// Reads a line below a character, such as "moods happy sad".
void ReadLineBelowCharacter(const ScriptLine& line, const ScriptLine& head, CharacterDefinition& character,
                            StoryCompilerState& state) {
  const std::string& keyword = line.words[0];
  if (keyword == "gestures") return AddGestures(line, head, character, state);
  if (keyword != "moods" && keyword != "animations")
    throw Mistake("lines below a character must begin with moods, animations or gestures");
  line.ThrowIfHasValuesOrText();
  for (const std::string& name : std::span(line.words).subspan(1)) {
    if (keyword == "moods") {
      AddMood(name, head, character, state);
    } else {
      AddAnimation(name, head, character, state);
    }
  }
}

// Returns a gesture for a spoken line: of those that suit the character and the mood, the one that no
// character has used for the longest time. Returns "" if there is none.
std::string ChooseGesture(const std::string& characterName, const std::string& mood, const std::string& text,
                          StoryCompilerState& state) {
  constexpr size_t kFewLetters = 42;
  // In a mild mood, only a line with an exclamation mark gets the gestures of the mood, such as jumping for
  // joy. Other lines get calm or neutral gestures.
  const bool isQuiet = Mood::FindOrNeutral(mood).isMild && text.find('!') == std::string::npos;
  const std::string moodOfGesture = !isQuiet ? mood : text.size() < kFewLetters ? kCalmGestures : kUsualMood;
  for (const std::string& usableMood : {moodOfGesture, std::string(kUsualMood)}) {
    const auto gestures = state.gestures.find(characterName + " " + usableMood);
    if (gestures != state.gestures.end())
      return std::ranges::min(gestures->second, {},
                              [&](const auto& gesture) { return state.lastUseOfGesture[gesture]; });
  }
  return "";
}

// Returns the gesture that the line names, or else chooses one.
std::string PopGesture(ScriptLine& line, const std::string& mood, const std::string& text,
                       StoryCompilerState& state) {
  const std::string& speaker = line.words[0];
  const std::string gesture =
      line.PopOptionalValue("gesture").value_or(ChooseGesture(speaker, mood, text, state));
  if (gesture.empty()) return "";
  state.symbols.GetId(SymbolTable::KindWithOwner("Animation", speaker),
                      gesture);  // throws if it is unknown
  state.lastUseOfGesture[gesture] = state.content.SequenceData.DialogueSlides.size() + 1;
  return gesture;
}

// Returns the mood that the listener's portrait shows. It is neutral, unless moods.json says that the
// listener shares the speaker's mood.
std::string MoodOfListener(const std::string& mood, const std::string& text, const std::string& listener,
                           const SymbolTable& symbols) {
  using Shared = Mood::Shared;
  const Shared shared = Mood::FindOrNeutral(mood).shared;
  const char sign = shared == Shared::IfExclaimed ? '!' : '?';
  const bool isShared =
      shared == Shared::Always || (shared != Shared::Never && text.find(sign) != std::string::npos);
  return isShared && symbols.Contains(SymbolTable::KindWithOwner("Mood", listener), mood) ? mood : kUsualMood;
}

}  // namespace

void AddCharacter(StoryEntry entry, StoryCompilerState& state) {
  ScriptLine& head = entry.head;
  const std::string characterName = head.Word(1);
  CharacterDefinition character{.CharacterId = CharacterId(ParseInt(head.PopValue("id"))),
                                .Name = state.translations.Add(head.PopText()),
                                .EngineId = head.PopValue("figure")};
  if (head.PopOptionalValue("small")) state.smallCharacters.insert(characterName);
  head.CheckForUnexpectedParts(kWordCountOfKeywordAndName);
  state.symbols.Define("Character", characterName, character.CharacterId);
  for (const ScriptLine& line : entry.body) {
    state.mistakes.RunAndCollectMistakes(line.location,
                                         [&] { ReadLineBelowCharacter(line, head, character, state); });
  }
  state.content.Characters.push_back(character);
}

Conversation::Portrait Conversation::UsualPortraitFor(const std::string& characterName,
                                                      const std::string& mood, const SymbolTable& symbols) {
  return {characterName, CharacterId(symbols.GetId("Character", characterName)),
          symbols.GetId(SymbolTable::KindWithOwner("Mood", characterName), mood),
          Mood::FindOrNeutral(mood).lasts};
}

// Returns the number of the portrait for a mood. If the character has a second portrait for this mood, such
// as "thinking2" for "thinking", the two are used in turn.
int Conversation::ChoosePortraitNumber(const std::string& characterName, const std::string& mood,
                                       StoryCompilerState& state) {
  const std::string moodsOfCharacter = SymbolTable::KindWithOwner("Mood", characterName);
  const std::string secondPortrait = mood + "2";
  const bool hasSecondPortrait = state.symbols.Contains(moodsOfCharacter, secondPortrait);
  bool& wasFirstPortraitUsed = state.wasFirstPortraitUsed[characterName + " " + mood];
  const bool usesSecondPortrait = hasSecondPortrait && wasFirstPortraitUsed;
  wasFirstPortraitUsed = !wasFirstPortraitUsed;
  return state.symbols.GetId(moodsOfCharacter, usesSecondPortrait ? secondPortrait : mood);
}

void Conversation::RemovePortraitOf(const std::string& characterName) {
  for (Portrait& side : sides_) {
    if (side.characterName == characterName) side = {};
  }
}

int Conversation::ChooseSide(CharacterId character, CharacterId listener) const {
  for (const int side : {kLeft, kRight}) {
    const CharacterId other = sides_[Opposite(side)].character;
    if (sides_[side].character == character || (other != 0 && other == listener)) return side;
  }
  if (listener == CharacterDefinition::kMainCharacterId) return kRight;
  const int usualSide = character == CharacterDefinition::kMainCharacterId ? kLeft : kRight;
  for (const int side : {usualSide, Opposite(usualSide)}) {
    if (sides_[side].character == 0) return side;
  }
  return Opposite(talkingSide_);
}

DialogueSlideDefinition Conversation::AddLine(ScriptLine spokenLine, StoryCompilerState& state) {
  constexpr size_t kWordCountOfSpeakerAndMood = 2;
  const std::string speakerName = spokenLine.words[0];
  const std::string mood = spokenLine.words.size() > 1 ? spokenLine.words[1] : kUsualMood;
  Portrait speaker = UsualPortraitFor(speakerName, mood, state.symbols);
  speaker.portraitNumber = ChoosePortraitNumber(speakerName, mood, state);
  const std::string text = state.translations.Add(spokenLine.PopText());
  const auto addressedCharacter = spokenLine.PopOptionalValue("to");
  const std::string gesture = PopGesture(spokenLine, mood, text, state);
  spokenLine.CheckForUnexpectedParts(kWordCountOfSpeakerAndMood);
  UpdatePortraits(speaker, mood, text, addressedCharacter, state.symbols);
  const bool hasGesture = !gesture.empty();
  return {.HasTalkAnimation = hasGesture,
          .LeftSideActorId = sides_[kLeft].character,
          .RightSideActorId = sides_[kRight].character,
          .LeftSideActorState = sides_[kLeft].portraitNumber,
          .RightSideActorState = sides_[kRight].portraitNumber,
          .TalkingSide = talkingSide_,
          .DialogueText = text,
          .DisableTalkAnimation = !hasGesture,
          .TalkAnimationOverride = gesture};
}

void Conversation::UpdatePortraits(const Portrait& speaker, const std::string& mood, const std::string& text,
                                   std::optional<std::string> addressed, const SymbolTable& symbols) {
  const bool isToEverybody = addressed == kEverybody;
  if (isToEverybody) addressed.reset();
  talkingSide_ = ChooseSide(speaker.character,
                            addressed ? CharacterId(symbols.GetId("Character", *addressed)) : CharacterId());
  sides_[talkingSide_] = speaker;
  Portrait& listener = sides_[Opposite(talkingSide_)];
  if (isToEverybody) listener = {};
  const std::string listenerName = addressed.value_or(listener.characterName);
  const bool keepsMood = mood == kUsualMood && listener.characterName == listenerName && listener.keepsMood;
  if (!listenerName.empty() && !keepsMood)
    listener = UsualPortraitFor(listenerName, MoodOfListener(mood, text, listenerName, symbols), symbols);
}

}  // namespace ContentBuilder::Story
