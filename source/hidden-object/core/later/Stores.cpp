#include "hidden-object/core/later/Stores.h"

#include "hidden-object/core/levels/AssetsManager.h"

namespace HiddenObject {

bool Stores::noAdsActive() const {
  return AssetsManager::Instance().UserData.RemoveAds;
}

}  // namespace HiddenObject
