/*
 * Supplies the names of the coin bundles and reads the hours of an energy offer from the
 * configuration.
 */
#include "hidden-object/economy/purchases/Offers.h"

#include "hidden-object/core/config/ConfApi.h"

namespace HiddenObject {

std::string ToStr(CoinStoreBundleName name) {
  // The order must match the enumerators, because the value is the index: HISTORIANS_PACK is 2 and
  // gives "Historian's pack".
  constexpr std::array kNames{"Value Pack",         "Janitor's Pack",  "Historian's pack", "Exhibit Designer",
                              "Assistant Director", "Director's Pack", "Museum Vault"};
  const auto index = static_cast<size_t>(name);
  return index < kNames.size() ? kNames[index] : "ERROR";
}

float EnergyBundleOfferVO::hoursGain() const {
  const bool isShort = unlimitedEnergyDuration == UnlimitedEnergyDuration::SHORT;
  return ConfApi::Instance().Get(isShort ? Conf::energy_UnlimitedHoursDurationShort
                                         : Conf::energy_UnlimitedHoursDurationLong);
}

}  // namespace HiddenObject
