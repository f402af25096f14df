#pragma once

#include <memory>
#include <vector>

#include "engine/base/Json.h"

namespace Zelbrook::Vtui::inline Definitions {

struct UiLayer;
struct UiAnimation;
struct UiElement;

using UiLayerRef = std::shared_ptr<UiLayer>;
using UiAnimationRef = std::shared_ptr<const UiAnimation>;
using UiElementRef = std::shared_ptr<const UiElement>;

// Gives access to the layers, animations and screens that are defined in the JSON files directly in
// content/ui. This is an example of such a file:
//
//   {
//     "layers": ["Hud", "Popups"],
//     "animations": { "Fade": { "CanvasGroupFade": true, "EndAlpha": 1, "Duration": 0.2 } },
//     "elements": { "ConfirmBox": { "PanelPrefab": "ui/ConfirmBox", "Layer": "Popups" } }
//   }
//
// Layers are listed from the lowest to the highest. Components and other definitions refer to layers,
// animations and screens by name. The files are read when a definition is first needed.
class UiDefinitions {
 public:
  static const std::vector<UiLayerRef>& Layers();
  static const std::vector<UiAnimationRef>& Animations();
  static const std::vector<UiElementRef>& Elements();

  // Makes the next access read the files again. Existing references keep the old definitions.
  static void ForgetAll();
};

// In JSON files, a reference to a definition, such as a UiLayer, is written as the definition's name.
template <class T>
struct DefinitionCodec {
  static void Read(Engine::JsonReader&, const Engine::Json& json, std::shared_ptr<T>& value);
  static Engine::Json Write(const std::shared_ptr<T>& value) {
    return value ? Engine::Json(value->Name) : Engine::Json(nullptr);
  }
};

}  // namespace Zelbrook::Vtui::inline Definitions

template <>
struct Engine::JsonCodec<Zelbrook::Vtui::UiLayerRef>
    : Zelbrook::Vtui::DefinitionCodec<Zelbrook::Vtui::UiLayer> {};
template <>
struct Engine::JsonCodec<Zelbrook::Vtui::UiAnimationRef>
    : Zelbrook::Vtui::DefinitionCodec<const Zelbrook::Vtui::UiAnimation> {};
template <>
struct Engine::JsonCodec<Zelbrook::Vtui::UiElementRef>
    : Zelbrook::Vtui::DefinitionCodec<const Zelbrook::Vtui::UiElement> {};
