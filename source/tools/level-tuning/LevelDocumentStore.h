#pragma once

#include "engine/scene/Shared.h"
#include "hidden-object/core/levels/LevelConfigVO.h"
#include "services/cloud/DocumentDatabase.h"

namespace Tools {

// The designers' copy of the levels in the cloud, which the game itself never reads. A level is known by its
// art set and scene. What is under way outlives this object, so hand in Guarded callbacks; any may be empty.
class LevelDocumentStore {
 public:
  using Level = HiddenObject::LevelConfigVO;
  using ArtSet = HiddenObject::ArtAssetVO;
  using OnUpdated = std::function<void(const Services::Outcome&)>;

  // These change the level's first document and always answer; it is a failure when there is none.
  void saveHuntAlpha(const Level& level, int huntOpacity, OnUpdated onAdjusted = {});
  void saveSFX(const Level& level, OnUpdated onSfxSaved = {});
  void MarkForDeletion(const Level& level, const std::string& deletionNotes, OnUpdated onMarked = {});

  // These add only what is not there yet. They and the rest log a failed query, and then don't answer.
  void SaveLevel(const Level& level);
  void SaveArtSet(const ArtSet& artset, std::function<void(bool existed)> onArtSetSaved = {});

  void GetLevels(std::function<void(const std::vector<Level>&)> onDbLevelsReceived);
  void GetArtSets(std::function<void(const std::vector<ArtSet>&)> onArtsetRetrieved);
  void GetArtSets2();

 private:
  void Update(const Level& level, Engine::Json fields, std::string successLine, OnUpdated onUpdated);

  Services::DocumentDatabase& database_ = Engine::Shared<Services::DocumentDatabase>();
};

}  // namespace Tools
