#pragma once

#include "museum/modelling/parts/GeneratedPart.h"

namespace Vantorel::Modelling {

// One of the two sides of a wall, which are separate nodes. If one side is lowered so that the player can see
// the room behind the wall (Cutaway), the other side is lowered, too.
template <class Wall, class Settings>
class WallSide : public GeneratedPart<Settings> {
 public:
  Engine::Ref<Wall> OtherSide;
  FIELDS_OF(GeneratedPart<Settings>, OtherSide)

  // Sets the height of both sides.
  void SetHeight(float height) {
    this->Height = height;
    if (OtherSide) OtherSide->Height = height;
  }
  void SetHidden(bool hidden, bool alsoOtherSide = true) {
    this->Self().SetActive(!hidden);
    if (alsoOtherSide && OtherSide) OtherSide->Self().SetActive(!hidden);
  }

 private:
  Settings SettingsForMesh() const override {
    Settings settings = *this;
    settings.Cutaway |= OtherSide && OtherSide->Cutaway;
    return settings;
  }
};

}  // namespace Vantorel::Modelling
