/*
 * Keeps the list of spawned characters and turns orders given by story id into calls on the
 * matching figure. GetCharacterVisuals does the lookup that the orders rely on, and the spawning
 * functions end in Spawn, the one place that adds to the list. When the game is saved, positions
 * go to Progression; when a save is loaded, its events call SpawnOrMoveTo and SetSkin. Skins and
 * last moods are kept by id outside the figures, so that a figure that is created again can get
 * them back. Departures and gestures that outlast a call run in the CoroutineDirector.
 */
#include "museum/world/characters/WorldCharacterManager.h"

#include "engine/base/MustHold.h"
#include "engine/base/Random.h"
#include "engine/scene/Shared.h"
#include "engine/scene/Template.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "museum/data/save/SaveSections.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/world/characters/orders/Exits.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Utils;

namespace {

constexpr float kFadeSeconds = CharacterLook::kFadeSeconds, kQuickFadeSeconds = 0.2f, kAtOnce = 0;
constexpr double kMinSecondsBetweenLookTargets = 3;

// Waits until the character is gone, is fully transparent or has used up its twelve seconds, then
// destroys it. The Ref is a parameter by value, so it lives in the coroutine's frame for as long
// as the routine runs.
Routine DestroyWhenHidden(Ref<CharacterInstance> character) {
  constexpr double kMaxExitSeconds = 12;
  const double deadline = GameClock().now + kMaxExitSeconds;
  co_await Until(
      [&] { return !character || character->Opacity() == 0 || !GameClock().IsInFuture(deadline); });
  // Still visible here means that the time ran out first, so the figure fades instead of vanishing
  // abruptly.
  if (character && character->Opacity() > 0) {
    character->FadeOut(kFadeSeconds);
    co_await Seconds{kFadeSeconds};
  }
  // Tested again because something else may have destroyed the character during the fade.
  if (character) character->Self().Destroy();
}

Routine Wait(float seconds) {
  co_await Seconds{seconds};
}

std::vector<Vec3> SortPlacesOutsideCameraViewFirst(std::vector<Vec3> places) {
  // The stable variant keeps the given order within both groups, so the Entrance still comes
  // before the Backstage if both are out of view or both are in it.
  std::ranges::stable_partition(places, [](Vec3 place) { return !CharacterInstance::IsInPicture(place); });
  return places;
}

// Brings the character back to the position that it had before it left the camera's view. Returns whether the
// character is now walking or about to walk.
bool BringBackFromFirstExit(CharacterInstance& character, const std::vector<Vec3>& exits,
                            float secondsToWait) {
  // Without an exit, the character's own position serves as the entrance.
  const Vec3 entrance = exits.empty() ? character.Self().WorldPosition() : exits.front();
  Exits::BringBackIntoCameraView(character, entrance, secondsToWait);
  return character.HasWalkOrder();
}

// Returns the first exit in the list that has a path, not the nearest one, so callers express
// their preference by sorting the list.
std::optional<Vec3> FindExitWithPathTo(Vec3 goal, const std::vector<Vec3>& exits) {
  const auto leadsToGoal = [goal](Vec3 exit) {
    return CharacterInstance::GetWalkPath(goal, exit).has_value();
  };
  const auto found = std::ranges::find_if(exits, leadsToGoal);
  return found == exits.end() ? std::nullopt : std::optional(*found);
}

// Returns a colour that is always the same for the same character, with a hue that depends on the id.
Color PlaceholderColor(CharacterId characterId) {
  constexpr float kSaturation = 0.8f, kValue = 0.75f;
  // The multiplication is unsigned because it may overflow, which would be undefined for signed
  // numbers but simply wraps around here. For id 1 the hash is 93179, the remainder by 255 is 104,
  // and the hue is 104 / 255, about 0.41. The remainder can be negative after the cast, hence the
  // abs below; the hue stays below 1.
  const auto hash = static_cast<int32_t>(static_cast<uint32_t>(characterId.number) * 93179u);
  const float hue = static_cast<float>(std::abs(hash % 255)) / 255;
  // Converts the hue to a fully saturated colour, one channel per component. A hue of 0.41 gives
  // about (0, 1, 0.45). Mixing in a fifth of white and scaling by kValue then makes it about
  // (0.15, 0.75, 0.42), so the channels stay between 0.15 and 0.75.
  const Vec3 pureColor =
      glm::clamp(glm::abs(glm::fract(hue + Vec3(3, 2, 1) / 3.f) * 6.f - 3.f) - 1.f, 0.f, 1.f);
  const Vec3 color = kValue * Mix(Vec3(1), pureColor, kSaturation);
  return {color.x, color.y, color.z, 1};
}

// Stores the position of the character for the next save.
void StorePosition(CharacterId id, const CharacterInstance& character) {
  // Takes Destination() instead of the node's current position, which can differ from it.
  Progression::CharacterIsSpawnedAt(id, character.Destination());
}

}  // namespace

