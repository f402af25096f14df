#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Shared.h"
#include "museum/data/content/WorldRecords.h"

namespace Vantorel::Museum {

// Lets tools find the node of an object whose designs are defined in a template.
class ObjectGroupInstance : public Engine::Component {
 public:
  Museum::ObjectId ObjectId;
  std::vector<PlacementDefinition> Placements;
  FIELDS(ObjectId, Placements)

  using ById = std::map<Museum::ObjectId, Engine::Ref<ObjectGroupInstance>>;
  static ById& Groups() { return Engine::Shared<ById>(); }

 private:
  void OnCreate() override { Groups()[ObjectId] = this; }
  void OnDestroy() override { Groups().erase(ObjectId); }
};

}  // namespace Vantorel::Museum
