/*
 * Writes a list of texts as a serialized .NET List of strings and reads such a file back. Writer
 * and Reader mirror each other in how they encode bytes, integers and texts. The functions for the
 * fixed parts build the expected bytes once, so that saving appends them and loading compares
 * against them. While reading, a mismatch or a premature end throws DamagedFile, which
 * ReadStringList turns into nullopt.
 */
#include "hidden-object/presentation/sound/Disk.h"

#include <map>

#include "engine/files/Files.h"

namespace HiddenObject::Disk {
namespace {

// These are the records that a list of texts needs. Another value in the file makes it count as
// damaged.
enum RecordType : uint8_t {
  Header = 0x00,
  SystemClass = 0x04,
  String = 0x06,
  Reference = 0x09,
  Null = 0x0A,
  End = 0x0B,
  SeveralNulls = 0x0D,
  StringArray = 0x11,
};

constexpr int32_t kListId = 1, kArrayId = 2;
// Reading compares just this beginning of the type name, so the assembly details after it may
// differ. Saving appends kAssembly to get the full name.
constexpr std::string_view kListType = "System.Collections.Generic.List`1[[System.String";
constexpr std::string_view kAssembly =
    ", mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089]]";

class Writer {
 public:
  Writer& AddByte(uint8_t value) {
    bytes += static_cast<char>(value);
    return *this;
  }
  // Writes the lowest byte first: 2 becomes 02 00 00 00, and -1 becomes FF FF FF FF.
  Writer& AddInt(int32_t value) {
    for (int shift = 0; shift < 32; shift += 8) AddByte(static_cast<uint8_t>(value >> shift));
    return *this;
  }
  // The length comes first, in groups of 7 bits with the lowest group first. A set top bit means
  // that another byte follows. A length of 300 becomes AC 02: the low 7 bits are 2C, plus 80, and
  // 300 >> 7 is 2.
  Writer& AddText(std::string_view text) {
    size_t size = text.size();
    for (; size >= 0x80; size >>= 7) AddByte(static_cast<uint8_t>(size | 0x80));
    AddByte(static_cast<uint8_t>(size));
    bytes += text;
    return *this;
  }

  std::string bytes;
};

struct DamagedFile {};

void Require(bool isValid) {
  if (!isValid) throw DamagedFile();
}

// Holds a view, not a copy. The file's bytes must outlive the reader and the texts that it
// returns.
class Reader {
 public:
  explicit Reader(std::string_view bytes) : remaining_(bytes) {}

  uint8_t ReadByte() { return static_cast<uint8_t>(ReadBytes(1)[0]); }
  int32_t ReadInt() {
    uint32_t value = 0;
    for (int shift = 0; shift < 32; shift += 8) value |= uint32_t{ReadByte()} << shift;
    return static_cast<int32_t>(value);
  }
  std::string_view ReadText() {
    uint64_t size = 0;
    // Accepts at most five length bytes, with shifts from 0 to 28. If the fifth still announces
    // another byte, the file is damaged.
    for (int shift = 0; shift < 35; shift += 7) {
      const uint8_t nextByte = ReadByte();
      size |= uint64_t{nextByte & 0x7Fu} << shift;
      if (nextByte < 0x80) return ReadBytes(size);
    }
    throw DamagedFile();
  }
  void ExpectBytes(const Writer& expected) { Require(ReadBytes(expected.bytes.size()) == expected.bytes); }

 private:
  std::string_view ReadBytes(uint64_t count) {
    // Must come before the bytes are accessed, because remove_prefix and the [0] in ReadByte are
    // undefined past the end.
    Require(count <= remaining_.size());
    const std::string_view bytes = remaining_.substr(0, count);
    remaining_.remove_prefix(count);
    return bytes;
  }