void WorldCharacterManager::OnCreate() {
  StorePositionsWhenGameIsSaved();
  RestoreCharactersWhenSaveIsLoaded();
}

void WorldCharacterManager::StorePositionsWhenGameIsSaved() {
  // The SaveFile goes unused because the positions reach the save through Progression.
  SaveSections::Current().Writing.Subscribe(*this, [this](SaveFile&) {
    for (const CharacterId id : GetSpawnedCharacterIds()) StorePosition(id, *GetCharacterVisuals(id));
  });
}

void WorldCharacterManager::RestoreCharactersWhenSaveIsLoaded() {
  const auto restoreCharacter = [this](CharacterId id, Vec3 savedPosition, bool fixToNavmesh) {
    CharacterInstance* character = SpawnOrMoveTo(id, savedPosition, fixToNavmesh);
    if (character) character->TurnBodyToCamera();  // the save doesn't contain the character's direction
  };
  SaveSections& onLoaded = SaveSections::Current();
  onLoaded.CharacterPosition.Subscribe(*this, restoreCharacter);
  // For a character with an entry in CharacterDataDefinitions, the skin may arrive before or after
  // the position: SetSkin remembers it, and Spawn applies what was remembered.
  onLoaded.CharacterSkin.Subscribe(*this, &WorldCharacterManager::SetSkin);
}

std::string WorldCharacterManager::CharacterIdToEngineId(CharacterId numericId) const {
  const auto* record = RenoDatabase::CharacterDefinition(
      numericId, "Requested from GetCharacterId, called from the WorldCharacterManager");
  // The story's record alone isn't enough. Without a matching entry in CharacterDataDefinitions
  // there is no template to copy, so such a character counts as a placeholder too.
  if (record && TryGetCharacterDataByEngineId(record->EngineId)) return record->EngineId;
  return fmt::format("placeholder-{}", numericId);
}

bool WorldCharacterManager::StaysOnWalkableArea(CharacterId characterId) const {
  return !GlobalVariables::GetBool(CharacterIdToEngineId(characterId) + SavedVariables::kIgnoresWalkableArea);
}

const CharacterDataDefinition* WorldCharacterManager::TryGetCharacterDataByEngineId(
    std::string_view engineId) const {
  const auto found =
      std::ranges::find(CharacterDataDefinitions, engineId, &CharacterDataDefinition::EngineId);
  return found == CharacterDataDefinitions.end() ? nullptr : &*found;
}

// For a character without an entry, the lookup uses a name such as "placeholder-7". That differs
// from the shared entry "placeholder", so the result is null unless an entry has exactly that
// name, and SpawnCharacter then turns to SpawnPlaceholder.
const CharacterDataDefinition* WorldCharacterManager::TryGetCharacterData(CharacterId numericId) const {
  return TryGetCharacterDataByEngineId(CharacterIdToEngineId(numericId));
}

CharacterInstance* WorldCharacterManager::GetCharacterVisuals(CharacterId characterId) const {
  const auto hasId = [&](const auto& character) {
    // An entry can be null after its figure was destroyed elsewhere, so the reference is tested
    // before its data is read. Placeholders are found as well, because Spawn gives them the
    // story's id.
    return character && character->CharacterData.NumericId == characterId;
  };
  const auto found = std::ranges::find_if(spawned_, hasId);
  return found == spawned_.end() ? nullptr : found->Get();
}

Vec3 WorldCharacterManager::GetPosition(CharacterId characterId) const {
  const CharacterInstance* character = GetCharacterVisuals(characterId);
  // A character who isn't spawned yields the origin, which looks like a real position. Callers who
  // must tell the two apart have to check GetCharacterVisuals first.
  return character ? character->Self().WorldPosition() : Vec3(0);
}

