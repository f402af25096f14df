#pragma once

#include <mutex>
#include <string>
#include <vector>

struct mg_connection;
struct mg_context;

namespace Vantorel::Tooling {

// A web socket on the loopback address for the pages of one origin. Any page in the browser can reach that
// address, and any program can claim an origin, so a page must also know the token that is made for this run.
class PageLink {
 public:
  // Port 0 is any free one. Each page that comes is first sent the greetings. Throws when it can't listen.
  PageLink(std::string origin, int port, std::vector<std::string> greetings);
  ~PageLink();

  // With the token: "ws://127.0.0.1:8137/tooling?token=..."
  const std::string& Address() const { return address_; }

  // To the pages that are there now.
  void Send(const std::string& message);
  // What the pages have sent since the last call.
  std::vector<std::string> TakeMessages();

 private:
  // These run on the server's threads.
  bool Admits(const mg_connection* page) const;
  void Welcome(mg_connection* page);
  bool Receive(const mg_connection* page, int flags, std::string_view data);
  void Forget(const mg_connection* page);

  struct Page {
    mg_connection* connection;
    std::string unfinished;  // browsers send a long message in pieces
  };

  const std::string origin_, query_;
  const std::vector<std::string> greetings_;
  std::string address_;
  std::mutex mutex_;
  std::vector<Page> pages_;
  std::vector<std::string> received_;
  mg_context* server_ = nullptr;
};

}  // namespace Vantorel::Tooling
