#include "museum/data/content/RenoJsonContainer.h"

#include <unordered_set>

namespace Vantorel::Museum {
namespace {

// All ids in one of the container's lists.
template <class Id>
struct Ids {
  template <class R>
  Ids(const char* list, const std::vector<R>& records, Id R::* id) : list(list) {
    for (const R& record : records) known.insert(record.*id);
  }

  const char* list;
  std::unordered_set<Id> known;
};

// Checks whether the ids in the container's records refer to existing records.
class ReferenceCheck {
 public:
  explicit ReferenceCheck(const RenoJsonContainer& content) : content_(content) {
    CheckWorld();
    CheckTasks();
    CheckSequences();
  }

  std::vector<std::string> mistakes;

 private:
  void CheckWorld() {
    for (const auto& model : content_.Models) {
      Expect(assets_, model.TextureAssetId, "Model", model.ModelId, "TextureAssetId");
      Expect(assets_, model.MeshAssetId, "Model", model.ModelId, "MeshAssetId");
    }
    for (const auto& object : content_.Objects) {
      for (const auto& look : object.Placements)
        Expect(models_, look.ModelId, "Object", object.ObjectId, "Placements.ModelId");
    }
    for (const auto& group : content_.ObjectGroups) {
      for (const ObjectId id : group.ObjectIds)
        Expect(objects_, id, "Object group", group.ObjectGroupId, "ObjectIds");
    }
  }

  void CheckTasks() {
    for (const auto& task : content_.Tasks) {
      Expect(sequences_, task.SequenceId, "Task", task.TaskId, "SequenceId");
      Expect(taskGroups_, task.TaskGroupId, "Task", task.TaskId, "TaskGroupId");
      for (const TaskId id : task.ChildTaskIds) Expect(tasks_, id, "Task", task.TaskId, "ChildTaskIds");
    }
    for (const auto& group : content_.TaskGroups) {
      for (const TaskId id : group.TaskIds) Expect(tasks_, id, "Task group", group.TaskGroupId, "TaskIds");
    }
    for (const auto& group : content_.RewardTaskGroups) {
      for (const int id : group.TaskGroups)
        Expect(taskGroups_, id, "Reward task group", group.RewardTaskGroupId, "TaskGroups");
    }
  }

  void CheckSequences() {
    for (const auto& sequence : story_.Sequences) {
      for (const auto& item : sequence.ChildSequenceItemIds) {
        if (const Ids<int>* items = ItemsOf(item.Type))
          Expect(*items, item.Id, "Sequence", sequence.SequenceItemId, "ChildSequenceItemIds");
      }
    }
    for (const auto& call : story_.ActionCalls)
      Expect(actions_, call.ActionId, "Action call", call.SequenceItemId, "ActionId");
    for (const auto& chatter : content_.ChatterDefinitions)
      Expect(sequences_, chatter.SequenceId, "Chatter", chatter.ChatterId, "SequenceId");
  }

  const Ids<int>* ItemsOf(const std::string& type) const {
    if (type == SequenceItemId::kActionCall) return &calls_;
    if (type == SequenceItemId::kDialogueSlide) return &slides_;
    return type == SequenceItemId::kChatterDialogue ? &lines_ : nullptr;
  }

  template <class Id>
  void Expect(const Ids<Id>& among, Id id, const char* kind, auto recordId, const char* field) {
    if (id <= Id(0) || among.known.contains(id)) return;
    mistakes.push_back(fmt::format("{} {}: {}: there is no {} in {}", kind, recordId, field, id, among.list));
  }

  const RenoJsonContainer& content_;
  const SequenceDataContainer& story_ = content_.SequenceData;
  const Ids<int> actions_{"ActionsMetadata", content_.ActionsMetadata, &ActionMetadata::ActionId};
  const Ids<AssetId> assets_{"Assets", content_.Assets, &AssetDefinition::AssetId};
  const Ids<ModelId> models_{"Models", content_.Models, &ModelDefinition::ModelId};
  const Ids<ObjectId> objects_{"Objects", content_.Objects, &ObjectDefinition::ObjectId};
  const Ids<TaskId> tasks_{"Tasks", content_.Tasks, &TaskDefinition::TaskId};
  const Ids<int> taskGroups_{"TaskGroups", content_.TaskGroups, &TaskGroupDefinition::TaskGroupId};
  const Ids<SequenceId> sequences_{"Sequences", story_.Sequences, &SequenceDefinition::SequenceItemId};
  const Ids<int> calls_{"ActionCalls", story_.ActionCalls, &ActionCallDefinition::SequenceItemId};
  const Ids<int> slides_{"DialogueSlides", story_.DialogueSlides, &DialogueSlideDefinition::SequenceItemId};
  const Ids<int> lines_{"ChatterDialogue", story_.ChatterDialogue,
                        &ChatterDialogueDefinition::SequenceItemId};
};

}  // namespace

RenoJsonContainer RenoJsonContainer::FromText(const std::string& json, const std::string& source) {
  RenoJsonContainer content;
  Engine::FromJsonText(json, content, source);
  for (const std::string& mistake : content.FindMistakes()) Engine::ReportWarning("{}: {}", source, mistake);
  return content;
}

std::vector<std::string> RenoJsonContainer::FindMistakes() const {
  return ReferenceCheck(*this).mistakes;
}

}  // namespace Vantorel::Museum
