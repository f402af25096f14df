/*
 * Plays the result panel's animations as a table of steps that a coroutine runs one after another.
 * Play() stores the outcome, sets the counters to their values from before the rewards and starts
 * the coroutine, which waits after a step for the seconds that the step returns. Skipanim() stops
 * the coroutine and runs the finish function of each step in table order, so both ways end in
 * ReportAnimationsFinished(). The steps share outcome_, the times taken in animateTopCounters(),
 * and starsOnHud_, the number of stars counted so far.
 */
#include "hidden-object/level/panels/complete/ResultShow.h"

#include "engine/base/Random.h"
#include "engine/canvas/CanvasMotions.h"
#include "engine/text/Numbers.h"
#include "game-bridge/Quest.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/player/PlayerRecord.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {
namespace {

using namespace Engine;
using metagame::Api;

constexpr double kOpeningSeconds = 0.8;
constexpr float kCountersPause = 0.5f;
// Seconds until the last star has arrived and the star counter at the top of the screen has stopped bouncing.
constexpr double kStarFlightSeconds = 1.9;

bool HasMoreQuests(const PlayContext& playedLevel) {
  const auto& list = Vantorel::RenovationGame::QuestList::RoomOrLevelQuests(playedLevel.IsRoomQuest());
  // False for a level outside of quests. `list.finished` is a pointer to member that picks a field
  // of the player's record, so one expression serves both lists of quests.
  return playedLevel.IsAnyKindOfQuest() && !(PlayerRecord::Instance().Get().*list.finished);
}

// The order of the checks matters: a quest with others still open returns first, so the last
// return sees a quest only when none are left.
std::string AllLevelsCompletedText(const PlayContext& playedLevel) {
  if (HasMoreQuests(playedLevel)) {
    return Localisation::translate("You've completed this quest!") + "\n" +
           Localisation::translate("More quests are waiting in the museum!");
  }
  if (playedLevel.IsTimeChallenge()) {
    return Localisation::translate("You've completed all the challenges!") + "\n" +
           Localisation::translate("Try again tomorrow!");
  }
  return (playedLevel.IsAnyKindOfQuest() ? Localisation::translate("You've completed all the quests!")
                                         : Localisation::translate("You've completed all the levels!")) +
         "\n" + Localisation::translate("More coming soon!");
}

std::string MissingPointsText(const PlayContext& playedLevel, const LevelResult& result) {
  std::string goal = Localisation::translate("Level");
  if (playedLevel.IsTimeChallenge()) goal = Localisation::translate("Challenge");
  // Checked last, so it overrides the word chosen for a time challenge.
  if (playedLevel.GetLevelCategory() == PlayContext::LevelCategory::Quest)
    goal = Localisation::translate("Quest");
  // fmt::runtime is needed because the translated template is known only at run time. A
  // translation that asks for more than these three values makes fmt throw.
  return fmt::format(fmt::runtime(Localisation::translate("Score {} out of {}\n to complete the {}")),
                     WithThousandsSeparators(result.totalPoints),
                     WithThousandsSeparators(result.pointsToCompleteLevel), goal);
}

void ShowBonusStarsWithoutAnimation(ProgressStarWidget& row, int numberOfStars) {
  constexpr bool kIsAnimated = false;
  row.ShowProgress(numberOfStars, kIsAnimated, 0);
}

}  // namespace

// One step of the animation. `play` starts it, and `finish` jumps to its end.
struct ResultShow::Step {
  SecondsUntilNextStep (ResultShow::*play)();
  void (ResultShow::*finish)();
};

// The order holds for playing and for skipping: both raise onButtonsDue through ShowResultTexts()
// before onFinished. A finish function must also work if its play function has never run, because
// the player can skip during the opening pause.
const ResultShow::Step ResultShow::kSteps[] = {
    {&ResultShow::PlayApplauseAndPraise, &ResultShow::ShowResultTexts},
    {&ResultShow::animateTopCounters, &ResultShow::SkipToFinalCounts},
    {&ResultShow::AnimateInComboProgressStars, &ResultShow::SkipToFinalBonusStars},
    {&ResultShow::RemainingSecondsOfStarAnimation, &ResultShow::SkipProgressStarAnimation},
    {&ResultShow::animateFlyCoinAndStar, &ResultShow::SkipFlyingCoinsAndStars},
    {&ResultShow::FinishAnimSequence, &ResultShow::ReportAnimationsFinished},
};