// Builds a new list without the null entries, so callers can loop over it while spawned_ changes.
// The pointers don't own the characters and mustn't be kept beyond their destruction.
std::vector<CharacterInstance*> WorldCharacterManager::GetSpawnedCharacters() const {
  std::vector<CharacterInstance*> characters;
  for (const auto& character : spawned_)
    if (character) characters.push_back(character.Get());
  return characters;
}

std::vector<CharacterId> WorldCharacterManager::GetSpawnedCharacterIds() const {
  std::vector<CharacterId> ids;
  for (const CharacterInstance* character : GetSpawnedCharacters())
    ids.push_back(character->CharacterData.NumericId);
  return ids;
}

bool WorldCharacterManager::IsCharacterIdle(CharacterId characterId) const {
  const CharacterInstance* character = GetCharacterVisuals(characterId);
  // A walk order counts as well, since a character can have one before its locomotion has started
  // to walk.
  return character && character->Locomotion->Idle() && !character->Locomotion->IsSteppingAside() &&
         !character->HasWalkOrder();
}

std::string WorldCharacterManager::GetAnimationState(CharacterId characterId) const {
  const CharacterInstance* character = GetCharacterVisuals(characterId);
  return character ? character->Animation->CurrentAnimationState() : "";
}

CharacterInstance* WorldCharacterManager::SpawnCharacter(CharacterId numericId, bool fadeIn) {
  // A character who is already there is returned unchanged, and fadeIn has no effect on it.
  if (CharacterInstance* character = GetCharacterVisuals(numericId)) return character;
  const CharacterDataDefinition* data = TryGetCharacterData(numericId);
  return data ? &Spawn(numericId, *data, fadeIn) : SpawnPlaceholder(numericId, fadeIn);
}

CharacterInstance* WorldCharacterManager::SpawnPlaceholder(CharacterId characterId, bool fadeIn) {
  const CharacterDataDefinition* data = TryGetCharacterDataByEngineId(CharacterDataDefinition::kPlaceholder);
  if (!data) return nullptr;
  CharacterInstance& character = Spawn(characterId, *data, fadeIn);
  character.SetTintColor(PlaceholderColor(characterId));
  // With fadeIn, Spawn has already hidden the figure and started its fade, so only the other case
  // needs hiding here.
  if (!fadeIn) character.SetHidden();
  return &character;
}

// Copies the template into CharacterContainer and sets the figure up, but leaves its position to
// the caller. The id must not be spawned yet: GetCharacterVisuals returns the first match, so a
// second figure with the same id would never receive orders while the first exists.
CharacterInstance& WorldCharacterManager::Spawn(CharacterId characterId, const CharacterDataDefinition& data,
                                                bool fadeIn) {
  const bool isAlreadySpawned = GetCharacterVisuals(characterId);
  MustHold(!isAlreadySpawned);
  auto& character = Template::Load(data.CharacterTemplate)->Copy<CharacterInstance>(*CharacterContainer);
  character.CharacterData = data;
  // Must follow the assignment above, which copies the entry's own id. RestoreMood and later
  // lookups need the story's id, above all for placeholders, which share one entry.
  character.CharacterData.NumericId = characterId;
  character.SpeechBubbleConnector = IdleSpeechHandler::AddBubbleAnchor(character.Self());
  if (const auto skin = skins_.find(characterId); skin != skins_.end()) character.SetSkin(skin->second);
  RestoreMood(character);
  // Drops the references to figures that were destroyed without RemoveCharacter, so they don't
  // pile up in the list.
  std::erase(spawned_, nullptr);
  spawned_.push_back(character);
  if (fadeIn) {
    // Hidden first, so that the fade starts from an invisible figure.
    character.SetHidden();
    character.FadeIn(kFadeSeconds);
  }
  return character;
}

void WorldCharacterManager::RestoreMood(CharacterInstance& character) const {
  constexpr double kMaxSecondsAway = 0.5;
  const auto lastMood = lastMoods_.find(character.CharacterData.NumericId);
  if (lastMood == lastMoods_.end() || !character.FacialExpressions) return;
  // Entries stay in lastMoods_ after use, and this check keeps old ones from being applied. A
  // character removed at second 10 gets its mood back at 10.3, but not at 10.5.
  const bool wasJustRemoved = GameClock().now - lastMood->second.time < kMaxSecondsAway;
  if (wasJustRemoved) character.FacialExpressions->Feel(lastMood->second.mood);
}