  std::string_view remaining_;
};

// Returns the first bytes of a file that contains a .NET list. They are always the same, and the name of the
// list's type follows them.
Writer DotNetFileHeader() {
  return Writer()
      .AddByte(Header)
      .AddInt(kListId)
      .AddInt(-1)
      .AddInt(1)
      .AddInt(0)
      .AddByte(SystemClass)
      .AddInt(kListId);
}

// The list has three members: the array, which is given as a reference to kArrayId, and two
// integers. Their values follow these bytes, and then comes the array record with that id.
Writer NamesAndTypesOfListMembers() {
  constexpr uint8_t stringArray = 6, primitive = 0, int32 = 8;
  Writer members;
  members.AddInt(3).AddText("_items").AddText("_size").AddText("_version");
  members.AddByte(stringArray).AddByte(primitive).AddByte(primitive).AddByte(int32).AddByte(int32);
  return members.AddByte(Reference).AddInt(kArrayId);
}

using TextsById = std::map<int32_t, std::string_view>;

struct RepeatedText {
  std::string_view text;
  size_t count;
};

// Reads the next record of an array of texts. A record contains one element, or several elements that are
// null.
RepeatedText ReadArrayRecord(Reader& reader, TextsById& earlierTexts) {
  constexpr std::string_view kTextForNull = "";
  const uint8_t recordType = reader.ReadByte();
  if (recordType == RecordType::String) {
    const int32_t id = reader.ReadInt();
    const std::string_view text = reader.ReadText();
    // A repeated text may be stored as a reference to the id of its first occurrence, so the text
    // is kept for later records.
    earlierTexts[id] = text;
    return {.text = text, .count = 1};
  }
  if (recordType == RecordType::Reference) {
    const auto earlierText = earlierTexts.find(reader.ReadInt());
    Require(earlierText != earlierTexts.end());
    return {.text = earlierText->second, .count = 1};
  }
  if (recordType == RecordType::SeveralNulls) return {.text = kTextForNull, .count = reader.ReadByte()};
  Require(recordType == RecordType::Null);
  return {.text = kTextForNull, .count = 1};
}

// Reads the array that contains the list. The array may be longer than the list, and then its end is unused.
std::vector<std::string> ReadListFromArray(Reader& reader, size_t listSize, size_t arraySize) {
  std::vector<std::string> array;
  TextsById earlierTexts;
  while (array.size() < arraySize) {
    const RepeatedText next = ReadArrayRecord(reader, earlierTexts);
    // A run of nulls must fit into the rest of the array. With a capacity of 4 and 3 elements
    // read, a run of 2 means damage.
    Require(next.count <= arraySize - array.size());
    array.insert(array.end(), next.count, std::string(next.text));
  }
  // Drops the unused end: a list of 3 texts in an array of 4 loses the last element. The caller
  // has checked that listSize isn't greater, so no texts are added here.
  array.resize(listSize);
  return array;
}

std::vector<std::string> ReadDotNetList(Reader reader) {
  reader.ExpectBytes(DotNetFileHeader());
  Require(reader.ReadText().starts_with(kListType));
  reader.ExpectBytes(NamesAndTypesOfListMembers());
  const int32_t size = reader.ReadInt();
  [[maybe_unused]] const int32_t listVersion = reader.ReadInt();
  reader.ExpectBytes(Writer().AddByte(StringArray).AddInt(kArrayId));
  const int32_t capacity = reader.ReadInt();
  // Together these conditions also rule out a negative capacity, so both numbers can be converted
  // to size_t.
  Require(size >= 0 && size <= capacity);
  auto list = ReadListFromArray(reader, size, capacity);
  Require(reader.ReadByte() == RecordType::End);
  return list;
}

}  // namespace

bool SaveStringList(const std::filesystem::path& file, const std::vector<std::string>& list) {
  const auto size = static_cast<int32_t>(list.size());
  Writer writer = DotNetFileHeader();
  writer.AddText(std::string(kListType).append(kAssembly)).bytes += NamesAndTypesOfListMembers().bytes;
  writer.AddInt(size).AddInt(0).AddByte(StringArray).AddInt(kArrayId).AddInt(size);
  int32_t id = kArrayId;
  // The ids continue after that of the array, so the texts get 3, 4 and so on. Equal texts are
  // written in full each time, without references.
  for (const std::string& text : list) writer.AddByte(String).AddInt(++id).AddText(text);
  return Engine::WriteFile(file, writer.AddByte(End).bytes);
}

std::optional<std::vector<std::string>> ReadStringList(const std::filesystem::path& file) {
  const auto bytes = Engine::ReadText(file);
  if (!bytes) return std::nullopt;
  try {
    // The result holds copies of the texts, so it stays valid after `bytes` is destroyed.
    return ReadDotNetList(Reader(*bytes));
  } catch (const DamagedFile&) {
    return std::nullopt;
  }
}

}  // namespace HiddenObject::Disk
