#pragma once

#include "museum/scripting/methods/ScriptableMethodScope.h"

// All that a script can do. Each scope is a table at the end of the file of its name, below its methods.
namespace Vantorel::Museum {

const ScriptableMethodScope& CharacterScope();
const ScriptableMethodScope& ObjectScope();
const ScriptableMethodScope& ObjectGroupScope();
const ScriptableMethodScope& UiScope();
const ScriptableMethodScope& CameraScope();
const ScriptableMethodScope& CoreScope();
const ScriptableMethodScope& AudioScope();

inline ScopeList AllScopes() {
  static const std::array scopes{&CharacterScope(), &ObjectScope(), &ObjectGroupScope(), &UiScope(),
                                 &CameraScope(),    &CoreScope(),   &AudioScope()};
  return scopes;
}

}  // namespace Vantorel::Museum
