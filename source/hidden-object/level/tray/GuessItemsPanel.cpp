/*
 * Runs the tray from the choice of the items to the end of the level. The queue itemsToFind_
 * decides which item belongs to which slot, and slots_ holds the widgets under the same indices. A
 * correct tap marks the item as found and lets it fly to its slot; its arrival frees the slot,
 * which is refilled after a short delay if items are waiting. Marking and arrival are separate
 * steps, so several items can be in flight at once. The level is complete when the last one has
 * arrived.
 */
#include "hidden-object/level/tray/GuessItemsPanel.h"

#include <numeric>

#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/helpers/Extensions.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/state/AltCurrency.h"
#include "hidden-object/level/hud/ScoreFlyUp.h"
#include "hidden-object/level/hud/TotalAndFoundCounter.h"
#include "hidden-object/level/rules/LevelLayout.h"
#include "hidden-object/level/rules/PlayContext.h"
#include "hidden-object/level/rules/PlayModeSchedule.h"
#include "hidden-object/level/scene/SceneImgItem.h"
#include "hidden-object/level/tray/GuessItemContainer.h"
#include "hidden-object/level/tray/GuessItemPreview.h"
#include "hidden-object/level/tray/GuessPanelSlotItem.h"
#include "hidden-object/level/tray/HintGuide.h"

