#pragma once

#include "museum/modelling/model/MeshData.h"

namespace Vantorel::Modelling {

// The normals, blended among vertices at one place as far as each asks for it. They are not of length 1.
std::vector<Vec3> SmoothNormals(const MeshData& mesh);

}  // namespace Vantorel::Modelling
