#pragma once

#include "engine/render/Sprite.h"
#include "engine/space/SpaceParticles.h"
#include "museum/world/characters/look/Face.h"
#include "museum/world/characters/look/SmoothValue.h"
#include "museum/world/materials/RendererMaterials.h"

namespace Vantorel::Museum {

class RoomDefinition;

// One of the looks between which a character can change, such as other clothes.
struct CharacterSkin {
  std::string Name;
  Engine::SpriteRef Texture;
  // Texture with the eyes, brows and mouths. If it isn't set, the character's usual one is shown:
  // CharacterLook::FaceAtlas.
  Engine::SpriteRef Face;
  std::string Shapes;  // file in content/figures with other meshes; if empty, the character keeps its own
  FIELDS(Name, Texture, Face, Shapes)
};

// The appearance of a character: opacity, tint, skin and face. In a dark room, the character is drawn darker.
// The class controls all renderers below its node. It recognises the parts of the face by "-eyes", "-brows"
// and "-mouth" in the names of their materials.
class CharacterLook : public Engine::SpaceComponent {
 public:
  static constexpr float kFadeSeconds = 0.8f;

  std::vector<CharacterSkin> Skins;  // a new character has the first one
  Engine::MaterialRef BodyMaterial;  // parts with this material show the skin's texture
  Engine::SpriteRef FaceAtlas;
  FIELDS(Skins, BodyMaterial, FaceAtlas)

  // Game time at which the character last did something, such as walking, turning or playing an animation, or
  // was placed somewhere.
  double LastActive = 0;
  void UpdateTimeOfLastAction() { LastActive = Engine::GameClock().now; }

  float Opacity() const { return opacity_.Value(); }
  void TweenOpacity(float duration, float end);
  void FadeIn(float duration);
  void FadeOut(float duration) { TweenOpacity(duration, 0); }
  void SetHidden() { FadeOut(0); }
  // Hides a character that the story doesn't need at present. FadeIn then has no effect until ToggleShow is
  // called.
  void ToggleHide(float secondsToFadeOut);
  void ToggleShow(float secondsToFadeIn);
  bool IsHiddenForStoryScene() const { return isHiddenForStoryScene_; }

  // The tint colours the character, but not its props.
  Engine::Color TintColor() const { return color_.Value(); }
  void SetTintColor(const Engine::Color& color) { TweenColor(0, color); }
  void TweenColor(float duration, const Engine::Color& end);

  void SetSkin(int skinIndex);
  void SetSkin(const std::string& skinId);
  int CurrentSkinIndex() const { return skinIndex_; }

  void SetEyes(EyeState state);
  void SetBrows(BrowState state);
  void SetMouth(MouthState state);

  // The room in which the character was last found, or null if it hasn't been in any room since it was
  // enabled.
  RoomDefinition* CurrentRoom() const { return room_.Get(); }

  // Spare: not called at present, but kept for code outside this repository.
  std::string LogMaterialManagers() const;

 protected:
  void OnCreate() override;
  void UpdateRoom();

 private:
  struct Part;
  struct Slot;

  void OnStart() override { UpdateRoom(); }
  void OnEnable() override { UpdateRoom(); }
  void OnDisable() override;
  void OnLateFrame() override;

  void AddPart(Engine::MeshRenderer& renderer);
  void SetFaceAtlas(const Engine::SpriteRef& atlas);
  void SetPartTexture(Slot slot, const Engine::SpriteRef& picture);
  void ShowFaceAtlasCell(const std::optional<Slot>& eyesBrowsOrMouth, const char* featureName, int cellIndex,
                         float cellWidth);
  void ApplyAppearance();

  struct Part {
    Engine::Ref<Engine::MeshRenderer> renderer;
    RendererMaterials materials;
    bool isProp;
    bool isGlowing = false;  // if true, dark rooms don't darken the part
  };
  struct Slot {
    size_t part, index;
  };

  std::vector<Part> parts_;
  // Particles of props, such as the dust of a broom.
  std::vector<Engine::Ref<Engine::SpaceParticles>> particles_;
  std::vector<Slot> body_;
  std::optional<Slot> eyes_, brows_, mouth_;
  SmoothValue<float> opacity_{1};
  SmoothValue<Engine::Color> color_{Engine::Color()};
  Engine::Ref<RoomDefinition> room_;
  int skinIndex_ = 0;
  bool isHiddenForStoryScene_ = false;
};

}  // namespace Vantorel::Museum
