/*
 * Reads and writes the collections of levels and art sets in a document database. Changes to a
 * level first look up its document by art set and scene index, because the update needs the
 * document's id. Update changes only levels that exist, while SaveLevel and SaveArtSet add only
 * what the lookup didn't find. The work continues in callbacks once the database answers.
 */
#include "tools/level-tuning/LevelDocumentStore.h"

#include "engine/base/Report.h"

namespace Tools {

using namespace Engine;
using Services::DocumentDatabase;
using Services::Outcome;

namespace {

using Found = Services::Result<std::vector<Services::Document>>;

constexpr char kLevels[] = "levels", kArtSets[] = "artsets";

// The art set and the scene index together identify a level, and SaveLevel relies on this pair to
// detect duplicates.
Json MakeLevelQuery(const LevelDocumentStore::Level& level) {
  return {{"artset", level.artset}, {"sceneIDX", level.sceneIDX}};
}

// Unknown fields are ignored, because other programs write documents with more fields to the same
// collections.
template <class Record>
std::vector<Record> ReadRecords(const Found& found) {
  // Gets one record per document, in the order of the result.
  std::vector<Record> records;
  for (const Services::Document& document : found.value)
    JsonReader(document.id).Read(document.fields, records.emplace_back());
  return records;
}

// Both texts are kept as plain pointers until the database answers, so they must outlive this
// call. The callers here pass constants and literals.
void Add(DocumentDatabase& database, const char* collection, const Json& fields,
         const char* logLineOnSuccess) {
  database.Add(collection, fields)->Then([=](const Outcome& added) {
    if (!added.Succeeded()) return ReportError("Could not add to {}: {}", collection, added.error);
    ReportInformation("{}", logLineOnSuccess);
  });
}

}  // namespace

// An opacity of 40 writes 40 to huntAlpha and logs "Alpha adjusted to: 40".
void LevelDocumentStore::saveHuntAlpha(const Level& level, int coinOpacity, OnUpdated onCoinOpacitySaved) {
  Update(level, {{"huntAlpha", coinOpacity}}, fmt::format("Alpha adjusted to: {}", coinOpacity),
         std::move(onCoinOpacitySaved));
}

void LevelDocumentStore::saveSFX(const Level& level, OnUpdated onVisualEffectSaved) {
  // The empty text suppresses the log line on success. Failures are still logged.
  Update(level, {{"sfx", level.sfx}, {"sfxOption", level.sfxOption}}, "", std::move(onVisualEffectSaved));
}

void LevelDocumentStore::MarkForDeletion(const Level& level, const std::string& deletionNotes,
                                         OnUpdated onMarked) {
  // The designers' web tool reads this key, not the flag that LevelConfigVO has.
  Update(level, {{"markLevelForDeletion", true}, {"deletionNotes", deletionNotes}}, "Marked for deletion",
         std::move(onMarked));
}

void LevelDocumentStore::Update(const Level& level, Json fields, std::string logLineOnSuccess,
                                OnUpdated onUpdated) {
  // Each path below ends here, so the caller gets an answer whether the query fails, the level is
  // missing or the update finishes.
  const auto finish = [=](const Outcome& outcome) {
    if (!outcome.Succeeded()) {
      ReportWarning("Level {} | {} was not updated: {}", level.artset, level.sceneIDX, outcome.error);
    } else if (!logLineOnSuccess.empty()) {
      ReportInformation("{}", logLineOnSuccess);
    }
    if (onUpdated) onUpdated(outcome);
  };
  // The lambda copies level and fields, since the caller's objects may be gone when the answer
  // comes. It refers to the database directly and not through this store, which callers create as
  // a temporary object.
  database_.Query(kLevels, MakeLevelQuery(level))->Then([=, &database = database_](const Found& found) {
    if (!found.Succeeded()) return finish(found);
    if (found.value.empty()) return finish({"not in the store"});
    // If several documents match, only the first is updated.
    database.Update(kLevels, found.value.front().id, fields)->Then(finish);
  });
}

void LevelDocumentStore::SaveLevel(const Level& level) {
  database_.Query(kLevels, MakeLevelQuery(level))->Then([=, &database = database_](const Found& found) {
    if (!found.Succeeded()) return ReportError("Could not look for the level: {}", found.error);
    if (!found.value.empty())
      return ReportInformation("Level artset {} | {} Already exists", level.artset, level.sceneIDX);
    ReportInformation("Saving artset {} | {} To database", level.artset, level.sceneIDX);
    Json fields = ToJson(level);
    // Stores the mode as the number behind the enum, whatever ToJson wrote under this key.
    fields["playMode"] = static_cast<int>(level.playMode);
    Add(database, kLevels, fields, "Added data to the document in the users collection.");
  });
}

void LevelDocumentStore::SaveArtSet(const ArtSet& artset,
                                    std::function<void(bool hasExistedBefore)> onFinished) {
  ReportInformation("Saving artset {} To database", artset.name);
  database_.Query(kArtSets, {{"name", artset.name}})->Then([=, &database = database_](const Found& found) {
    if (!found.Succeeded()) return ReportError("Could not look for the art set: {}", found.error);
    const bool hasExistedBefore = !found.value.empty();
    if (hasExistedBefore) {
      ReportInformation("Artset artset.name {} Already exists", artset.name);
    } else {
      ReportInformation("Saving {} To database", artset.name);
      Add(database, kArtSets, ToJson(artset), "Art set saved");
    }
    // Add has only been started at this point, so false means that the name was new, not that the
    // art set is saved. After a failed query the callback isn't called.
    if (onFinished) onFinished(hasExistedBefore);
  });
}

void LevelDocumentStore::GetLevels(std::function<void(const std::vector<Level>&)> onDbLevelsReceived) {
  // An empty object sets no condition, so the query asks for the whole collection.
  database_.Query(kLevels, Json::object())->Then([=](const Found& found) {
    if (!found.Succeeded()) return ReportError("Task result did not exist!");
    if (onDbLevelsReceived) onDbLevelsReceived(ReadRecords<Level>(found));
  });
}

void LevelDocumentStore::GetArtSets(std::function<void(const std::vector<ArtSet>&)> onArtsetRetrieved) {
  database_.Query(kArtSets, Json::object())->Then([=](const Found& found) {
    // A failure is only logged. The callback isn't called then, not even with an empty list.
    if (!found.Succeeded()) return ReportError("Could not get ArtSets {}", found.error);
    const auto artsets = ReadRecords<ArtSet>(found);
    for (const ArtSet& artset : artsets) ReportInformation("artSet{}", artset.name);
    if (onArtsetRetrieved) onArtsetRetrieved(artsets);
  });
}

void LevelDocumentStore::GetArtSets2() {
  database_.Query(kArtSets, Json::object());
}

}  // namespace Tools
