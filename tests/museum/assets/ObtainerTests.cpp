/*
 * Tests how obtainers download single assets, share, retry and release them, and how
 * MethodThrottler spreads work over frames. A local server supplies the files and counts requests,
 * while RequestAsset notes whether each request ended with an asset. Waiting without advancing the
 * clock completes running downloads; retries and delayed unloading need the seconds that Wait
 * adds.
 */
#include "museum/assets/AssetsTest.h"
#include "museum/assets/downloads/Obtainer.h"
#include "support/LocalServer.h"
#include "support/Sounds.h"

using namespace Engine;
using namespace Vantorel::Museum;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct ObtainerTest : AssetsTest {
  ObtainerTest() { settings.AllowIndividualRemoteAssetLoading = true; }

  template <class Kind>
  Kind& RequestAsset(const std::string& path) {
    Kind& obtainer = Kind::Create(server.Address(path));
    // The callback is attached before Obtain, so an outcome that comes at once is noted too.
    obtainer.OnComplete([this](Kind& done) { notes.push_back(done.Asset() ? "loaded" : "failed"); });
    obtainer.Obtain();
    return obtainer;
  }

  LocalServer server;
  Notes notes;
};

}  // namespace

TEST(MethodThrottler, RemainingWorkWaitsForTheNextFrame) {
  TestWorld stage;
  // Eleven milliseconds use up the first frame's time, so the other two jobs stay in the queue.
  MethodThrottler::Enqueue([] { std::this_thread::sleep_for(std::chrono::milliseconds(11)); });
  // A job that throws still leaves the queue and must not hold up the next one.
  MethodThrottler::Enqueue([] { throw std::runtime_error("no"); });
  MethodThrottler::Enqueue([] { MethodThrottler::Enqueue([] {}); });
  for (const size_t left : {2, 1, 0}) {
    stage.Step();
    EXPECT_EQ(MethodThrottler::QueueLength(), left);
  }
}

TEST_F(ObtainerTest, RequestsForOneAddressShareOneDownload) {
  server.SetPage("/vase", MakePng(3, 2));
  auto& obtainer = RequestAsset<DirectTextureObtainer>("/vase");
  RequestAsset<DirectTextureObtainer>("/vase");
  WaitForDownloadsAndJobs();
  // Requested after the download has finished, this one is answered from the loaded asset, without
  // a second request to the server.
  RequestAsset<DirectTextureObtainer>("/vase");
  Wait(2);
  EXPECT_THAT(notes, ElementsAre("loaded", "loaded", "loaded"));
  EXPECT_EQ(server.ReceivedRequests().size(), 1);
  EXPECT_EQ(obtainer.Asset()->Width(), 3);
  EXPECT_EQ(DirectTextureObtainer::TryGetObtainer("01" + server.Address("/vase")), &obtainer);
  // Obtainers are looked up by kind, so the same key finds nothing among the audio obtainers.
  EXPECT_EQ(DirectAudioObtainer::TryGetObtainer("01" + server.Address("/vase")), nullptr);
}

TEST_F(ObtainerTest, EveryKindOfAssetIsDecoded) {
  // The path runs from x = 0 to x = 2 and is raised by 3 along y, which gives the mesh the bounds
  // 2 by 3 by 0 expected below.
  server.SetPage(
      "/wall",
      R"({"Operations": {"Lofts": [{"Path": [{"x": 0}, {"x": 2}], "Smoothing": [{}, {}], "Offset": {"y": 3}}]}})");
  server.SetPage("/bell", ReadText(MakeInaudibleSound(0.5)->file).value());
  auto& mesh = RequestAsset<DirectMeshObtainer>("/wall");
  auto& sound = RequestAsset<DirectAudioObtainer>("/bell");
  auto& data = RequestAsset<DirectDataObtainer>("/wall");
  WaitForDownloadsAndJobs();
  ASSERT_THAT(notes, ElementsAre("loaded", "loaded", "loaded"));
  EXPECT_EQ(mesh.Asset()->Bounds().Size(), Vec3(2, 3, 0));
  EXPECT_EQ(sound.Asset()->length, 0.5);
  EXPECT_EQ(data.Asset()->front(), '{');
}

TEST_F(ObtainerTest, AMissingOrDamagedFileFailsAfterSevenAttempts) {
  server.SetPage("/junk", "junk");
  server.SetPage("/lost", "", "404 Not Found");
  // The three kinds that ask for /junk do not share a download, so with /lost there are four
  // series of seven requests.
  auto& texture = RequestAsset<DirectTextureObtainer>("/junk");
  RequestAsset<DirectMeshObtainer>("/junk");
  RequestAsset<DirectAudioObtainer>("/junk");
  RequestAsset<DirectDataObtainer>("/lost");
  Wait(5);
  // Six attempts have failed after five seconds, but nothing is announced until the seventh fails
  // too.
  EXPECT_EQ(texture.GetFailedDownloadAttempts(), 6);
  EXPECT_EQ(notes, Notes{});
  Wait(3);
  EXPECT_EQ(notes, Notes(4, "failed"));
  EXPECT_EQ(stage.reports.size(), 4);
  EXPECT_EQ(server.ReceivedRequests().size(), 4 * 7);

  notes.clear();
  // The finished failure does not block a new request. Its first attempt still gets junk, the
  // retry within a second gets the picture, and success resets the counter.
  RequestAsset<DirectTextureObtainer>("/junk");
  WaitForDownloadsAndJobs();
  server.SetPage("/junk", MakePng(1, 1));
  Wait(1);
  EXPECT_THAT(notes, ElementsAre("loaded"));
  EXPECT_EQ(texture.GetFailedDownloadAttempts(), 0);
}

TEST_F(ObtainerTest, FailsWithoutARequestWhenSingleAssetsAreNotAllowed) {
  settings.AllowIndividualRemoteAssetLoading = false;
  EXPECT_TRUE(RequestAsset<DirectTextureObtainer>("/vase").Failed());
  Wait(2);
  EXPECT_THAT(notes, ElementsAre("failed"));
  EXPECT_EQ(server.ReceivedRequests().size(), 0);
}

TEST_F(ObtainerTest, AnUnusedAssetIsUnloadedAfterAWhile) {
  server.SetPage("/vase", MakePng(1, 1));
  auto& obtainer = RequestAsset<DirectTextureObtainer>("/vase");
  // Now there are two users, so the first Release leaves the asset in use.
  obtainer.Obtain();
  obtainer.Release(0);
  Wait(2);
  obtainer.Release(2.5f);
  // A surplus release must not shorten the 2.5 seconds of the previous one: the asset is still
  // there after two seconds and gone after three.
  obtainer.Release(0);
  Wait(2);
  EXPECT_TRUE(obtainer.IsLoaded());
  Wait(1);
  EXPECT_FALSE(obtainer.IsLoaded());
}

TEST_F(ObtainerTest, AnAssetUnloadedDuringItsDownloadIsDropped) {
  server.SetPage("/vase", MakePng(1, 1));
  for (const bool isRequestedAgain : {false, true}) {
    auto& obtainer = RequestAsset<DirectTextureObtainer>("/vase");
    // The download is still running at this point. Its result may be kept only if someone has
    // asked again in the meantime.
    obtainer.Unload();
    if (isRequestedAgain) obtainer.Obtain();
    WaitForDownloadsAndJobs();
    EXPECT_EQ(obtainer.IsLoaded(), isRequestedAgain);
  }
}
