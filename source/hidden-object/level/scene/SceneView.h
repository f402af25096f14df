#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/RawImage.h"
#include "engine/scene/Template.h"
#include "hidden-object/core/levels/Flip.h"
#include "hidden-object/core/levels/LoadedScene.h"

namespace HiddenObject {

class SceneImgItem;
class SceneWall;
class SceneZoomView;

// The picture of a level, layer by layer. Scene coordinates are pixels of that picture from its top left, y
// downward.
class SceneView : public Engine::Widget {
 public:
  // Its children are the layers, back to front: scenery, items and the foreground, each a RawImage.
  Engine::Ref<Engine::RawImage> background;
  // As large as the background and zoomed with it, in front of all layers: for coins, weather and boosters.
  Engine::Ref<Engine::RectNode> effects;
  // As large as the play area and cut off at its edges, but not zoomed: for the dark of night and flashlight.
  Engine::Ref<Engine::RectNode> overlay;
  Engine::Ref<SceneZoomView> zoom;
  Engine::Ref<SceneWall> wall;
  std::shared_ptr<const Engine::Template> lightMask;
  FIELDS(background, effects, overlay, zoom, wall, lightMask)

  void Render(const LoadedScene& scene);
  // Those that can be found, in the order of the package.
  const std::vector<Engine::Ref<SceneImgItem>>& Items() const { return items_; }
  void flipScene(Flip flip);
  Engine::Event<Flip> onFlipped;

  Engine::Vec2 SceneSize() const { return size_; }
  // The part of the scene that is in view without panning, on any screen.
  Engine::Rect SafeArea() const;
  // Back to front, without the items that have been found.
  std::vector<Engine::Ref<Engine::RawImage>> Layers() const;

  // Puts a child of the background or of the effects there. Its pivot is its middle.
  static void Place(Engine::RectNode& node, const Engine::Rect& inScene);
  // Where any node lies, whoever its parent is.
  Engine::Rect RectInScene(const Engine::RectNode& node) const;
  Engine::Vec2 ToScreen(Engine::Vec2 inScene) const;
  Engine::Vec2 ToScene(Engine::Vec2 onScreen) const;

  // The dark of the NIGHT mode, or none.
  Engine::RectNode* NightMask() const { return nightMask_.Get(); }
  void SetNight(bool night);

 private:
  void OnCreate() override { SubscribeToLayout(); }
  void OnLayout() override { Fit(); }

  void Fit();
  Engine::RawImage& AddLayer(const HogSceneItemVO& layer, const LoadedScene::LayerPicture& picture,
                             float opacity);

  Engine::Vec2 size_{0, 0}, toBeSeen_{0, 0};
  std::vector<Engine::Ref<Engine::RawImage>> layers_;
  std::vector<Engine::Ref<SceneImgItem>> items_;
  Engine::Ref<Engine::RectNode> nightMask_;
};

}  // namespace HiddenObject
