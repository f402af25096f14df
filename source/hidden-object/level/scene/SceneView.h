#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/RawImage.h"
#include "hidden-object/level/rules/Flip.h"

namespace HiddenObject {

// The picture of a level, layer by layer. Scene coordinates are pixels of that picture from its top left, y downward.
class SceneView : public Engine::Widget {
 public:
  // Its children are the layers, back to front: scenery, items and the foreground, each a RawImage.
  Engine::Ref<Engine::RawImage> background;
  // As large as the background and zoomed with it, in front of all layers: for coins, weather and boosters.
  Engine::Ref<Engine::RectNode> effects;
  // As large as the play area and cut off at its edges, but not zoomed: for the dark of night and flashlight.
  Engine::Ref<Engine::RectNode> overlay;
  FIELDS(background, effects, overlay)

  Engine::Event<Flip> onFlipped;

  Engine::Vec2 SceneSize() const;
  // The part of the scene that is in view without panning, on any screen.
  Engine::Rect SafeArea() const;
  std::vector<Engine::Ref<Engine::RawImage>> Layers() const;

  // Puts a child of the background or of the effects there. Its pivot is its middle.
  static void Place(Engine::RectNode& node, const Engine::Rect& inScene);
  // Where any node lies, whoever its parent is.
  Engine::Rect RectInScene(const Engine::RectNode& node) const;
  Engine::Vec2 ToScreen(Engine::Vec2 inScene) const;
  Engine::Vec2 ToScene(Engine::Vec2 onScreen) const;

  // Dark but for a light that follows the finger; it lasts until its node is destroyed.
  Engine::RectNode& AddLightMask();
  // That of the NIGHT mode, or none.
  Engine::RectNode* NightMask() const;
};

}  // namespace HiddenObject
