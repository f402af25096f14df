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

// The result of a request.
struct HttpResponse {
  enum class Outcome {
    Success,
    HttpError,     // the server answered with an error; see `code`
    NetworkError,  // the answer is missing, incomplete or too large
    FileError,     // the downloaded file could not be saved
    Cancelled,
  };
  Outcome outcome = Outcome::NetworkError;
  int code = 0;                                // HTTP status such as 200 or 404; 0 without an answer
  std::string reason;                          // the server's text for the status, such as "Not Found"
  std::string error;                           // description of the error, for the log
  std::string body;                            // the content; empty if it was saved to a file
  std::map<std::string, std::string> headers;  // the names are in lower case

  bool Succeeded() const { return outcome == Outcome::Success; }
  bool HasServerAnswered() const { return Succeeded() || outcome == Outcome::HttpError; }
  std::span<const uint8_t> Bytes() const { return AsBytes(body); }
};

// A running request. It continues even if the caller doesn't keep this object.
class HttpTransfer : public Pending<HttpResponse> {
 public:
  // Returns the fraction that has been received, from 0 to 1. It is 0 while the total size is unknown.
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
  double timeout = 0;      // seconds for the whole transfer; 0 for no limit
  int stallTimeout = 20;   // in seconds: the transfer fails if it makes almost no progress for this long
  uint64_t sizeLimit = 0;  // most bytes to receive; 0 uses the default limits in Http.cpp
};

// Sends requests to servers. "file://" addresses work in the same way, so the game can also be played without
// a server.
//
//   const HttpResponse answer = co_await Http::Get(address + "?" + ToUrlQuery({{"level", "12"}}));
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
  // Saves the answer to a file. If the file exists already, it is replaced only when the download is
  // complete.
  static Transfer Download(const std::string& address, std::filesystem::path file, HttpOptions options = {});
  static Transfer PostForm(const std::string& address, const NamedValues& form, HttpOptions options = {});
  static Transfer Post(const std::string& address, std::string body, HttpOptions options = {});

  Http();
  ~Http() override;
  // Cancels all requests without notifying the code that waits for them.
  void Stop() final;
  // Returns whether any request hasn't been answered yet.
  bool IsBusy() const { return unanswered_ > 0; }

 private:
  friend class HttpTransfer;
  struct Request;
  using RequestRef = std::shared_ptr<Request>;
  class RequestQueue;

  static Transfer Start(RequestRef request);
  void WakeRequestThreads();
  void FinishRequest(const RequestRef& request);
  void DeliverResponse(Request& request);

  // Downloads have their own queue, so that other requests don't have to wait for large files or for the
  // disk.
  std::unique_ptr<RequestQueue> downloads_, otherRequests_;
  bool stopped_ = false;
  int unanswered_ = 0;
};

}  // namespace Engine
