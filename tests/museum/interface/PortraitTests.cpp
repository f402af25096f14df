#include "museum/interface/story/PortraitActing.h"
#include "support/TestWorld.h"

namespace Vantorel::Museum {
namespace {

using namespace Engine;

// A portrait that is bent too far looks broken, and one that doesn't move for more than a few seconds looks
// like a still picture.
TEST(Portraits, KeepMovingInEveryMoodWithoutBendingTooFar) {
  constexpr double kFrame = 1. / 30;
  constexpr int kLongestRest = 90;  // frames
  constexpr Posture kMost{0.17f, 0.14f, 14, 0.08f, 0.05f};
  UseRealGameContent();
  TestWorld stage;
  for (const char* mood :
       {"neutral", "happy2", "sad", "worried", "surprised", "thinking", "moved", "labelled"}) {
    for (const bool talks : {true, false}) {
      PortraitActing acting;
      acting.BeginGestureForSpokenLine(mood, talks);
      Posture seen;
      int rests = 0;
      for (int frame = 0; frame < 400; ++frame) {
        stage.Step(kFrame);
        const Posture now = acting.AdvancePosture(GameClock().now, kFrame, talks && frame < 100),
                      moved = now - seen;
        const bool isSeen = std::abs(moved.tilt) > 1 || std::abs(moved.lean) + std::abs(moved.bow) > 0.01f;
        rests = isSeen ? 0 : rests + 1;
        if (isSeen) seen = now;
        ASSERT_LT(rests, kLongestRest) << mood;
        for (const auto part :
             {&Posture::lean, &Posture::rise, &Posture::tilt, &Posture::bow, &Posture::turn})
          ASSERT_LT(std::abs(now.*part), kMost.*part) << mood << " after " << frame;
      }
    }
  }
}

}  // namespace
}  // namespace Vantorel::Museum
