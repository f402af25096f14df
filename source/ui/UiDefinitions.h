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

// The layers, animations and screens that the files directly in content/ui define. Each module has one of its
// own:
//
//   {
//     "layers": ["Hud", "Popups"],                                         // lowest first
//     "animations": { "Fade": { "CanvasGroupFade": true, "EndAlpha": 1, "Duration": 0.2 } },
//     "elements": { "ConfirmBox": { "PanelPrefab": "ui/ConfirmBox", "Layer": "Popups", "Dismissible": true }
//     }
//   }
//
// Components and definitions refer to them by name. They are read when first asked for.
class UiDefinitions {
 public:
  static const std::vector<UiLayerRef>& Layers();
  static const std::vector<UiAnimationRef>& Animations();
  static const std::vector<UiElementRef>& Elements();

  // Reads the files anew when next asked; whoever holds a definition keeps the old one.
  static void ForgetAll();
};

// A field that holds a definition is written as its name.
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
