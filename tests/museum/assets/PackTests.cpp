#include "engine/files/Content.h"
#include "museum/assets/AssetsTest.h"
#include "museum/assets/packs/AssetBundleTool.h"
#include "museum/assets/packs/MockAssetBundleLoader.h"
#include "museum/assets/sheets/BundledAssets.h"
#include "services/Components.h"
#include "services/LocalServices.h"
#include "services/local/LocalSettings.h"
#include "services/local/StandInBox.h"
#include "support/LocalServer.h"

using namespace Engine;
using namespace Vantorel::Museum;
using Services::LocalSettings;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Must match a frame in the sample pack, because FindSprite looks it up once that pack's sheets
// are registered.
constexpr int kSampleAsset = 0x7F000001;

struct PackTest : AssetsTest {
  PackTest() {
    Services::RegisterServiceComponents();
    Services::ProvideOfflineStandInServices();
    settings.AssetBundlesGroups = {{"SpriteSheets", {{"sample", 1000, 1}}}};
    // Joins an event's name and parameter values with spaces, such as "pad_status 1 sample 0
    // NoError", so tests can compare whole lines.
    settings.LogEvent = [this](std::string line, const auto& parameters) {
      for (const auto& parameter : parameters) line += " " + parameter.StringValue();
      events.push_back(line);
    };
  }

  static std::string StateText(const auto& state) {
    return EnumText(state.status) + (state.error == PackError::NoError ? "" : " " + EnumText(state.error));
  }

  // Downloads an asset pack and returns the states that were reported.
  Notes DownloadAndCollectStates(const std::string& pack = "sample") {
    // Shared with the callback, because a slow download can go on reporting after this function
    // has returned.
    const auto states = std::make_shared<Notes>();
    AssetBundleTool::DownloadAssetPackAsync({pack}, [states](const AssetBundleInfo& info) {
      // Repeated reports of the same state are merged, so the result does not depend on how often
      // progress is reported.
      if (states->empty() || states->back() != StateText(info)) states->push_back(StateText(info));
    });
    Wait(2);
    return *states;
  }

  std::string GetPackState(const std::string& pack = "sample") {
    std::string text;
    // The callback writes to local variables by reference, so it must run before
    // WaitForDownloadsAndJobs returns. It also leaves the pack's size in `totalSize`.
    AssetBundleTool::GetAssetPackStateAsync({pack}, [&](uint64_t size, const auto& states) {
      text = StateText(states.at(0));
      totalSize = size;
    });
    WaitForDownloadsAndJobs();
    return text;
  }

  Notes events;
  uint64_t totalSize = 0;
  const Notes allStates{"Pending", "Downloading", "Transferring", "Completed"};
};

// Provides version 2 of the asset pack "Hall" on a test server.
struct CdnTest : PackTest {
  CdnTest() {
    settings.AssetBundlesGroups = {{"spritesheets", {{"Hall", 1000, 2}}}};
    settings.ContentAddress = server.Address("");
    server.SetPage(kPack, "abc");
    // The metadata gives the size and the base64 MD5 checksum of "abc". A test that changes only
    // the pack or only the metadata therefore makes them disagree.
    server.SetPage(kMetadata, R"({"size": "3", "md5Hash": "kAFQmDzST7DWlj99KOF/cg==", "etag": "x"})");
    AssetBundleTool::SwitchToCDN();
  }

  static constexpr char kPack[] = "/quorvane-assetpacks/AssetBundles%2Fv2%2FHall";
  static constexpr char kMetadata[] =
      "/storage/v1/b/quorvane/o/quorvane-assetpacks%2FAssetBundles%2Fv2%2FHall";

  LocalServer server;
  // The pack is called "Hall" on the server, but its installed file has a lower-case name.
  const std::filesystem::path file = DataFolder() / "AssetBundles/v2/hall";
};

// One way the store can behave, with the seconds that UpdateAssetPacks then takes and the events
// expected by the end of the download. `prepare` is a plain function pointer, so its lambdas
// cannot capture anything and work through the settings they receive.
struct Source {
  const char* name;
  void (*prepare)(LocalSettings&);
  int seconds;
  Notes events;
};
struct SourceTest : PackTest, testing::WithParamInterface<Source> {};
struct LaterErrorTest : PackTest, testing::WithParamInterface<std::pair<const char*, const char*>> {};

}  // namespace

