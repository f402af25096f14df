#pragma once

#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

// A web server on this machine that says just what a test wants, one connection after the other.
class LocalServer {
 public:
  LocalServer();
  ~LocalServer();

  std::string Address(const std::string& path) const;

  // What "/path" gives from now on: a proper page, or the very bytes to send before the connection is cut.
  void SetPage(const std::string& path, const std::string& body, const std::string& status = "200 OK",
               const std::string& headers = "");
  void SetRawAnswer(const std::string& path, std::string answer);
  // Takes the request and keeps the other side waiting.
  void SetSilent(const std::string& path) { SetRawAnswer(path, ""); }

  // Every request so far, with headers and body.
  std::vector<std::string> Requests() const;

 private:
  void Serve();
  void Answer(int connection);

  int listener_ = -1, port_ = 0;
  mutable std::mutex mutex_;
  std::map<std::string, std::string> answers_;
  std::vector<std::string> requests_;
  std::thread thread_;
};
