#pragma once

#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

// A web server on this machine that sends the answers that a test has set. It handles one connection at a
// time.
class LocalServer {
 public:
  LocalServer();
  ~LocalServer();

  std::string Address(const std::string& path) const;

  // Sets the answer for a path: SetPage sends a valid HTTP response, and SetRawAnswer sends exactly these
  // bytes and closes the connection.
  void SetPage(const std::string& path, const std::string& body, const std::string& status = "200 OK",
               const std::string& headers = "");
  void SetRawAnswer(const std::string& path, std::string answer);
  // Accepts requests for this path, but doesn't answer. The same applies to paths that haven't been set.
  void NeverAnswer(const std::string& path) { SetRawAnswer(path, ""); }

  // Returns all requests so far, with headers and bodies.
  std::vector<std::string> ReceivedRequests() const;

 private:
  void AnswerRequests();
  void AnswerRequest(int connection);

  int listener_ = -1, port_ = 0;
  mutable std::mutex mutex_;
  std::map<std::string, std::string> answers_;
  std::vector<std::string> requests_;
  std::thread thread_;
};
