#pragma once

#include <memory>
#include <string>

namespace Vantorel::Museum {

// Creates an asset from the bytes that were downloaded from `location`. Can be called on any thread. Throws
// std::runtime_error with a description of the problem if the bytes are invalid.
template <class T>
std::shared_ptr<T> DecodeAsset(const std::string& bytes, const std::string& location);

}  // namespace Vantorel::Museum
