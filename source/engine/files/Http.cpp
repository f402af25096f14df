/*
 * Carries out web and local file requests with libcurl on separate threads and brings each result
 * back to the main thread. Start hands a Request to one of two queues, whose thread creates the
 * curl handle and drives all running transfers in one loop. Curl's callbacks collect the headers
 * and the body, or pass the body to a FileWriter. When a transfer ends, the queue's thread settles
 * the outcome, frees the curl data and posts the request to the main thread. There, a successful
 * download is first committed in the background, and then the waiting code gets its response.
 */
#include "engine/files/Http.h"

#include <curl/curl.h>

#include "engine/base/MainThread.h"
#include "engine/routines/Background.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

constexpr long kMaxRedirects = 5;
constexpr long kConnectTimeout = 20;
// A transfer that stays slower than this for `stallTimeout` seconds is ended by curl.
constexpr long kMinBytesPerSecond = 2000;
constexpr uint64_t kMaxBytesInMemory = 32 << 20, kMaxBytesInFile = 256 << 20;
// Limits for the number of simultaneous requests.
constexpr size_t kMaxDownloads = 6, kMaxOtherRequests = 16;
// From this status code on, an answer is an error. This includes redirections (3xx): curl follows them, so if
// one is left over, it could not be followed.
constexpr int kFirstErrorCode = 300;

// Returns an empty string if the text has only whitespace. " Not Found\r\n" becomes "Not Found".
std::string Trimmed(std::string_view text) {
  const size_t first = text.find_first_not_of(" \t\r\n"), last = text.find_last_not_of(" \t\r\n");
  return first == std::string_view::npos ? "" : std::string(text.substr(first, last - first + 1));
}

}  // namespace

// A request and its result. The main thread uses it before it is added to a queue and after it has ended. In
// between, the thread of the queue uses it.
struct Http::Request {
  std::string address;
  HttpOptions options;
  std::optional<std::string> postBody;
  std::filesystem::path file;

  // Shared with the caller, who can read the progress or cancel while the queue's thread works.
  // That is why its counters and its flag are atomic.
  std::shared_ptr<HttpTransfer> transfer = std::make_shared<HttpTransfer>();
  HttpResponse response;
  std::optional<FileWriter> writer;
  uint64_t receivedBytes = 0;
  bool isTooLarge = false;
  CURL* handle = nullptr;
  curl_slist* headers = nullptr;

  Request(std::string address, HttpOptions options)
      : address(std::move(address)), options(std::move(options)) {}
  ~Request() { Release(); }

  // Runs on the queue's thread. Curl doesn't copy the header list or the post body, so both must
  // stay in this object until the transfer has ended.
  void Prepare();
  void SetLimits();
  void SetCallbacks();
  template <class T>
  void Set(CURLoption option, T value) {
    curl_easy_setopt(handle, option, value);
  }
  void AddHeader(const std::string& line) { headers = curl_slist_append(headers, line.c_str()); }
  void Release();

  bool IsFileAddress() const { return address.starts_with("file:"); }
  bool GoesToFile() const { return !file.empty(); }
  int StatusCode() const;
  bool ReceiveData(std::string_view data);
  void ReceiveHeader(std::string_view line);
  void SetOutcome(CURLcode result);
  void SetOutcomeFromStatusCode();
  void SetStatusCodeOfLocalFile();
};

void Http::Request::Prepare() {
  if (GoesToFile()) writer.emplace(file);
  handle = curl_easy_init();
  Set(CURLOPT_URL, address.c_str());
  for (const auto& [name, value] : options.headers) AddHeader(name + ": " + value);
  // Removes a header that would make large posts wait for the server's permission first.
  constexpr const char* kSendPostsAtOnce = "Expect:";
  AddHeader(kSendPostsAtOnce);
  Set(CURLOPT_HTTPHEADER, headers);
  // An empty body is still sent as a post, because the optional has a value. The explicit size
  // lets the body contain zero bytes.
  if (postBody) {
    Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(postBody->size()));
    Set(CURLOPT_POSTFIELDS, postBody->data());
  }
  SetLimits();
  SetCallbacks();
}

