#pragma once

namespace Tools {

void RegisterToolComponents();

}  // namespace Tools
