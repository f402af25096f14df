#include "museum/world/characters/speech/IdleSpeechHandler.h"

#include "engine/base/Smoothing.h"
#include "engine/scene/World.h"
#include "engine/space/Camera.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/props/PropDefinition.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kScaleSeconds = 0.25f;
constexpr float kScreenHeight = 1000;  // in units of the speech bubble's canvas
constexpr float kShoulders = 0.8f;     // width of a character in units of the 3D world
constexpr float kHead = 0.4f;          // height of the head as a fraction of a character's height

Vec2 ScreenOf(const Camera& camera) {
  return {camera.Aspect() * kScreenHeight, kScreenHeight};
}

// Returns the rectangles that characters cover on the speech bubble's canvas. Their heads are in the list a
// second time, because it is worse to cover them.
std::vector<Rect> PeopleSeenBy(const Camera& camera) {
  const Vec2 screen = ScreenOf(camera);
  const float width = kShoulders * kScreenHeight / (2 * camera.size);
  const auto placeOf = [&](const SpaceNode& node) {
    return Vec2(camera.WorldToViewport(node.WorldPosition())) * screen;
  };
  std::vector<Rect> people;
  for (const CharacterLocomotion* walker : CharacterLocomotion::Running()) {
    const auto* person = walker->Self().Get<CharacterInstance>();
    if (!person || person->Opacity() == 0) continue;
    const Vec2 feet = placeOf(person->Self()), crown = placeOf(*person->SpeechBubbleConnector);
    for (const float share : {1.f, kHead}) {
      const float height = (crown.y - feet.y) * share;
      people.push_back({feet.x - width / 2, crown.y - height, width, height});
    }
  }
  return people;
}

// Returns whether the speaker is visible. A speaker near the lower edge of the picture doesn't count, because
// the bubble would be among the buttons there.
bool IsSeen(const SpaceNode& speaker) {
  constexpr Vec2 kLeast{0, 0.15f}, kMost{1, 1};
  if (!Camera::Main()) return false;
  const Vec2 place(Camera::Main()->WorldToViewport(speaker.WorldPosition()));
  const auto* look = speaker.GetInParents<CharacterLook>();
  return place == glm::clamp(place, kLeast, kMost) && (!look || look->Opacity() > 0);
}

// Returns the smallest size in which the text has no more lines than at full width. This avoids a last line
// with a single word.
Vec2 BalancedSize(Text& text, float widest) {
  constexpr float kStep = 12;
  Vec2 best = text.PreferredSize(widest);
  for (float width = best.x - kStep; width > 0; width -= kStep) {
    const Vec2 size = text.PreferredSize(width);
    if (size.y > best.y || size.x > width) break;
    best = size;
  }
  return best;
}

}  // namespace

SpaceNode& IdleSpeechHandler::AddBubbleAnchor(SpaceNode& character) {
  auto* head = dynamic_cast<SpaceNode*>(character.FindDeep("Head"));
  if (!head) head = &character;
  std::vector<MeshRenderer*> parts;
  head->GetAllInChildren(parts);
  Vec3 top = head->WorldPosition();
  for (const MeshRenderer* part : parts) {
    if (!part->mesh || part->Self().GetInParents<PropDefinition>()) continue;
    const Box box = part->mesh->Bounds();
    const Vec3 crown{box.Centre().x, box.max.y, box.Centre().z};
    top.y = std::max(top.y, TransformPoint(part->Self().ToWorld(), crown).y);
  }
  SpaceNode& chest = head == &character ? character : *head->ParentInSpace();
  auto& connector = chest.AddChild("SpeechBubbleConnector");
  connector.SetWorldPosition(top);
  return connector;
}

void IdleSpeechHandler::ShowMessage(std::string message, SpaceNode* targetTransform, float duration) {
  if (!IsActiveAndEnabled()) return;
  // A speaker who isn't visible doesn't interrupt one who is.
  if (speaker_ && targetTransform && IsSeen(*speaker_) && !IsSeen(*targetTransform)) return;
  StopRoutines();
  StartRoutine(Show(std::move(message), targetTransform ? targetTransform : speaker_.Get(), duration));
}

void IdleSpeechHandler::HideMessage() {
  if (!SpeechBubbleContainer->IsActiveSelf()) return;
  StopRoutines();
  StartRoutine(Leave());
}

Routine IdleSpeechHandler::Show(std::string message, Ref<SpaceNode> speaker, float duration) {
  doScale_ = false;
  if (SpeechBubbleContainer->IsActiveSelf()) co_await ScaleTo(0);
  speaker_ = speaker;
  SpeechBubbleScaler->SetScale(0);
  SpeechBubbleContainer->SetActive(true);
  Write(std::move(message));
  if (speaker_ && IsSeen(*speaker_)) co_await ScaleTo(1);

  doScale_ = true;
  co_await Seconds{duration};
  co_await Leave();
}

