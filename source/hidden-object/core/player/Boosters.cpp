/*
 * Finds a booster by name, ignoring case: "MAXBONUS" finds "maxBonus", and an unknown name gives
 * null.
 */
#include "hidden-object/core/player/Boosters.h"

#include "engine/base/Utf8.h"

namespace HiddenObject {

const Booster* FindBooster(std::string_view name) {
  for (const Booster& booster : kBoosters) {
    if (Engine::ToLower(booster.name) == Engine::ToLower(name)) return &booster;
  }
  return nullptr;
}

}  // namespace HiddenObject
