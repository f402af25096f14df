#include <fstream>

#include "app/StoreTest.h"
#include "engine/scene/World.h"
#include "hidden-object/core/player/Api.h"
#include "services/local/StandInBox.h"

namespace {

using namespace Engine;
using namespace HiddenObject;
using metagame::Api;
namespace fs = std::filesystem;

using Files = std::map<fs::path, std::string>;

Files FilesIn(const fs::path& folder, std::string_view prefix = "") {
  Files files;
  for (const auto& entry : fs::directory_iterator(folder)) {
    const std::string name = entry.path().filename();
    if (!entry.is_regular_file() || !name.starts_with(prefix) || name.ends_with("-shm")) continue;
    if (std::ifstream file(entry.path(), std::ios::binary); file)
      files[entry.path()].assign(std::istreambuf_iterator(file), {});
  }
  return files;
}

// The files that are left if the program is killed: those of the game, and those in which the simulated app
// store keeps the purchases.
struct FileSnapshot {
  Files save, store;
  bool operator==(const FileSnapshot&) const = default;
};

class SnapshotRecorder : public Component {
 public:
  fs::path dataFolder;
  std::vector<FileSnapshot> snapshots;

  void TakeSnapshot() {
    FileSnapshot now{FilesIn(dataFolder), FilesIn(dataFolder / "services", "cloud.sqlite")};
    if (!snapshots.empty() && snapshots.back() == now) return;
    // The game first writes its save with the bought goods, and then confirms the purchase to the app store.
    // If the game is killed before the confirmation, its save is new, but the app store's files are still
    // old.
    if (!snapshots.empty()) snapshots.push_back({now.save, snapshots.back().store});
    snapshots.push_back(std::move(now));
  }

 private:
  void OnLateFrame() override { TakeSnapshot(); }
};

using PurchaseKillTest = StoreTest;

TEST_F(PurchaseKillTest, APaidPurchaseIsDeliveredOnce) {
  const auto owned = [] { return std::pair(Api::GetCoins(), Api::GetBoosterCount(PowerUpType::KEYS)); };
  LaunchGameWithCoins();
  const int keys = owned().second;
  PressAll({"Coins/Plus", "First/Bundle0/Buy"});
  auto& recorder = World::Current().Root().AddChild("SnapshotRecorder").Add<SnapshotRecorder>();
  recorder.dataFolder = settings.data;
  recorder.TakeSnapshot();
  World::Current().Root().GetInChildren<Services::StandInBox>()->Yes();
  recorder.TakeSnapshot();  // the purchase is paid, but the game hasn't been notified yet
  player->WaitUntilHidden("CoinStore");

  const std::vector snapshots = recorder.snapshots;
  ASSERT_GE(snapshots.size(), 5u);
  for (const FileSnapshot& snapshot : snapshots) {
    Quit();
    fs::remove_all(settings.data);
    fs::create_directories(settings.data / "services");
    for (const Files* files : {&snapshot.save, &snapshot.store}) {
      for (const auto& [path, bytes] : *files) std::ofstream(path, std::ios::binary) << bytes;
    }
    LaunchGame();
    const bool paid = snapshot.store != snapshots.front().store;
    EXPECT_EQ(owned(), paid ? std::pair(kCoins + 5000, keys + 5) : std::pair(kCoins, keys));
  }
}

}  // namespace
