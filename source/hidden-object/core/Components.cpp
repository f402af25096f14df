#include "hidden-object/core/Components.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Template.h"
#include "hidden-object/core/analytics/InfluenceMobile.h"
#include "hidden-object/core/device/UpdatePanel.h"
#include "hidden-object/core/device/Updater.h"
#include "hidden-object/core/text/LangSelect.h"
#include "hidden-object/core/text/Translator.h"

namespace HiddenObject {

using services::UpdatePanel;
using services::Updater;

// The function has one component per line, so that parallel additions don't cause merge conflicts.
void RegisterCoreComponents() {
  // clang-format off
  REGISTER_COMPONENTS(
      InfluenceMobile,
      LangFlag,
      LangSelect,
      Translator,
      UpdatePanel,
      Updater)
  // clang-format on
}

}  // namespace HiddenObject
