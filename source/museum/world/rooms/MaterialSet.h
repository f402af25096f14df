#pragma once

#include "engine/audio/SoundClip.h"
#include "museum/modelling/parts/StructuralPart.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

// A wallpaper or a flooring.
struct Covering {
  std::shared_ptr<Engine::Texture> texture;
  Engine::Tiling tiling;

  void ApplyTo(Engine::MeshMaterial& material) const;
  friend bool operator==(const Covering&, const Covering&) = default;
};

// The two materials that all walls or floors of one texture group share, and the transition from one
// wallpaper or flooring to the next.
class MaterialSet : public Engine::Component {
 public:
  static constexpr int kSlots = 2;

  using MaterialPair = std::array<Engine::MaterialRef, kSlots>;
  MaterialPair Materials;
  MaterialPair HighlightedMaterials;  // the same materials in yellow, for parts that are selected in a tool

  // Shows a wallpaper or flooring, normally with a transition. It appears at once if `skipTransition` is
  // true, or if it is the first one. If it is already there, a short effect celebrates the player's choice.
  // If another transition is still running, the new covering appears when that one ends.
  void ChangeCovering(int materialSlot, Covering wallpaperOrFlooring, bool skipTransition);

 protected:
  // Fills Materials with copies of the two given materials, and HighlightedMaterials with yellow copies of
  // them.
  void CreateMaterialsLike(const Engine::MeshMaterial& firstOriginal,
                           const Engine::MeshMaterial& secondOriginal);
  virtual void Show(int materialSlot, const Covering& wallpaperOrFlooring) = 0;
  // Plays the transition to a new wallpaper or flooring. The transition may be stopped at any time, so Show
  // must undo all temporary changes that the transition makes to the materials.
  virtual Engine::Routine PlayTransition(int materialSlot, Covering wallpaperOrFlooring) = 0;
  // Plays an effect on a wallpaper or flooring that the player has tried out and then chosen.
  virtual Engine::Routine PlayEffectOnChosenCovering(int /*materialSlot*/) { return {}; }

  // Emits an effect's particles all over a wall or floor. A part that is twice as long emits twice as many
  // particles.
  void EmitParticlesAllOver(Modelling::StructuralPart& part, const std::string& effectTemplate,
                            Engine::Vec3 offset);
  // Plays the sound, unless another wall or floor has played one in the last five seconds.
  static void PlayTransitionSound(const Engine::SoundRef& sound);

 private:
  void OnDestroy() override;
  void ShowWithoutTransition(int materialSlot);
  void StartTransitionToWantedCovering(int materialSlot, bool isCoveringAlreadyShown);
  Engine::Routine PlayTransitionOrEffect(int materialSlot, bool isCoveringAlreadyShown);

  std::array<Covering, kSlots> wantedCoverings_;
  std::array<Zelbrook::Utils::CoroutinePlus, kSlots> transitions_;
};

}  // namespace Vantorel::Museum
