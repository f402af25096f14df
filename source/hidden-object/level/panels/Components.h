#pragma once

namespace HiddenObject {

void RegisterLevelPanelComponents();

}  // namespace HiddenObject