void Http::Request::SetLimits() {
  Set(CURLOPT_PROTOCOLS_STR, "http,https,file");
  // Leaves out "file", so a server can't redirect a request to a local file.
  Set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
  Set(CURLOPT_FOLLOWLOCATION, 1L);
  Set(CURLOPT_MAXREDIRS, kMaxRedirects);
  // Keeps curl from using signals for its timeouts, which don't suit a program with several
  // threads.
  Set(CURLOPT_NOSIGNAL, 1L);
  // Without this option, a request that ends during its DNS lookup would block all other requests of the
  // queue until the lookup ends.
  Set(CURLOPT_QUICK_EXIT, 1L);
  Set(CURLOPT_CONNECTTIMEOUT, kConnectTimeout);
  Set(CURLOPT_LOW_SPEED_LIMIT, kMinBytesPerSecond);
  Set(CURLOPT_LOW_SPEED_TIME, long{options.stallTimeout});
  // Curl expects whole milliseconds: 1.5 seconds become 1500. 0 means no limit for curl too.
  Set(CURLOPT_TIMEOUT_MS, static_cast<long>(options.timeout * 1000));
}

void Http::Request::SetCallbacks() {
  Set(CURLOPT_WRITEDATA, this);
  // The plus sign turns the lambda into a plain function pointer, which curl's variadic function
  // needs. Returning a number other than `size` makes curl end the transfer with a write error.
  Set(
      CURLOPT_WRITEFUNCTION, +[](char* data, size_t, size_t size, void* self) -> size_t {
        return static_cast<Request*>(self)->ReceiveData({data, size}) ? size : 0;
      });
  Set(CURLOPT_HEADERDATA, this);
  Set(
      CURLOPT_HEADERFUNCTION, +[](char* data, size_t, size_t size, void* self) -> size_t {
        static_cast<Request*>(self)->ReceiveHeader({data, size});
        return size;
      });
  using Bytes = curl_off_t;
  // Curl calls the progress function only if this option is turned off.
  Set(CURLOPT_NOPROGRESS, 0L);
  Set(CURLOPT_XFERINFODATA, this);
  Set(
      CURLOPT_XFERINFOFUNCTION, +[](void* self, Bytes expected, Bytes received, Bytes, Bytes) {
        HttpTransfer& transfer = *static_cast<Request*>(self)->transfer;
        transfer.expected_ = static_cast<uint64_t>(expected);
        transfer.received_ = static_cast<uint64_t>(received);
        return 0;
      });
}

// Cleans up the handle before the header list it refers to. The exchanged null pointers make a
// second call harmless, such as the one from the destructor after Finish.
void Http::Request::Release() {
  curl_easy_cleanup(std::exchange(handle, nullptr));
  curl_slist_free_all(std::exchange(headers, nullptr));
}

// Needs a live handle, so it can't be used after Release. The result is 0 as long as there is no
// status code, and for local files.
int Http::Request::StatusCode() const {
  long code = 0;
  curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &code);
  return static_cast<int>(code);
}

// The body of an error answer goes to memory even for a download, so an error page doesn't end up
// in the target file. This also changes the default limit: a download with status 200 may have 256
// MiB, with status 404 only 32 MiB.
bool Http::Request::ReceiveData(std::string_view data) {
  const bool isErrorPage = StatusCode() >= kFirstErrorCode, goesToFile = writer && !isErrorPage;
  const uint64_t defaultLimit = goesToFile ? kMaxBytesInFile : kMaxBytesInMemory;
  receivedBytes += data.size();
  // Includes the new piece, which is dropped if it exceeds the limit. With a limit of 100, 90
  // bytes plus 10 are accepted, but one more byte ends the transfer.
  isTooLarge = receivedBytes > (options.sizeLimit ? options.sizeLimit : defaultLimit);
  if (isTooLarge) return false;
  if (goesToFile) return writer->Write(AsBytes(data));
  response.body += data;
  return true;
}

