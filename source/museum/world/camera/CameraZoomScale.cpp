/*
 * The node's scale is updated only when the camera's size has changed noticeably.
 */
#include "museum/world/camera/CameraZoomScale.h"

namespace Vantorel::Museum {

using namespace Engine;

void CameraZoomScale::OnFrame() {
  constexpr float kMinChange = 0.01f;
  const Camera* camera = OrthographicCamera ? OrthographicCamera.Get() : Camera::Main();
  // Because lastSize_ starts at -1, the first frame with a camera sets the scale.
  if (!camera || std::abs(camera->size - lastSize_) < kMinChange) return;
  lastSize_ = camera->size;
  Self().SetLocalScale(Vec3(ScaleValue()));
}

}  // namespace Vantorel::Museum
