#include "museum/scripting/StoryPictures.h"

#include "museum/data/content/RenoDatabase.h"
#include "museum/scripting/methods/ScriptableMethodScope.h"

namespace Vantorel::Museum {

namespace {

// In a call that opens a screen with a picture, this is followed by the picture's asset id.
constexpr std::string_view kPictureArgument = "imageAsset=";

void AddPortrait(std::set<AssetId>& assets, CharacterId characterId, int stateId) {
  const auto* character = RenoDatabase::CharacterDefinition(characterId);
  if (!character) return;
  const auto& states = character->DialogueSlideStates;
  const auto state = std::ranges::find(states, stateId, &DialogueSlideState::StateId);
  if (state == states.end()) return;
  assets.insert(state->AssetId);
  assets.insert(state->PartAssetIds.begin(), state->PartAssetIds.end());
}

// Returns the id of the picture that a call's argument names, such as 12 for
// "intent:/FullscreenImage?imageAsset=12", or nullopt if it names none.
std::optional<AssetId> FindPictureId(const std::string& argumentText) {
  const size_t position = argumentText.find(kPictureArgument);
  if (position == argumentText.npos) return std::nullopt;
  const char* idText = argumentText.c_str() + position + kPictureArgument.size();
  return AssetId(std::atoi(idText));
}

std::set<AssetId> PicturesIn(std::span<const SequenceItemId> items) {
  std::set<AssetId> assets;
  for (const SequenceItemId& item : items) {
    const auto* slide = item.Type == SequenceItemId::kDialogueSlide
                            ? RenoDatabase::DialogueSlideDefinition(item.Id)
                            : nullptr;
    if (!slide) continue;
    AddPortrait(assets, slide->LeftSideActorId, slide->LeftSideActorState);
    AddPortrait(assets, slide->RightSideActorId, slide->RightSideActorState);
  }
  for (const MethodCall& call : MethodCallsIn(items)) {
    for (const auto& [name, argument] : call.Arguments) {
      if (const auto pictureId = FindPictureId(argument.StringValue)) assets.insert(*pictureId);
    }
  }
  return assets;
}

}  // namespace

StoryPictures::StoryPictures(std::span<const SequenceItemId> items) {
  for (const AssetId id : PicturesIn(items)) {
    const auto* asset = RenoDatabase::AssetDefinition(id);
    try {
      if (asset) pictures_.push_back(asset->PreloadTexture());
    } catch (const std::invalid_argument&) {
      // The asset is not a picture. The screen that shows it will report this.
    }
  }
}

}  // namespace Vantorel::Museum
