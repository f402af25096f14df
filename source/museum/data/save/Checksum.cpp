/*
 * Appends an MD5 digest as the last member of a JSON object, and checks it by building that member
 * again from the text before it.
 */
#include "museum/data/save/Checksum.h"

#include "museum/assets/Digest.h"
#include "museum/data/save/Base64.h"

namespace Vantorel::Museum {

namespace {

constexpr char kMember[] = ",\"Checksum\":\"";

std::string MemberFor(std::string_view before) {
  return fmt::format("{}{}\"}}", kMember, EncodeBase64(Md5Of(before)));
}

}  // namespace

std::string AddChecksum(std::string jsonObject) {
  // Drops the closing brace, which MemberFor puts back after the checksum. The digest covers the
  // text without it.
  jsonObject.pop_back();
  return jsonObject + MemberFor(jsonObject);
}

bool HasWrongChecksum(const std::string& json) {
  const size_t at = json.rfind(kMember);
  return at != std::string::npos && json.substr(at) != MemberFor(std::string_view(json).substr(0, at));
}

}  // namespace Vantorel::Museum
