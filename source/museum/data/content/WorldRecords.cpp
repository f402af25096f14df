/*
 * Looks up heights in a model's height map and designs in an object's list. The map is one string
 * of rows, so the cell in column x of row y has the index y * Width + x, and both height methods
 * depend on this layout. Designs are found by their position in Placements or by their id.
 */
#include "museum/data/content/WorldRecords.h"

#include "utils/Parsing.h"

namespace Vantorel::Museum {

float ModelHeightMap::HeightAt(Engine::Vec2 place) const {
  // Rounding down matters west and south of the corner: an offset of -0.05 gives cell -1, which is
  // outside, whereas truncation would give cell 0.
  const glm::ivec2 cell = glm::floor((place - Corner) / kCellSize);
  if (cell.x < 0 || cell.y < 0 || cell.x >= Width) return 0;
  const size_t index = static_cast<size_t>(cell.y) * Width + cell.x;
  // This also catches places north of the last row, for which there is no check above.
  if (index >= Heights.size()) return 0;
  return static_cast<float>(Heights[index] - '0') * kHeightStep;
}

std::optional<Engine::Vec2> ModelHeightMap::NearestPointOfMinHeight(Engine::Vec2 position,
                                                                    float minHeight) const {
  // Rounded up, so that a cell must reach the full height: 0.12 is 2.4 steps, so the cell needs at
  // least "3".
  const auto lowestAllowed = static_cast<char>('0' + static_cast<int>(std::ceil(minHeight / kHeightStep)));
  std::optional<Engine::Vec2> nearest;
  for (size_t i = 0; i < Heights.size(); ++i) {
    if (Heights[i] < lowestAllowed) continue;
    const Engine::Vec2 cellCorner = Corner + kCellSize * Engine::Vec2(i % Width, i / Width);
    // Clamping gives the point of this cell that is nearest to `position`, or `position` itself if
    // it lies within the cell. Of equally near points, the first one found is kept.
    const Engine::Vec2 point = glm::clamp(position, cellCorner, cellCorner + kCellSize);
    if (!nearest || glm::distance(point, position) < glm::distance(*nearest, position)) nearest = point;
  }
  return nearest;
}

bool ObjectDefinition::IsEngineObject() const {
  return !Zelbrook::Utils::Parsing::IsBlank(EngineId);
}

const PlacementDefinition* ObjectDefinition::TryGetPlacementByIndex(int index) const {
  return index >= 0 && index < std::ssize(Placements) ? &Placements[index] : nullptr;
}

const PlacementDefinition* ObjectDefinition::TryGetPlacementById(PlacementId designId) const {
  const auto found = std::ranges::find(Placements, designId, &PlacementDefinition::PlacementId);
  return found == Placements.end() ? nullptr : &*found;
}

// The subtraction yields an index because the pointer refers to an element of Placements itself,
// not to a copy.
int ObjectDefinition::GetPlacementIndexFromPlacementId(PlacementId designId) const {
  const PlacementDefinition* found = designId == -1 ? nullptr : TryGetPlacementById(designId);
  return found ? static_cast<int>(found - Placements.data()) : -1;
}

// With three designs, 7 becomes 2 and -5 becomes 0.
int ObjectDefinition::GetClampedIndex(int designIndex) const {
  return designIndex < 0 ? 0 : std::min(designIndex, static_cast<int>(Placements.size()) - 1);
}

// Makes each PlacementIndex equal to the design's position again, which is necessary after designs
// were added, removed or moved.
void ObjectDefinition::UpdatePlacementIndices() {
  for (int index = 0; PlacementDefinition& design : Placements) design.PlacementIndex = index++;
}

}  // namespace Vantorel::Museum
