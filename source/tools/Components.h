#pragma once

namespace Tools {

void RegisterDeveloperToolComponents();

}  // namespace Tools
