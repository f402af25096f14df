#include "hidden-object/level/panels/widgets/LevelCompleteHeader.h"

#include "engine/base/Random.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/level/rules/PlayContext.h"

namespace HiddenObject {
namespace {

std::string RandomPraise() {
  const std::array praises{Localisation::translate("Well Done!"), Localisation::translate("Great Job!"),
                           Localisation::translate("Nice Work!"), Localisation::translate("You Win!")};
  return Engine::Shared<Engine::Random>().Pick(praises);
}

}  // namespace

void LevelCompleteHeader::RenderState(LevelStatus levelStatus, const PlayContext& playedLevel) {
  constexpr LevelStatus kAllFoundButTooFewPoints = LevelStatus::IN_PROGRESS;
  switch (levelStatus) {
    case LevelStatus::LEVEL_COMPLETE:
      SetGreen();
      return headingTxt->SetText(playedLevel.ResultPanelTitle());
    case kAllFoundButTooFewPoints:
      headerFill->hue = yellow;
      return headingTxt->SetText(RandomPraise());
    case LevelStatus::GAME_OVER:
      headerFill->hue = red;
      return headingTxt->SetText(Localisation::translate("Game Over"));
  }
}

}  // namespace HiddenObject
