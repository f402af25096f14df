#pragma once

#include "engine/space/Light.h"
#include "engine/space/MeshRenderer.h"

namespace Vantorel::Museum {

// Brings a light up in a second whenever it is enabled, and then disables itself.
class FadeLightIn : public Engine::Component {
 public:
  Engine::Ref<Engine::Light> Light;
  float targetIntensity = 0;  // by default the light's own
  FIELDS(Light, targetIntensity)

 private:
  void OnEnable() override;
  void OnLateFrame() override;

  double start_ = 0;
};

// Lets a light waver like a flame.
class FlickerLight : public Engine::Component {
 public:
  Engine::Ref<Engine::Light> Light;
  float FlickerSpeed = 1;
  float MinBrightness = 0.2f, MaxBrightness = 1;
  FIELDS(Light, FlickerSpeed, MinBrightness, MaxBrightness)

 private:
  void OnFrame() override;
};

// Colours the picture beside it by the sky, and so turns sunshine to moonlight, or lights the lamps at dusk.
// Furniture notices as well when its room darkens.
class SkyTint : public Engine::Component {
 public:
  Engine::Color Day, Night;
  FIELDS(Day, Night)

 private:
  void OnCreate() override;
  void OnStart() override;
  void Show();
  void Colour(Engine::Color tint);

  float sky_ = 0, room_ = 0;
};

// Puts out the lamp or fire that it is on while the room of that piece of furniture is dark.
class RoomLight : public Engine::Component {
  void OnStart() override;
};

// Lets the sound beside it be heard by day only, as birds are.
class DaytimeSound : public Engine::Component {
  void OnStart() override;
};

}  // namespace Vantorel::Museum
