/*
 * Turns mood and speech into one posture per frame. Each line selects a move whose timed keys,
 * added to random small moves, form a target, and a damped spring carries posture_ towards it.
 * Nods push the spring's velocity instead of the target. Posture and velocity persist between
 * lines, so a new gesture starts from wherever the portrait is.
 */
#include "museum/interface/story/PortraitActing.h"

#include <numbers>

#include "engine/base/Random.h"
#include "engine/scene/Shared.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kReactionDelay = 0.35;
constexpr float kListenerStrength = 0.75f;  // size of a listener's movements; those of a speaker have size 1

// Small movements between the larger ones. The first is to keep still.
constexpr std::array<Posture, 7> kSmallMoves{{{},
                                              {0.03f, 0, -5, 0.006f, 0.012f},
                                              {0, 0.018f, 4, -0.008f, 0},
                                              {0.02f, 0, -1, 0.03f, 0},
                                              {-0.035f, 0.014f, 2, -0.006f, -0.014f},
                                              {0.055f, -0.01f, -2, 0.008f, 0.008f},
                                              {-0.015f, -0.016f, 6, 0.008f, -0.01f}}};

// The speech bubble is close to the face, so this limits how far the face moves towards it.
Posture KeepAwayFromBubble(Posture posture) {
  constexpr float kMaxAhead = 0.006f, kToFace = 0.5f, kFromNeck = 0.27f;
  // Only the lean is corrected, and only for forward movement. A lean of 0.055 with a tilt of -2
  // gives about 0.037 ahead, 0.031 too much, so the lean becomes about -0.007.
  const float ahead = posture.lean * kToFace - glm::radians(posture.tilt) * kFromNeck;
  posture.lean -= std::max(ahead - kMaxAhead, 0.f) / kToFace;
  return posture;
}

}  // namespace

void PortraitActing::BeginGestureForSpokenLine(std::string_view mood, bool isSpeaker) {
  const Mood& shownMood = Mood::FindOrNeutral(mood);
  gesture_ = isSpeaker || !shownMood.hearing ? &shownMood.portrait : &*shownMood.hearing;
  strength_ = isSpeaker ? 1 : kListenerStrength;
  beginTime_ = GameClock().now + (isSpeaker ? 0 : kReactionDelay);
  // Reads the last key, so a move needs at least one. If that key is at 0.8, a listener's small
  // moves begin after 0.35 + 0.8 + 1 = 2.15 seconds.
  nextSmallMoveTime_ = beginTime_ + gesture_->keys.back().second + 1;
  smallMove_ = 0;
}

Posture PortraitActing::TargetPosture(double now) {
  if (!gesture_) return {};
  if (now >= nextSmallMoveTime_) ChooseSmallMove(now);
  const Posture& smallMove = kSmallMoves[smallMove_];
  // Finds the first key still to come, so keys must be in order of time. The key before it
  // applies, and the last one holds until the next line.
  const auto next =
      std::ranges::find_if(gesture_->keys, [&](const auto& key) { return beginTime_ + key.second > now; });
  return next == gesture_->keys.begin() ? smallMove : smallMove + *std::prev(next) * strength_;
}

void PortraitActing::ChooseSmallMove(double now) {
  auto& random = Shared<Random>();
  // Moves on by 1 to 6 places out of 7, so no move directly follows itself: from 5, a drawn 3
  // leads to 2.
  smallMove_ = (smallMove_ + 1 + random.Below(std::ssize(kSmallMoves) - 1)) % kSmallMoves.size();
  nextSmallMoveTime_ = now + random.Between(1.1f, 2.4f);
}

void PortraitActing::Nod(double now) {
  constexpr Posture kNod{0.16f, -0.1f, 0, 0.42f}, kSway{0, 0, 75, 0, 0.08f};
  auto& random = Shared<Random>();
  velocity_ = velocity_ + kNod * random.Between(0.5f, 1.1f) + kSway * random.Between(-1.f, 1.f);
  nextNodTime_ = now + random.Between(0.28f, 0.55f);
}

Posture PortraitActing::AdvancePosture(double now, float seconds, bool isSpeaking) {
  if (isSpeaking && now >= nextNodTime_) Nod(now);
  MovePostureTowards(TargetPosture(now), seconds);
  // Limits only the returned copy, so the spring itself swings on undisturbed.
  return KeepAwayFromBubble(posture_);
}

// The posture follows the target like a damped spring, so it swings a little too far before it settles.
void PortraitActing::MovePostureTowards(const Posture& target, float seconds) {
  constexpr float kLongestStep = 0.04f, kDamping = 0.62f;
  const float swingsPerSecond = gesture_ ? gesture_->pace : 1;
  const float angularFrequency = swingsPerSecond * 2 * std::numbers::pi_v<float>;
  // Long frames are split, because big steps could make the spring unstable: 0.1 seconds becomes
  // 0.04, 0.04 and 0.02.
  while (seconds > 0) {
    const float step = std::min(seconds, kLongestStep);
    const Posture springForce = (target - posture_) * (angularFrequency * angularFrequency);
    const Posture acceleration = springForce - velocity_ * (2 * kDamping * angularFrequency);
    velocity_ = velocity_ + acceleration * step;
    posture_ = posture_ + velocity_ * step;
    seconds -= step;
  }
}

}  // namespace Vantorel::Museum
