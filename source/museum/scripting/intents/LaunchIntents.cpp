/*
 * Fills the intents for asset packs and loading progress from the text arguments of a screen.
 */
#include "museum/scripting/intents/LaunchIntents.h"

namespace Vantorel::Museum {

using namespace Zelbrook::Utils;

void AssetPackIntent::Setup(const QueryArguments& screenArguments) {
  UiAwaitCloseIntent::Setup(screenArguments);
  if (!screenArguments.contains("packIDs")) return;
  // The added comma also ends the last name. The text "a, b" gives "a" and "b", and an empty text
  // gives one empty name.
  std::istringstream names(Text(screenArguments, "packIDs") + ",");
  for (std::string name; std::getline(names, name, ',');) PackIDs.emplace_back(Parsing::Trimmed(name));
}

void LoadingUpdateIntent::Setup(const QueryArguments& screenArguments) {
  StatusText = Text(screenArguments, "statusText");
  ProgressPercent = Value<float>(screenArguments, "progress");
}

}  // namespace Vantorel::Museum