TEST_P(SourceTest, APackIsDownloadedFromTheStoreOrTheCdn) {
  GetParam().prepare(LocalSettings::Current());
  EXPECT_EQ(RunAndCountSeconds(BundledAssets::UpdateAssetPacks()), GetParam().seconds);
  // UpdateAssetPacks settles the source but installs nothing; the pack arrives with the explicit
  // download that follows.
  EXPECT_TRUE(BundledAssets::InstalledAssetPacks().empty());
  // Both sources must report the same sequence of states, so callers need not know which one was
  // used.
  EXPECT_EQ(DownloadAndCollectStates(), allStates);
  EXPECT_EQ(events, GetParam().events);

  SpritesheetPacks::Errors errors;
  RunAndCountSeconds(BundledAssets::CheckStatus({"sample"}, errors));
  RunAndCountSeconds(BundledAssets::RegisterAssetPackSpritesheets(nullptr));
  const SheetSprite* sprite = BundledAssets::FindSprite(kSampleAsset);
  // An assertion rather than an expectation, because the sprite is dereferenced next.
  ASSERT_TRUE(sprite);
  RunAndCountSeconds(sprite->sheet->LoadSheetC());
  EXPECT_TRUE(sprite->sheet->IsLoaded());
  EXPECT_EQ(stage.reports, Notes{});
}

constexpr char kFromCdn[] = "asset_bundle_dl CDNDownloadSuccess sample 1";
// The three stores that fail log their status, then the switch, then the CDN download. A refusal
// or a missing connection is noticed at once, whereas silence costs 30 seconds of waiting. The
// names become part of the test names, so they must not contain spaces.
INSTANTIATE_TEST_SUITE_P(
    Packs, SourceTest,
    testing::Values(Source{"Delivers",
                           [](LocalSettings&) {},
                           0,
                           {"pad_status 1 sample 0 NoError", "asset_bundle_dl PADDownloadSuccess sample 1"}},
                    Source{"Refuses",
                           [](LocalSettings& store) { store.packError = PackError::AppNotOwned; },
                           0,
                           {"pad_status 0 sample 0 AppNotOwned", "cdn_switch", kFromCdn}},
                    Source{"IsOffline",
                           [](LocalSettings& store) { store.online = false; },
                           0,
                           {"pad_status 0 sample 0 NetworkError", "cdn_switch", kFromCdn}},
                    Source{"IsSilent",
                           [](LocalSettings& store) { store.packDeliveryAnswers = false; },
                           30,
                           {"pad_status 0 sample 1 NoError", "cdn_switch", kFromCdn}}),
    [](const auto& info) { return info.param.name; });

TEST_F(PackTest, TheStoreAsksBeforeItUsesMobileData) {
  LocalSettings::Current().onMobileData = true;
  // At this speed the pack takes 2.5 seconds. The helper stops watching after two, which is why it
  // sees no "Completed" below; one more second finishes the download.
  LocalSettings::Current().packBytesPerSecond =
      static_cast<double>(SizeOf(*FindContent("store/sample/sample"))) / 2.5;
  RunAndCountSeconds(AssetBundleTool::SetLoader("sample"));
  EXPECT_THAT(DownloadAndCollectStates(), ElementsAre("WaitingForWifi"));

  bool allowed = false;
  AssetBundleTool::RequestToUseMobileDataAsync([&](auto result) { allowed = result.allowed; });
  // The answer reaches the callback within this call, so `allowed` can be checked without a step.
  stage.world.Root().GetInChildren<Services::StandInBox>()->Yes();
  EXPECT_TRUE(allowed);
  EXPECT_THAT(DownloadAndCollectStates(), ElementsAre("Pending", "Downloading"));
  Wait(1);
  EXPECT_EQ(GetPackState(), "Completed");
}

TEST_P(LaterErrorTest, AStoreErrorStartsTheCdnDownload) {
  const auto [metadata, line] = GetParam();
  // The store delivers "sample" but does not have "hall", so the error arises after the first pack
  // has already succeeded.
  settings.AssetBundlesGroups[0].Bundles.push_back({"hall", 0, 1});
  // A file address lets a local folder play the CDN, so the metadata files below are found without
  // a server.
  settings.ContentAddress = FileUrlOf(DataFolder());
  for (const char* pack : {"sample", "hall"})
    ASSERT_TRUE(WriteFile(DataFolder() / "storage/v1/b/quorvane/o/quorvane-assetpacks/AssetBundles/v1" / pack,
                          metadata));
  RunAndCountSeconds(BundledAssets::UpdateAssetPacks());
  EXPECT_THAT(events, ElementsAre("pad_status 1 sample 0 NoError", "cdn_switch"));
  EXPECT_THAT(stage.reports.back(), HasSubstr(line));
}

