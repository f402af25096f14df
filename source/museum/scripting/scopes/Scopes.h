#pragma once

#include "museum/scripting/methods/ScriptableMethodScope.h"

// All groups of script methods (scopes). The table with the methods of a scope is at the end of the file that
// has its name.
namespace Vantorel::Museum {

const ScriptableMethodScope& CharacterScope();
const ScriptableMethodScope& ObjectScope();
const ScriptableMethodScope& ObjectGroupScope();
const ScriptableMethodScope& UiScope();
const ScriptableMethodScope& CameraScope();
const ScriptableMethodScope& CoreScope();
const ScriptableMethodScope& AudioScope();

inline ScriptMethodGroups AllScriptMethodGroups() {
  static const std::array methodGroups{
      &CharacterScope(), &ObjectScope(), &ObjectGroupScope(), &UiScope(),
      &CameraScope(),    &CoreScope(),   &AudioScope(),
  };
  return methodGroups;
}

}  // namespace Vantorel::Museum
