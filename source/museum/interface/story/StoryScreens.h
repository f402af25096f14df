#pragma once

namespace Vantorel::Museum {

// The screens that tell the story, and those in which furniture is chosen.
void RegisterStoryScreenComponents();

}  // namespace Vantorel::Museum
