#pragma once

#include "engine/audio/SoundClip.h"
#include "museum/modelling/parts/StructuralPart.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

// A wallpaper or a flooring.
struct Covering {
  std::shared_ptr<Engine::Texture> texture;
  Engine::Tiling tiling;

  void PutOn(Engine::MeshMaterial& material) const;
  friend bool operator==(const Covering&, const Covering&) = default;
};

// The two materials that all parts of one texture group share, and the change from one covering to the next.
class MaterialSet : public Engine::Component {
 public:
  static constexpr int kSlots = 2;

  using Pair = std::array<Engine::MaterialRef, kSlots>;
  Pair Materials;
  Pair HighlightedMaterials;  // the same in yellow, for parts that a tool points at

  // The first covering comes without a sweep, and one that is there already is admired. One that is to be
  // swept in during a sweep is shown when that ends; another that is not ends it.
  void Cover(int slot, Covering covering, bool skipTransition);

 protected:
  // Copies of the two.
  void MakeMaterials(const Engine::MeshMaterial& first, const Engine::MeshMaterial& second);
  virtual void Show(int slot, const Covering& covering) = 0;
  // It leaves nothing behind that Show does not undo, also when it is stopped.
  virtual Engine::Routine Sweep(int slot, Covering covering) = 0;
  // Once the player has chosen what she has tried.
  virtual Engine::Routine Admire(int /*slot*/) { return {}; }

  // Lets particles come all over a part. Their rates are for each unit of its length.
  void Scatter(Modelling::StructuralPart& part, const std::string& effect, Engine::Vec3 aside);
  // Unless a wall or floor has just been heard.
  static void PlayTransitionSound(const Engine::SoundRef& sound);

 private:
  void OnDestroy() override;
  Engine::Routine SweepAndShow(int slot, bool isThere);

  std::array<Covering, kSlots> latest_;
  std::array<Zelbrook::Utils::CoroutinePlus, kSlots> sweeps_;
};

}  // namespace Vantorel::Museum
