#include "museum/interface/story/PortraitSide.h"

#include "museum/data/content/RenoDatabase.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kSlideSeconds = 0.25, kEmphasisSeconds = 0.3;
constexpr float kSunkenPivot = 0.25f, kListeningPlateScale = 0.75f;
constexpr float kPlatePadding = 40, kNarrowestPlate = 150;

std::optional<AssetDefinition> FaceOf(const CharacterDefinition& character, int stateId) {
  const auto state = std::ranges::find(character.DialogueSlideStates, stateId, &DialogueSlideState::StateId);
  if (state == character.DialogueSlideStates.end()) return std::nullopt;
  const auto* asset = RenoDatabase::AssetDefinition(
      state->AssetId,
      fmt::format("Referenced from the character state with ID {} on character '{}' with ID {}", stateId,
                  character.Name, character.CharacterId));
  return asset ? std::optional(*asset) : std::nullopt;
}

}  // namespace

void PortraitSide::UpdateCharacter(int actorId, int state) {
  UpdatePortraitInstant();
  if (actorId <= 0) {
    isEmpty_ = true;
    CharacterImage->SetEnabled(false);
    return UpdateNamePlate();
  }
  const auto* character = RenoDatabase::CharacterDefinition(
      actorId, "Referenced from the 'actor id' field in the dialogue slide");
  if (!character) return;

  const bool isNew = std::exchange(actorId_, actorId) != actorId;
  const bool hasOtherFace = std::exchange(state_, state) != state;
  const bool wasEmpty = std::exchange(isEmpty_, false);
  CharacterName->SetPlainText(character->Name);
  UpdateNamePlate();
  nextFace_ = FaceOf(*character, state);
  if (isNew) return SlideOutAndIn();
  if (nextFace_ && hasOtherFace && !wasEmpty) return CrossFade();
  ShowFace();
}

void PortraitSide::UpdatePortraitInstant() {
  change_.Kill();
  ShowFace();
  Self().SetPivot(restingPivot_);
}

void PortraitSide::SlideOutAndIn() {
  if (nextFace_) FadeImage->SetTextureAsset(*nextFace_);  // unseen, so that its sheet loads meanwhile
  change_ = Slide({1 - restingPivot_.x, kSunkenPivot}).OnEnd([this] {
    // Somebody without a portrait does not borrow that of the one before.
    CharacterImage->SetEnabled(false);
    ShowFace();
    change_ = Slide(restingPivot_);
  });
}

Motion PortraitSide::Slide(Vec2 pivot) {
  return Animate(*this, Self().Pivot(), pivot, kSlideSeconds, [this](Vec2 now) { Self().SetPivot(now); })
      .Eased(Ease::QuadEaseInOut);
}

void PortraitSide::CrossFade() {
  FadeImage->SetTextureAsset(*nextFace_);
  FadeImage->SetEnabled(true);
  change_ = Animate(*this, 0.f, 1.f, CrossFadeDuration,
                    [this](float share) {
                      FadeImage->SetAlpha(share);
                      CharacterImage->SetAlpha(1 - share);
                    })
                .Eased(Ease::QuadEaseInOut)
                .OnEnd([this] { ShowFace(); });
}

void PortraitSide::ShowFace() {
  if (const auto face = std::exchange(nextFace_, std::nullopt)) {
    CharacterImage->SetTextureAsset(*face);
    CharacterImage->SetEnabled(true);
  }
  CharacterImage->SetAlpha(1);
  FadeImage->SetEnabled(false);
  FadeImage->FreePreviousSheet();
}

void PortraitSide::SetTalking(bool talking) {
  talking_ = talking;
  UpdateNamePlate();
  RectNode& plate = *CharacterName->Self().ParentRect();
  const Color fromTint = Self().Tint(), tint = talking ? CharacterTalkingColor : CharacterListeningColor;
  const float fromScale = Self().Scale().x, scale = talking ? CharacterTalkingScale : CharacterListeningScale;
  const float fromPlate = plate.Scale().x, plateScale = talking ? 1 : kListeningPlateScale;
  emphasis_.Kill();
  emphasis_ = Animate(*this, 0.f, 1.f, kEmphasisSeconds, [=, this, plate = Ref(plate)](float share) {
                Self().SetTint(Mix(fromTint, tint, share));
                Self().SetScale(Mix(fromScale, scale, share));
                plate->SetScale(Mix(fromPlate, plateScale, share));
              }).Eased(TweenAnimationCurve);
}

void PortraitSide::UpdateNamePlate() {
  const bool speaks = talking_ && !isEmpty_;
  for (const auto& graphic : ActorTalking) graphic->SetEnabled(speaks);
  RectNode& plate = *CharacterName->Self().ParentRect();
  plate.SetActive(speaks);
  plate.SetSize(
      {std::max(CharacterName->PreferredSize().x + kPlatePadding, kNarrowestPlate), plate.Size().y});
}

}  // namespace Vantorel::Museum
