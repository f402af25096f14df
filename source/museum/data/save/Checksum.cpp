#include "museum/data/save/Checksum.h"

#include "museum/assets/Digest.h"
#include "museum/data/save/Base64.h"

namespace Vantorel::Museum::Checksum {

namespace {

constexpr char kMember[] = ",\"Checksum\":\"";

std::string MemberFor(std::string_view before) {
  return fmt::format("{}{}\"}}", kMember, Base64::Encode(Md5Of(before)));
}

}  // namespace

std::string AddTo(std::string object) {
  object.pop_back();
  return object + MemberFor(object);
}

bool IsWrongIn(const std::string& text) {
  const size_t at = text.rfind(kMember);
  return at != std::string::npos && text.substr(at) != MemberFor(std::string_view(text).substr(0, at));
}

}  // namespace Vantorel::Museum::Checksum
