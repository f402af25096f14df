#pragma once

#include "engine/space/Light.h"
#include "engine/space/MeshRenderer.h"

namespace Vantorel::Museum {

// Fades a light in within one second each time this component is enabled. Afterwards, the component disables
// itself.
class FadeLightIn : public Engine::Component {
 public:
  Engine::Ref<Engine::Light> Light;
  float targetIntensity = 0;  // 0 means the light's own intensity, or 0.8 if that is below 0.5
  FIELDS(Light, targetIntensity)

 private:
  void OnEnable() override;
  void OnLateFrame() override;

  double start_ = 0;
};

// Makes a light flicker like a flame.
class FlickerLight : public Engine::Component {
 public:
  Engine::Ref<Engine::Light> Light;
  float FlickerSpeed = 1;
  float MinBrightness = 0.2f, MaxBrightness = 1;
  FIELDS(Light, FlickerSpeed, MinBrightness, MaxBrightness)

 private:
  void OnFrame() override;
};

// Tints the mesh and the particles on the same node. The colour changes from Day to Night as the sky gets
// darker. This turns sunshine into moonlight, and makes lamps shine at dusk. If the node belongs to
// furniture, a dark room has the same effect.
class SkyTint : public Engine::Component {
 public:
  Engine::Color Day, Night;
  FIELDS(Day, Night)

 private:
  void OnCreate() override;
  void OnStart() override;
  void UpdateTint();
  void SetTint(Engine::Color tint);

  float skyDarkness_ = 0, roomDarkness_ = 0;
};

// Switches off a part of a piece of furniture, such as the flame of a lamp, while the room in which the
// furniture stands is almost completely dark. This is the case, for example, while the lights are out in a
// night scene of the story.
class RoomLight : public Engine::Component {
  void OnStart() override;
};

// Makes the sound on the same node, for example birdsong, quieter as the sky gets darker.
class DaytimeSound : public Engine::Component {
  void OnStart() override;
};

}  // namespace Vantorel::Museum
