#pragma once

#include "engine/audio/SoundClip.h"

// Creates a sound file of this length and loads it.
Engine::SoundRef MakeInaudibleSound(double seconds, uint32_t samplesPerSecond = 44100);