void Http::Request::ReceiveHeader(std::string_view line) {
  const bool beginsNewAnswer = line.starts_with("HTTP/");
  if (beginsNewAnswer) {
    response.headers.clear();  // earlier headers belong to a redirection
    // In "HTTP/1.1 404 Not Found", the code begins at 9 and the space before the reason is at 12.
    // A status line without a reason gives an empty text.
    const size_t statusCodeBegin = line.find(' ') + 1, reasonBegin = line.find(' ', statusCodeBegin);
    response.reason = reasonBegin == std::string_view::npos ? "" : Trimmed(line.substr(reasonBegin));
    return;
  }
  const size_t colon = line.find(':');
  // Skips lines such as the empty one that ends the headers.
  if (colon == std::string_view::npos) return;
  std::string name(line.substr(0, colon));
  for (char& c : name) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  // If a name occurs twice, the last value wins. Only the first colon separates, so values can
  // contain colons.
  response.headers[name] = Trimmed(line.substr(colon + 1));
}

// Must run before Release, because it asks the handle for the status. The order of the cases
// matters: a cancelled request may have ended with any result, and a failed disk write reaches
// curl only as a general write error, so the writer's own message is checked before the network
// error.
void Http::Request::SetOutcome(CURLcode result) {
  using enum HttpResponse::Outcome;
  constexpr int kNotFound = 404;
  response.code = StatusCode();
  if (transfer->cancelled_) {
    response.outcome = Cancelled;
    response.error = "cancelled";
  } else if (result == CURLE_OK) {
    SetOutcomeFromStatusCode();
  } else if (result == CURLE_FILE_COULDNT_READ_FILE) {
    // A missing local file looks like a server's 404, so callers need no special case for it.
    response.code = kNotFound;
    SetOutcomeFromStatusCode();
  } else if (writer && !writer->Problem().empty()) {
    response.outcome = FileError;
    response.error = writer->Problem();
  } else {
    response.outcome = NetworkError;
    response.error = isTooLarge ? "the answer is too large" : curl_easy_strerror(result);
  }
}

void Http::Request::SetOutcomeFromStatusCode() {
  using enum HttpResponse::Outcome;
  const bool lacksStatusCode = response.code == 0;
  if (IsFileAddress() && lacksStatusCode) SetStatusCodeOfLocalFile();
  if (response.code >= kFirstErrorCode) {
    response.outcome = HttpError;
    response.error = fmt::format("the server answered {}", response.code);
  } else {
    response.outcome = Success;
  }
}

// For local files, curl reports no status code and misses some errors. So this function compares the number
// of received bytes with the file's size. They differ if the address is a folder, or if the file could not be
// read completely.
void Http::Request::SetStatusCodeOfLocalFile() {
  constexpr int kOk = 200, kNotFound = 404;
  curl_off_t size = 0;
  curl_easy_getinfo(handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &size);
  // Curl reports an unknown size as -1, which becomes a huge number here and doesn't match. 500 of
  // 500 bytes give 200, while 300 of 500 give 404.
  const bool isComplete = static_cast<uint64_t>(size) == transfer->received_;
  response.code = isComplete ? kOk : kNotFound;
  response.headers["content-length"] = std::to_string(transfer->received_);
}

float HttpTransfer::Progress() const {
  // A successful transfer counts as full even if its total size was never known.
  if (!Waiting() && Result().Succeeded()) return 1;
  // Reads the value once, because the queue's thread could change it between the test for zero and
  // the division.
  const uint64_t expected = expected_;
  return expected ? static_cast<float>(received_) / static_cast<float>(expected) : 0;
}

// Only sets a flag; the queue's thread ends the request, and the response arrives later like any
// other. The flag must be set before the wake-up, so that the woken thread sees it. It has no
// effect once the outcome is settled.
void HttpTransfer::Cancel() {
  cancelled_ = true;
  World::Current().Get<Http>().WakeRequestThreads();
}

