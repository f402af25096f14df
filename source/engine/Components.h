#pragma once

namespace Engine {

// Registers the engine's components, so that templates (scene objects written as JSON) can contain them.
void RegisterEngineComponents();

}  // namespace Engine