void ResultShow::Play(const LevelOutcome& outcome) {
  outcome_ = outcome;
  ShowTotalsWithoutNewRewards();
  header->RenderState(outcome.result.levelStatus, outcome.playedLevel);
  SetUpBonusStars();
  PrepareLevelStarsForAnimation();
  SetUpTexts();
  StartRoutine(PlayResultAnimations());
}

// The rewards are already part of the player's totals, so they are subtracted for display. With
// 120 coins, 15 of them from this level, the counter freezes at 105, and animateFlyCoinAndStar()
// later counts from 105 to 120.
void ResultShow::ShowTotalsWithoutNewRewards() {
  starsOnHud_ = Api::GetStars() - outcome_.result.stars;
  hud_->starsDisplay->FreezeAt(starsOnHud_);
  hud_->coinsDisplay->FreezeAt(Api::GetCoins() - outcome_.result.coins);
  pointsTxt->SetText(WithThousandsSeparators(outcome_.result.lastLevelTryPoints));
}

void ResultShow::SetUpBonusStars() {
  for (const auto& row : {comboProgressStarWidget, timeProgressStarWidget}) {
    row->SetLevel(outcome_.playedLevel);
    ShowBonusStarsWithoutAnimation(*row, 0);
  }
}

void ResultShow::PrepareLevelStarsForAnimation() {
  const PlayContext& playedLevel = outcome_.playedLevel;
  constexpr bool kIsGameOver = false;
  const auto celebrate = [this] { celebration->SetActive(true); };
  progressStar->init(outcome_.result.levelProgress, kIsGameOver, celebrate, playedLevel.IsTimeChallenge(),
                     playedLevel.IsAnyKindOfQuest());
  const int earnedStars = outcome_.result.stars;
  starsTxt->Self().Parent()->SetActive(earnedStars > 0);
  starsTxt->SetText(std::to_string(earnedStars));
}

void ResultShow::SetUpTexts() {
  // When the button for double stars is shown, just one of the two texts stays:
  // pointsToEndLevelTxt on the last level, WellDoneBigTxt on the others.
  const bool hasRoomForBothTexts = !outcome_.result.ShowDoubleStarButton;
  WellDoneBigTxt->Self().SetActive(hasRoomForBothTexts || !outcome_.isLastLevel);
  pointsToEndLevelTxt->Self().SetActive(hasRoomForBothTexts || outcome_.isLastLevel);
  // Drawn once and kept, so that a change of language translates the same phrase instead of
  // drawing again.
  saysNearlyThere_ = Shared<Random>().Below(2) == 0;
  translateNextLevelPoints();
  Localisation::LanguageChanged().Subscribe(*this, &ResultShow::translateNextLevelPoints);
}

void ResultShow::Skipanim() {
  // Running the finish functions after the end would raise onFinished a second time.
  if (isFinished_) return;
  // The routine must stop first. Otherwise it would resume after its current wait and play the
  // remaining steps over the final state.
  StopRoutines();
  for (const Step& step : kSteps) (this->*step.finish)();
}

void ResultShow::OnDestroy() {
  for (TxtNumAnimator& counter : counters_) counter.Destroy();
  // If the panel goes away before the last step, the applause loop is still playing and has to be
  // ended here.
  if (audio) audio->stopRewardLoop();
  if (flights_) flights_->onLevelCompleteDestroyed();
}

Routine ResultShow::PlayResultAnimations() {
  co_await Seconds{kOpeningSeconds};
  // A step only starts its animations, and the waiting happens here. A step that returns 0
  // therefore overlaps with the next one.
  for (const Step& step : kSteps) co_await Seconds{(this->*step.play)()};
}