namespace HiddenObject {

using namespace Engine;
using Vantorel::RenovationGame::RenovationGameApi;

namespace {

constexpr int kQuickDebugItems = 6, kDebugScore = 100;
constexpr double kRefillDelay = 0.6, kCompleteDelay = 1.1;

int SlotCount(const ConfApi& conf, PlayMode mode) {
  if (IsModeWithOnlyItemNames(mode)) return conf.Get(Conf::numOfTextItems);
  return conf.Get(mode == PlayMode::SHADOW ? Conf::numShadowItems : Conf::numOfIMGGameItems);
}

// Removes at most one item per ID. IDs that don't occur in the picture are ignored.
void RemoveItemsAskedBefore(GuessItemsPanel::Items& items, const std::vector<int>& layerIDs) {
  for (const int id : layerIDs) {
    const auto earlierItem =
        std::ranges::find(items, id, [](const auto& item) { return item->sceneItem().layerId; });
    if (earlierItem != items.end()) items.erase(earlierItem);
  }
}

GuessPanelSlotItem::EntranceAnimation MakeEntranceAnimation(int slotIndex, bool isItemAddedDuringPlay) {
  constexpr double kRefillPopDelay = 0.12, kFirstPopDelay = 0.25, kDelayPerSlot = 0.08;
  constexpr int kSlotsPerPopSound = 2;
  // At the start of a level, the slots pop in one after another: slot 0 after 0.25, slot 3 after
  // 0.25 + 3 * 0.08 = 0.49. Only slots with an even index are audible then, whereas an item added
  // during play is always audible.
  return {.inPopDelay = isItemAddedDuringPlay ? kRefillPopDelay : kFirstPopDelay + kDelayPerSlot * slotIndex,
          .audible = isItemAddedDuringPlay || slotIndex % kSlotsPerPopSound == 0,
          .isItemAddedDuringPlay = isItemAddedDuringPlay};
}

}  // namespace

void GuessItemsPanel::OnCreate() {
  SubscribeToLayoutChanges();
  SetNumberOfSlots(SlotCount(conf, PlayMode::NORMAL));
  // When the hint ends, items that the hint tutorial has disabled can be tapped again.
  hint->onFinished.Subscribe(*this, &GuessItemsPanel::enableRestOfSceneItemsForTutorial);
}

// The order matters. The choice of items depends on the mode and the number of plays, the event
// tokens are assigned per chosen item, and the slots must exist before they are filled.
void GuessItemsPanel::RenderGuessItems(Items itemsInPicture, int earlierPlaysOfLevel) {
  trayMode_ = gameState.playMode();
  numOfPlays_ = earlierPlaysOfLevel;
  ChooseItemsToFind(std::move(itemsInPicture));
  search = {.found = 0, .total = itemsToFind_.TotalItemCount()};
  totalAndFoundCounter->AssignTotalAndFound();
  ChooseItemsThatGiveEventTokens();
  SetNumberOfSlots(itemsToFind_.NumberOfSlots());
  FillFreeSlotsAfter(TrayEvent::LevelStart);
}

void GuessItemsPanel::ChooseItemsToFind(Items itemsInPicture) {
  const int numberOfItemsToFind = gameState.quickDebug ? kQuickDebugItems : conf.Get(Conf::numOfItemsPerGame);
  const bool isFirstPlay = numOfPlays_ == 0;
  // The first play starts a new list of items to avoid, which AddGuessItem() fills as items appear
  // in the tray.
  if (isFirstPlay) gameState.ClearItemsAvoidedInNextAttempt();
  if (ShouldUseDifferentItemsThanFirstPlay(numOfPlays_, std::ssize(itemsInPicture), numberOfItemsToFind))
    RemoveItemsAskedBefore(itemsInPicture, gameState.layerIDs());
  allItems2Guess_ = std::move(itemsInPicture);
  // The picture may have fewer items than configured: if 12 are wanted and 9 remain, the queue
  // gets 9. The size is read from the member because the parameter has been moved from.
  itemsToFind_ = ItemsToFindQueue(std::min<int>(numberOfItemsToFind, std::ssize(allItems2Guess_)),
                                  SlotCount(conf, trayMode_));
}

void GuessItemsPanel::ChooseItemsThatGiveEventTokens() {
  givesEventToken_.assign(itemsToFind_.TotalItemCount(), false);
  if (!Shared<AltCurrency>().enabled) return;
  std::vector<int> order(itemsToFind_.TotalItemCount());
  std::iota(order.begin(), order.end(), 0);
  Extensions::Shuffle(order);
  const int numAltCurrItems = conf.Get(Conf::numAltCurrItems);
  // `order` is a shuffled permutation, so exactly numAltCurrItems items get a token, or all of
  // them if there are fewer. For example, the order 3, 0, 4, 1, 2 and two tokens select the items
  // 1 and 3.
  for (size_t item = 0; item < order.size(); ++item) givesEventToken_[item] = order[item] < numAltCurrItems;
}

void GuessItemsPanel::SetNumberOfSlots(int count) {
  // Slots are removed from the end, so the remaining ones keep their indices, which the queue also
  // uses.
  while (std::ssize(slots_) > count) {
    slots_.back()->Self().Destroy();
    slots_.pop_back();
  }
  while (std::ssize(slots_) < count) AddSlot();
  resizeGrid();
}

void GuessItemsPanel::AddSlot() {
  const Template& slotTemplate = *slot;
  auto& newSlot = slotTemplate.Copy<GuessItemContainer>(Self());
  newSlot.Self().name = fmt::format("Slot{}", slots_.size());
  // Dereferencing Item() is possible here because the slot raises onHeld only while it has an
  // item.
  newSlot.onHeld.Subscribe(*this, [this, &newSlot] {
    showPreview(newSlot.Self().ScreenPosition(), *newSlot.Item());
    OnPreviewShowed.Raise();
  });
  newSlot.onLetGo.Subscribe(*this, &GuessItemsPanel::cancelPreview);
  slots_.emplace_back(newSlot);
}

// There must be at least as many slots as rectangles returned for the tray, since the loop runs
// over the rectangles.
void GuessItemsPanel::resizeGrid() {
  const auto cells = TraySlotRects(Self().Size(), std::ssize(slots_), trayMode_);
  for (size_t i = 0; i < cells.size(); ++i) slots_[i]->Self().SetRect(cells[i]);
}

void GuessItemsPanel::ToggHuntModeInfo(bool isCoinHunt) {
  huntModeInfo->SetActive(isCoinHunt);
  if (isCoinHunt) SetNumberOfSlots(0);
}

void GuessItemsPanel::FillFreeSlotsAfter(TrayEvent event) {
  // If two items arrive shortly after each other, the first delayed call can fill both slots. The
  // second call then gets an empty list and adds nothing.
  const auto filledSlots = itemsToFind_.FillFreeSlots(trayMode_);
  for (const int slotIndex : filledSlots) {
    const bool isLastItemAtLevelStart = event == TrayEvent::LevelStart && slotIndex == filledSlots.back();
    AddGuessItem(slotIndex, event, isLastItemAtLevelStart);
  }
  CloseUnusedSlots();
}

void GuessItemsPanel::CloseUnusedSlots() {
  // While items are waiting, no slot is closed, because a free slot will still be needed for one
  // of them.
  for (int slotIndex = 0; slotIndex < itemsToFind_.NumberOfSlots() && !itemsToFind_.HasWaitingItems();
       ++slotIndex) {
    if (!itemsToFind_.EntryAt(slotIndex)) slots_[slotIndex]->Close();
  }
}

// The slot must have an entry in the queue. The entry's item number also selects the flag for the
// event token.
void GuessItemsPanel::AddGuessItem(int slotIndex, TrayEvent reasonForAdding, bool isLastItemAtLevelStart) {
  const ItemsToFindQueue::Entry& entry = *itemsToFind_.EntryAt(slotIndex);
  auto entrance = MakeEntranceAnimation(slotIndex, reasonForAdding == TrayEvent::ItemFound);
  entrance.givesEventToken = givesEventToken_[entry.item];
  if (isLastItemAtLevelStart) entrance.onInAnimationFinished = [this] { onInAnimationFinished.Raise(); };
  SceneImgItem& item = ItemInSlot(slotIndex);
  slots_[slotIndex]->CreateItemToFind().init(item, entry.displayMode, std::move(entrance));
  item.turnOn();
  const bool isFirstPlay = numOfPlays_ == 0;
  if (isFirstPlay) gameState.AvoidItemInNextAttempt(item.sceneItem().layerId);
}

void GuessItemsPanel::switchMode(PlayMode mode) {
  // Set before resizeGrid(), which arranges the slots according to this mode.
  trayMode_ = mode;
  gameState.SetPlayMode(mode);
  cancelPreview();
  resizeGrid();
  for (int slotIndex = 0; slotIndex < itemsToFind_.NumberOfSlots(); ++slotIndex) {
    if (itemsToFind_.EntryAt(slotIndex)) slots_[slotIndex]->Item()->switchMode(mode);
  }
}

// Compares the tapped item only with unfound items in the slots. The result is false for an item
// that is still waiting, and also for one that is already flying to its slot.
bool GuessItemsPanel::determineCorrectGuess(const HogSceneItemVO& tappedItem, int pointsIfCorrect) {
  for (const int slotIndex : itemsToFind_.SlotsWithUnfoundItems()) {
    if (ItemInSlot(slotIndex).sceneItem().index != tappedItem.index) continue;
    onCorrectItemClicked(slotIndex, pointsIfCorrect);
    return true;
  }
  return false;
}

void GuessItemsPanel::onCorrectItemClicked(int slotIndex, int scoredPoints) {
  // Marked before the flight starts, so that another tap can't score the same item twice and the
  // number of items left is up to date below.
  itemsToFind_.TryMarkFound(slotIndex);
  const bool givesEventToken = slots_[slotIndex]->Item()->isAltCurr();
  if (givesEventToken) ++Shared<AltCurrency>().val;
  const bool isLastItem = itemsLeft2Guess() == 0;
  // The search ends with the last tap, although onLevelComplete follows only after the flight.
  if (isLastItem) gameState.EndItemSearch();
  StopHint();
  MoveFoundItemToSlot(slotIndex, scoredPoints);
}

void GuessItemsPanel::MoveFoundItemToSlot(int slotIndex, int scoredPoints) {
  SceneImgItem& item = ItemInSlot(slotIndex);
  const GuessPanelSlotItem& slotItem = *slots_[slotIndex]->Item();
  item.DisableClick();
  item.ShowFoundAnimation(*topLevel, slotItem.FlightTargetOfFoundItem(),
                          [=, this] { animateGuessItemReception(slotIndex); });
  // Passes the score before and after this item. The score itself isn't changed here.
  ScoreFlyUp::Show(*topLevel, item.Self().ScreenPosition(), gameState.gameScore(),
                   gameState.gameScore() + scoredPoints);
  audio->playClick(AudioManager::CLICKS::ITEM_PICKUP);
}

void GuessItemsPanel::animateGuessItemReception(int slotIndex) {
  slots_[slotIndex]->Item()->AnimateItemReception(ItemInSlot(slotIndex).Self());
  // The slot is freed after the reception has started, because the line above still looks up the
  // found item by its slot.
  itemsToFind_.FreeSlotOfFoundItem(slotIndex);
  if (itemsToFind_.HasWaitingItems())
    After(kRefillDelay, [this] { FillFreeSlotsAfter(TrayEvent::ItemFound); });
  CloseUnusedSlots();
  // Counts arrivals and not taps. If the last two items are in flight together, only the second
  // arrival completes the level.
  if (itemsToFind_.NumberOfItemsNotArrivedInSlots() == 0)
    After(kCompleteDelay, [this] { onLevelComplete.Raise(); });
}

GuessItemsPanel::Items GuessItemsPanel::getCurrentItems() const {
  Items items;
  for (const int slotIndex : itemsToFind_.SlotsWithUnfoundItems()) items.emplace_back(ItemInSlot(slotIndex));
  return items;
}

RectNode& GuessItemsPanel::LastSlotWithUnfoundItem() const {
  const auto slots = itemsToFind_.SlotsWithUnfoundItems();
  // Falls back to the whole tray if no unfound item is left, so callers always get a node.
  return slots.empty() ? Self() : slots_[slots.back()]->Self();
}

float GuessItemsPanel::getPercFound(bool countOneMoreAsFound) const {
  return itemsToFind_.TotalItemCount() == 0
             ? 0
             : static_cast<float>(itemsToFind_.FoundItemCount() + countOneMoreAsFound) /
                   static_cast<float>(itemsToFind_.TotalItemCount());
}

// Despite its name, this returns the number of found items and the total, for example "3/12".
std::string GuessItemsPanel::getItemsRemainingAndTotal() const {
  return fmt::format("{}/{}", itemsToFind_.FoundItemCount(), itemsToFind_.TotalItemCount());
}

void GuessItemsPanel::UpdateFoundCount() {
  // In the play mode HUNT, `itemsToFind_` is empty. The player searches for coins, and the class HuntItems
  // counts them.
  if (itemsToFind_.TotalItemCount() > 0) search.found = itemsToFind_.FoundItemCount();
}

void GuessItemsPanel::showItemHint(const Findables& candidates) {
  if (candidates.empty()) return;
  hint->Show(*candidates.front());
  // In the level of the hint tutorial, only the hinted item stays tappable among the items in the
  // tray, until the hint has finished.
  if (PlayContext::Current().IsMainTrackLevel(RenovationGameApi::Timeline().hintTutorial)) {
    disableRestOfSceneItemsForTutorial(*candidates.front());
  }
}

void GuessItemsPanel::StopHint() {
  hint->Stop();
}

bool GuessItemsPanel::guessSceneItem() {
  const Items items = getCurrentItems();
  // Only reports the first unfound item to the listeners. It doesn't mark the item as found
  // itself, unlike guessNextItem() below.
  if (!items.empty()) onSolved.Raise(items.front()->sceneItem());
  return !items.empty();
}

void GuessItemsPanel::guessNextItem() {
  if (const auto slots = itemsToFind_.SlotsWithUnfoundItems(); !slots.empty())
    onCorrectItemClicked(slots.front(), kDebugScore);
}

void GuessItemsPanel::showPreview(Vec2 slotScreenPosition, const GuessPanelSlotItem& item) {
  // Modes without a picture to enlarge are left out. Besides NORMAL and SHADOW, the modes that
  // flip the picture have a preview.
  if (trayMode_ != PlayMode::NORMAL && trayMode_ != PlayMode::SHADOW && !PictureFlipDirection(trayMode_))
    return;
  guessItemPreview->Show(slotScreenPosition, *item.picture, trayMode_ == PlayMode::SHADOW);
}

void GuessItemsPanel::cancelPreview() {
  guessItemPreview->Hide();
}

void GuessItemsPanel::disableRestOfSceneItemsForTutorial(const Findable& kept) {
  for (const auto& item : getCurrentItems()) item->toggleInteractive(item.Get() == &kept);
}

void GuessItemsPanel::enableRestOfSceneItemsForTutorial() {
  // Items found in the meantime are no longer among the current ones, so they stay disabled.
  for (const auto& item : getCurrentItems()) item->turnOn();
}

}  // namespace HiddenObject
