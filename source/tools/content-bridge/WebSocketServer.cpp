/*
 * Accepts web socket connections from browser pages through civetweb and turns their fragments
 * into whole messages. The constructor calls Start, then reads the port for the address, and
 * finally calls AcceptBrowserConnections, so handlers run only on a fully prepared object.
 * Received messages wait in received_ until TakeReceivedMessages fetches them, while Send writes
 * to the pages directly. Handlers run on the server's threads, so access to the pages and received
 * messages goes through mutex_.
 */
#include "tools/content-bridge/WebSocketServer.h"

#include <civetweb.h>

#include <random>

namespace Vantorel::Tooling {

namespace {

constexpr char kPath[] = "/tooling";
constexpr int kOpcodeMask = 0x0f, kFinalFragmentFlag = 0x80;
// 16 << 20 is 16,777,216 bytes, or 16 MiB. The limit applies to the joined message, not to a
// single fragment.
constexpr size_t kMaxMessageBytes = 16 << 20;

std::string NewToken() {
  std::random_device random;
  return fmt::format("{:08x}{:08x}{:08x}{:08x}", random(), random(), random(), random());
}

void Write(mg_connection* connection, const std::string& message) {
  mg_websocket_write(connection, MG_WEBSOCKET_OPCODE_TEXT, message.data(), message.size());
}

WebSocketServer& ServerOf(void* data) {
  return *static_cast<WebSocketServer*>(data);
}

}  // namespace

WebSocketServer::WebSocketServer(std::string origin, int port, std::vector<std::string> greetings)
    : allowedOrigin_(std::move(origin)),
      expectedQuery_("token=" + NewToken()),
      greetings_(std::move(greetings)) {
  Start(port);
  mg_server_port listening{};
  // With port 0 the system picks the port, so the address can be built only after the server has
  // started.
  mg_get_server_ports(server_, 1, &listening);
  address_ = fmt::format("ws://127.0.0.1:{}{}?{}", listening.port, kPath, expectedQuery_);
  AcceptBrowserConnections();
}

void WebSocketServer::Start(int port) {
  const std::string address = fmt::format("127.0.0.1:{}", port);
  // The server has no document root, so it serves no files. A client that connects and sends nothing blocks
  // one of the server's threads, so the request timeout is short.
  const char* options[] = {"listening_ports",    address.c_str(), "num_threads", "4",
                           "request_timeout_ms", "1000",          nullptr};
  const mg_callbacks callbacks{};
  mg_init_library(MG_FEATURES_WEBSOCKET);
  server_ = mg_start(&callbacks, nullptr, options);
  if (!server_) {
    // Balances mg_init_library, because the destructor doesn't run after a failed construction.
    mg_exit_library();
    throw std::runtime_error("The content tool's connection can't be opened at " + address);
  }
}

void WebSocketServer::AcceptBrowserConnections() {
  // Civetweb takes plain function pointers, so these lambdas capture nothing. They get the server
  // through the last argument of mg_set_websocket_handler, which ServerOf converts back.
  const auto isRefused = [](const mg_connection* connection, void* server) -> int {
    // For civetweb, 0 means that the connection is accepted.
    return !ServerOf(server).IsAllowed(connection);
  };
  const auto onConnected = [](mg_connection* connection, void* server) {
    ServerOf(server).AddBrowserPage(connection);
  };
  const auto onData = [](mg_connection* connection, int flags, char* data, size_t size, void* server) -> int {
    return ServerOf(server).ReceiveFragment(connection, flags, {data, size});
  };
  const auto onClosed = [](const mg_connection* connection, void* server) {
    ServerOf(server).RemoveBrowserPage(connection);
  };
  mg_set_websocket_handler(server_, kPath, isRefused, onConnected, onData, onClosed, this);
}

WebSocketServer::~WebSocketServer() {
  // Waits until the server's threads have ended. They use the mutex and the lists, which are
  // destroyed after this body.
  mg_stop(server_);
  mg_exit_library();
}

void WebSocketServer::Send(const std::string& message) {
  const std::scoped_lock lock(mutex_);
  // RemoveBrowserPage needs the same lock, so no page can leave the list during the loop.
  for (const Page& page : pages_) Write(page.connection, message);
}

std::vector<std::string> WebSocketServer::TakeReceivedMessages() {
  const std::scoped_lock lock(mutex_);
  // Takes and empties the list under one lock, so no message is lost or returned twice.
  return std::exchange(received_, {});
}

bool WebSocketServer::IsAllowed(const mg_connection* connection) const {
  const char* origin = mg_get_header(connection, "Origin");
  const char* query = mg_get_request_info(connection)->query_string;
  // Either pointer is null if the request lacks that part, so both are checked before the
  // comparison. The whole query must match, so an additional parameter leads to a refusal.
  return origin && query && origin == allowedOrigin_ && query == expectedQuery_;
}

void WebSocketServer::AddBrowserPage(mg_connection* connectionToPage) {
  const std::scoped_lock lock(mutex_);
  pages_.push_back({connectionToPage});
  // Written under the lock, so that a message from another thread can't arrive before the
  // greetings.
  for (const std::string& message : greetings_) Write(connectionToPage, message);
}

bool WebSocketServer::ReceiveFragment(const mg_connection* connection, int flags, std::string_view data) {
  const int opcode = flags & kOpcodeMask;
  constexpr bool kKeepConnection = true, kCloseConnection = false;
  if (opcode == MG_WEBSOCKET_OPCODE_CONNECTION_CLOSE) return kCloseConnection;
  const bool hasText = opcode == MG_WEBSOCKET_OPCODE_TEXT || opcode == MG_WEBSOCKET_OPCODE_CONTINUATION;
  // Pings and similar frames may come between two fragments. They leave the partial message
  // untouched.
  if (!hasText) return kKeepConnection;
  const std::scoped_lock lock(mutex_);
  // The page is in the list by now, because civetweb reports a connection as ready before it
  // delivers data. Each page has its own buffer, so fragments of different pages don't mix.
  std::string& message = std::ranges::find(pages_, connection, &Page::connection)->partialMessage;
  if (message.size() + data.size() > kMaxMessageBytes) return kCloseConnection;
  message += data;
  // A message in one fragment has the flags 0x81: opcode 1 for text, plus the final bit. In two
  // fragments, 0x01 only fills the buffer and 0x80 completes the message.
  if (flags & kFinalFragmentFlag) received_.push_back(std::exchange(message, {}));
  return kKeepConnection;
}

void WebSocketServer::RemoveBrowserPage(const mg_connection* connectionToPage) {
  const std::scoped_lock lock(mutex_);
  std::erase_if(pages_, [&](const Page& known) { return known.connection == connectionToPage; });
}

}  // namespace Vantorel::Tooling