// Runs from SetUpTexts() and again whenever the language changes, so it builds the texts from
// stored values alone.
void ResultShow::translateNextLevelPoints() {
  const PlayContext& playedLevel = outcome_.playedLevel;
  if (!outcome_.result.IsLevelComplete()) {
    WellDoneBigTxt->SetText(saysNearlyThere_ ? Localisation::translate("NEARLY THERE!")
                                             : Localisation::translate("ALMOST THERE!"));
    return pointsToEndLevelTxt->SetText(MissingPointsText(playedLevel, outcome_.result));
  }
  WellDoneBigTxt->SetText(Localisation::translate("WELL DONE!"));
  pointsToEndLevelTxt->SetText(outcome_.isLastLevel ? AllLevelsCompletedText(playedLevel)
                                                    : Localisation::translate("You've finished this level."));
}

ResultShow::SecondsUntilNextStep ResultShow::PlayApplauseAndPraise() {
  audio->stopRewardLoop();
  audio->playRewardLoop(AudioManager::REWARD_LOOPS::APPLAUSE, 0.7f);
  audio->GetVoruPositiveFeedback();
  ShowResultTexts();
  if (!CanBeSkipped()) return 0;
  // ShowResultTexts() hides the tip, so it has to be switched on after that call.
  skipTip->SetActive(true);
  FadeTo(*skipTip, 0.85f, 1).From(0).Eased(Ease::QuadEaseInOut).Loops(4).BackAndForth();
  return 0;
}

void ResultShow::ShowResultTexts() {
  skipTip->SetActive(false);
  // Reached from the first step and again from a skip. The flag keeps the second call from
  // repeating the fade and raising onButtonsDue twice.
  if (std::exchange(hasShownResultTexts_, true)) return;
  for (const auto& text : {WellDoneBigTxt, pointsToEndLevelTxt}) FadeTo(text->Self(), 1, 0.3);
  onButtonsDue.Raise();
}

ResultShow::SecondsUntilNextStep ResultShow::animateTopCounters() {
  const LevelResult& result = outcome_.result;
  counters_[0] = TxtNumAnimator(*scoreTxt, 0, result.score);
  // The score counter sets the pace: the other two counters are given its duration.
  countSeconds_ = counters_[0].Duration;
  counters_[1] =
      TxtNumAnimator(*coinsTxt, 0, result.coins, kCountersPause, {}, "", &*coinsGFX, false, countSeconds_);
  counters_[2] = TxtNumAnimator(*pointsTxt, result.lastLevelTryPoints, result.totalPoints, kCountersPause, {},
                                "", nullptr, true, countSeconds_);
  // Counted from the start of this step, pause included. If the score counts for 1.5 seconds and
  // showProgress() returns 2, fillSeconds_ is 0.5 + 2 = 2.5. This step then waits 1.5 seconds, and
  // RemainingSecondsOfStarAnimation() supplies the last one.
  fillSeconds_ = kCountersPause + progressStar->showProgress(false, kCountersPause);
  return countSeconds_;
}

void ResultShow::SkipToFinalCounts() {
  // The counters go first, since one that is still running would overwrite the final numbers.
  for (TxtNumAnimator& counter : counters_) counter.Destroy();
  scoreTxt->SetText(WithThousandsSeparators(outcome_.result.score));
  coinsTxt->SetText(WithThousandsSeparators(outcome_.result.coins));
  pointsTxt->SetText(WithThousandsSeparators(outcome_.result.totalPoints));
}

ResultShow::SecondsUntilNextStep ResultShow::AnimateInComboProgressStars() {
  comboProgressStarWidget->ShowProgress(outcome_.result.comboBonusInStars, true, 0);
  timeProgressStarWidget->ShowProgress(outcome_.result.timeBonusInStars, true, 0.4f);
  // No wait here, because the bonus stars play while the large star is still filling. The next
  // step waits for that one.
  return 0;
}