Http::Transfer Http::Get(const std::string& address, HttpOptions options) {
  return Start(std::make_shared<Request>(address, std::move(options)));
}

Http::Transfer Http::Download(const std::string& address, std::filesystem::path file, HttpOptions options) {
  auto request = std::make_shared<Request>(address, std::move(options));
  // A path that isn't empty is what makes Start choose the download queue and Prepare create a
  // writer.
  request->file = std::move(file);
  return Start(std::move(request));
}

Http::Transfer Http::PostForm(const std::string& address, const NamedValues& form, HttpOptions options) {
  return Post(address, ToUrlQuery(form), std::move(options));
}

// Curl labels the body as form data unless `options.headers` contains another content type.
Http::Transfer Http::Post(const std::string& address, std::string body, HttpOptions options) {
  auto request = std::make_shared<Request>(address, std::move(options));
  request->postBody = std::move(body);
  return Start(std::move(request));
}

// A queue of requests with its own thread, which runs up to `maxRunning` requests at the same time.
class Http::RequestQueue {
 public:
  RequestQueue(Http& http, size_t maxRunning) : http_(http), maxRunning_(maxRunning) {}
  ~RequestQueue();
  void Add(RequestRef request);
  // Can be called from any thread. If the thread isn't polling at that moment, its next poll
  // returns at once, so the wake-up isn't lost.
  void WakeThread() { curl_multi_wakeup(connections_); }

 private:
  void RunRequests();
  bool StartQueuedRequests();
  void FinishCancelled();
  void FinishCompleted();
  void Finish(RequestRef request, CURLcode result);

  Http& http_;
  const size_t maxRunning_;

  std::mutex mutex_;  // protects waiting_ and stopped_
  std::vector<RequestRef> waiting_;
  bool stopped_ = false;

  CURLM* const connections_ = curl_multi_init();
  // Used without the lock, because only the queue's thread touches it, and the destructor after
  // that thread has ended.
  std::vector<RequestRef> running_;
  // Must stay the last member: the thread starts during construction and uses the members above.
  std::thread thread_{[this] { RunRequests(); }};
};

// The thread must have ended before the curl handles are touched here. Unfinished requests are
// dropped without a response, and their downloads aren't committed. The handles are detached and
// released before the object that ran them.
Http::RequestQueue::~RequestQueue() {
  {
    const std::lock_guard lock(mutex_);
    stopped_ = true;
  }
  WakeThread();
  thread_.join();
  for (const RequestRef& request : running_) curl_multi_remove_handle(connections_, request->handle);
  running_.clear();
  curl_multi_cleanup(connections_);
}

void Http::RequestQueue::Add(RequestRef request) {
  const std::lock_guard lock(mutex_);
  waiting_.push_back(std::move(request));
  WakeThread();
}

// Each round starts, cancels, advances and completes requests, then sleeps until there is network
// activity, a wake-up or 10 seconds have passed. StartQueuedRequests comes first, because it also
// passes on waiting requests that were cancelled.
void Http::RequestQueue::RunRequests() {
  while (StartQueuedRequests()) {
    FinishCancelled();
    int running = 0;
    curl_multi_perform(connections_, &running);
    FinishCompleted();
    curl_multi_poll(connections_, nullptr, 0, 10000, nullptr);
  }
}

bool Http::RequestQueue::StartQueuedRequests() {
  const size_t firstNew = running_.size();
  {
    const std::lock_guard lock(mutex_);
    if (stopped_) return false;
    // With 5 of 6 slots taken and three requests waiting, the first one starts and the second
    // stays. If the third is cancelled, it is moved too, so for a moment 7 are listed as running.
    std::erase_if(waiting_, [this](const RequestRef& request) {
      const bool hasFreeSlot = running_.size() < maxRunning_;
      // A cancelled request needs no free slot, because FinishCancelled ends it directly after this function.
      const bool willFinishAtOnce = request->transfer->cancelled_;
      const bool canStart = hasFreeSlot || willFinishAtOnce;
      if (canStart) running_.push_back(request);
      return canStart;
    });
  }
  // Prepares the new requests after unlocking, so that Add doesn't have to wait for this work.
  for (const RequestRef& request : std::span(running_).subspan(firstNew)) {
    request->Prepare();
    curl_multi_add_handle(connections_, request->handle);
  }
  return true;
}

