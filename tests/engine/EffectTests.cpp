/*
 * Checks what canvas effects cost and what they put on the screen. The first test counts draw
 * calls in a TestWorld, while those on ScreenTest open an offscreen application of 64 x 64, add
 * graphics from JSON, run frames of 0.1 seconds and read single pixels back. The last one checks
 * that destroying a mutex waits for its holder.
 */
#include <pthread.h>

#include <thread>

#include "engine/Components.h"
#include "engine/application/Application.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Canvases.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/effects/BlurredBackdrop.h"
#include "engine/canvas/effects/Shine.h"
#include "engine/render/GraphicsDevice.h"
#include "support/LeaksIgnored.h"
#include "support/TestWorld.h"

using namespace Engine;

namespace {

SpriteRef PlainSprite(int size, const Color& color) {
  const PackedColor packed = color;
  Picture picture(size, size);
  for (size_t i = 0; i < picture.pixels.size(); i += 4) std::memcpy(&picture.pixels[i], &packed, 4);
  return SpriteFromTexture(std::make_shared<Texture>(std::move(picture)));
}

// Opens a small invisible window, for tests that have to look at pixels.
struct ScreenTest : testing::Test {
  ScreenTest() {
    previousSink = SetReportSink([this](Severity, const std::string& line) { reports.push_back(line); });
    UseRealGameContent();
    RegisterEngineComponents();
    root.Add<Canvas>();
  }
  // The sink captures this fixture, so the previous one must be back before the members are
  // destroyed.
  ~ScreenTest() override { SetReportSink(previousSink); }

  RectNode& Add(const std::string& definition, const SpriteRef& sprite) {
    auto& node = static_cast<RectNode&>(Template::FromText(definition, "test")->Copy(root));
    node.Get<Image>()->SetSprite(sprite);
    return node;
  }
  std::array<int, 3> Pixel(int x, int y) {
    const Picture picture = application.TakePicture();
    const uint8_t* at = &picture.pixels[(static_cast<size_t>(y) * picture.width + x) * 4];
    return {at[0], at[1], at[2]};
  }

  // Declared before the application, so it is created first and destroyed last and spans the
  // application's whole life.
  LeaksIgnored driver;
  Application application{{.width = 64, .height = 64, .offscreen = true, .fixedStep = 0.1}};
  RectNode& root = application.GetWorld().Scene().AddChild<RectNode>("Canvas");
  std::vector<std::string> reports;
  ReportSink previousSink;
};

}  // namespace

TEST(EffectTest, AnEffectNeedsOneMoreDrawCall) {
  TestWorld stage;
  const auto calls = [&] {
    stage.Step();
    return stage.world.Get<Canvases>().GetDrawList().Calls().size();
  };
  std::vector<Node*> images;
  for (int i = 0; i < 5; ++i) {
    images.push_back(&stage.Make(fmt::format(
        R"({{"rect": {{"position": [{}, 0], "size": [50, 50]}}, "components": [{{"type": "Image"}}]}})",
        i * 60)));
  }
  EXPECT_EQ(calls(), 1u);
  Shine& shine = images[2]->Add<Shine>();
  // The images are 60 apart and 50 wide, so none overlap: the four plain ones can share a call
  // though the shining one sits in their middle.
  EXPECT_EQ(calls(), 2u);
  shine.SetEnabled(false);
  EXPECT_EQ(calls(), 1u);
  shine.SetEnabled(true);
  images[2]->Destroy();
  EXPECT_EQ(calls(), 1u);
}

