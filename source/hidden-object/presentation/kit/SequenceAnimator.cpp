/*
 * Staggers the appearance and disappearance of a list of nodes by giving each animation a slightly
 * longer delay. Play and Reverse record their motions in tweens_, which animating checks and
 * KillTweens empties. Single items are hidden by PopOutItem and FadeOutItem, whose motions are not
 * recorded, so Destroy does not stop them.
 */
#include "hidden-object/presentation/kit/SequenceAnimator.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr double kSecondsBetweenItems = SequenceAnimator::FREQ;

Motion ShrinkAndHide(RectNode& item, double delay, Action then = {}) {
  return ScaleTo(item, 0.1f, 0.2).Delay(delay).Eased(Ease::BackEaseIn).OnEnd([&item, then] {
    item.SetActive(false);
    CallIfSet(then);
  });
}

}  // namespace

SequenceAnimator::SequenceAnimator(Items items, double initialDelay, Action onComplete, bool autoStart)
    : items_(std::move(items)), initialDelay_(initialDelay), onComplete_(std::move(onComplete)) {
  if (autoStart) Play();
}

void SequenceAnimator::Play() {
  // Makes a second call start the sequence afresh, without old animations that still change the
  // same items.
  KillTweens();
  double delay = initialDelay_;
  for (const auto& item : items_) {
    // A null item uses up no delay. Three valid items without an initial delay start at 0, 0.06
    // and 0.12 seconds, and the last one ends at 1.62 seconds.
    if (!item) continue;
    item->SetActive(false);
    Motion pop = ScaleTo(*item, 1.f, DURATION).From(FROM_VALUE).Delay(delay).Eased(Ease::ElasticEaseOut);
    pop.OnStart([item] { item->SetActive(true); });
    // Compares addresses, so the loop variable must stay a reference into items_; a copy would
    // never match.
    const bool isLast = &item == &items_.back();
    if (isLast) pop.OnEnd(onComplete_);
    tweens_.push_back(pop);
    delay += kSecondsBetweenItems;
  }
}

// Removes the start callbacks of the animations by which items appear. Otherwise an item that is still due to
// appear would become visible again after it was hidden.
void SequenceAnimator::StopItemsFromAppearing() {
  // The list is emptied, but the motions themselves go on. From here on, animating reports only
  // the hiding animations.
  for (Motion& tween : std::exchange(tweens_, {})) {
    if (tween.IsActive()) tween.OnStart({});
  }
}

void SequenceAnimator::Reverse(double initialDelay, Action onComplete, std::optional<Items> newItems) {
  StopItemsFromAppearing();
  if (newItems) items_ = std::move(*newItems);
  // Without null items the last entry is always valid, so its animation can call onComplete. If
  // the list is empty, there is no call.
  std::erase_if(items_, [](const auto& item) { return !item; });
  // Indexes passed to FadeOutItem or PopOutItem afterwards refer to the reversed list: 0 is then
  // the item that was last.
  std::ranges::reverse(items_);
  HideItemsOneAfterAnother(initialDelay, onComplete);
}

void SequenceAnimator::HideItemsOneAfterAnother(double initialDelay, const Action& onComplete) {
  double delay = initialDelay;
  for (const auto& item : items_) {
    const bool isLast = &item == &items_.back();
    tweens_.push_back(ShrinkAndHide(*item, delay, isLast ? onComplete : Action()));
    delay += kSecondsBetweenItems;
  }
}

void SequenceAnimator::PopOutItem(int indexOfItemToHide, double delay) {
  if (RectNode* item = ItemAt(indexOfItemToHide)) ShrinkAndHide(*item, delay);
}

void SequenceAnimator::FadeOutItem(int index, double delay, Action onItemAnimComplete) {
  RectNode* item = ItemAt(index);
  if (!item) return;
  FadeTo(*item, 0, 1.2).Delay(delay).OnEnd([item, onItemAnimComplete] {
    item->SetActive(false);
    CallIfSet(onItemAnimComplete);
  });
}

void SequenceAnimator::Destroy() {
  KillTweens();
}

void SequenceAnimator::ForceDestroy() {
  ReportInformation("ForceDestroy");
  KillTweens();
}

bool SequenceAnimator::animating() const {
  return std::ranges::any_of(tweens_, &Motion::IsActive);
}

RectNode* SequenceAnimator::ItemAt(int index) const {
  // Returns null for an index outside the list and for an empty entry alike, so callers need only
  // one check.
  return index >= 0 && index < std::ssize(items_) ? items_[index].Get() : nullptr;
}

void SequenceAnimator::KillTweens() {
  for (Motion& tween : std::exchange(tweens_, {})) tween.Kill();
}

}  // namespace HiddenObject
