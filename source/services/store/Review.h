#pragma once

#include "services/Answer.h"

namespace Services {

// The dialog of the app store in which the player can rate the game.
class Review {
 public:
  virtual ~Review() = default;

  // Prepares the dialog without showing it. Returns the token for ShowReviewDialog.
  virtual FutureAnswer<Result<std::string>> RequestReviewDialogToken() = 0;
  // Shows the dialog and finishes when it is closed. The store doesn't reveal whether the player has seen it
  // or rated the game.
  virtual FutureAnswer<Outcome> ShowReviewDialog(const std::string& preparedDialogToken) = 0;
};

}  // namespace Services
