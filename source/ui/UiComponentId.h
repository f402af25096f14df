#pragma once

#include "engine/scene/Component.h"

namespace Zelbrook::Vtui {

class UiElementInstance;

inline namespace Definitions {

// Names a control within its screen, so that others find it with UiElementInstance::TryGetComponent. Without
// an id it goes by its object's name.
class UiComponentId : public Engine::Component {
 public:
  Engine::Ref<UiElementInstance> ElementInstance;  // by default the nearest one above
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
