#pragma once

#include <memory>
#include <string>

namespace Vantorel::Museum {

// Makes an asset of the bytes that came from an address, on any thread. Throws std::runtime_error that says
// what is wrong with them.
template <class T>
std::shared_ptr<T> DecodeAsset(const std::string& bytes, const std::string& location);

}  // namespace Vantorel::Museum