CharacterInstance* WorldCharacterManager::EnsureCharacterSpawned(CharacterId characterId, Vec3 pos,
                                                                 bool fadeIn,
                                                                 bool movePositionIfSpawnedAlready,
                                                                 bool fixToNavmesh) {
  // Has to be read before SpawnCharacter, after which the lookup would succeed for new characters
  // too. It lets a new character be placed in any case, while one who was there moves only on
  // request.
  const bool wasSpawned = GetCharacterVisuals(characterId);
  CharacterInstance* character = SpawnCharacter(characterId, fadeIn);
  if (character && (!wasSpawned || movePositionIfSpawnedAlready)) character->PlaceAt(pos, fixToNavmesh);
  return character;
}

CharacterInstance* WorldCharacterManager::SpawnOrMoveTo(CharacterId characterId, Vec3 position,
                                                        bool fixToNavmesh) {
  return EnsureCharacterSpawned(characterId, position, /*fadeIn=*/true, /*movePositionIfSpawnedAlready=*/true,
                                fixToNavmesh);
}

CharacterInstance* WorldCharacterManager::SpawnForWalk(CharacterId characterId, Vec3 goal, bool fadeIn) {
  // Sorting puts exits outside the picture first, so a new character enters unseen if such an exit
  // has a path to the goal.
  const std::vector<Vec3> exits = SortPlacesOutsideCameraViewFirst(ExitPositions());
  const Vec3 start = FindExitWithPathTo(goal, exits).value_or(goal);
  const bool isNew = !GetCharacterVisuals(characterId);
  CharacterInstance* character =
      EnsureCharacterSpawned(characterId, start, fadeIn,
                             /*movePositionIfSpawnedAlready=*/false, /*fixToNavmesh=*/false);
  const bool canPlayerSeeStart = CharacterInstance::IsInPicture(start);
  // Nobody sees a fade that happens outside the picture, and the character could walk into view
  // half transparent. The fade that Spawn began is therefore replaced by one of zero seconds.
  const bool mustSkipFade = isNew && fadeIn && !canPlayerSeeStart;
  if (character && mustSkipFade) character->FadeIn(kAtOnce);
  return character;
}

std::vector<Vec3> WorldCharacterManager::ExitPositions() const {
  std::vector<Vec3> exits;
  // The order matters: WalkOutAndDestroy keeps only the first exit, which is the Entrance if it is
  // set and otherwise the Backstage.
  for (const auto& exit : {Entrance, Backstage}) {
    if (exit) exits.push_back(exit->WorldPosition());
  }
  return exits;
}

void WorldCharacterManager::RemoveCharacter(CharacterId characterId, bool fadeOut) {
  CharacterInstance* character = GetCharacterVisuals(characterId);
  if (!character) return;
  Progression::CharacterDespawned(characterId);
  // The mood is read while the figure still exists. RestoreMood uses it if the same character is
  // spawned again right away.
  if (const auto& face = character->FacialExpressions)
    lastMoods_[characterId] = {face->CurrentMood(), GameClock().now};
  // Taken off the list before it walks out, so that the id is free at once. The character can then
  // be spawned anew while the old figure is still leaving, without breaking the condition in
  // Spawn.
  std::erase(spawned_, character);
  if (!fadeOut) return character->Self().Destroy();
  WalkOutAndDestroy(*character);
}

void WorldCharacterManager::WalkOutAndDestroy(CharacterInstance& character) const {
  std::vector<Vec3> exits = ExitPositions();
  // Only the first exit, because the way to the second one could lead back through the camera's view.
  if (exits.size() > 1) exits.resize(1);
  Exits::LeaveCameraView(character, exits);
  // Started by the CoroutineDirector, because a routine of the character would end if the museum were hidden
  // meanwhile.
  CoroutineDirector::StartCoroutine(DestroyWhenHidden(&character));
}

// Unlike RemoveCharacter, doesn't report the characters to Progression as despawned. The skins are
// kept too, so figures that are spawned later get them again.
void WorldCharacterManager::Clear() {
  for (CharacterInstance* character : GetSpawnedCharacters()) character->Self().Destroy();
  spawned_.clear();
}

void WorldCharacterManager::SetSkin(CharacterId characterId, const std::string& skin) {
  CharacterInstance* character = GetCharacterVisuals(characterId);
  // An id with neither a figure nor an entry is ignored, so no skin is stored or saved for it. A
  // placeholder who is already spawned passes.
  if (!character && !TryGetCharacterData(characterId)) return;
  if (character) character->SetSkin(skin);
  skins_[characterId] = skin;
  Progression::CharacterSkinChanged(characterId, skin);
}

