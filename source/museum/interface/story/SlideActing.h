#pragma once

#include "museum/data/content/SequenceRecords.h"

namespace Vantorel::Museum {

class WorldCharacterManager;

// Has the figures in the museum turn to each other, and the speaker talk.
void ActOut(const DialogueSlideDefinition& slide, WorldCharacterManager& characters);

}  // namespace Vantorel::Museum