TEST_F(ScreenTest, SeveralEffectsCanBeCombined) {
  // The hue turns blue into red, and the overlay mixes it with white. Around the picture, the green
  // background stays unchanged.
  Add(R"({"rect": {"inset": 0}, "components": [{"type": "Image"}]})", PlainSprite(4, {0, 1, 0, 1}));
  Add(R"({"rect": {"size": [32, 32]}, "components": [
                       {"type": "Image"}, {"type": "HueSaturationBrightness", "hue": 0.33333333},
                       {"type": "ColorOverlay", "amount": 0.5}, {"type": "Shine"}, {"type": "Dissolve"}]})",
      PlainSprite(4, {0, 0, 1, 1}));
  application.Frame();
  // Red mixed half with white keeps 255 for red and gives 127.5, rounded up to 128, for the
  // others.
  EXPECT_EQ(Pixel(32, 32), (std::array{255, 128, 128}));
  EXPECT_EQ(Pixel(8, 8), (std::array{0, 255, 0}));
  EXPECT_TRUE(reports.empty()) << reports.front();
}

TEST_F(ScreenTest, ABackdropBlursOnlyTheGraphicsBehindIt) {
  Add(R"({"rect": {"inset": 0}, "components": [{"type": "Image"}]})", PlainSprite(4, {1, 1, 0, 1}));
  Template::FromText(
      R"({"rect": {"size": [32, 32]}, "components": [{"type": "BlurredBackdrop", "fadeDuration": 0.1}]})",
      "test")
      ->Copy(root);
  auto& front =
      Add(R"({"rect": {"size": [16, 16]}, "components": [{"type": "Image"}]})", PlainSprite(4, {0, 0, 1, 1}));
  for (int i = 0; i < 3; ++i) application.Frame();
  EXPECT_EQ(Pixel(32, 32), (std::array{0, 0, 255}));
  front.Destroy();
  for (int i = 0; i < 2; ++i) application.Frame();
  // Blurring plain yellow leaves it yellow, so the fall from 255 to 128 is the backdrop's
  // darkening, and no blue may have seeped in from the graphic in front.
  EXPECT_EQ(Pixel(32, 32), (std::array{128, 128, 0}));
  EXPECT_EQ(Pixel(8, 8), (std::array{255, 255, 0}));
}

TEST_F(ScreenTest, GraphicsBehindAnOpaqueBackdropAreNotDrawn) {
  Add(R"({"rect": {"inset": 0}, "components": [{"type": "Image"}]})", PlainSprite(4, {1, 1, 0, 1}));
  const char* text =
      R"({"rect": {"inset": 0}, "components": [{"type": "BlurredBackdrop", "fadeDuration": 0.1}]})";
  auto& backdrop = Template::FromText(text, "test")->Copy<BlurredBackdrop>(root);
  for (int i = 0; i < 5; ++i) application.Frame();
  // The one quad is the backdrop's. It still shows the darkened yellow, so the blurred picture
  // must remain usable after the image behind is no longer drawn.
  EXPECT_EQ(application.GetWorld().Get<Canvases>().GetDrawList().Quads().size(), 1);
  EXPECT_EQ(Pixel(0, 0), (std::array{128, 128, 0}));
  backdrop.SetAlpha(0.5f);
  application.Frame();
  // At half alpha the yellow behind must be drawn again: 255 and 128 mix to about 191.
  EXPECT_GT(Pixel(0, 0)[0], 180);
}

// The engine replaces pthread_mutex_destroy with a function that waits until the mutex is unlocked, because a
// thread of the software renderer can still hold one when a frame ends.
TEST_F(ScreenTest, DestroyingALockWaitsUntilItIsUnlocked) {
  if (!GraphicsDevice::Query().IsSoftware()) GTEST_SKIP() << "only the software renderer needs this";
  pthread_mutex_t lock = PTHREAD_MUTEX_INITIALIZER;
  std::atomic<bool> isHeld = false, isLetGo = false;
  // Declared after the lock and the flags, because a jthread joins in its destructor and its
  // function uses them until then.
  const std::jthread holder([&] {
    pthread_mutex_lock(&lock);
    isHeld = true;
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    isLetGo = true;
    pthread_mutex_unlock(&lock);
  });
  while (!isHeld) std::this_thread::yield();
  // The wait for isHeld ensures that the other thread has taken the lock by now. isLetGo is set
  // before the unlock, so it is true on return if the call has waited for that unlock.
  pthread_mutex_destroy(&lock);
  EXPECT_TRUE(isLetGo);
}
