#pragma once

#include "engine/render/Sprite.h"
#include "engine/space/SpaceParticles.h"
#include "museum/world/characters/look/Face.h"
#include "museum/world/characters/look/Glide.h"
#include "museum/world/materials/MaterialSwitch.h"

namespace Vantorel::Museum {

class RoomDefinition;

// The half of a character that is how she looks: faded, tinted, as dark as her room, in a skin and with a
// face. It steers all renderers below its node, and knows those of the face by "-eyes", "-brows" and "-mouth"
// in the names of their materials.
class CharacterLook : public Engine::SpaceComponent {
 public:
  struct Skin {
    std::string Name;
    Engine::SpriteRef Texture;
    Engine::SpriteRef Face;  // in place of FaceAtlas
    std::string Shapes;      // in place of those that her Figure names
    FIELDS(Name, Texture, Face, Shapes)
  };

  static constexpr float kFadeSeconds = 0.8f;

  std::vector<Skin> Skins;           // she begins in the first
  Engine::MaterialRef BodyMaterial;  // what has this material shows the skin
  Engine::SpriteRef FaceAtlas;
  FIELDS(Skins, BodyMaterial, FaceAtlas)

  // In game time: when she was last told to do something, or arrived somewhere.
  double LastActive = 0;
  void MarkActive() { LastActive = Engine::GameClock().now; }

  float Opacity() const { return opacity_.Value(); }
  void TweenOpacity(float duration, float end);
  void FadeIn(float duration);
  void FadeOut(float duration) { TweenOpacity(duration, 0); }
  void SetHidden() { FadeOut(0); }
  // After ToggleHide nothing fades her in until ToggleShow.
  void ToggleHide(float duration);
  void ToggleShow(float duration);
  bool IsHiddenForNow() const { return toggleHide_; }

  // The tint colours her, but not what she holds.
  Engine::Color TintColor() const { return color_.Value(); }
  void SetTintColor(const Engine::Color& color) { TweenColor(0, color); }
  void TweenColor(float duration, const Engine::Color& end);

  void SetSkin(int skinIndex);
  void SetSkin(const std::string& skinId);
  int CurrentSkinIndex() const { return skinIndex_; }

  void SetEyes(EyeState state);
  void SetBrows(BrowState state);
  void SetMouth(MouthState state);

  // The room in which she was last seen to stand; none before that.
  RoomDefinition* CurrentRoom() const { return room_.Get(); }

  // Spare: nothing calls these at present.
  std::string LogMaterialManagers() const;

 protected:
  void OnCreate() override;
  void CheckRoom();

 private:
  struct Part {
    Engine::Ref<Engine::MeshRenderer> renderer;
    MaterialSwitch materials;
    bool isProp;
    bool isLight = false;  // the dark has no hold on it
  };
  struct Slot {
    size_t part, index;
  };

  void OnStart() override { CheckRoom(); }
  void OnEnable() override { CheckRoom(); }
  void OnDisable() override;
  void OnLateFrame() override;

  void AddPart(Engine::MeshRenderer& renderer);
  void ShowFace(const Engine::SpriteRef& atlas);
  void ShowPicture(Slot slot, const Engine::SpriteRef& picture);
  void ShowCell(const std::optional<Slot>& slot, const char* feature, int cell, float width);
  void Show();

  std::vector<Part> parts_;
  std::vector<Engine::Ref<Engine::SpaceParticles>> particles_;  // from tools, such as the dust of a broom
  std::vector<Slot> body_;
  std::optional<Slot> eyes_, brows_, mouth_;
  Glide<float> opacity_{1};
  Glide<Engine::Color> color_{Engine::Color()};
  Engine::Ref<RoomDefinition> room_;
  int skinIndex_ = 0;
  bool toggleHide_ = false;
};

}  // namespace Vantorel::Museum
