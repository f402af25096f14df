#pragma once

#include "engine/audio/SoundClip.h"
#include "engine/scene/Template.h"
#include "ui/Turns.h"
#include "ui/UiAnimation.h"
#include "ui/UiLayer.h"

namespace Zelbrook::Vtui::inline Definitions {

struct UiAnimationSet {
  UiAnimationRef Show, Hide;
  FIELDS(Show, Hide)
};

// How one screen is shown. Its name is its address.
struct UiElement {
  std::string Name;
  const std::string& Address() const { return Name; }

  // Its root has a component that derives from UiElementInstance.
  std::shared_ptr<const Engine::Template> PanelPrefab;

  UiLayerRef Layer;
  bool CustomSort = false;  // adds the adjustment to the layer's order
  int CustomSortAdjustment = 0;

  bool NeedsCover = true;           // dims and blocks what lies behind
  bool RemoveDistractions = false;  // distractions give way while it is open
  bool IsUiDistraction = false;
  bool StaysBesideScreens = false;  // a distraction that gives way to the story alone
  bool Dismissible = false;         // a popup: the back key closes it
  // As whom it has the player while it is open, if it is a popup or has a cover.
  Asker Turn = Asker::Screen;

  // Handed to the root's sound callback.
  bool HasSoundEffects = true;
  Engine::SoundRef SoundOnShow, SoundOnHide;

  bool Interactable = true;
  bool Singleton = false;             // has one panel, kept for the next time,
  bool DestroyableSingleton = false;  // or not kept

  bool OverrideAnimations = false;  // uses its own, where it has one
  UiAnimationSet Animations;

  // What it gets when it is opened by text with a blank intent.
  std::string DefaultIntent;

  FIELDS(PanelPrefab, Layer, CustomSort, CustomSortAdjustment, NeedsCover, RemoveDistractions,
         IsUiDistraction, StaysBesideScreens, Dismissible, Turn, HasSoundEffects, SoundOnShow, SoundOnHide,
         Interactable, Singleton, DestroyableSingleton, OverrideAnimations, Animations, DefaultIntent)
};

}  // namespace Zelbrook::Vtui::inline Definitions
