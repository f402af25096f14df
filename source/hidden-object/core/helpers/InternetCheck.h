#pragma once

#include <functional>
#include <string>

namespace HiddenObject {

// Calls `onCheck` with true if the network can be reached. If the device reports a connection, this happens
// at once. Otherwise the result comes from a ping, with a timeout of two seconds.
void InternetCheck(std::function<void(bool isConnected)> onCheck, const std::string& pingAddress = "8.8.8.8");

}  // namespace HiddenObject
