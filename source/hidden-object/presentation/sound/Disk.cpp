#include "hidden-object/presentation/sound/Disk.h"

#include <map>

#include "engine/files/Files.h"

namespace HiddenObject::Disk {
namespace {

enum Record : uint8_t {
  Header = 0x00,
  SystemClass = 0x04,
  String = 0x06,
  Reference = 0x09,
  Null = 0x0A,
  End = 0x0B,
  NullRun = 0x0D,
  StringArray = 0x11,
};

constexpr int32_t kListId = 1, kArrayId = 2;
constexpr std::string_view kListType = "System.Collections.Generic.List`1[[System.String";
constexpr std::string_view kAssembly =
    ", mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089]]";

class Writer {
 public:
  Writer& Byte(uint8_t value) {
    bytes += static_cast<char>(value);
    return *this;
  }
  Writer& Int(int32_t value) {
    for (int shift = 0; shift < 32; shift += 8) Byte(static_cast<uint8_t>(value >> shift));
    return *this;
  }
  Writer& Text(std::string_view text) {
    size_t size = text.size();
    for (; size >= 0x80; size >>= 7) Byte(static_cast<uint8_t>(size | 0x80));
    Byte(static_cast<uint8_t>(size));
    bytes += text;
    return *this;
  }

  std::string bytes;
};

struct Damaged {};

void Require(bool holds) {
  if (!holds) throw Damaged();
}

class Reader {
 public:
  explicit Reader(std::string_view bytes) : left_(bytes) {}

  uint8_t Byte() { return static_cast<uint8_t>(Take(1)[0]); }
  int32_t Int() {
    uint32_t value = 0;
    for (int shift = 0; shift < 32; shift += 8) value |= uint32_t{Byte()} << shift;
    return static_cast<int32_t>(value);
  }
  std::string_view Text() {
    uint64_t size = 0;
    for (int shift = 0; shift < 35; shift += 7) {
      const uint8_t group = Byte();
      size |= uint64_t{group & 0x7Fu} << shift;
      if (group < 0x80) return Take(size);
    }
    throw Damaged();
  }
  void Expect(const Writer& written) { Require(Take(written.bytes.size()) == written.bytes); }

 private:
  std::string_view Take(uint64_t count) {
    Require(count <= left_.size());
    const std::string_view taken = left_.substr(0, count);
    left_.remove_prefix(count);
    return taken;
  }

  std::string_view left_;
};

// The fixed bytes at the start of each file, before the name of the list's type.
Writer Opening() {
  return Writer().Byte(Header).Int(kListId).Int(-1).Int(1).Int(0).Byte(SystemClass).Int(kListId);
}

Writer Members() {
  constexpr uint8_t stringArray = 6, primitive = 0, int32 = 8;
  Writer members;
  members.Int(3).Text("_items").Text("_size").Text("_version");
  members.Byte(stringArray).Byte(primitive).Byte(primitive).Byte(int32).Byte(int32);
  return members.Byte(Reference).Int(kArrayId);
}

// Reads the texts of the array. The array may have more slots than the list has entries. A null entry becomes
// an empty text.
std::vector<std::string> ReadSlots(Reader& reader, size_t size, size_t capacity) {
  std::vector<std::string> list;
  std::map<int32_t, std::string_view> texts;
  for (size_t slot = 0; slot < capacity;) {
    std::string_view text;
    size_t count = 1;
    if (const uint8_t record = reader.Byte(); record == String) {
      const int32_t id = reader.Int();
      text = texts[id] = reader.Text();
    } else if (record == Reference) {
      const auto known = texts.find(reader.Int());
      Require(known != texts.end());
      text = known->second;
    } else if (record == NullRun) {
      count = reader.Byte();
    } else {
      Require(record == Null);
    }
    slot += count;
    Require(slot <= capacity);
    list.resize(std::min(slot, size), std::string(text));
  }
  return list;
}

std::vector<std::string> ReadList(Reader reader) {
  reader.Expect(Opening());
  Require(reader.Text().starts_with(kListType));
  reader.Expect(Members());
  const int32_t size = reader.Int();
  reader.Int();  // the list's version, which is not needed
  reader.Expect(Writer().Byte(StringArray).Int(kArrayId));
  const int32_t capacity = reader.Int();
  Require(size >= 0 && size <= capacity);
  auto list = ReadSlots(reader, size, capacity);
  Require(reader.Byte() == End);
  return list;
}

}  // namespace

bool SaveStringList(const std::filesystem::path& file, const std::vector<std::string>& list) {
  const auto size = static_cast<int32_t>(list.size());
  Writer writer = Opening();
  writer.Text(std::string(kListType).append(kAssembly)).bytes += Members().bytes;
  writer.Int(size).Int(0).Byte(StringArray).Int(kArrayId).Int(size);
  int32_t id = kArrayId;
  for (const std::string& text : list) writer.Byte(String).Int(++id).Text(text);
  return Engine::WriteFile(file, writer.Byte(End).bytes);
}

std::optional<std::vector<std::string>> ReadStringList(const std::filesystem::path& file) {
  const auto bytes = Engine::ReadText(file);
  if (!bytes) return std::nullopt;
  try {
    return ReadList(Reader(*bytes));
  } catch (const Damaged&) {
    return std::nullopt;
  }
}

}  // namespace HiddenObject::Disk
