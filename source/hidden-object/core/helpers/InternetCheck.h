#pragma once

#include <functional>
#include <string>

namespace HiddenObject {

// Answers once whether the network can be reached: at once when the device says so, else after a ping of at
// most two seconds.
void InternetCheck(std::function<void(bool)> onCheck, const std::string& pingAddress = "8.8.8.8");

}  // namespace HiddenObject
