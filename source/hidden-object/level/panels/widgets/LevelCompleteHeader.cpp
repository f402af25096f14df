/*
 * Turns the status of a finished level into the ribbon's text and hue. Heading() picks the text,
 * and RenderState() applies it together with the matching colour. Both treat any status other than
 * LEVEL_COMPLETE and GAME_OVER as the case in between, with random praise on yellow.
 */
#include "hidden-object/level/panels/widgets/LevelCompleteHeader.h"

#include "engine/base/Random.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/level/rules/PlayContext.h"

namespace HiddenObject {
namespace {

std::string RandomPraise() {
  // The texts are translated on each call, so the praise follows the language in use at that
  // moment.
  const std::array praises{Localisation::translate("Well Done!"), Localisation::translate("Great Job!"),
                           Localisation::translate("Nice Work!"), Localisation::translate("You Win!")};
  return Engine::Shared<Engine::Random>().Pick(praises);
}

std::string Heading(LevelStatus levelStatus, const PlayContext& playedLevel) {
  if (levelStatus == LevelStatus::LEVEL_COMPLETE) return playedLevel.ResultPanelTitle();
  if (levelStatus == LevelStatus::GAME_OVER) return Localisation::translate("Game Over");
  // The player has found all items, but needs more points to complete the level.
  return RandomPraise();
}

}  // namespace

void LevelCompleteHeader::RenderState(LevelStatus levelStatus, const PlayContext& playedLevel) {
  headingTxt->SetText(Heading(levelStatus, playedLevel));
  if (levelStatus == LevelStatus::LEVEL_COMPLETE) return SetGreen();
  headerFill->hue = levelStatus == LevelStatus::GAME_OVER ? red : yellow;
}

}  // namespace HiddenObject
