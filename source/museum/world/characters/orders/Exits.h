#pragma once

#include "museum/world/characters/CharacterInstance.h"

// How somebody leaves a scene that has no need of her, and comes home afterwards.
namespace Vantorel::Museum::Exits {

// She goes to one exit after the other and is hidden as soon as she is out of the picture. Without exits she
// is gone at once.
void StepOut(CharacterInstance& character, const std::vector<Engine::Vec3>& exits);
// She comes from where she got to, or from the entrance if she would appear in the picture, after so many
// seconds.
void StepIn(CharacterInstance& character, Engine::Vec3 entrance, float wait);

}  // namespace Vantorel::Museum::Exits
