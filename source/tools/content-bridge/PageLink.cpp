/*
 * Runs a small civetweb server that exchanges text messages with browser pages over web sockets.
 * The constructor starts it, builds the address and only then installs the four handlers, which
 * civetweb calls on its own threads. Admits checks a page, Welcome greets it, Receive joins its
 * pieces into messages and Forget drops it. The owner calls Send and TakeMessages from outside, so
 * mutex_ guards the page list and the finished messages that both sides share.
 */
#include "tools/content-bridge/PageLink.h"

#include <civetweb.h>

#include <random>

namespace Vantorel::Tooling {

namespace {

constexpr char kPath[] = "/tooling";
constexpr int kKindBits = 0x0f, kLastPiece = 0x80;
constexpr size_t kLongestMessage = 16 << 20;

std::string NewToken() {
  std::random_device random;
  // Each of the four numbers is padded to eight hex digits, so the token always has 32; 0x1f
  // becomes "0000001f".
  return fmt::format("{:08x}{:08x}{:08x}{:08x}", random(), random(), random(), random());
}

void Write(mg_connection* page, const std::string& message) {
  mg_websocket_write(page, MG_WEBSOCKET_OPCODE_TEXT, message.data(), message.size());
}

PageLink& LinkOf(void* data) {
  return *static_cast<PageLink*>(data);
}

}  // namespace

PageLink::PageLink(std::string origin, int port, std::vector<std::string> greetings)
    : origin_(std::move(origin)), query_("token=" + NewToken()), greetings_(std::move(greetings)) {
  const std::string place = fmt::format("127.0.0.1:{}", port);
  // The server has no document root, so it serves no files. A client that connects and sends nothing blocks
  // one of the server's threads, so the request timeout is short.
  const char* options[] = {"listening_ports",    place.c_str(), "num_threads", "4",
                           "request_timeout_ms", "1000",        nullptr};
  const mg_callbacks callbacks{};
  mg_init_library(MG_FEATURES_WEBSOCKET);
  server_ = mg_start(&callbacks, nullptr, options);
  if (!server_) {
    // The destructor doesn't run when the constructor throws, so the library must be released
    // here.
    mg_exit_library();
    throw std::runtime_error("The content tool's connection can't be opened at " + place);
  }
  mg_server_port listening{};
  // Reads back the real port, because with port 0 the system chooses one.
  mg_get_server_ports(server_, 1, &listening);
  address_ = fmt::format("ws://127.0.0.1:{}{}?{}", listening.port, kPath, query_);
  // Civetweb accepts a connection when the first handler returns 0, hence the negation of Admits.
  mg_set_websocket_handler(
      server_, kPath, [](const mg_connection* page, void* link) -> int { return !LinkOf(link).Admits(page); },
      [](mg_connection* page, void* link) { LinkOf(link).Welcome(page); },
      [](mg_connection* page, int flags, char* data, size_t size, void* link) -> int {
        return LinkOf(link).Receive(page, flags, {data, size});
      },
      [](const mg_connection* page, void* link) { LinkOf(link).Forget(page); }, this);
}

PageLink::~PageLink() {
  // mg_stop waits for the server's threads, so no handler can use the members after they are
  // destroyed.
  mg_stop(server_);
  mg_exit_library();
}

void PageLink::Send(const std::string& message) {
  const std::scoped_lock lock(mutex_);
  for (const Page& page : pages_) Write(page.connection, message);
}

std::vector<std::string> PageLink::TakeMessages() {
  const std::scoped_lock lock(mutex_);
  return std::exchange(received_, {});
}

bool PageLink::Admits(const mg_connection* page) const {
  const char* origin = mg_get_header(page, "Origin");
  const char* query = mg_get_request_info(page)->query_string;
  return origin && query && origin == origin_ && query == query_;
}

void PageLink::Welcome(mg_connection* page) {
  const std::scoped_lock lock(mutex_);
  pages_.push_back({page});
  // The lock is still held, so a page gets all greetings before anything from Send.
  for (const std::string& message : greetings_) Write(page, message);
}

bool PageLink::Receive(const mg_connection* page, int flags, std::string_view data) {
  const int kind = flags & kKindBits;
  if (kind != MG_WEBSOCKET_OPCODE_TEXT && kind != MG_WEBSOCKET_OPCODE_CONTINUATION)
    return kind != MG_WEBSOCKET_OPCODE_CONNECTION_CLOSE;
  const std::scoped_lock lock(mutex_);
  std::string& message = std::ranges::find(pages_, page, &Page::connection)->unfinished;
  if (message.size() + data.size() > kLongestMessage) return false;  // false closes the connection
  message += data;
  // A message in three pieces has the flags 0x01, 0x00 and 0x80, and only the last one completes
  // it. The exchange also empties the buffer for the page's next message.
  if (flags & kLastPiece) received_.push_back(std::exchange(message, {}));
  return true;
}

void PageLink::Forget(const mg_connection* page) {
  const std::scoped_lock lock(mutex_);
  std::erase_if(pages_, [&](const Page& known) { return known.connection == page; });
}

}  // namespace Vantorel::Tooling
