/*
 * Reads the museum's content from JSON and looks for ids that refer to no record. FromText parses
 * the text and logs what FindReferencesToMissingRecords returns, which in turn comes from a
 * temporary ReferenceCheck. That class first collects the known ids of each list and then compares
 * the references with them. Only the container itself is searched, so an id that exists just in
 * another container is reported as well.
 */
#include "museum/data/content/RenoJsonContainer.h"

#include <unordered_set>

namespace Vantorel::Museum {
namespace {

// All ids in one list of the museum's content, such as the list of tasks.
template <class Id>
struct IdList {
  // `id` is a pointer to the member that holds the record's id, so that one constructor serves all
  // record types.
  template <class R>
  IdList(const char* list, const std::vector<R>& records, Id R::* id) : list(list) {
    for (const R& record : records) known.insert(record.*id);
  }

  // Not copied, so it must outlive the list. The names below are string literals.
  const char* list;
  std::unordered_set<Id> known;
};

// Checks whether the ids in the container's records refer to existing records.
class ReferenceCheck {
 public:
  // The id lists are members with initializers, so they are complete before the checks in the body
  // run.
  explicit ReferenceCheck(const RenoJsonContainer& content) : content_(content) {
    CheckModels();
    CheckObjects();
    CheckTasks();
    CheckSequences();
  }

  // In the order of the checks: models, objects and their groups, tasks and their groups, then
  // sequences, action calls and chatter.
  std::vector<std::string> mistakes;

 private:
  void CheckModels() {
    for (const auto& model : content_.Models) {
      CheckReference(assets_, model.TextureAssetId, "Model", model.ModelId, "TextureAssetId");
      CheckReference(assets_, model.MeshAssetId, "Model", model.ModelId, "MeshAssetId");
    }
  }

  void CheckObjects() {
    for (const auto& object : content_.Objects) {
      for (const auto& design : object.Placements)
        CheckReference(models_, design.ModelId, "Object", object.ObjectId, "Placements.ModelId");
    }
    for (const auto& group : content_.ObjectGroups) {
      for (const ObjectId id : group.ObjectIds)
        CheckReference(objects_, id, "Object group", group.ObjectGroupId, "ObjectIds");
    }
  }

  void CheckTasks() {
    for (const auto& task : content_.Tasks) {
      CheckReference(sequences_, task.SequenceId, "Task", task.TaskId, "SequenceId");
      CheckReference(taskGroups_, task.TaskGroupId, "Task", task.TaskId, "TaskGroupId");
      for (const TaskId id : task.ChildTaskIds)
        CheckReference(tasks_, id, "Task", task.TaskId, "ChildTaskIds");
    }
    for (const auto& group : content_.TaskGroups) {
      for (const TaskId id : group.TaskIds)
        CheckReference(tasks_, id, "Task group", group.TaskGroupId, "TaskIds");
    }
    for (const auto& group : content_.RewardTaskGroups) {
      for (const int id : group.TaskGroups)
        CheckReference(taskGroups_, id, "Reward task group", group.RewardTaskGroupId, "TaskGroups");
    }
  }

  void CheckSequences() {
    for (const auto& sequence : story_.Sequences) {
      for (const auto& item : sequence.ChildSequenceItemIds) {
        // Items of a type that ItemIdsOf doesn't know are skipped, not reported.
        if (const IdList<int>* items = ItemIdsOf(item.Type))
          CheckReference(*items, item.Id, "Sequence", sequence.SequenceItemId, "ChildSequenceItemIds");
      }
    }
    for (const auto& call : story_.ActionCalls)
      CheckReference(actions_, call.ActionId, "Action call", call.SequenceItemId, "ActionId");
    for (const auto& chatter : content_.ChatterDefinitions)
      CheckReference(sequences_, chatter.SequenceId, "Chatter", chatter.ChatterId, "SequenceId");
  }

  // The type decides which list counts: an action call with the id 7 is missing even if there is a
  // dialogue slide 7.
  const IdList<int>* ItemIdsOf(const std::string& type) const {
    if (type == SequenceItemId::kActionCall) return &calls_;
    if (type == SequenceItemId::kDialogueSlide) return &slides_;
    return type == SequenceItemId::kChatterDialogue ? &lines_ : nullptr;
  }

  // The list and the id must have the same Id type, otherwise the call doesn't compile.
  template <class Id>
  void CheckReference(const IdList<Id>& target, Id id, const char* recordType, auto recordId,
                      const char* field) {
    // Zero and negative ids mean that nothing is referred to. If task 5 names sequence 12 and
    // there is none, the line is "Task 5: SequenceId: there is no 12 in Sequences".
    if (id <= Id(0) || target.known.contains(id)) return;
    mistakes.push_back(
        fmt::format("{} {}: {}: there is no {} in {}", recordType, recordId, field, id, target.list));
  }

  // Members are initialized in the order of declaration, so content_ and story_ must stay above
  // the lists that read them.
  const RenoJsonContainer& content_;
  const SequenceDataContainer& story_ = content_.SequenceData;
  const IdList<int> actions_{"ActionsMetadata", content_.ActionsMetadata, &ActionMetadata::ActionId};
  const IdList<AssetId> assets_{"Assets", content_.Assets, &AssetDefinition::AssetId};
  const IdList<ModelId> models_{"Models", content_.Models, &ModelDefinition::ModelId};
  const IdList<ObjectId> objects_{"Objects", content_.Objects, &ObjectDefinition::ObjectId};
  const IdList<TaskId> tasks_{"Tasks", content_.Tasks, &TaskDefinition::TaskId};
  const IdList<int> taskGroups_{"TaskGroups", content_.TaskGroups, &TaskGroupDefinition::TaskGroupId};
  // The SequenceId of a task or chatter is compared with the SequenceItemId of the sequences.
  const IdList<SequenceId> sequences_{"Sequences", story_.Sequences, &SequenceDefinition::SequenceItemId};
  const IdList<int> calls_{"ActionCalls", story_.ActionCalls, &ActionCallDefinition::SequenceItemId};
  const IdList<int> slides_{"DialogueSlides", story_.DialogueSlides,
                            &DialogueSlideDefinition::SequenceItemId};
  const IdList<int> lines_{"ChatterDialogue", story_.ChatterDialogue,
                           &ChatterDialogueDefinition::SequenceItemId};
};

}  // namespace

// Missing records only cause warnings. The content is returned with those references unchanged, so
// code that follows them must expect a failed lookup.
RenoJsonContainer RenoJsonContainer::FromText(const std::string& json, const std::string& source) {
  RenoJsonContainer content;
  Engine::FromJsonText(json, content, source);
  for (const std::string& mistake : content.FindReferencesToMissingRecords())
    Engine::ReportWarning("{}: {}", source, mistake);
  return content;
}

std::vector<std::string> RenoJsonContainer::FindReferencesToMissingRecords() const {
  return ReferenceCheck(*this).mistakes;
}

}  // namespace Vantorel::Museum
