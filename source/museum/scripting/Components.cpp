#include "museum/scripting/Components.h"

#include "engine/scene/Template.h"
#include "museum/assets/sound/AudioCrossfader.h"
#include "museum/assets/sound/SoundEffectBank.h"
#include "museum/scripting/ScriptedStory.h"
#include "museum/scripting/chatter/ChatterChecker.h"
#include "museum/scripting/furniture/FurnitureChangeManager.h"
#include "museum/scripting/intents/LaunchIntents.h"
#include "museum/scripting/scopes/Scopes.h"
#include "museum/world/camera/SimpleCameraMovement.h"
#include "museum/world/characters/WorldCharacterManager.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "ui/UiIntentFactory.h"

namespace Vantorel::Museum {

namespace {

// Sets the methods that scripts can call, and the arguments ("intents") that they can pass to a screen when
// they open it.
void RegisterScriptMethodsAndIntents() {
  Zelbrook::Vtui::UiIntentFactory::Register<AssetPackIntent, DayEndIntent, FullscreenImage, NameEntryIntent,
                                            PlayVideo, TextTransitionIntent, TutorialIntent, UiNewspaper>();
  SequenceExecutor::Scopes = AllScriptMethodGroups();
}

}  // namespace

void RegisterScriptingComponents() {
  // One component per line, so that two branches that add components cause no merge conflict.
  // clang-format off
  REGISTER_COMPONENTS(
      ChatterChecker,
      FurnitureChangeManager,
      ScriptedStory,
      SequenceExecutor)
  // clang-format on
  RegisterScriptMethodsAndIntents();
}

}  // namespace Vantorel::Museum
