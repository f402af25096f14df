#pragma once

#include <atomic>
#include <filesystem>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/files/Address.h"
#include "engine/files/Files.h"
#include "engine/routines/Pending.h"
#include "engine/scene/System.h"

namespace Engine {

// What came of a request.
struct HttpResponse {
  enum class Outcome {
    Success,
    HttpError,     // the server answered, but with an error: see `code`
    NetworkError,  // no answer, only a part of it, or one without end
    FileError,     // it could not be saved
    Cancelled,
  };
  Outcome outcome = Outcome::NetworkError;
  int code = 0;                                // such as 200 or 404; 0 when nobody answered
  std::string reason;                          // the server's words for the code
  std::string error;                           // what went wrong, for the log
  std::string body;                            // unless it went to a file
  std::map<std::string, std::string> headers;  // their names in lower case

  bool Succeeded() const { return outcome == Outcome::Success; }
  bool WasAnswered() const { return Succeeded() || outcome == Outcome::HttpError; }
  std::span<const uint8_t> Bytes() const { return AsBytes(body); }
};

// A request under way. It goes on whether or not this is kept.
class HttpTransfer : public Pending<HttpResponse> {
 public:
  // How much has arrived, 0..1; 0 while the whole size is not known.
  float Progress() const;
  uint64_t BytesReceived() const { return received_; }
  void Cancel();

 private:
  friend class Http;

  std::atomic<uint64_t> received_ = 0, expected_ = 0;
  std::atomic<bool> cancelled_ = false;
};

struct HttpOptions {
  NamedValues headers;
  double timeout = 0;  // seconds for the whole transfer; 0 gives up only when next to nothing moves any more
  int patience = 20;   // for so many seconds
  uint64_t sizeLimit = 0;  // bytes; 0 is what memory, or for a download the disk, can be expected to spare
};

// Talks to servers. "file://" addresses work alike, so that a game can do without one.
//
//   const HttpResponse answer = co_await Http::Get(address + "?" + EncodeValues({{"level", "12"}}));
//
//   const auto transfer = Http::Download(address, DataFolder() / "scene.zip");
//   while (transfer->Waiting()) {
//     bar->SetFillAmount(transfer->Progress());
//     co_await NextFrame{};
//   }
class Http : public System {
 public:
  using Transfer = std::shared_ptr<HttpTransfer>;

  static Transfer Get(const std::string& address, HttpOptions options = {});
  // The file appears when it is complete; until then, and after a failure, the old one stays.
  static Transfer Download(const std::string& address, std::filesystem::path file, HttpOptions options = {});
  static Transfer PostForm(const std::string& address, const NamedValues& form, HttpOptions options = {});
  static Transfer Post(const std::string& address, std::string body, HttpOptions options = {});

  Http();
  ~Http() override;
  // Cuts off what is under way, without a word to those who wait for it.
  void Stop() final;
  // Whether an answer is still to come.
  bool IsBusy() const { return unanswered_ > 0; }

 private:
  friend class HttpTransfer;
  struct Request;
  using RequestRef = std::shared_ptr<Request>;
  class Line;

  static Transfer Start(RequestRef request);
  void Wake();
  void Conclude(const RequestRef& request);
  void Answer(Request& request);

  // Downloads have a line of their own, so that nobody else waits for large ones, nor for the disk.
  std::unique_ptr<Line> downloads_, others_;
  bool stopped_ = false;
  int unanswered_ = 0;
};

}  // namespace Engine
