#pragma once

#include "engine/scene/Component.h"

namespace Zelbrook::Vtui {

class UiElementInstance;

inline namespace Definitions {

// Gives a control an id, by which other code finds it with UiElementInstance::TryGetComponent. The default id
// is the name of the control's node.
class UiComponentId : public Engine::Component {
 public:
  Engine::Ref<UiElementInstance> ElementInstance;  // by default the nearest one on the node or its parents
  std::string Id;
  FIELDS(ElementInstance, Id)

 private:
  void OnCreate() override;
  void OnStart() override;
  void Register();

  bool registered_ = false;
};

}  // namespace Definitions
}  // namespace Zelbrook::Vtui
