/*
 * Reads a JSON content file into a serializer, whose Build then makes the shared mesh container.
 */
#include "museum/assets/sheets/MeshBatches.h"

#include "engine/files/Content.h"

namespace Vantorel::Museum {

using namespace Engine;

MeshBatchRef LoadMeshBatch(const std::string& file) {
  Modelling::MeshBatchContainerSerializer written;
  if (const auto text = ReadContentText(file)) {
    FromJsonText(*text, written, file);
  } else {
    ReportError("{}: the mesh batch is missing", file);
  }
  // After a missing file, this builds from an empty serializer, so the result isn't null.
  return std::make_shared<Modelling::MeshBatchContainer>(written.Build());
}

}  // namespace Vantorel::Museum
