#pragma once

#include <string>

// A JSON object that tells whether it is whole, by a last member that other readers pass over.
namespace Vantorel::Museum::Checksum {

std::string AddTo(std::string object);
// False as well for a text without one, from before they were kept.
bool IsWrongIn(const std::string& text);

}  // namespace Vantorel::Museum::Checksum
