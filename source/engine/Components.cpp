/*
 * Makes node types and components of the engine available to JSON templates. A single function
 * does all the work: it first calls two helpers for nodes, then passes the component types to one
 * macro. The macro takes the types themselves, so a new component needs its header among these
 * includes as well as an entry in the list.
 */
#include "engine/Components.h"

#include "engine/audio/AudioSource.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/ChoiceList.h"
#include "engine/canvas/DropDown.h"
#include "engine/canvas/FitToContent.h"
#include "engine/canvas/GridLayout.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/KeepAspect.h"
#include "engine/canvas/LineLayout.h"
#include "engine/canvas/LongPressButton.h"
#include "engine/canvas/Particles.h"
#include "engine/canvas/ProgressBar.h"
#include "engine/canvas/RawImage.h"
#include "engine/canvas/RegisterRectNode.h"
#include "engine/canvas/ScrollThumb.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Switch.h"
#include "engine/canvas/Tabs.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/TextInput.h"
#include "engine/canvas/TouchPassThrough.h"
#include "engine/canvas/effects/BlurredBackdrop.h"
#include "engine/canvas/effects/ColorOverlay.h"
#include "engine/canvas/effects/Dissolve.h"
#include "engine/canvas/effects/HueSaturationBrightness.h"
#include "engine/canvas/effects/Shine.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/scene/Template.h"
#include "engine/space/Camera.h"
#include "engine/space/Colliders.h"
#include "engine/space/HeadLook.h"
#include "engine/space/Light.h"
#include "engine/space/MeshRenderer.h"
#include "engine/space/RegisterSpaceNode.h"
#include "engine/space/SpaceCanvas.h"
#include "engine/space/SpaceParticles.h"
#include "engine/video/VideoPlayer.h"

namespace Engine {

// The entries of the list are C++ type names in alphabetical order, not header names. BoxCollider,
// Lamp and Torch, for example, have no header of their own name among the includes.
void RegisterEngineComponents() {
  // Nodes are not components but the objects that hold them, so the list below doesn't cover them
  // and they are registered separately.
  RegisterRectNodeForJsonTemplates();
  // This call also covers the properties that animations can change, which the list below doesn't
  // mention.
  Register3dNodesAndAnimatableProperties();
  // One name per line, to avoid merge conflicts when components are added
  // clang-format off
  REGISTER_COMPONENTS(
      Animator,
      AudioSource,
      BlurredBackdrop,
      BoxCollider,
      Button,
      Camera,
      Canvas,
      ChoiceList,
      ClipPlayer,
      ColorOverlay,
      Dissolve,
      DropDown,
      FitToContent,
      GridLayout,
      HeadLook,
      HueSaturationBrightness,
      Image,
      KeepAspect,
      Lamp,
      Light,
      LineLayout,
      LongPressButton,
      MeshCollider,
      MeshRenderer,
      NavObstacle,
      Particles,
      ProgressBar,
      RawImage,
      ScrollThumb,
      ScrollView,
      Shine,
      Slider,
      SpaceCanvas,
      SpaceParticles,
      SphereCollider,
      Switch,
      Tabs,
      Text,
      TextInput,
      Torch,
      TouchPassThrough,
      VideoPlayer)
  // clang-format on
}

}  // namespace Engine
