/*
 * Finds out which asset packs the completed tasks of a save had opened the download screen for,
 * and opens that screen for a list of packs. The search goes from each task to its sequence, then
 * to the action calls in it, and reads the pack names from the query of the call's intent. The
 * result replaces the shared list in Progress.
 */
#include "museum/data/save/NeededPacks.h"

#include <fmt/ranges.h>

#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progress.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {

using namespace Zelbrook::Utils;
using namespace Zelbrook::Vtui;

namespace {

int GetOpenElementActionId() {
  for (const auto& [id, action] : RenoDatabase::Rows<ActionMetadata>()) {
    if (action.Name == "Open element") return id;
  }
  return -1;
}

void AddPackNames(const ActionCallDefinition& openCall, std::vector<std::string>& packs) {
  if (openCall.Arguments.size() < 2 || openCall.Arguments[0].StringValue != "AssetPackLoader") return;
  const std::string& intent = openCall.Arguments[1].StringValue;
  // For "intent:/AssetPack?packIDs=a, b" this parses "packIDs=a, b", and the loop adds "a" and
  // "b". Without a question mark, find returns npos, and npos + 1 is 0, so the whole text is
  // parsed.
  std::istringstream names(QueryString::Parse(intent.substr(intent.find('?') + 1))["packIDs"]);
  for (std::string name; std::getline(names, name, ',');) packs.emplace_back(Parsing::Trimmed(name));
}

// Looks only at the direct items of the task's sequence. A task or sequence that the content
// doesn't know adds nothing.
void CheckForAssetPack(TaskId taskId, int actionId, std::vector<std::string>& packs) {
  const auto* task = RenoDatabase::TaskDefinition(taskId);
  const auto* sequence = task ? RenoDatabase::SequenceDefinition(task->SequenceId) : nullptr;
  if (!sequence) return;
  for (const SequenceItemId& item : sequence->ChildSequenceItemIds) {
    if (item.Type != SequenceItemId::kActionCall) continue;
    const auto* call = RenoDatabase::ActionCallDefinition(item.Id);
    if (call && call->ActionId == actionId) AddPackNames(*call, packs);
  }
}

}  // namespace

void FillAssetPacksNeededFromSave(const SaveFile& save) {
  auto& packs = Engine::Shared<Progress>().AssetPacksNeeded;
  // Without this, packs of a save that was loaded earlier would stay in the list. A pack that
  // several tasks name is listed several times.
  packs.clear();
  const int actionId = GetOpenElementActionId();
  for (const TaskId taskId : save.CompletedTasks) CheckForAssetPack(taskId, actionId, packs);
}

Engine::Routine DownloadMissingPacks(std::vector<std::string> packs) {
  VtUserInterface* ui = VtUserInterface::Instance();
  const UiElementRef screen = ui ? ui->TryFindElement("AssetPackLoaderAutoUpdate") : nullptr;
  if (!screen) co_return;
  // The packs "a" and "b" give "?packIDs=a,b", the same form that AddPackNames reads. An empty
  // list leaves out the query.
  const std::string query = packs.empty() ? "" : fmt::format("?packIDs={}", fmt::join(packs, ","));
  const UiIntentRef intent = UiIntentFactory::Create("intent:/AssetPack" + query);
  const auto* awaited = intent ? intent->As<UiAwaitCloseIntent>() : nullptr;
  // Waits only if the screen has opened and its intent can be awaited; otherwise the routine ends
  // at once.
  if (ui->Open(screen, intent) && awaited) co_await awaited->Yield;
}

}  // namespace Vantorel::Museum
