#pragma once

#include "services/Answer.h"

namespace Services {

// The store's own question how the player likes the game.
class Review {
 public:
  virtual ~Review() = default;

  // Answers when it is over. Whether the player was asked, and what they said, the store keeps to itself.
  virtual Answer<Outcome> RequestReview() = 0;
};

}  // namespace Services
