#pragma once

namespace Engine {

// Makes the engine's own components known to templates.
void RegisterEngineComponents();

}  // namespace Engine
