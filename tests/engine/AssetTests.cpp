/*
 * Checks which loaded assets still count as memory in use after ReleaseUnused, with crates that
 * each claim 1000 bytes.
 */
#include "engine/base/Assets.h"
#include "support/TestWorld.h"

using namespace Engine;

namespace {

struct Crate {
  std::shared_ptr<Crate> inside;
  size_t Bytes() const { return 1000; }
};

std::shared_ptr<Crate> Load(const std::string& name, Assets::Keep keep) {
  return Assets::Load<Crate>(name, keep, [] { return std::make_shared<Crate>(); });
}

TEST(Assets, UnusedAssetsAreReleasedAndTheOthersCounted) {
  Assets::ReleaseUnused();
  const size_t before = Assets::BytesInMemory();
  const auto used = Load("used", Assets::Keep::UntilReleased);
  Load("passing", Assets::Keep::WhileUsed);
  Load("pinned", Assets::Keep::Forever);
  // The test holds neither crate, but outer holds inner, so releasing outer must release inner in
  // the same call. Used and pinned then remain: 2 x 1000 bytes.
  Load("outer", Assets::Keep::UntilReleased)->inside = Load("inner", Assets::Keep::UntilReleased);
  EXPECT_EQ(Assets::BytesInMemory() - before, 4000u);

  Assets::ReleaseUnused();
  EXPECT_EQ(Assets::BytesInMemory() - before, 2000u);
  EXPECT_EQ(Load("used", Assets::Keep::UntilReleased), used);
  EXPECT_TRUE(Assets::Find<Crate>("pinned"));
  Assets::ForgetAssetsOfType(typeid(Crate));
}

}  // namespace
