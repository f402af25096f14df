/*
 * Computes MD5 checksums with Nettle, from memory or from a file, and decodes checksums that are
 * given as base64 text.
 */
#include "museum/assets/Digest.h"

#include <nettle/base64.h>
#include <nettle/md5.h>

#include <fstream>

namespace Vantorel::Museum {
namespace {

constexpr size_t kBytesPerRead = 64 * 1024;

class Hasher {
 public:
  Hasher() { md5_init(&state_); }

  void Add(std::string_view bytes) {
    md5_update(&state_, bytes.size(), reinterpret_cast<const uint8_t*>(bytes.data()));
  }

  Md5 Finish() {
    Md5 digest;
    md5_digest(&state_, digest.size(), digest.data());
    return digest;
  }

 private:
  md5_ctx state_;
};

}  // namespace

Md5 Md5Of(std::string_view bytes) {
  Hasher hasher;
  hasher.Add(bytes);
  return hasher.Finish();
}

std::optional<Md5> CalculateFileMD5(const std::filesystem::path& filename) {
  std::ifstream file(filename, std::ios::binary);
  std::vector<char> piece(kBytesPerRead);
  Hasher hasher;
  while (file) {
    file.read(piece.data(), std::ssize(piece));
    // The last block is usually shorter, so only gcount() bytes are added: a file of 150 KiB gives
    // 64, 64 and 22 KiB.
    hasher.Add({piece.data(), static_cast<size_t>(file.gcount())});
  }
  // A file that can't be opened skips the loop without reaching its end, so the result is nullopt.
  // An empty file does reach it and gets the checksum of no bytes.
  return file.eof() && !file.bad() ? std::optional(hasher.Finish()) : std::nullopt;
}

std::optional<Md5> Md5FromBase64(std::string_view text) {
  std::vector<uint8_t> bytes(BASE64_DECODE_LENGTH(text.size()));
  size_t decodedSize = 0;
  base64_decode_ctx decoder;
  base64_decode_init(&decoder);
  const bool decoded = base64_decode_update(&decoder, &decodedSize, bytes.data(), text.size(), text.data()) &&
                       base64_decode_final(&decoder);
  Md5 digest;
  // Checked before the copy, because more than 16 bytes would overrun the digest.
  if (!decoded || decodedSize != digest.size()) return std::nullopt;
  std::copy_n(bytes.begin(), decodedSize, digest.begin());
  return digest;
}

}  // namespace Vantorel::Museum