void ResultShow::SkipToFinalBonusStars() {
  ShowBonusStarsWithoutAnimation(*timeProgressStarWidget, outcome_.result.timeBonusInStars);
  ShowBonusStarsWithoutAnimation(*comboProgressStarWidget, outcome_.result.comboBonusInStars);
}

ResultShow::SecondsUntilNextStep ResultShow::RemainingSecondsOfStarAnimation() {
  return fillSeconds_ - countSeconds_;
}

void ResultShow::SkipProgressStarAnimation() {
  progressStar->showProgress(true, 0);
}

ResultShow::SecondsUntilNextStep ResultShow::animateFlyCoinAndStar() {
  ReportInformation("animateFlyCoinAndStar");
  if (outcome_.result.IsLevelComplete()) flights_->AnimateCoin(coinsGFX, hud_->getCoinRT());
  hud_->coinsDisplay->AnimateCount(Api::GetCoins() - outcome_.result.coins, Api::GetCoins(), {}, 0.7);
  // Without new stars nothing flies, and the step adds no wait.
  if (outcome_.result.stars == 0 || starsOnHud_ >= Api::GetStars()) return 0;
  FlyStarsToCounter();
  return kStarFlightSeconds;
}

void ResultShow::SkipFlyingCoinsAndStars() {
  flights_->StopStarAnim();
  flights_->StopCoinAnim();
  // ShowDoubledStars() continues from this number once further stars are credited, so it has to
  // match the display after a skip too.
  starsOnHud_ = Api::GetStars();
  hud_->starsDisplay->Refresh();
  hud_->coinsDisplay->Refresh();
  onStarsCounted.Raise();
}

ResultShow::SecondsUntilNextStep ResultShow::FinishAnimSequence() {
  // An incomplete level ends without this flourish, but the end is reported either way.
  if (outcome_.result.IsLevelComplete()) {
    for (const auto& text : {WellDoneBigTxt, pointsToEndLevelTxt}) {
      ScaleTo(text->Self(), 1.f, 0.8).From(0.75f).Eased(Ease::ElasticEaseOut);
    }
    audio->playPanelSFX(AudioManager::PANELS::LEVEL_COMPLETE_END, 0.5f);
  }
  ReportAnimationsFinished();
  return 0;
}

void ResultShow::ReportAnimationsFinished() {
  // Set before the event is raised, so that a handler already finds CanBeSkipped() false.
  isFinished_ = true;
  skipTip->SetActive(false);
  audio->stopRewardLoop();
  onFinished.Raise();
}

void ResultShow::ShowDoubledStars() {
  starsTxt->SetText(std::to_string(outcome_.result.stars + LevelResult::kStarsOfALevel));
  ScaleTo(starsTxt->Self(), 1.f, 0.8).From(0.6f).Eased(Ease::ElasticEaseOut);
  FlyStarsToCounter();
}

void ResultShow::FlyStarsToCounter() {
  // The player's total already includes the flying stars, so the counter is held at the old number
  // until they arrive.
  hud_->starsDisplay->FreezeAt(starsOnHud_);
  // A new flight cancels the current one, whose stars would then not be counted.
  if (flights_->animatingStar()) increaseStarCount();
  flights_->AnimateOnPath(PathItemAnimator::Type3D::STAR, progressStar->getStarRT(), hud_->getStarRT(),
                          Guarded(*this, [this] { increaseStarCount(); }));
}

// Counts the arrival of one flight, capped at the player's total. With 11 stars shown, 12 owned
// and kStarsOfALevel at 3, the counter stops at 12 instead of 14. If doubled stars are already
// credited, the first arrival can stay below the total, and onStarsCounted then waits for the
// second.
void ResultShow::increaseStarCount() {
  const int from = starsOnHud_;
  starsOnHud_ = std::min(from + LevelResult::kStarsOfALevel, Api::GetStars());
  hud_->starsDisplay->AnimateCount(from, starsOnHud_, {}, 0, true);
  if (starsOnHud_ == Api::GetStars()) onStarsCounted.Raise();
}

}  // namespace HiddenObject
