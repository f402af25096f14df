#pragma once

namespace Vantorel::Museum {

// The hub's pages for quests and challenges.
void RegisterQuestPageComponents();

}  // namespace Vantorel::Museum
