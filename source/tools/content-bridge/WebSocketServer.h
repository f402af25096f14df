#pragma once

#include <mutex>
#include <string>
#include <vector>

struct mg_connection;
struct mg_context;

namespace Vantorel::Tooling {

// A WebSocket server on the loopback address for web pages of one origin. Any page in the browser can reach
// that address, and any program can send a false origin. So a page must also send a secret token, which is
// new in each run.
class WebSocketServer {
 public:
  // Port 0 selects any free port. The greetings are messages that are sent to each page when it connects.
  // Throws if the server can't be started.
  WebSocketServer(std::string origin, int port, std::vector<std::string> greetings);
  ~WebSocketServer();

  // The address including the token: "ws://127.0.0.1:8137/tooling?token=..."
  const std::string& Address() const { return address_; }

  // Sends the message to all connected pages.
  void Send(const std::string& message);
  // Returns the messages that were received since the last call.
  std::vector<std::string> TakeReceivedMessages();

 private:
  void Start(int port);
  void AcceptBrowserConnections();

  // These functions are called on the server's threads.
  bool IsAllowed(const mg_connection* connection) const;
  void AddBrowserPage(mg_connection* connectionToPage);
  bool ReceiveFragment(const mg_connection* connection, int flags, std::string_view data);
  void RemoveBrowserPage(const mg_connection* connectionToPage);

  struct Page {
    mg_connection* connection;
    std::string partialMessage;  // the start of a message that the browser sends in several fragments
  };

  const std::string allowedOrigin_, expectedQuery_;
  const std::vector<std::string> greetings_;
  std::string address_;
  std::mutex mutex_;
  std::vector<Page> pages_;
  std::vector<std::string> received_;
  mg_context* server_ = nullptr;
};

}  // namespace Vantorel::Tooling
