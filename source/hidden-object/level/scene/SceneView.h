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

// Shows the picture of a level, which consists of several layers. Scene coordinates are pixels of this
// picture, measured from its top left corner; y points down.
class SceneView : public Engine::Widget {
 public:
  // The other layers of the picture are children of the background. From back to front, these are the scenery
  // and the items, in the order of the level's files, and then the foreground. Each layer is a RawImage.
  Engine::Ref<Engine::RawImage> background;
  // A node in front of all layers, for coins, weather and boosters. It has the size of the background and is
  // zoomed with it.
  Engine::Ref<Engine::RectNode> effects;
  // A node for darkness at night and for the flashlight. It fills the play area, isn't zoomed, and hides what
  // extends beyond its edges.
  Engine::Ref<Engine::RectNode> overlay;
  Engine::Ref<SceneZoomView> zoom;
  Engine::Ref<SceneWall> wall;
  std::shared_ptr<const Engine::Template> lightMask;
  FIELDS(background, effects, overlay, zoom, wall, lightMask)

  void Render(const LoadedScene& scene);
  // The items that can be found, in the order of the level's files.
  const std::vector<Engine::Ref<SceneImgItem>>& Items() const { return items_; }
  void flipScene(Flip flip);
  Engine::Event<Flip> onFlipped;

  Engine::Vec2 SceneSize() const { return size_; }
  // The middle part of the picture. Screens of every shape show this part completely, as long as the player
  // doesn't zoom or move the picture.
  Engine::Rect SafeArea() const;
  // All layers in front of the background, from back to front, without items that have been found.
  std::vector<Engine::Ref<Engine::RawImage>> Layers() const;

  // Sets the position and size of a child of `background` or `effects`, in scene coordinates. The middle of
  // the node becomes its pivot.
  static void Place(Engine::RectNode& node, const Engine::Rect& areaInScene);
  // Returns the rectangle of a node in scene coordinates. The node may have any parent.
  Engine::Rect RectInScene(const Engine::RectNode& node) const;
  Engine::Vec2 ToScreen(Engine::Vec2 scenePosition) const;
  Engine::Vec2 ToScene(Engine::Vec2 screenPosition) const;

  // The node that darkens the picture in the mode NIGHT, or null in other modes.
  Engine::RectNode* NightMask() const { return nightMask_.Get(); }
  void SetNight(bool isNight);

 private:
  void OnCreate() override { SubscribeToLayoutChanges(); }
  void OnLayout() override { FitPictureToView(); }

  void AddItemsAndScenery(const LoadedScene& scene);
  void AddItemToFind(Engine::RawImage& image, const HogSceneItemVO& item,
                     const LoadedScene::LayerPicture& trayPicture);
  void AddFrontmostLayer(const LoadedScene& scene);
  void FitPictureToView();
  Engine::RawImage& AddLayer(const HogSceneItemVO& layer, const LoadedScene::LayerPicture& picture,
                             float opacity);

  Engine::Vec2 size_{0, 0}, visibleArea_{0, 0};
  std::vector<Engine::Ref<Engine::RawImage>> layers_;
  std::vector<Engine::Ref<SceneImgItem>> items_;
  Engine::Ref<Engine::RectNode> nightMask_;
};

}  // namespace HiddenObject
