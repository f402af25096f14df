#pragma once

#include "engine/scene/Shared.h"
#include "hidden-object/core/levels/LevelConfigVO.h"
#include "services/cloud/DocumentDatabase.h"

namespace Tools {

// Access to the designers' level database in the cloud, which the game itself doesn't read. A level is
// identified by its art set and the index of its scene. Requests continue after this object is destroyed, so
// callbacks should be wrapped in Guarded(). Any callback may be empty.
class LevelDocumentStore {
 public:
  using Level = HiddenObject::LevelConfigVO;
  using ArtSet = HiddenObject::ArtAssetVO;
  using OnUpdated = std::function<void(const Services::Outcome&)>;

  // The database stores a level as a document, which is a record with named fields. These functions change
  // fields of the document, and always call the callback. If the level is not in the database, the outcome is
  // an error.
  void saveHuntAlpha(const Level& level, int coinOpacity, OnUpdated onCoinOpacitySaved = nullptr);
  void saveSFX(const Level& level, OnUpdated onVisualEffectSaved = nullptr);
  void MarkForDeletion(const Level& level, const std::string& deletionNotes, OnUpdated onMarked = nullptr);

  // SaveLevel and SaveArtSet add a record only if it doesn't exist yet. If the database can't be read, they
  // log the error, and SaveArtSet doesn't call its callback.
  void SaveLevel(const Level& level);
  void SaveArtSet(const ArtSet& artset, std::function<void(bool hasExistedBefore)> onFinished = nullptr);

  // If the database can't be read, GetLevels and GetArtSets log the error and don't call the callback.
  void GetLevels(std::function<void(const std::vector<Level>&)> onDbLevelsReceived);
  void GetArtSets(std::function<void(const std::vector<ArtSet>&)> onArtsetRetrieved);
  // Sends the same query as GetArtSets, but ignores the answer.
  void GetArtSets2();

 private:
  void Update(const Level& level, Engine::Json fields, std::string logLineOnSuccess, OnUpdated onUpdated);

  Services::DocumentDatabase& database_ = Engine::Shared<Services::DocumentDatabase>();
};

}  // namespace Tools
