#pragma once

#include "hidden-object/economy/rewards/EndOfDayReward.h"
#include "hidden-object/economy/rewards/PrizeOverlay.h"
#include "hidden-object/presentation/kit/SequenceAnimator.h"
#include "hidden-object/presentation/panels/DisabledCloneBlurredCam.h"

namespace HiddenObject {

// Shows the prizes for the day or chapter of the museum's story that has just ended.
void ShowEndOfDayReward();

// The base class of overlays that give the player prizes during the museum's story. The story is paused until
// the overlay has closed.
class StoryRewardOverlay : public PrizeOverlay {
 public:
  Engine::Ref<DisabledCloneBlurredCam> backdrop;
  SequenceAnimator::Items popsIns;
  FIELDS_OF(PrizeOverlay, backdrop, popsIns)

 protected:
  // Gives the player all prizes and saves them. Call this before the overlay shows them.
  static void GrantPrizes(std::vector<EndOfDayReward> prizes);
  void ShowHostCharacterAndBackdrop();
  void ShowPrize(const EndOfDayReward& prize);

 private:
  Zelbrook::Vtui::PlayerActivity PlayerActivityWhileOpen() const override {
    return Zelbrook::Vtui::PlayerActivity::Prize;
  }
  void OnEnable() override;
  void OnDisable() override;
};

// Gives one prize at the end of a day in the museum's story. JSON template: "hidden-object/rewards/day-end".
class EndOfDayRewardOverlay : public StoryRewardOverlay {
 private:
  void PrepareContents() override;
  Engine::Routine PresentContents() override;

  EndOfDayReward prize_;
};

// Gives three prizes at the end of a chapter of the museum's story, and shows them one after the other. JSON
// template: "hidden-object/rewards/chapter-end".
class EndOfChapterRewardOverlay : public StoryRewardOverlay {
 public:
  Engine::Ref<Engine::Text> title;
  Engine::Ref<Engine::RectNode> starShine;
  FIELDS_OF(StoryRewardOverlay, title, starShine)

 private:
  void PrepareContents() override;
  Engine::Routine PresentContents() override;
  Engine::Routine PlayEnding() override;
  Engine::Routine ShowPrizesOneByOne();
  Engine::Routine ShowPrizeAndCountUp(EndOfDayReward prize);

  std::vector<EndOfDayReward> prizes_;
  int chapterIdx_ = 0;
  SequenceAnimator popping_;
};

}  // namespace HiddenObject
