/*
 * Provides the version text, which comes from a preprocessor macro.
 */
#include "engine/application/Version.h"

namespace Engine {

const char* AppVersion() {
  return QUORVANE_VERSION;
}

}  // namespace Engine
