#include "museum/scripting/intents/LaunchIntents.h"

namespace Vantorel::Museum {

using namespace Zelbrook::Utils;

void AssetPackIntent::Setup(const QueryArguments& arguments) {
  UiAwaitCloseIntent::Setup(arguments);
  if (!arguments.contains("packIDs")) return;
  std::istringstream names(Text(arguments, "packIDs") + ",");
  for (std::string name; std::getline(names, name, ',');) PackIDs.emplace_back(Parsing::Trimmed(name));
}

void LoadingUpdateIntent::Setup(const QueryArguments& arguments) {
  StatusText = Text(arguments, "statusText");
  ProgressPercent = Value<float>(arguments, "progress");
}

}  // namespace Vantorel::Museum
