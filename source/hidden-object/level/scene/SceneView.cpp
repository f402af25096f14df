/*
 * Builds the picture of a level from its layers, fits it into the view, and converts between
 * screen and scene positions. Scene positions are pixels of the picture, counted from its top left
 * corner with y pointing down, whereas y points up on the screen and in the nodes. Render() must
 * set size_ before the rest can work, since fitting, flipping and conversion all depend on it.
 */
#include "hidden-object/level/scene/SceneView.h"

#include "hidden-object/level/rules/LevelLayout.h"
#include "hidden-object/level/scene/SceneImgItem.h"
#include "hidden-object/level/scene/SceneWall.h"
#include "hidden-object/level/scene/SceneZoomView.h"
#include "hidden-object/presentation/kit/TextureUtil.h"

namespace HiddenObject {

using namespace Engine;

namespace {

// The header and the tray cover up to this many pixels of the picture at its top and bottom edges.
constexpr float kCoveredEdge = 16;

bool ContainsLayer(const std::vector<HogSceneItemVO>& layers, const HogSceneItemVO& layer) {
  return std::ranges::count(layers, layer.index, &HogSceneItemVO::index) > 0;
}

}  // namespace

void SceneView::Render(const LoadedScene& scene) {
  size_ = {scene.SceneWid, scene.SceneHei};
  zoom->Content().SetSize(size_);
  background->SetTexture(scene.BgTex);
  AddItemsAndScenery(scene);
  AddFrontmostLayer(scene);
  std::vector<Rect> itemAreas;
  for (const auto& item : items_) itemAreas.push_back(item->sceneItem().Area());
  visibleArea_ = SizeOfAreaToKeepVisible(size_, itemAreas);
  FitPictureToView();
}

void SceneView::AddItemsAndScenery(const LoadedScene& scene) {
  // One pass over all layers keeps their order, so scenery can cover an item. Adding the items and
  // the scenery separately would lose it.
  for (const HogSceneItemVO& layer : scene.AllItems) {
    const bool isItemToFind = ContainsLayer(scene.normalItems, layer);
    const bool isScenery = ContainsLayer(scene.fgItems, layer);
    const auto picture = isItemToFind || isScenery ? scene.PictureOf(layer) : LoadedScene::LayerPicture{};
    if (!picture.texture) continue;
    RawImage& image = AddLayer(layer, picture, layer.opacity);
    if (isItemToFind) AddItemToFind(image, layer, scene.TrayPictureOf(layer));
  }
}

void SceneView::AddItemToFind(RawImage& image, const HogSceneItemVO& item,
                              const LoadedScene::LayerPicture& trayPicture) {
  items_.emplace_back(image.Self().Add<SceneImgItem>())->Show(item, trayPicture);
}

void SceneView::AddFrontmostLayer(const LoadedScene& scene) {
  const auto& frontmostLayer = scene.fgItem;
  if (!frontmostLayer || !scene.FgTex) return;
  // Only this layer treats 0 as "not set". In AddItemsAndScenery(), a layer with opacity 0 stays
  // invisible.
  const bool hasNoOpacitySetting = frontmostLayer->opacity == 0;
  AddLayer(*frontmostLayer, {scene.FgTex}, hasNoOpacitySetting ? 1 : frontmostLayer->opacity);
}

RawImage& SceneView::AddLayer(const HogSceneItemVO& layer, const LoadedScene::LayerPicture& picture,
                              float opacity) {
  auto& node = background->Self().AddChild<RectNode>(layer.name);
  Place(node, layer.Area());
  auto& image = node.Add<RawImage>();
  // SceneTaps finds items by their HitRect(), so the images themselves needn't receive taps.
  image.tapTarget = false;
  image.SetTexture(picture.texture);
  image.SetUv(picture.uv);
  image.SetAlpha(std::min(opacity, 1.f));
  layers_.emplace_back(image);
  return image;
}

void SceneView::FitPictureToView() {
  const Vec2 view = Self().Size();
  if (size_.x <= 0 || view.y <= 0) return;
  // The visible area grows by the covered edges, but not beyond the picture: a height of 900
  // becomes 932, or 920 if the picture is only 920 high.
  const float scale = UnzoomedScale(view, size_, glm::min(visibleArea_ + Vec2(0, 2 * kCoveredEdge), size_));
  zoom->Setup(scale);
  wall->FillSpaceAroundPicture(view, size_ * scale);
}

void SceneView::flipScene(Flip flip) {
  const int axis = flip == Flip::HORIZONTAL ? 0 : 1;
  TextureUtil::FlipRawImage(*background, flip);
  for (const auto& layer : Layers()) {
    TextureUtil::FlipRawImage(*layer, flip);
    // Compute with screen positions, so that this also works for a layer whose parent isn't the background.
    Vec2 positionInScene = ToScene(layer->Self().ScreenPosition());
    // Mirrors the layer's centre: in a picture 2000 wide, x = 300 becomes 1700.
    positionInScene[axis] = size_[axis] - positionInScene[axis];
    layer->Self().SetScreenPosition(ToScreen(positionInScene));
  }
  onFlipped.Raise(flip);
}

Rect SceneView::SafeArea() const {
  const Vec2 corner = (size_ - visibleArea_) / 2.f;
  return {corner.x, corner.y, visibleArea_.x, visibleArea_.y};
}

std::vector<Ref<RawImage>> SceneView::Layers() const {
  auto layers = layers_;
  // Leaves out layers that were destroyed or have moved to a parent outside this view, as a found
  // item does when it flies to the tray.
  std::erase_if(layers, [this](const auto& layer) {
    return !layer || layer->Self().template GetInParents<SceneView>() != this;
  });
  return layers;
}

void SceneView::Place(RectNode& node, const Rect& inScene) {
  node.SetAnchor({0, 1});
  node.SetPivot({0.5f, 0.5f});
  node.SetSize(inScene.Size());
  // The node is anchored to the top left corner, where y points up, hence the minus sign. An area
  // at (100, 200) of size 50 x 40 gets the position (125, -220).
  node.SetPosition(inScene.Centre() * Vec2(1, -1));
}

Rect SceneView::RectInScene(const RectNode& node) const {
  const Rect onScreen = node.ScreenRect();
  // The top edge on the screen has the smaller y in the scene, so the corners are taken from top
  // left to bottom right. Otherwise, the height would be negative.
  const Vec2 from = ToScene({onScreen.x, onScreen.Top()}), to = ToScene({onScreen.Right(), onScreen.y});
  return {from.x, from.y, to.x - from.x, to.y - from.y};
}

Vec2 SceneView::ToScreen(Vec2 inScene) const {
  // The content has its origin in the centre. In a picture of 2000 x 1200, the scene position (0,
  // 0) becomes (-1000, 600) before the zoom is applied. ToScene() reverses these steps.
  return zoom->Content().ToScreen().Apply((inScene - size_ / 2.f) * Vec2(1, -1));
}

Vec2 SceneView::ToScene(Vec2 onScreen) const {
  return zoom->Content().FromScreen(onScreen) * Vec2(1, -1) + size_ / 2.f;
}

void SceneView::SetNight(bool night) {
  // Removing the old mask first lets this be called again for each new mode without stacking
  // masks.
  if (nightMask_) nightMask_->Destroy();
  if (!night) return;
  nightMask_ = lightMask->Copy(*overlay).As<RectNode>();
  // The circle that marks an item during a hint is a sibling, and must stay visible.
  nightMask_->MoveBehindSiblings();
}

}  // namespace HiddenObject
