#include "museum/scripting/StoryPictures.h"

#include "museum/data/content/RenoDatabase.h"
#include "museum/scripting/methods/ScriptableMethodScope.h"

namespace Vantorel::Museum {

namespace {

// In an argument of a script's method call, this text is followed by the asset id of a picture.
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

// Finds the id of a picture in an argument of a script's method call. For example, returns 12 for
// "intent:/FullscreenImage?imageAsset=12". Returns nullopt if the argument contains no such id.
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