void Http::RequestQueue::FinishCancelled() {
  // Goes backwards because Finish erases the entry; the entries that move up have been checked
  // already.
  for (size_t i = running_.size(); i-- > 0;) {
    if (running_[i]->transfer->cancelled_) Finish(running_[i], CURLE_ABORTED_BY_CALLBACK);
  }
}

void Http::RequestQueue::FinishCompleted() {
  int remaining = 0;
  while (const CURLMsg* message = curl_multi_info_read(connections_, &remaining)) {
    const auto request = std::ranges::find(running_, message->easy_handle, &Request::handle);
    Finish(*request, message->data.result);
  }
}

// Takes its own reference, since erasing the entry could otherwise destroy the request. The
// outcome needs the handle, and the handle must leave `connections_` before it is released.
// Posting comes last, because the main thread may use the request from then on.
void Http::RequestQueue::Finish(RequestRef request, CURLcode result) {
  std::erase(running_, request);
  request->SetOutcome(result);
  curl_multi_remove_handle(connections_, request->handle);
  request->Release();
  WakeThread();  // a waiting request can start now
  MainThread::Post([&http = http_, request = std::move(request)] { http.FinishRequest(request); });
}

Http::Http() = default;
Http::~Http() {
  Stop();
}

// Ends both threads and waits for them. Afterwards, Start still returns a transfer, but it stays
// unanswered. A second call does nothing more.
void Http::Stop() {
  stopped_ = true;
  downloads_.reset();
  otherRequests_.reset();
}

Http::Transfer Http::Start(RequestRef request) {
  // Copied first, because the request is moved into the queue below.
  const Transfer transfer = request->transfer;
  Http& http = World::Current().Get<Http>();
  if (http.stopped_) return transfer;
  // The static variable makes this run once, before the first queue creates its curl objects.
  [[maybe_unused]] static const CURLcode isInitializedOnce = curl_global_init(CURL_GLOBAL_DEFAULT);
  const bool isDownload = request->GoesToFile();
  auto& queue = isDownload ? http.downloads_ : http.otherRequests_;
  const size_t maxRunning = isDownload ? kMaxDownloads : kMaxOtherRequests;
  if (!queue) queue = std::make_unique<RequestQueue>(http, maxRunning);
  ++http.unanswered_;
  queue->Add(std::move(request));
  return transfer;
}

void Http::WakeRequestThreads() {
  if (downloads_) downloads_->WakeThread();
  if (otherRequests_) otherRequests_->WakeThread();
}

// Failed downloads skip the commit, so the old file stays. If the commit itself fails, the outcome
// changes to FileError, but the server's status code is kept.
void Http::FinishRequest(const RequestRef& request) {
  if (!request->writer || !request->response.Succeeded()) return DeliverResponse(*request);
  // Finish the file on a background thread, because the disk can be slow and other downloads should continue.
  Background::Run([request] { return request->writer->Commit(); })->Then([this, request](bool isSaved) {
    if (!isSaved) {
      request->response.outcome = HttpResponse::Outcome::FileError;
      request->response.error = request->writer->Problem();
    }
    DeliverResponse(*request);
  });
}

// Updates the count and closes the writer before it finishes the transfer, so code that continues
// then finds both up to date. The response is moved out, so this can run only once per request.
void Http::DeliverResponse(Request& request) {
  --unanswered_;
  request.writer.reset();
  request.transfer->Finish(std::move(request.response));
}

}  // namespace Engine
