#include <fstream>

#include "app/StoreTest.h"
#include "engine/scene/World.h"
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

// The files of the game and of the app store that are left if the program is killed.
struct FilesAfterKill {
  Files save, store;
  bool operator==(const FilesAfterKill&) const = default;
};

class PurchaseKillRecorder : public Component {
 public:
  fs::path data;
  std::vector<FilesAfterKill> killResults;

  void Record() {
    FilesAfterKill now{FilesIn(data), FilesIn(data / "services", "cloud.sqlite")};
    if (!killResults.empty() && killResults.back() == now) return;
    // The game writes its save before it tells the store. So a kill between the two leaves a new save with
    // the store's old files.
    if (!killResults.empty()) killResults.push_back({now.save, killResults.back().store});
    killResults.push_back(std::move(now));
  }

 private:
  void OnLateFrame() override { Record(); }
};

using KillingAPurchase = StoreTest;

TEST_F(KillingAPurchase, LosesNothingAndGrantsNothingTwice) {
  const auto owned = [] { return std::pair(Api::GetCoins(), Api::GetBoosterCount(PowerUpType::KEYS)); };
  StartLevel();
  const int keys = owned().second;
  PressAll({"Coins/Plus", "First/Bundle0/Buy"});
  auto& recorder = World::Current().Root().AddChild("KillRecorder").Add<PurchaseKillRecorder>();
  recorder.data = settings.data;
  recorder.Record();
  World::Current().Root().GetInChildren<Services::StandInBox>()->Yes();
  recorder.Record();  // the purchase is paid, but the game hasn't been notified yet
  driver->WaitUntilHidden("CoinStore");

  const std::vector killResults = recorder.killResults;
  ASSERT_GE(killResults.size(), 5u);
  for (const FilesAfterKill& left : killResults) {
    Quit();
    fs::remove_all(settings.data);
    fs::create_directories(settings.data / "services");
    for (const Files* files : {&left.save, &left.store}) {
      for (const auto& [path, bytes] : *files) std::ofstream(path, std::ios::binary) << bytes;
    }
    Launch();
    const bool paid = left.store != killResults.front().store;
    EXPECT_EQ(owned(), paid ? std::pair(kCoins + 5000, keys + 5) : std::pair(kCoins, keys));
  }
}

}  // namespace
