#include "story/Cast.h"

#include "museum/world/characters/look/Moods.h"
#include "story/Assets.h"

namespace ContentBuilder::Story {
namespace {

constexpr int kPortraitsOfACharacter = 1000;
// Parts of a face that are drawn over the portrait while the character blinks or speaks. Each has the number
// that is added to the portrait's id, and the ending of its file name.
constexpr std::array<std::pair<int, const char*>, 4> kParts{
    {{500, "-lids"}, {600, "-ajar"}, {700, "-oh"}, {800, "-rest"}}};
// "to=all": the line is for everybody, and only the speaker's portrait is shown.
constexpr char kAll[] = "all";
constexpr char kUsualMood[] = "neutral";
constexpr char kCalm[] = "calm";  // not a mood, but characters can have gestures for it

void AddMood(const std::string& mood, const Line& head, CharacterDefinition& character, Draft& draft) {
  if (!Mood::Find(mood)) throw Mistake("the mood '{}' has no row in moods.json", mood);
  const int id = static_cast<int>(character.DialogueSlideStates.size()) + 1;
  const auto add = [&](const char* part, int added, AssetDefinition picture) {
    const std::string name = fmt::format("portraits/{}-{}{}", character.EngineId, mood, part);
    picture.AssetId = AssetId(character.CharacterId.number * kPortraitsOfACharacter + id + added);
    picture.Address = fmt::format("museum/art/{}.png", name);
    AddBuiltIn(name, picture, head.place, draft);
    return picture.AssetId;
  };
  draft.glossary.Define(Glossary::KindWithin("Mood", head.Word(1)), mood, id);
  const AssetId portrait = add("", 0, {.PixelWidth = 512, .PixelHeight = 640});
  DialogueSlideState& state = character.DialogueSlideStates.emplace_back(id, mood, portrait);
  for (const auto& [added, part] : kParts) state.PartAssetIds.push_back(add(part, added, {}));
}

void AddAnimation(const std::string& name, const Line& head, CharacterDefinition& character, Draft& draft) {
  if (draft.glossary.Knows(Glossary::KindWithin("Animation", head.Word(1)), name)) return;
  draft.glossary.Define(Glossary::KindWithin("Animation", head.Word(1)), name, StableId(name));
  character.Animations.push_back({StableId(name), name});
}

// Reads a line such as "gestures happy TalkFists TalkClasp", which lists the gestures for a mood.
void AddGestures(const Line& line, const Line& head, CharacterDefinition& character, Draft& draft) {
  const std::string& mood = line.Word(1);
  line.Word(2);  // throws a Mistake if no gesture is listed
  if (mood != kCalm) draft.glossary.Id(Glossary::KindWithin("Mood", head.Word(1)), mood);
  auto& gestures = draft.gestures[head.Word(1) + " " + mood];
  gestures.assign(line.words.begin() + 2, line.words.end());
  for (const std::string& gesture : gestures) AddAnimation(gesture, head, character, draft);
}

// Returns a gesture for a spoken line: of those that suit the character and the mood, the one that no
// character has used for the longest time. Returns "" if there is none.
std::string GestureOf(const std::string& who, const std::string& mood, const std::string& text,
                      Draft& draft) {
  constexpr size_t kFewLetters = 42;
  // In a mild mood, only a line with an exclamation mark gets the gestures of the mood, such as jumping for
  // joy. Other lines get calm or neutral gestures.
  const bool isQuiet = Mood::FindOrNeutral(mood).isMild && text.find('!') == std::string::npos;
  const std::string manner = !isQuiet ? mood : text.size() < kFewLetters ? kCalm : kUsualMood;
  for (const std::string& known : {manner, std::string(kUsualMood)}) {
    const auto suiting = draft.gestures.find(who + " " + known);
    if (suiting != draft.gestures.end())
      return std::ranges::min(suiting->second, {},
                              [&](const auto& gesture) { return draft.gestured[gesture]; });
  }
  return "";
}

// Returns the mood that the listener's portrait shows. It is neutral, unless moods.json says that the
// listener shares the speaker's mood.
std::string AnswerTo(const std::string& mood, const std::string& text, const std::string& listener,
                     const Glossary& glossary) {
  using Shared = Mood::Shared;
  const Shared shared = Mood::FindOrNeutral(mood).shared;
  const char sign = shared == Shared::IfExclaimed ? '!' : '?';
  const bool isShared =
      shared == Shared::Always || (shared != Shared::Never && text.find(sign) != std::string::npos);
  return isShared && glossary.Knows(Glossary::KindWithin("Mood", listener), mood) ? mood : kUsualMood;
}

}  // namespace

void AddCharacter(Passage passage, Draft& draft) {
  Line& head = passage.head;
  const std::string who = head.Word(1);
  CharacterDefinition character{.CharacterId = CharacterId(WholeNumber(head.Take("id"))),
                                .Name = draft.phrasebook.Enter(head.TakeText()),
                                .EngineId = head.Take("figure")};
  if (head.TakeIfGiven("small")) draft.small.insert(who);
  head.ExpectNoMore(2);
  draft.glossary.Define("Character", who, character.CharacterId);
  for (const Line& line : passage.body) {
    draft.proofreader.At(line.place, [&] {
      const std::string& list = line.words[0];
      if (list == "gestures") return AddGestures(line, head, character, draft);
      if (list != "moods" && list != "animations")
        throw Mistake("a character has moods, animations and gestures");
      line.ExpectNoMore(line.words.size());
      for (size_t i = 1; i < line.words.size(); ++i)
        (list == "moods" ? AddMood : AddAnimation)(line.words[i], head, character, draft);
    });
  }
  draft.content.Characters.push_back(character);
}

Conversation::Portrait Conversation::PortraitOf(const std::string& who, const std::string& mood,
                                                const Glossary& glossary) {
  return {who, CharacterId(glossary.Id("Character", who)),
          glossary.Id(Glossary::KindWithin("Mood", who), mood), Mood::FindOrNeutral(mood).lasts};
}

// Returns the number of the portrait for a mood. If the character has a second portrait for this mood, such
// as "thinking2" for "thinking", the two are used in turn.
int Conversation::PoseFor(const std::string& who, const std::string& mood, Draft& draft) {
  const std::string moods = Glossary::KindWithin("Mood", who), second = mood + "2";
  bool& wasFirst = draft.posed[who + " " + mood];
  wasFirst = !wasFirst;
  return draft.glossary.Id(moods, !wasFirst && draft.glossary.Knows(moods, second) ? second : mood);
}

void Conversation::Leave(const std::string& who) {
  for (Portrait& side : sides_) {
    if (side.who == who) side = {};
  }
}

int Conversation::SideOf(CharacterId character, CharacterId listener) const {
  for (const int side : {kLeft, kRight}) {
    const CharacterId other = sides_[Opposite(side)].character;
    if (sides_[side].character == character || (other != 0 && other == listener)) return side;
  }
  if (listener == CharacterDefinition::kMainCharacterId) return kRight;
  const int liked = character == CharacterDefinition::kMainCharacterId ? kLeft : kRight;
  for (const int side : {liked, Opposite(liked)}) {
    if (sides_[side].character == 0) return side;
  }
  return Opposite(talkingSide_);
}

DialogueSlideDefinition Conversation::Say(Line line, Draft& draft) {
  const Glossary& glossary = draft.glossary;
  const std::string who = line.words[0], mood = line.words.size() > 1 ? line.words[1] : kUsualMood;
  Portrait speaker = PortraitOf(who, mood, glossary);
  speaker.mood = PoseFor(who, mood, draft);
  const std::string text = draft.phrasebook.Enter(line.TakeText());
  auto addressed = line.TakeIfGiven("to");
  const bool isToAll = addressed == kAll;
  if (isToAll) addressed.reset();
  const std::string gesture = line.TakeIfGiven("gesture").value_or(GestureOf(who, mood, text, draft));
  if (!gesture.empty()) {
    glossary.Id(Glossary::KindWithin("Animation", who), gesture);
    draft.gestured[gesture] = draft.content.SequenceData.DialogueSlides.size() + 1;
  }
  line.ExpectNoMore(2);

  talkingSide_ = SideOf(speaker.character,
                        addressed ? CharacterId(glossary.Id("Character", *addressed)) : CharacterId());
  sides_[talkingSide_] = speaker;
  Portrait& listening = sides_[Opposite(talkingSide_)];
  if (isToAll) listening = {};
  const std::string listener = addressed.value_or(listening.who);
  const bool isStillTouched = mood == kUsualMood && listening.who == listener && listening.isTouched;
  if (!listener.empty() && !isStillTouched)
    listening = PortraitOf(listener, AnswerTo(mood, text, listener, glossary), glossary);
  return {.HasTalkAnimation = !gesture.empty(),
          .LeftSideActorId = sides_[kLeft].character,
          .RightSideActorId = sides_[kRight].character,
          .LeftSideActorState = sides_[kLeft].mood,
          .RightSideActorState = sides_[kRight].mood,
          .TalkingSide = talkingSide_,
          .DialogueText = text,
          .DisableTalkAnimation = gesture.empty(),
          .TalkAnimationOverride = gesture};
}

}  // namespace ContentBuilder::Story
