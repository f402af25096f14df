#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"
#include "engine/scene/Template.h"
#include "hidden-object/core/levels/SceneDocument.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/rules/TrayQueue.h"
#include "hidden-object/level/scene/Findable.h"

namespace HiddenObject {

class GuessItemContainer;
class GuessItemPreview;
class GuessPanelSlotItem;
class HintGuide;
class SceneImgItem;
class TotalAndFoundCounter;

// The tray of the items to find: its children are the slots, which it fills and refills until all is found.
class GuessItemsPanel : public Engine::Widget, protected LevelPart {
 public:
  using Items = std::vector<Engine::Ref<SceneImgItem>>;

  std::shared_ptr<const Engine::Template> slot;
  Engine::Ref<Engine::RectNode> topLevel, huntModeInfo;
  Engine::Ref<GuessItemPreview> guessItemPreview;
  Engine::Ref<HintGuide> hint;
  Engine::Ref<TotalAndFoundCounter> totalAndFoundCounter;
  FIELDS(slot, topLevel, huntModeInfo, guessItemPreview, hint, totalAndFoundCounter)

  Engine::Event<> onInAnimationFinished;          // the first items have popped in
  Engine::Event<> onLevelComplete;                // the last one has been received
  Engine::Event<> OnPreviewShowed;                // a slot is being held
  Engine::Event<const HogSceneItemVO&> onSolved;  // the level is to count it as found

  // They enter the tray in that order.
  void RenderGuessItems(Items items, int numOfPlays);
  void ToggHuntModeInfo(bool on);
  // Shows what is in the slots, and what will come, in another form.
  void switchMode(PlayMode mode);

  // True if the item was waiting in a slot; it is found then.
  bool determineCorrectGuess(const HogSceneItemVO& sceneItem, int scoreIncrement);
  // Those in the slots that have not been found yet, lowest slot first.
  Items getCurrentItems() const;
  // The last slot whose item has not been found yet; the tray itself when there is none.
  Engine::RectNode& FullSlot() const;
  int itemsLeft2Guess() const { return queue_.Total() - queue_.Found(); }

  // The hint holds GameSO::powerupActive while it runs, and stopping it is always harmless. It also points at
  // the coins of a hunt, and waits until the view has been zoomed back.
  void showItemHint(const Findables& candidates);
  void StopHint();
  // Has the level find the first item in it; false when there is none.
  bool guessSceneItem();
  int autoGuessetItemIdx = 0;  // how many of these were for developers

  void showPreview(Engine::Vec2 onScreen, const GuessPanelSlotItem& item);
  void cancelPreview();

  void disableRestOfSceneItemsForTutorial(const Findable& kept);
  void enableRestOfSceneItemsForTutorial();

  // Spare: nothing calls these at present.
  void UpdateFoundCount();
  // "3/8"
  std::string getItemsRemainingAndTotal() const;
  float getPercFound(bool addOne) const;
  // For developers: only takes it off the tray.
  void guessNextItem();
  // The level's keys, wherever its things to find lie.
  void showKeysPowerUp();
  void StopKeysPowerUp();

 private:
  void OnCreate() override;
  void OnLayout() override { resizeGrid(); }

  void ChooseAltCurrItems();
  void MakeSlots(int count);
  void resizeGrid();
  void Fill(bool spawnedNew);
  void CloseUnusedSlots();
  void AddGuessItem(int index, bool spawnedNew, bool endsIntro);
  void onCorrectItemClicked(int index, int score);
  void animateGuessItemReception(int index);
  SceneImgItem& ItemIn(int index) const { return *allItems2Guess_[queue_.At(index)->item]; }

  TrayQueue queue_;
  Items allItems2Guess_;
  std::vector<bool> carriesAltCurr_;
  std::vector<Engine::Ref<GuessItemContainer>> slots_;
  PlayMode playMode_ = PlayMode::NORMAL;
  int numOfPlays_ = 0;
};

}  // namespace HiddenObject
