#include "story/Cast.h"

#include "museum/world/characters/look/Moods.h"
#include "story/Assets.h"

namespace ContentBuilder::Story {
namespace {

constexpr int kPortraitsPerCharacter = 1000;
// Parts of a face that are sometimes drawn over the portrait, such as closed eyelids. Each has the number
// that is added to the portrait's id, and the suffix that is added to the portrait's name.
constexpr std::array<std::pair<int, const char*>, 4> kFaceParts{
    {{500, "-lids"}, {600, "-ajar"}, {700, "-oh"}, {800, "-rest"}}};
// "to=all": the line is for everybody, and only the speaker's portrait is shown.
constexpr char kEverybody[] = "all";
constexpr char kUsualMood[] = "neutral";
constexpr char kCalmGestures[] = "calm";  // not a mood, but characters can have gestures for it

void AddMood(const std::string& mood, const ScriptLine& characterLine, CharacterDefinition& character,
             StoryCompilerState& state) {
  if (!Mood::Find(mood)) throw Mistake("the mood '{}' has no row in moods.json", mood);
  const std::string& characterName = characterLine.Word(1);
  const int portraitNumber = static_cast<int>(character.DialogueSlideStates.size()) + 1;
  const int idOfPortrait = character.CharacterId.number * kPortraitsPerCharacter + portraitNumber;
  const auto addPicture = [&](const char* nameSuffix, int idOffset, AssetDefinition picture) {
    const std::string name = fmt::format("portraits/{}-{}{}", character.EngineId, mood, nameSuffix);
    picture.AssetId = AssetId(idOfPortrait + idOffset);
    picture.Address = fmt::format("museum/art/{}.png", name);
    AddAssetFile(name, picture, characterLine.location, state);
    return picture.AssetId;
  };
  state.symbols.Define(SymbolTable::JoinKindAndOwnerName("Mood", characterName), mood, portraitNumber);
  const AssetId portrait =
      addPicture(/*nameSuffix=*/"", /*idOffset=*/0, {.PixelWidth = 512, .PixelHeight = 640});
  DialogueSlideState& slideState = character.DialogueSlideStates.emplace_back(portraitNumber, mood, portrait);
  for (const auto& [idOffset, nameSuffix] : kFaceParts)
    slideState.PartAssetIds.push_back(addPicture(nameSuffix, idOffset, {}));
}

void AddAnimation(const std::string& name, const ScriptLine& characterLine, CharacterDefinition& character,
                  StoryCompilerState& state) {
  if (state.symbols.Contains(SymbolTable::JoinKindAndOwnerName("Animation", characterLine.Word(1)), name))
    return;
  state.symbols.Define(SymbolTable::JoinKindAndOwnerName("Animation", characterLine.Word(1)), name,
                       StableId(name));
  character.Animations.push_back({StableId(name), name});
}

// Reads a line such as "gestures happy TalkFists TalkClasp", which lists the gestures for a mood.
void AddGestures(const ScriptLine& line, const ScriptLine& characterLine, CharacterDefinition& character,
                 StoryCompilerState& state) {
  const std::string& mood = line.Word(1);
  line.Word(2);  // throws a Mistake if no gesture is listed
  if (mood != kCalmGestures)
    state.symbols.GetId(SymbolTable::JoinKindAndOwnerName("Mood", characterLine.Word(1)), mood);
  auto& gestures = state.gestures[characterLine.Word(1) + " " + mood];
  gestures.assign(line.words.begin() + 2, line.words.end());
  for (const std::string& gesture : gestures) AddAnimation(gesture, characterLine, character, state);
}

// Reads an indented line below the definition of a character, such as "moods happy sad".
void ReadLineBelowCharacter(const ScriptLine& line, const ScriptLine& characterLine,
                            CharacterDefinition& character, StoryCompilerState& state) {
  const std::string& keyword = line.words[0];
  if (keyword == "gestures") return AddGestures(line, characterLine, character, state);
  if (keyword != "moods" && keyword != "animations")
    throw Mistake("lines below a character must begin with moods, animations or gestures");
  line.ThrowIfHasNamedValuesOrText();
  for (const std::string& name : std::span(line.words).subspan(1)) {
    if (keyword == "moods") {
      AddMood(name, characterLine, character, state);
    } else {
      AddAnimation(name, characterLine, character, state);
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
  const bool hasExclamationMark = text.find('!') != std::string::npos;
  const bool isQuiet = Mood::FindOrNeutral(mood).isMild && !hasExclamationMark;
  const std::string moodOfQuietLine = text.size() < kFewLetters ? kCalmGestures : kUsualMood;
  const std::string moodOfGesture = isQuiet ? moodOfQuietLine : mood;
  const auto lastUse = [&](const std::string& gesture) { return state.lastUseOfGesture[gesture]; };
  for (const std::string& moodToTry : {moodOfGesture, std::string(kUsualMood)}) {
    const auto gestures = state.gestures.find(characterName + " " + moodToTry);
    if (gestures != state.gestures.end()) return std::ranges::min(gestures->second, {}, lastUse);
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
  state.symbols.GetId(SymbolTable::JoinKindAndOwnerName("Animation", speaker),
                      gesture);  // throws if it is unknown
  state.lastUseOfGesture[gesture] = state.content.SequenceData.DialogueSlides.size() + 1;
  return gesture;
}

// Sets the animation that the speaker plays during a line. If `gesture` is empty, the speaker plays none.
void SetTalkAnimation(const std::string& gesture, DialogueSlideDefinition& dialogueSlide) {
  dialogueSlide.HasTalkAnimation = !gesture.empty();
  dialogueSlide.DisableTalkAnimation = gesture.empty();
  dialogueSlide.TalkAnimationOverride = gesture;
}

// Returns the mood that the listener's portrait shows. It is neutral, unless moods.json says that the
// listener shares the speaker's mood.
std::string MoodOfListener(const std::string& mood, const std::string& text, const std::string& listener,
                           const SymbolTable& symbols) {
  using Shared = Mood::Shared;
  const Shared whenIsMoodShared = Mood::FindOrNeutral(mood).shared;
  const char requiredSign = whenIsMoodShared == Shared::IfExclaimed ? '!' : '?';
  const bool isShared = whenIsMoodShared == Shared::Always ||
                        (whenIsMoodShared != Shared::Never && text.find(requiredSign) != std::string::npos);
  const bool hasListenerThisMood =
      symbols.Contains(SymbolTable::JoinKindAndOwnerName("Mood", listener), mood);
  return isShared && hasListenerThisMood ? mood : kUsualMood;
}

}  // namespace

void AddCharacter(StoryEntry characterEntry, StoryCompilerState& state) {
  ScriptLine& characterLine = characterEntry.firstLine;
  const std::string characterName = characterLine.Word(1);
  CharacterDefinition character{.CharacterId = CharacterId(ParseInt(characterLine.PopValue("id"))),
                                .Name = state.translations.Add(characterLine.PopText())};
  const std::string nameOf3DFigure = characterLine.PopValue("figure");
  character.EngineId = nameOf3DFigure;
  if (characterLine.PopOptionalValue("small")) state.smallCharacters.insert(characterName);
  characterLine.ThrowIfHasUnreadPartsAfterName();
  state.symbols.Define("Character", characterName, character.CharacterId);
  for (const ScriptLine& line : characterEntry.indentedLines) {
    state.mistakes.RunAndCollectMistakes(
        line.location, [&] { ReadLineBelowCharacter(line, characterLine, character, state); });
  }
  state.content.Characters.push_back(character);
}

Conversation::Portrait Conversation::FirstPortraitOfMood(const std::string& characterName,
                                                         const std::string& mood,
                                                         const SymbolTable& symbols) {
  return {characterName, CharacterId(symbols.GetId("Character", characterName)),
          symbols.GetId(SymbolTable::JoinKindAndOwnerName("Mood", characterName), mood),
          Mood::FindOrNeutral(mood).lasts};
}

// Returns a portrait for a mood. If the character has a second portrait for this mood, such as "thinking2"
// for "thinking", the two are used in turn.
Conversation::Portrait Conversation::ChoosePortraitOfMood(const std::string& characterName,
                                                          const std::string& mood,
                                                          StoryCompilerState& state) {
  Portrait portrait = FirstPortraitOfMood(characterName, mood, state.symbols);
  const std::string moodsOfCharacter = SymbolTable::JoinKindAndOwnerName("Mood", characterName);
  const std::string secondPortrait = mood + "2";
  const bool hasSecondPortrait = state.symbols.Contains(moodsOfCharacter, secondPortrait);
  bool& wasFirstPortraitUsed = state.wasFirstPortraitUsed[characterName + " " + mood];
  const bool usesSecondPortrait = hasSecondPortrait && wasFirstPortraitUsed;
  wasFirstPortraitUsed = !wasFirstPortraitUsed;
  if (usesSecondPortrait) portrait.portraitNumber = state.symbols.GetId(moodsOfCharacter, secondPortrait);
  return portrait;
}

void Conversation::RemovePortraitOf(const std::string& characterName) {
  for (Portrait& portrait : portraits_) {
    if (portrait.characterName == characterName) portrait = {};
  }
}

int Conversation::ChooseScreenSideOfSpeaker(CharacterId speaker, CharacterId listener) const {
  for (const int side : {kLeft, kRight}) {
    const bool isSpeakerAlreadyHere = portraits_[side].character == speaker;
    const Portrait& oppositePortrait = portraits_[OppositeSideOfScreen(side)];
    const bool isListenerOpposite = !oppositePortrait.IsEmpty() && oppositePortrait.character == listener;
    if (isSpeakerAlreadyHere || isListenerOpposite) return side;
  }
  return ChooseScreenSideOfNewSpeaker(speaker, listener);
}

int Conversation::ChooseScreenSideOfNewSpeaker(CharacterId speaker, CharacterId listener) const {
  constexpr int kSideOfMainCharacter = kLeft, kSideOfOthers = kRight;
  if (listener == CharacterDefinition::kMainCharacterId) return kSideOfOthers;
  const bool isMainCharacter = speaker == CharacterDefinition::kMainCharacterId;
  const int usualSide = isMainCharacter ? kSideOfMainCharacter : kSideOfOthers;
  if (portraits_[usualSide].IsEmpty()) return usualSide;
  if (portraits_[OppositeSideOfScreen(usualSide)].IsEmpty()) return OppositeSideOfScreen(usualSide);
  const int sideOfPreviousSpeaker = talkingSide_;
  return OppositeSideOfScreen(sideOfPreviousSpeaker);
}

DialogueSlideDefinition Conversation::CompileSpokenLine(ScriptLine spokenLine, StoryCompilerState& state) {
  constexpr size_t kWordCountOfSpeakerAndMood = 2;
  const std::string speakerName = spokenLine.words[0];
  const std::string mood = spokenLine.words.size() > 1 ? spokenLine.words[1] : kUsualMood;
  const Portrait speakerPortrait = ChoosePortraitOfMood(speakerName, mood, state);
  const std::string text = state.translations.Add(spokenLine.PopText());
  const auto addressee = spokenLine.PopOptionalValue("to");
  const std::string gesture = PopGesture(spokenLine, mood, text, state);
  spokenLine.ThrowIfHasUnreadParts(kWordCountOfSpeakerAndMood);
  UpdatePortraits(speakerPortrait, mood, text, addressee, state.symbols);
  DialogueSlideDefinition slide = MakeSlideWithPortraits(text);
  SetTalkAnimation(gesture, slide);
  return slide;
}

DialogueSlideDefinition Conversation::MakeSlideWithPortraits(const std::string& text) const {
  return {.LeftSideActorId = portraits_[kLeft].character,
          .RightSideActorId = portraits_[kRight].character,
          .LeftSideActorState = portraits_[kLeft].portraitNumber,
          .RightSideActorState = portraits_[kRight].portraitNumber,
          .TalkingSide = talkingSide_,
          .DialogueText = text};
}

void Conversation::UpdatePortraits(const Portrait& speakerPortrait, const std::string& mood,
                                   const std::string& text, std::optional<std::string> addressee,
                                   const SymbolTable& symbols) {
  const bool isToEverybody = addressee == kEverybody;
  if (isToEverybody) addressee.reset();
  const CharacterId addresseeId =
      addressee ? CharacterId(symbols.GetId("Character", *addressee)) : CharacterId();
  talkingSide_ = ChooseScreenSideOfSpeaker(speakerPortrait.character, addresseeId);
  portraits_[talkingSide_] = speakerPortrait;
  Portrait& listenerPortrait = portraits_[OppositeSideOfScreen(talkingSide_)];
  if (isToEverybody) listenerPortrait = {};
  const std::string listenerName = addressee.value_or(listenerPortrait.characterName);
  const bool isSameListener = listenerPortrait.characterName == listenerName;
  const bool keepsMood = mood == kUsualMood && isSameListener && listenerPortrait.keepsMood;
  if (!listenerName.empty() && !keepsMood)
    listenerPortrait =
        FirstPortraitOfMood(listenerName, MoodOfListener(mood, text, listenerName, symbols), symbols);
}

}  // namespace ContentBuilder::Story
