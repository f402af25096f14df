/*
 * Fills the overlay with the current challenge, or with a default TimeChallenge if there is none;
 * it only displays the rewards and grants nothing.
 */
#include "hidden-object/economy/rewards/TimeChallengeEndReward.h"

#include "hidden-object/core/quests/TimeChallengeManager.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

void TimeChallengeEndReward::PrepareContents() {
  const TimeChallenge challenge = TimeChallengeManager::Instance().currentChallenge.value_or(TimeChallenge());
  title->SetText(Localisation::translate(challenge.name));
  ShowRewards(items, challenge.reward);
}

}  // namespace HiddenObject