void WorldCharacterManager::HideAllCharacters(std::string_view engineIdOfCharacterToKeepVisible) {
  for (CharacterInstance* character : GetSpawnedCharacters()) {
    // Placeholders carry the engine id of their shared entry, so passing that id keeps all of them
    // visible.
    if (character->CharacterData.EngineId != engineIdOfCharacterToKeepVisible)
      character->FadeOut(kQuickFadeSeconds);
  }
}

void WorldCharacterManager::ShowAllCharacters() {
  for (CharacterInstance* character : GetSpawnedCharacters()) character->FadeIn(kQuickFadeSeconds);
}

void WorldCharacterManager::ToggleHideCharacters(const std::vector<CharacterId>& charactersToHide) {
  for (const CharacterId id : charactersToHide) {
    // The list of exits is empty, so the characters are offered no place to walk out to.
    if (CharacterInstance* character = GetCharacterVisuals(id)) Exits::LeaveCameraView(*character, {});
  }
}

void WorldCharacterManager::ToggleShowAllCharacters() {
  constexpr float kSecondsBetweenCharacters = 1.8f;
  const std::vector<Vec3> exits = SortPlacesOutsideCameraViewFirst(ExitPositions());
  float secondsToWait = 0;
  for (const CharacterId id : GetSpawnedCharacterIds()) {
    const bool walksIntoView = BringBackFromFirstExit(*GetCharacterVisuals(id), exits, secondsToWait);
    // Only characters who walk lengthen the wait, which leaves no gap for the others. If the first
    // and third of three characters walk, they start after 0 and 1.8 seconds.
    if (walksIntoView) secondsToWait += kSecondsBetweenCharacters;
  }
}

void WorldCharacterManager::FacialExpressionTalk(CharacterId speaker, float secondsOfMouthMovement) {
  const CharacterInstance* character = GetCharacterVisuals(speaker);
  if (character && character->FacialExpressions)
    character->FacialExpressions->RunTalk(secondsOfMouthMovement);
}

void WorldCharacterManager::ChatterSay(CharacterId speaker, const std::string& spokenText,
                                       float secondsInSpeechBubble) {
  constexpr float kLettersPerSecond = 25;
  CharacterInstance* character = GetCharacterVisuals(speaker);
  // Without a handler for the bubble, the mouth movement and the gesture are left out as well.
  if (!character || !ChatterDialogueHandler) return;
  ChatterDialogueHandler->ShowMessage(GlobalVariables::UnTemplate(spokenText),
                                      character->SpeechBubbleConnector.Get(), secondsInSpeechBubble);
  // The mouth moves according to the length of the text as it was passed in, not the time in the
  // bubble: 50 characters of plain English make 2 seconds.
  FacialExpressionTalk(speaker, static_cast<float>(spokenText.size()) / kLettersPerSecond);
  const int randomNumber = Shared<Random>().Between(0, std::numeric_limits<int>::max());
  const std::string gesture = character->Animation->ChooseTalkGesture(randomNumber);
  // An empty name means that there is no gesture to play. Otherwise it runs on its own, so
  // ChatterSay returns without waiting for it.
  if (!gesture.empty())
    CoroutineDirector::StartCoroutine(character->PlayAnimation(gesture, /*skipIfNotIdle=*/true));
}

Routine WorldCharacterManager::WalkToCoroutine(CharacterId characterId, Vec3 destination, float maxDuration,
                                               float normalizedSpeed, float teleportStartWalkTime,
                                               float teleportEndWalkTime) {
  // This function isn't a coroutine itself, so a missing character is spawned during the call and
  // not when the returned routine is continued.
  CharacterInstance* character = SpawnForWalk(characterId, destination);
  return character ? character->WalkTo(destination, normalizedSpeed, maxDuration, teleportStartWalkTime,
                                       teleportEndWalkTime)
                   : Routine();
}

Routine WorldCharacterManager::TweenToCoroutine(CharacterId characterId, Vec3 destination, float seconds) {
  CharacterInstance* character =
      EnsureCharacterSpawned(characterId, destination, /*fadeIn=*/true,
                             /*movePositionIfSpawnedAlready=*/false, /*fixToNavmesh=*/false);
  return character ? character->TweenPosition(character->Self().WorldPosition(), destination, seconds)
                   : Routine();
}

