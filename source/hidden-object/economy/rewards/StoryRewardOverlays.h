#pragma once

#include "hidden-object/economy/rewards/EndOfDayReward.h"
#include "hidden-object/economy/rewards/PrizeOverlay.h"
#include "hidden-object/presentation/kit/SequenceAnimator.h"
#include "hidden-object/presentation/panels/DisabledCloneBlurredCam.h"

namespace HiddenObject {

// When a day or a chapter of the museum's story has ended.
void ShowEndOfDayReward();

// Gives prizes in the middle of the museum's story, which waits meanwhile.
class StoryRewardOverlay : public PrizeOverlay {
 public:
  Engine::Ref<DisabledCloneBlurredCam> backdrop;
  SequenceAnimator::Items popsIns;
  FIELDS_OF(PrizeOverlay, backdrop, popsIns)

 protected:
  // Credits them all at once, however they are shown.
  void Begin(std::vector<EndOfDayReward> prizes);
  void ShowPrize(const EndOfDayReward& prize);

 private:
  Zelbrook::Vtui::Asker AskerOf() const override { return Zelbrook::Vtui::Asker::Prize; }
  void OnEnable() override;
  void OnDisable() override;
};

// One prize at the end of a day: "hidden-object/rewards/day-end".
class EndOfDayRewardOverlay : public StoryRewardOverlay {
 private:
  void Prepare() override;
  Engine::Routine Stay() override;

  EndOfDayReward prize_;
};

// Three prizes, one after the other, at the end of a chapter: "hidden-object/rewards/chapter-end".
class EndOfChapterRewardOverlay : public StoryRewardOverlay {
 public:
  Engine::Ref<Engine::Text> title;
  Engine::Ref<Engine::RectNode> starShine;
  FIELDS_OF(StoryRewardOverlay, title, starShine)

 private:
  void Prepare() override;
  Engine::Routine Stay() override;
  Engine::Routine Leave() override;
  Engine::Routine CountUp(EndOfDayReward prize);

  std::vector<EndOfDayReward> prizes_;
  int chapterIdx_ = 0;
  SequenceAnimator popping_;
};

}  // namespace HiddenObject
