/*
 * Puts one item into a tray slot, shows it in the form that the play mode asks for, and removes it
 * again. init() stores the item, its picture section and the entrance settings first, because
 * switchMode() and PopInItemToFind() read them. A later switchMode() works from the same stored
 * data. AnimateItemReception() is the end of the slot item: it shrinks the slot's contents and the
 * arrived picture together, and then both nodes are destroyed.
 */
#include "hidden-object/level/tray/GuessPanelSlotItem.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/KeepAspect.h"
#include "hidden-object/core/helpers/Extensions.h"
#include "hidden-object/core/state/AltCurrency.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/level/rules/Hyphenation.h"
#include "hidden-object/level/rules/PlayModeSchedule.h"
#include "hidden-object/level/scene/SceneImgItem.h"
#include "hidden-object/level/scene/Sparkles.h"
#include "hidden-object/level/tray/InvisibleInk.h"
#include "hidden-object/presentation/kit/FlashAnimator.h"
#include "hidden-object/presentation/kit/TextureUtil.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr float kMinBrightnessForDarkBackground = 0.8f;
constexpr Color kBlack{0, 0, 0, 1};

// Changes each word separately, so the order of the words stays the same: outside ANAGRAM, "red
// cup" becomes "Der Puc". Empty parts from double spaces are dropped.
std::string DisguiseName(std::string_view name, PlayMode mode) {
  std::string words;
  for (const auto part : std::views::split(name, ' ')) {
    const std::string word(part.begin(), part.end());
    if (word.empty()) continue;
    if (!words.empty()) words += ' ';
    words += Extensions::FirstUppercase(mode == PlayMode::ANAGRAM ? Extensions::Anagramise(word)
                                                                  : Extensions::Reverse(word));
  }
  return words;
}

}  // namespace

void GuessPanelSlotItem::init(const SceneImgItem& item, PlayMode mode, EntranceAnimation entrance) {
  item_ = item.sceneItem();
  uv_ = item.PictureForItemTray().uv;
  entrance_ = std::move(entrance);
  picture->SetTexture(item.PictureForItemTray().texture);
  picture->Self().Get<KeepAspect>()->SetAspect(item.PictureForItemTray().Aspect());
  switchMode(mode);
  PopInItemToFind();
}

void GuessPanelSlotItem::switchMode(PlayMode mode) {
  itemMode_ = mode;
  const bool useText = IsModeWithOnlyItemNames(mode), isShadow = mode == PlayMode::SHADOW;
  label->Self().SetActive(useText);
  picture->Self().SetActive(!useText);
  // A silhouette gets no dark background, because black wouldn't stand out against it. A
  // brightness of exactly 0.8 isn't enough either.
  darkBG->Self().SetActive(!useText && !isShadow && item_.brightness > kMinBrightnessForDarkBackground);
  if (useText) return WriteName();
  // Starts from the stored section at each change to a picture mode, not from what the previous
  // mode left in the picture.
  picture->SetUv(uv_);
  if (const auto flip = PictureFlipDirection(mode)) TextureUtil::FlipRawImage(*picture, *flip);
  // Sets the colour in both cases, so that the black doesn't remain after the mode SHADOW.
  picture->SetColor(isShadow ? kBlack : Color{});
}

void GuessPanelSlotItem::WriteName() {
  const std::string name = Localisation::translate(item_.name);
  // In the mode MIXED, names are next to pictures, in slots that are too narrow for long names.
  const bool isSlotNarrow = gameState.playMode() == PlayMode::MIXED;
  if (itemMode_ == PlayMode::TEXT) return label->SetPlainText(isSlotNarrow ? Hyphenated(name) : name);
  if (itemMode_ == PlayMode::INVISIBLE_INK)
    return label->Self().Add<InvisibleInk>().Write(name, entrance_.isItemAddedDuringPlay);
  RevealLetterByLetter(DisguiseName(name, itemMode_));
}

void GuessPanelSlotItem::RevealLetterByLetter(const std::string& name) {
  label->SetPlainText(name);
  constexpr double kRevealSeconds = 0.5;
  // Waits as long as the pop-in does, because the slot is still transparent until then.
  Animate(*this, 0.f, 1.f, kRevealSeconds, [this](float visibleFraction) {
    label->SetReveal(visibleFraction);
  }).Delay(entrance_.inPopDelay);
}

void GuessPanelSlotItem::PopInItemToFind() {
  Self().SetOpacity(0);
  popIn_ = ScaleTo(*room, 1.f, 1.2).From(0.75f).Delay(entrance_.inPopDelay).Eased(Ease::ElasticEaseOut);
  // The slot stays transparent during the delay and becomes visible, with its sound, when the
  // motion starts.
  popIn_.OnEnd([this] { FinishPopIn(); }).OnStart([this] {
    Self().SetOpacity(1);
    if (entrance_.audible) audio->playSFX(AudioManager::SFX::POP);
  });
}

void GuessPanelSlotItem::FinishPopIn() {
  if (entrance_.givesEventToken) {
    altCurrMark->SetSprite(Shared<AltCurrency>().icon);
    altCurrMark->Self().SetActive(true);
    FlashAnimator(*altCurrMark, 0, {}, 0.5, 5, false);
  }
  CallIfSet(entrance_.onInAnimationFinished);
}

void GuessPanelSlotItem::AnimateItemReception(RectNode& pictureOfArrivedItem) {
  arrived_ = pictureOfArrivedItem;
  // The pop-in and the shrinking below both scale the room, so the first has to be over before the
  // second begins.
  popIn_.Complete();
  AddSparkles("hidden-object/level/reception", *pictureOfArrivedItem.ParentRect(), room->ScreenPosition());
  AlphaTo(*label, 0, 0.9);
  AlphaTo(*picture, 0, 0.1);
  FadeTo(darkBG->Self(), 0, 0.4);
  ScaleTo(pictureOfArrivedItem, 0.01f, 0.4).Eased(Ease::BackEaseIn);
  // Lasts 0.4 seconds like the motion of the arrived picture, so both have shrunk when they are
  // destroyed.
  ScaleTo(*room, 0.01f, 0.4).Eased(Ease::BackEaseIn).OnEnd([this] { DestroyAll(); });
}

void GuessPanelSlotItem::DestroyAll() {
  if (arrived_) arrived_->Destroy();
  Self().Destroy();
}

}  // namespace HiddenObject
