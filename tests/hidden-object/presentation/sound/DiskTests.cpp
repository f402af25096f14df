/*
 * Checks that Disk reads back the list it saved and refuses bytes that do not form a whole,
 * consistent list. DiskTest writes chosen bytes to one file in the data folder and lets Disk read
 * them. The bytes follow the layout of a serialized .NET list of strings, which lets tests
 * describe lists that SaveStringList would not write.
 */
#include "engine/files/Files.h"
#include "hidden-object/presentation/sound/Disk.h"
#include "support/TestWorld.h"

namespace HiddenObject {
namespace {

using namespace Engine;
using namespace std::string_literals;
using List = std::vector<std::string>;

class DiskTest : public testing::Test {
 protected:
  std::optional<List> Read(const std::string& bytes) {
    EXPECT_TRUE(WriteFile(file, bytes));
    return Disk::ReadStringList(file);
  }

  // Returns the bytes of a saved list. `slots` contains the texts, and `size` is the number of used slots.
  // The game itself always writes files without unused slots.
  static std::string FileWith(char size, const std::string& capacity, const std::string& slots) {
    // The s suffix keeps the zero bytes, where a plain literal would end at the first one. Three
    // zeros follow the single byte `size` and make it a little-endian 32-bit count.
    return "\0\1\0\0\0\xFF\xFF\xFF\xFF\1\0\0\0\0\0\0\0"s + "\4\1\0\0\0\x7F"s +
           "System.Collections.Generic.List`1[[System.String, mscorlib, Version=2.0.0.0, Culture=neutral, "
           "PublicKeyToken=b77a5c561934e089]]" +
           "\3\0\0\0\6_items\5_size\x08_version\6\0\0\x08\x08\x09\2\0\0\0"s + size +
           "\0\0\0\x41\0\0\0\x11\2\0\0\0"s + capacity + slots + "\x0B";
  }

  TestWorld stage;
  const std::filesystem::path file = DataFolder() / "list.dat";
};

TEST_F(DiskTest, SavedListsCanBeReadAgain) {
  // 20000 characters need a length prefix of three bytes, as each byte carries seven bits and two
  // of them reach only 16383.
  for (const List& list : {List{}, List{"folk.ogg", "", "für.ogg", "folk.ogg", std::string(20000, 'x')}}) {
    ASSERT_TRUE(Disk::SaveStringList(file, list));
    EXPECT_EQ(Disk::ReadStringList(file), list);
  }
}

TEST_F(DiskTest, ReadsRepeatedTextsAndLeavesOutSpareSlots) {
  // The eight slots are x, yz, a reference to text 3 (x again), one null and a run of four nulls.
  // The size of 3 keeps the first three.
  EXPECT_EQ(Read(FileWith(3, "\x08\0\0\0"s, "\6\3\0\0\0\1x\6\4\0\0\0\2yz\x09\3\0\0\0\x0A\x0D\4"s)),
            (List{"x", "yz", "x"}));
}

TEST_F(DiskTest, DamagedFilesAreRejected) {
  const std::string one = "\1\0\0\0"s, slot = "\6\3\0\0\0\1x"s, whole = FileWith(1, one, slot);
  ASSERT_EQ(Read(whole), List{"x"});
  for (size_t size = 0; size < whole.size(); ++size) EXPECT_FALSE(Read(whole.substr(0, size))) << size;

  // The huge text claims 2147483647 bytes, which is 28 set bits from four prefix bytes plus 7
  // shifted by 28, but it brings just one.
  const std::pair<const char*, std::string> cases[] = {
      {"more entries than slots", FileWith(2, one, slot)},
      {"a huge capacity", FileWith(1, "\xFF\xFF\xFF\x7F", slot)},
      {"a negative capacity", FileWith(0, "\xFF\xFF\xFF\xFF", slot)},
      {"a huge text", FileWith(1, one, "\6\3\0\0\0\xFF\xFF\xFF\xFF\x07x"s)},
      {"an endless length", FileWith(1, one, "\6\3\0\0\0"s + std::string(12, '\x80'))},
      {"a reference to nothing", FileWith(1, one, "\x09\7\0\0\0"s)},
      {"a run beyond the end", FileWith(1, one, "\x0D\2")},
      {"an unknown record", FileWith(1, one, "\x07")}};
  for (const auto& [what, bytes] : cases) EXPECT_FALSE(Read(bytes)) << what;
}

}  // namespace
}  // namespace HiddenObject