Routine WorldCharacterManager::PlayAnimation(CharacterId characterId, std::string animationName,
                                             bool skipIfNotIdle) {
  CharacterInstance* character = GetCharacterVisuals(characterId);
  return character ? character->PlayAnimation(std::move(animationName), skipIfNotIdle) : Routine();
}

void WorldCharacterManager::LookAt(CharacterId characterId, SpaceNode* lookTarget) {
  if (CharacterInstance* character = GetCharacterVisuals(characterId))
    character->Animation->BeginLookingAt(lookTarget);
}

void WorldCharacterManager::LookTowardsImmediate(CharacterId characterId, Vec3 position,
                                                 bool forgetPreviousLookTarget) {
  TurnBodyTowards(characterId, position, /*instant=*/true, forgetPreviousLookTarget);
}

Routine WorldCharacterManager::LookTowards(CharacterId characterId, Vec3 position, float wait,
                                           bool forgetPreviousLookTarget) {
  // The turn is ordered during the call, and the routine does nothing but wait. If the character
  // isn't spawned, the wait is zero.
  return Wait(TurnBodyTowards(characterId, position, /*instant=*/false, forgetPreviousLookTarget) ? wait : 0);
}

void WorldCharacterManager::LookAtOtherCharacterInstant(CharacterId characterId, CharacterId lookAtCharacter,
                                                        bool force) {
  // The check also makes sure that the other character is spawned. Otherwise GetPosition would
  // return the origin and the character would turn towards that.
  if (CanChangeLookTarget(characterId, lookAtCharacter, force))
    TurnBodyTowards(characterId, GetPosition(lookAtCharacter), /*instant=*/true,
                    /*forgetPreviousLookTarget=*/false);
}

Routine WorldCharacterManager::LookAtOtherCharacter(CharacterId characterId, CharacterId lookAtCharacter,
                                                    float duration, float wait, bool force) {
  // Past this line both characters are spawned, which is why the two lookups below are
  // dereferenced without a test.
  if (!CanChangeLookTarget(characterId, lookAtCharacter, force)) return Wait(0);
  const CharacterInstance& other = *GetCharacterVisuals(lookAtCharacter);
  CharacterAnimationManager& animation = *GetCharacterVisuals(characterId)->Animation;
  // The offset raises the target from the other character's node to the height of its eyes.
  animation.GlanceAt(other.Self(), kUp * other.CharacterData.EyeHeight, duration);
  // Must not forget the look target, because TurnBodyTowards would then end the glance that has
  // just begun.
  return LookTowards(characterId, other.Self().WorldPosition(), wait, /*forgetPreviousLookTarget=*/false);
}

bool WorldCharacterManager::TurnBodyTowards(CharacterId characterId, Vec3 position, bool instant,
                                            bool forgetPreviousLookTarget) {
  CharacterInstance* character = GetCharacterVisuals(characterId);
  if (!character) return false;
  // Only the look target is dropped here; the body turns in either case.
  if (forgetPreviousLookTarget) character->Animation->StopLooking();
  character->LookTowards(position, instant);
  return true;
}

bool WorldCharacterManager::CanChangeLookTarget(CharacterId characterId, CharacterId newLookTarget,
                                                bool evenIfJustChanged) const {
  const CharacterInstance* character = GetCharacterVisuals(characterId);
  // Being forced skips only the waiting time, never the test that both characters are spawned.
  // After a change at second 20, a new target is refused at 22.9 and accepted from 23 on.
  return character && GetCharacterVisuals(newLookTarget) &&
         (evenIfJustChanged ||
          GameClock().now - character->Animation->LastLookAtChange >= kMinSecondsBetweenLookTargets);
}

void WorldCharacterManager::CharacterTestDemo() {
  constexpr float kStartX = 10.2f, kGoalX = 5.75f;
  const std::vector<CharacterId> characters = RenoDatabase::AllCharacterDefinitionKeys();
  // Centres the row on z = 0 with a spacing of 1. Five characters stand at -2, -1, 0, 1 and 2.
  float z = (1 - static_cast<float>(characters.size())) / 2;
  for (const CharacterId id : characters) {
    SpawnOrMoveTo(id, {kStartX, 0, z});
    // The increment comes after z has been used for both start and goal, so each character walks
    // parallel to the x axis. The walks are started separately and therefore run side by side.
    CoroutineDirector::StartCoroutine(WalkToCoroutine(id, {kGoalX, 0, z++}, -1, 1, 1, 1));
  }
}

}  // namespace Vantorel::Museum