// "{}" can be parsed, so the report ends with the store's error. "<html>" cannot, so the CDN's own
// error follows, starting with the pack "sample".
INSTANTIATE_TEST_SUITE_P(
    Packs, LaterErrorTest,
    testing::Values(
        std::pair("{}",
                  "moved to CDN:\n PADAssetBundleLoader: AssetPack Error: hall : Unknown | PackUnavailable"),
        std::pair("<html>",
                  "PackUnavailable\nCDN Errored: \nCDNAssetBundleLoader: AssetPack Error: sample")));

TEST_F(CdnTest, APackCountsAsInstalledIfItsChecksumIsCorrect) {
  EXPECT_EQ(GetPackState("Hall"), "NotInstalled");
  EXPECT_EQ(DownloadAndCollectStates("Hall"), allStates);
  EXPECT_EQ(GetPackState("Hall"), "Completed");
  EXPECT_EQ(totalSize, 3);

  // "abd" is as long as "abc", so only the checksum can reveal the difference.
  ASSERT_TRUE(WriteFile(file, "abd"));
  EXPECT_EQ(GetPackState("Hall"), "NotInstalled");
  // With an older version on disk, the pack is Pending rather than NotInstalled. The unreadable
  // size is replaced by the 1000 from the fixture's pack settings.
  ASSERT_TRUE(WriteFile(DataFolder() / "AssetBundles/v0/hall", "old"));
  server.SetPage(kMetadata, R"({"size": "many"})");
  EXPECT_EQ(GetPackState("Hall"), "Pending");
  EXPECT_EQ(totalSize, 1000);

  server.SetPage(kMetadata, "<html>");
  EXPECT_EQ(GetPackState("Hall"), "Unknown NetworkError");
  // A name that is not among the configured packs is answered with an error, both when its state
  // is asked for and when it is downloaded.
  EXPECT_EQ(GetPackState("../other"), "Unknown PackUnavailable");
  EXPECT_THAT(DownloadAndCollectStates("../other"), ElementsAre("Unknown PackUnavailable"));
}

TEST_F(CdnTest, AFailedDownloadKeepsTheInstalledPack) {
  const auto incoming = DataFolder() / "AssetBundles/incoming";
  // Stands for a partial file left by a run that was ended abruptly. The folder must be empty
  // after the downloads below.
  ASSERT_TRUE(WriteFile(incoming / "cut-off-by-a-kill", "a"));
  DownloadAndCollectStates("Hall");
  // The order matters, because each change to a page stays in force for the cases after it. The
  // third answer promises three bytes and sends one, while the fourth arrives whole but fails the
  // checksum.
  const std::pair<std::function<void()>, const char*> cases[] = {
      {[&] { server.SetPage(kPack, "", "404 Not Found"); }, "Failed DownloadNotFound"},
      {[&] { server.SetPage(kPack, "", "503 Busy"); }, "Failed NetworkError"},
      {[&] { server.SetRawAnswer(kPack, "HTTP/1.1 200 OK\r\nContent-Length: 3\r\n\r\na"); },
       "WaitingForWifi NetworkError"},
      {[&] { server.SetPage(kPack, "abd"); }, "Failed InternalError"},
      {[&] { server.SetPage(kMetadata, "", "503 Busy"); }, "Failed NetworkError"}};
  for (const auto& [spoil, end] : cases) {
    stage.reports.clear();
    spoil();
    EXPECT_EQ(DownloadAndCollectStates("Hall").back(), end);
    EXPECT_EQ(stage.reports.size(), 1) << end;
    EXPECT_EQ(ReadText(file), "abc") << end;
    // Neither a partial file nor a second copy may remain beside the installed pack.
    EXPECT_THAT(ListFolder(file.parent_path()), ElementsAre(file)) << end;
    EXPECT_THAT(ListFolder(incoming), ElementsAre()) << end;
  }
}

TEST_F(PackTest, EmulatedPacksAreInstalledByTheMarkerFileOrByDeveloperMode) {
  // Names are compared as whole lines, so "samples" does not mark "sample" as installed.
  ASSERT_TRUE(WriteFile(MockAssetBundleLoader::InstalledPacksFile(), "attic\nsamples\n"));
  const auto states = [] {
    Notes texts;
    MockAssetBundleLoader().GetAssetPackStateAsync({"sample", "attic"}, [&](uint64_t, const auto& found) {
      for (const auto& state : found) texts.push_back(StateText(state));
    });
    // No step takes place before this return, so the emulated loader has to answer within the call
    // itself.
    return texts;
  };
  EXPECT_THAT(states(), ElementsAre("NotInstalled", "Completed"));
  settings.DeveloperMode = true;
  // Developer mode does not consult the marker file: "sample" counts as installed without being
  // listed, and "attic" is unknown although it is.
  EXPECT_THAT(states(), ElementsAre("Completed", "Unknown"));
}
