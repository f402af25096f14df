/*
 * Seeds the simulated level database from the levels in AssetsManager, once a query has answered
 * that it holds none.
 */
#include "tools/level-tuning/LocalLevelDatabase.h"

#include "hidden-object/core/levels/AssetsManager.h"
#include "services/local/SimulatedStorage.h"
#include "tools/level-tuning/LevelDocumentStore.h"

namespace Tools {

namespace {

void FillLocalLevelDatabase() {
  std::map<std::string, std::set<int>> scenesByArtSet;
  for (const auto& level : HiddenObject::AssetsManager::Instance().levels) {
    // insert() reports false for a scene index already seen in this art set, so a repeated scene
    // is saved once and the size of the set is the number of distinct scenes.
    if (scenesByArtSet[level.artset].insert(level.sceneIDX).second) LevelDocumentStore().SaveLevel(level);
  }
  for (const auto& [name, scenes] : scenesByArtSet)
    LevelDocumentStore().SaveArtSet({name, static_cast<int>(scenes.size())});
}

}  // namespace

void FillEmptyLocalLevelDatabase() {
  if (!dynamic_cast<Services::SimulatedDocumentDatabase*>(&Engine::Shared<Services::DocumentDatabase>()))
    return;
  LevelDocumentStore().GetLevels([](const auto& stored) {
    if (stored.empty()) FillLocalLevelDatabase();
  });
}

}  // namespace Tools
