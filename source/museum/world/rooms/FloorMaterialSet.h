#pragma once

#include <deque>

#include "museum/world/rooms/MaterialSet.h"
#include "museum/world/rooms/RoomRecords.h"

namespace Vantorel::Museum {

class FloorTransition;

// The materials of a group of floors that change their flooring together. The second material is for every
// other tile of a checkerboard floor.
class FloorMaterialSet : public MaterialSet {
 public:
  void Setup(const SurfaceMaterials& materials);
  void Add(const RoomFloor& floor);

 private:
  void Show(int materialSlot, const Covering& flooring) override;
  Engine::Routine PlayTransition(int materialSlot, Covering newFlooring) override;
  Engine::Routine PlayEffectOnChosenCovering(int materialSlot) override;
  Engine::Routine RevealNewFlooringGradually(int materialSlot, Covering newFlooring);

  void EmitParticlesOnAllFloors(const std::string& effectTemplate);
  Engine::Routine MoveBandOfLightOverFloors(Engine::MaterialRef floorMaterial);

  // The floors that are added to this object share its materials, so a change to a material is visible on all
  // of them.
  void ApplySettingsToSharedMaterials(const RoomFloor& floor);
  void GiveSharedMaterialsTo(Modelling::StructuralPart& part) const;
  // During a transition, each part of the floors has a mask (see FloorDitheredStencilCover). The old flooring
  // is drawn only inside the masks, and the new one only outside. The masks get narrower, so more and more of
  // the new flooring appears.
  void ShowOldFlooringOnlyInsideMasks(int materialSlot);
  Engine::MaterialRef CreateMaterialVisibleOutsideMasks(int materialSlot, const Covering& newFlooring) const;
  void CoverEachFloorPartWithMask(int materialSlot, const Engine::MaterialRef& newMaterial,
                                  std::deque<FloorTransition>& masks) const;

  std::vector<RoomFloor> floors_;
};

}  // namespace Vantorel::Museum
