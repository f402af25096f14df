#pragma once

#include "game-bridge/Currency.h"
#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// Something that is paid for first and delivered over many frames, such as a task or a piece of furniture.
// For as long as anybody holds the deal, saves show the museum as it was before and the price as unspent; all
// else, such as what a level earns meanwhile, is saved as it is. So a kill leaves neither half without the
// other.
class Deal {
 public:
  explicit Deal(SaveFile before) : before_(std::move(before)) {}

  bool TrySpend(RenovationGame::Currency& currency, int amount);
  void LeaveOutOf(SaveFile& save) const;

 private:
  SaveFile before_;
  std::map<std::string, int> spent_;  // by currency
};

using DealRef = std::shared_ptr<const Deal>;

}  // namespace Vantorel::Museum
