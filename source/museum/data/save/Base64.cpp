/*
 * Converts between bytes and Base64 text with Nettle, sizing each buffer for the whole result
 * before the call.
 */
#include "museum/data/save/Base64.h"

#include <nettle/base64.h>

namespace Vantorel::Museum {

std::string EncodeBase64(std::span<const uint8_t> bytes) {
  std::string text(BASE64_ENCODE_RAW_LENGTH(bytes.size()), '\0');
  base64_encode_raw(text.data(), bytes.size(), bytes.data());
  return text;
}

std::optional<std::vector<uint8_t>> DecodeBase64(std::string_view text) {
  // This is an upper bound, because padding and white space yield no bytes. The decoder's real
  // count replaces it below.
  std::vector<uint8_t> bytes(BASE64_DECODE_LENGTH(text.size()));
  size_t count = 0;
  base64_decode_ctx state;
  base64_decode_init(&state);
  if (!base64_decode_update(&state, &count, bytes.data(), text.size(), text.data())) return std::nullopt;
  bytes.resize(count);
  return base64_decode_final(&state) ? std::optional(std::move(bytes)) : std::nullopt;
}

}  // namespace Vantorel::Museum
