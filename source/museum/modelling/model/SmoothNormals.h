#pragma once

#include "museum/modelling/model/MeshData.h"

namespace Vantorel::Modelling {

// Returns the normals of the vertices. Normals at the same position are blended, as each vertex's
// SmoothingContribution says. The results may be shorter than 1.
std::vector<Vec3> SmoothNormals(const MeshData& mesh);

}  // namespace Vantorel::Modelling