Routine IdleSpeechHandler::Leave() {
  doScale_ = false;
  co_await ScaleTo(0);
  SpeechBubbleContainer->SetActive(false);
  speaker_ = nullptr;
}

Routine IdleSpeechHandler::ScaleTo(float scale) {
  return Zelbrook::Utils::Tween::Start(kScaleSeconds, SpeechBubbleScaler->Scale().x, scale,
                                       [this](float now) { SpeechBubbleScaler->SetScale(now); });
}

void IdleSpeechHandler::Write(std::string message) {
  SpeechText->SetText(std::move(message));
  const Vec2 size = glm::ceil(BalancedSize(*SpeechText, widestLine)) + 1.f;
  SpeechText->Self().SetSize(size);
  Positioner->BubbleMove->SetSize(size + 2.f * padding);
  Positioner->OvalSize = size / 2.f;
  Positioner->Rotation = SpeechBubbleCalloutPositioner::kDown;
  Positioner->Stretch = 1;
  TurnToSpeaker();
  Positioner->SetRotationFraction(Positioner->Rotation);
}

void IdleSpeechHandler::OnLateFrame() {
  if (doScale_) {
    const float step = static_cast<float>(GameClock().delta) / kScaleSeconds;
    SpeechBubbleScaler->SetScale(
        MoveTowards(SpeechBubbleScaler->Scale().x, (speaker_ && IsSeen(*speaker_)) ? 1.f : 0.f, step));
  }
  if (!speaker_) return;
  // Follows the speaker smoothly, so that steps and nods don't shake the bubble.
  constexpr float kRate = 8;
  const float share =
      SpeechBubbleScaler->Scale().x > 0 ? std::min(kRate * static_cast<float>(GameClock().delta), 1.f) : 1;
  SpeechBubbleContainer->SetWorldPosition(
      Mix(SpeechBubbleContainer->WorldPosition(), speaker_->WorldPosition(), share));
  TurnToSpeaker();
}

// Hides the bubble. The routine that would hide it later ends when the museum is hidden.
void IdleSpeechHandler::OnDisable() {
  if (SpeechBubbleContainer) SpeechBubbleContainer->SetActive(false);
}

// Chooses the bubble's position relative to the speaker. A visible bubble moves only if it covers much of
// other characters or is among the buttons, because moving text is hard to read. The bubble then leans to a
// side, or rises if no angle is good enough.
void IdleSpeechHandler::TurnToSpeaker() {
  constexpr std::array kLeans{0.f,   -0.06f, 0.06f, -0.09f, 0.09f, -0.12f, 0.12f, -0.16f,
                              0.16f, -0.2f,  0.2f,  -0.25f, 0.25f, -0.3f,  0.3f};
  constexpr std::array kStretches{1.f, 1.5f};
  constexpr float kWillDo = 0.1f, kWillDoWhileRead = 1.2f;
  if (!speaker_ || !Camera::Main()) return;
  const Vec2 place(Camera::Main()->WorldToViewport(speaker_->WorldPosition()));
  const auto people = PeopleSeenBy(*Camera::Main());
  float least = HarmOf(Positioner->Rotation, Positioner->Stretch, place, people);
  if (SpeechBubbleScaler->Scale().x > 0 && least <= kWillDoWhileRead) return;
  for (const float stretch : kStretches) {
    for (const float lean : kLeans) {
      if (least <= kWillDo) return;
      const float turn = SpeechBubbleCalloutPositioner::kDown + lean;
      const float harm = HarmOf(turn, stretch, place, people);
      if (harm >= least) continue;
      least = harm;
      Positioner->Rotation = turn;
      Positioner->Stretch = stretch;
    }
  }
}

// Returns a penalty for a position of the bubble. It is the part of other characters that the bubble would
// cover, and much more if the bubble would be among the buttons at the screen's edges.
float IdleSpeechHandler::HarmOf(float turn, float stretch, Vec2 speaker,
                                const std::vector<Rect>& people) const {
  constexpr float kHarmOfAScreen = 100;
  const Vec2 screen = ScreenOf(*Camera::Main()), size = Positioner->BubbleMove->Size();
  const Vec2 corner = speaker * screen + Positioner->BodyOffset(turn, stretch) - size / 2.f;
  const Vec2 margin = SpeechBubbleMargin * screen;
  const Vec2 beyond = glm::max(glm::max(margin - corner, corner + size - (screen - margin)), 0.f) / screen;

  const Rect body{corner.x, corner.y, size.x, size.y};
  float harm = kHarmOfAScreen * (beyond.x + beyond.y);
  for (const Rect& person : people) {
    const Vec2 covered = body.Intersection(person).Size() / person.Size();
    harm += covered.x * covered.y;
  }
  return harm;
}

}  // namespace Vantorel::Museum
