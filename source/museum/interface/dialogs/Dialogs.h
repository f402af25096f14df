#pragma once

namespace Vantorel::Museum {

void RegisterDialogComponents();

}  // namespace Vantorel::Museum
