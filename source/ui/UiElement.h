#pragma once

#include "engine/audio/SoundClip.h"
#include "engine/scene/Template.h"
#include "ui/PlayerActivityStack.h"
#include "ui/UiAnimation.h"
#include "ui/UiLayer.h"

namespace Zelbrook::Vtui::inline Definitions {

struct UiAnimationSet {
  UiAnimationRef Show, Hide;
  FIELDS(Show, Hide)
};

// The definition of one screen. Its name is also the address by which code and scripts open it.
struct UiElement {
  std::string Name;
  const std::string& Address() const { return Name; }

  // The template of the panel. Its root needs a component that derives from UiElementInstance.
  std::shared_ptr<const Engine::Template> PanelPrefab;

  UiLayerRef Layer;
  bool CustomSort = false;  // whether CustomSortAdjustment is added to the layer's sorting order
  int CustomSortAdjustment = 0;

  bool NeedsCover = true;           // shows a cover behind the panel, which dims and blocks everything below
  bool RemoveDistractions = false;  // hides the museum's button bars (distractions) while this screen is open
  // True for a button bar. It is hidden while other things need the space or the player's attention.
  bool IsUiDistraction = false;
  // True for a button bar that is hidden during the story, but not by other screens.
  bool StaysBesideScreens = false;
  bool Dismissible = false;  // this is a popup, which the back key closes
  // The kind of activity that is on the PlayerActivityStack while the screen is open. Used only if
  // Dismissible or NeedsCover is true.
  PlayerActivity Turn = PlayerActivity::Screen;

  // The sounds are played by the callback of VtUserInterface::SetSoundEffectCallback.
  bool HasSoundEffects = true;
  Engine::SoundRef SoundOnShow, SoundOnHide;

  bool Interactable = true;
  // If true, the screen can be open only once. Opening it again only passes new arguments to it. When the
  // screen closes, its visible object (the panel) is kept for the next time, unless DestroyableSingleton is
  // true.
  bool Singleton = false;
  // If true, the panel of a Singleton screen is destroyed when it closes, and not kept.
  bool DestroyableSingleton = false;

  bool OverrideAnimations = false;  // uses Animations instead of the default ones, as far as they are set
  UiAnimationSet Animations;

  // The arguments that this screen gets if a script opens it without any. They are written as a text for
  // UiIntentFactory::Create.
  std::string DefaultIntent;

  FIELDS(PanelPrefab, Layer, CustomSort, CustomSortAdjustment, NeedsCover, RemoveDistractions,
         IsUiDistraction, StaysBesideScreens, Dismissible, Turn, HasSoundEffects, SoundOnShow, SoundOnHide,
         Interactable, Singleton, DestroyableSingleton, OverrideAnimations, Animations, DefaultIntent)
};

}  // namespace Zelbrook::Vtui::inline Definitions
