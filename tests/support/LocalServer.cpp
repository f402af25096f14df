/*
 * Answers HTTP requests on the loopback interface from a background thread, with texts that a test
 * has set for each path. The constructor opens the port and starts the thread, which accepts a
 * connection, reads and records the request, looks up the answer, sends it and closes. The mutex
 * guards the answers and recorded requests, which the test's thread uses at the same time.
 */
#include "support/LocalServer.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>

namespace {

// Returns earlier if the connection's timeout ends.
void WaitUntilClosedByClient(int connection) {
  char unused = 0;
  recv(connection, &unused, 1, 0);
}

// Returns the length of a request with its body, or npos if its headers are still incomplete.
size_t ExpectedLength(const std::string& request) {
  constexpr std::string_view kEndOfHeaders = "\r\n\r\n", kContentLength = "Content-Length: ";
  const size_t endOfHeaders = request.find(kEndOfHeaders), contentLength = request.find(kContentLength);
  if (endOfHeaders == std::string::npos) return std::string::npos;
  // Without the header `contentLength` is npos, the largest value, so this is false. A match
  // inside the body doesn't count either.
  const bool hasBody = contentLength < endOfHeaders;
  const size_t bodyLength = hasBody ? std::stoul(request.substr(contentLength + kContentLength.size())) : 0;
  // For "POST /a HTTP/1.1" with "Content-Length: 5" as its only header, the headers end at 35, so
  // the request is 35 + 4 + 5 = 44 bytes long.
  return endOfHeaders + kEndOfHeaders.size() + bodyLength;
}

std::string ReadRequest(int connection) {
  std::string request;
  std::array<char, 4096> piece;
  // While the headers are incomplete the expected length is npos, so reading goes on. A closed
  // connection, a timeout or an error ends it with what has arrived.
  while (request.size() < ExpectedLength(request)) {
    const ssize_t length = recv(connection, piece.data(), piece.size(), 0);
    if (length <= 0) break;
    request.append(piece.data(), static_cast<size_t>(length));
  }
  return request;
}

}  // namespace

LocalServer::LocalServer() : listener_(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
  constexpr int kMaxWaitingConnections = 8;
  sockaddr_in loopback{};
  loopback.sin_family = AF_INET;
  loopback.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  // The port is still 0, so the system picks a free one, and `getsockname` below reads it back.
  socklen_t size = sizeof loopback;
  auto* address = reinterpret_cast<sockaddr*>(&loopback);
  if (bind(listener_, address, size) || listen(listener_, kMaxWaitingConnections) ||
      getsockname(listener_, address, &size)) {
    throw std::runtime_error("The test can't open a port on this machine");
  }
  port_ = ntohs(loopback.sin_port);
  thread_ = std::thread([this] { AnswerRequests(); });
}

LocalServer::~LocalServer() {
  // Shutting down makes the blocked `accept` fail, which ends the thread's loop. The socket is
  // closed only after the join, so the thread never uses a closed descriptor.
  shutdown(listener_, SHUT_RDWR);
  thread_.join();
  close(listener_);
}

std::string LocalServer::Address(const std::string& path) const {
  return fmt::format("http://127.0.0.1:{}{}", port_, path);
}

void LocalServer::SetPage(const std::string& path, const std::string& body, const std::string& status,
                          const std::string& headers) {
  // Extra `headers` must each end with a line break, because the blank line before the body
  // follows directly.
  SetRawAnswer(path, fmt::format("HTTP/1.1 {}\r\nContent-Length: {}\r\nConnection: close\r\n{}\r\n{}", status,
                                 body.size(), headers, body));
}

void LocalServer::SetRawAnswer(const std::string& path, std::string answer) {
  const std::lock_guard lock(mutex_);
  answers_[path] = std::move(answer);
}

std::vector<std::string> LocalServer::ReceivedRequests() const {
  const std::lock_guard lock(mutex_);
  return requests_;
}

void LocalServer::AnswerRequests() {
  for (int connection; (connection = accept(listener_, nullptr, nullptr)) >= 0;) {
    AnswerRequest(connection);
    close(connection);
  }
}

void LocalServer::AnswerRequest(int connection) {
  const timeval timeout{.tv_sec = 120, .tv_usec = 0};
  setsockopt(connection, SOL_SOCKET, SO_RCVTIMEO, &timeout, sizeof timeout);
  const std::string request = ReadRequest(connection);
  // In "GET /a HTTP/1.1" the path starts at 4 and the next space is at 6, which gives "/a". An
  // empty request gives an empty path, since npos + 1 is 0.
  const size_t pathStart = request.find(' ') + 1;
  const std::string path = request.substr(pathStart, request.find(' ', pathStart) - pathStart);
  std::string answer;
  {
    const std::lock_guard lock(mutex_);
    requests_.push_back(request);
    // An unknown path gets an empty entry here, which counts as "never answer". The copy lets the
    // lock end before the slow sending or waiting.
    answer = answers_[path];
  }
  if (answer.empty()) return WaitUntilClosedByClient(connection);
  // If the client has already gone, the flag turns the signal that would end the test into a mere
  // error.
  send(connection, answer.data(), answer.size(), MSG_NOSIGNAL);
}
