#pragma once

#include "services/Answer.h"

namespace Services {

// The store's own question how the player likes the game.
class Review {
 public:
  virtual ~Review() = default;

  // Gets the store ready and shows nothing yet. The answer is the token for the launch.
  virtual Answer<Result<std::string>> RequestReviewFlow() = 0;
  // Answers when it is over. Whether the player was asked, and what they said, the store keeps to itself.
  virtual Answer<Outcome> LaunchReviewFlow(const std::string& token) = 0;
};

}  // namespace Services
