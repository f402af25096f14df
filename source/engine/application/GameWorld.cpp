/*
 * Builds a world that already contains the engine's systems, by adding them one after another in
 * the constructor.
 */
#include "engine/application/GameWorld.h"

#include "engine/audio/Audio.h"
#include "engine/canvas/Canvases.h"
#include "engine/files/Http.h"
#include "engine/files/Preferences.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/routines/Background.h"
#include "engine/space/Space.h"
#include "engine/space/Triggers.h"

namespace Engine {

GameWorld::GameWorld() {
  AddSystem<Background>();
  AddSystem<Http>();
  AddSystem<Preferences>();
  AddSystem<Audio>();
  AddSystem<Navigation>();
  AddSystem<Space>();
  AddSystem<Triggers>();
  AddSystem<Canvases>();
  // Unlike the other systems, this one is given the world itself, whose base class is already
  // constructed here.
  AddSystem<Input>(*this);
}

}  // namespace Engine
