#include "museum/interface/hub/QuestPages.h"

#include "engine/scene/Template.h"
#include "museum/interface/hub/UIChallengesPanel.h"
#include "museum/interface/hub/UIQuestPanel.h"

namespace Vantorel::Museum {

void RegisterQuestPageComponents() {
  // One a line, so that additions don't meet.
  // clang-format off
  REGISTER_COMPONENTS(
      DailyChallengeTask,
      RewardIcon,
      ScenePreview,
      UIChallengesPanel,
      UIQuestPanel,
      UI_ChallengesUnavailable,
      UI_QuestDebugPanel,
      UI_QuestDetailView,
      UI_QuestThumb)
  // clang-format on
}

}  // namespace Vantorel::Museum
