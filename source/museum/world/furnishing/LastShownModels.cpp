/*
 * Finds the model for a design, using a map in RenoDatabase from object ids to model ids when the
 * design has none of its own. The map must be filled before such a design is looked up, either by
 * RememberShownModel or from the string that Progression keeps for the object.
 */
#include "museum/world/furnishing/LastShownModels.h"

#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

namespace {

// Existing saves contain this prefix. If it changes, their kept models are no longer found.
std::string SaveKey(ObjectId objectId) {
  return "kept_model_" + fmt::to_string(objectId);
}

std::optional<ModelId> LastShownModel(ObjectId objectId) {
  const auto& models = RenoDatabase::ObjectLastLoadedModels();
  const auto last = models.find(objectId);
  return last == models.end() ? std::nullopt : std::optional(last->second);
}

}  // namespace

// A null design, or one whose model is unknown, counts as not kept.
bool LastShownModels::IsLastShownModelKept(const PlacementDefinition* newDesign) {
  const ModelDefinition* model = newDesign ? RenoDatabase::ModelDefinition(newDesign->ModelId) : nullptr;
  return model && model->Type == "keep";
}

const ModelDefinition* LastShownModels::FindModelToShow(ObjectId objectId,
                                                        const PlacementDefinition& design) {
  if (!IsLastShownModelKept(&design)) return RenoDatabase::ModelDefinition(design.ModelId);
  const auto last = LastShownModel(objectId);
  if (!last) return nullptr;
  return RenoDatabase::ModelDefinition(
      *last, "Happened when attempting to load the 'keep' model on the attached placement (see data)",
      design);
}

// Pass the model that is really visible, not one of the type "keep", because FindModelToShow
// doesn't resolve the remembered id a second time.
void LastShownModels::RememberShownModel(ObjectId objectId, const ModelDefinition& shownModel) {
  RenoDatabase::ObjectLastLoadedModels()[objectId] = shownModel.ModelId;
}

void LastShownModels::SaveLastShownModel(ObjectId objectId) {
  if (const auto last = LastShownModel(objectId))
    Progression::PersistString(SaveKey(objectId), fmt::to_string(*last));
}

// If the text is missing, isn't a number or names an unknown model, the model remembered so far
// stays.
void LastShownModels::RestoreLastShownModelFromSave(ObjectId objectId) {
  const std::string* text = Progression::TryGetPersistedString(SaveKey(objectId));
  const auto modelId = text ? Zelbrook::Utils::Parsing::TryParse<int>(*text) : std::nullopt;
  if (const auto* model = modelId ? RenoDatabase::ModelDefinition(ModelId(*modelId)) : nullptr)
    RememberShownModel(objectId, *model);
}

}  // namespace Vantorel::Museum
