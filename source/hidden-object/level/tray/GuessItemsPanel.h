#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"
#include "engine/scene/Template.h"
#include "hidden-object/core/levels/SceneDocument.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/rules/ItemsToFindQueue.h"
#include "hidden-object/level/scene/Findable.h"

namespace HiddenObject {

class GuessItemContainer;
class GuessItemPreview;
class GuessPanelSlotItem;
class HintGuide;
class SceneImgItem;
class TotalAndFoundCounter;

// The tray, the bar with the items to find. Its children are the slots. When an item has been found, the next
// one takes its slot.
class GuessItemsPanel : public Engine::Widget, protected LevelPart {
 public:
  using Items = std::vector<Engine::Ref<SceneImgItem>>;

  std::shared_ptr<const Engine::Template> slot;
  Engine::Ref<Engine::RectNode> topLevel, huntModeInfo;
  Engine::Ref<GuessItemPreview> guessItemPreview;
  Engine::Ref<HintGuide> hint;
  Engine::Ref<TotalAndFoundCounter> totalAndFoundCounter;
  FIELDS(slot, topLevel, huntModeInfo, guessItemPreview, hint, totalAndFoundCounter)

  Engine::Event<> onInAnimationFinished;  // raised when the first items have appeared in the tray
  Engine::Event<> onLevelComplete;        // raised shortly after the last item has arrived in its slot
  Engine::Event<> OnPreviewShowed;        // raised by a long press on a slot, even if no preview appears
  // Raised when an item is found without a tap, so that the level counts it.
  Engine::Event<const HogSceneItemVO&> onSolved;

  // Fills the slots with the first items. The others follow later, in the same order.
  void RenderGuessItems(Items itemsInPicture, int earlierPlaysOfLevel);
  void ToggHuntModeInfo(bool isCoinHunt);
  // Changes how the current and all later items are shown, for example as names.
  void switchMode(PlayMode mode);

  // If this item is in the tray and not found yet, marks it as found and returns true.
  bool determineCorrectGuess(const HogSceneItemVO& tappedItem, int pointsIfCorrect);
  // The items in the tray that haven't been found yet, in the order of their slots.
  Items getCurrentItems() const;
  // The last slot with an item that hasn't been found yet, or the tray itself if there is none.
  Engine::RectNode& LastSlotWithUnfoundItem() const;
  int itemsLeft2Guess() const { return itemsToFind_.TotalItemCount() - itemsToFind_.FoundItemCount(); }

  // Zooms the picture out, and then shows a hint for the first candidate, which is an item or a coin of a
  // coin hunt. GameSO::powerupActive is set until the hint ends. StopHint() may be called when there is
  // no hint.
  void showItemHint(const Findables& candidates);
  void StopHint();
  // Finds the next item for the player. Returns false if there is no item to find at the moment.
  bool guessSceneItem();
  int autoGuessetItemIdx = 0;  // number of items that developers have found with a cheat

  void showPreview(Engine::Vec2 slotScreenPosition, const GuessPanelSlotItem& item);
  void cancelPreview();

  void disableRestOfSceneItemsForTutorial(const Findable& kept);
  void enableRestOfSceneItemsForTutorial();

  // Spare: the game doesn't call the public functions below, but code outside this repository may need them.
  void UpdateFoundCount();
  // Despite its name, returns the number of found items and the total number, such as "3/8".
  std::string getItemsRemainingAndTotal() const;
  float getPercFound(bool countOneMoreAsFound) const;
  // For developer tools: marks the first unfound item as found. The player gets no points for it.
  void guessNextItem();
  // Start and stop the level's booster "Keys", which finds several items for the player.
  void showKeysPowerUp();
  void StopKeysPowerUp();

 private:
  void OnCreate() override;
  void OnLayout() override { resizeGrid(); }

  void ChooseItemsToFind(Items itemsInPicture);
  void ChooseItemsThatGiveEventTokens();
  void SetNumberOfSlots(int count);
  void AddSlot();
  void resizeGrid();
  enum class TrayEvent { LevelStart, ItemFound };
  void FillFreeSlotsAfter(TrayEvent event);
  void CloseUnusedSlots();
  void AddGuessItem(int slotIndex, TrayEvent reasonForAdding, bool isLastItemAtLevelStart);
  void onCorrectItemClicked(int slotIndex, int scoredPoints);
  void MoveFoundItemToSlot(int slotIndex, int scoredPoints);
  // Called when a found item has arrived in its slot. Then refills the tray or completes the level.
  void animateGuessItemReception(int slotIndex);
  SceneImgItem& ItemInSlot(int slotIndex) const {
    return *allItems2Guess_[itemsToFind_.EntryAt(slotIndex)->item];
  }

  ItemsToFindQueue itemsToFind_;
  Items allItems2Guess_;
  std::vector<bool> givesEventToken_;
  std::vector<Engine::Ref<GuessItemContainer>> slots_;
  PlayMode trayMode_ = PlayMode::NORMAL;
  int numOfPlays_ = 0;
};

}  // namespace HiddenObject
