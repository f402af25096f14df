#include "museum/interface/story/PortraitActing.h"

#include <numbers>

#include "engine/base/Random.h"
#include "engine/scene/Shared.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kSecondsToHear = 0.35;
constexpr float kListening = 0.75f;  // size of a listener's movements; those of a speaker have size 1

}  // namespace

void PortraitActing::Begin(std::string_view mood, bool talks) {
  const Mood& felt = Mood::FindOrNeutral(mood);
  move_ = talks || !felt.hearing ? &felt.portrait : &*felt.hearing;
  size_ = talks ? 1 : kListening;
  begun_ = GameClock().now + (talks ? 0 : kSecondsToHear);
  nextStir_ = begun_ + move_->keys.back().second + 1;
  stir_ = 0;
}

Posture PortraitActing::Wanted(double now) {
  if (!move_) return {};
  constexpr std::array<Posture, 7> kStirs{{{},
                                           {0.03f, 0, -5, 0.006f, 0.012f},
                                           {0, 0.018f, 4, -0.008f, 0},
                                           {0.02f, 0, -1, 0.03f, 0},
                                           {-0.035f, 0.014f, 2, -0.006f, -0.014f},
                                           {0.055f, -0.01f, -2, 0.008f, 0.008f},
                                           {-0.015f, -0.016f, 6, 0.008f, -0.01f}}};
  if (now >= nextStir_) {
    auto& random = Shared<Random>();
    stir_ = (stir_ + 1 + random.Below(std::ssize(kStirs) - 1)) % kStirs.size();
    nextStir_ = now + random.Between(1.1f, 2.4f);
  }
  const Posture& stirred = kStirs[stir_];
  const auto next =
      std::ranges::find_if(move_->keys, [&](const auto& key) { return begun_ + key.second > now; });
  return next == move_->keys.begin() ? stirred : stirred + *std::prev(next) * size_;
}

// The posture follows the wanted one like a damped spring, so it swings a little too far before it settles.
Posture PortraitActing::Step(double now, float seconds, bool speaks) {
  constexpr float kLongestStep = 0.04f, kSettling = 0.62f;
  constexpr Posture kBeat{0.16f, -0.1f, 0, 0.42f}, kSway{0, 0, 75, 0, 0.08f};
  if (speaks && now >= nextBeat_) {
    auto& random = Shared<Random>();
    speed_ = speed_ + kBeat * random.Between(0.5f, 1.1f) + kSway * random.Between(-1.f, 1.f);
    nextBeat_ = now + random.Between(0.28f, 0.55f);
  }
  const float rate = (move_ ? move_->pace : 1) * 2 * std::numbers::pi_v<float>;
  const Posture wanted = Wanted(now);
  for (float step; seconds > 0; seconds -= step) {
    step = std::min(seconds, kLongestStep);
    speed_ = speed_ + ((wanted - held_) * (rate * rate) - speed_ * (2 * kSettling * rate)) * step;
    held_ = held_ + speed_ * step;
  }
  // The speech bubble is close to the face. So limit how far the face moves towards it.
  constexpr float kNearest = 0.006f, kToFace = 0.5f, kFromNeck = 0.27f;
  const float ahead = held_.lean * kToFace - glm::radians(held_.tilt) * kFromNeck;
  Posture shown = held_;
  shown.lean -= std::max(ahead - kNearest, 0.f) / kToFace;
  return shown;
}

}  // namespace Vantorel::Museum
