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
#include "engine/canvas/PassThrough.h"
#include "engine/canvas/ProgressBar.h"
#include "engine/canvas/RawImage.h"
#include "engine/canvas/ScrollThumb.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Switch.h"
#include "engine/canvas/Tabs.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/TextInput.h"
#include "engine/scene/Template.h"

namespace Engine {

void RegisterEngineComponents() {
  // clang-format off: one a line, so that additions don't meet
  REGISTER_COMPONENTS(
      AudioSource,
      Button,
      Canvas,
      ChoiceList,
      DropDown,
      FitToContent,
      GridLayout,
      Image,
      KeepAspect,
      LineLayout,
      LongPressButton,
      PassThrough,
      ProgressBar,
      RawImage,
      ScrollThumb,
      ScrollView,
      Slider,
      Switch,
      Tabs,
      Text,
      TextInput)
  // clang-format on
}

}  // namespace Engine
