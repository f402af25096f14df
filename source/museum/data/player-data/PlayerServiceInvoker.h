#pragma once

#include <google/protobuf/message.h>

#include <stop_token>

#include "engine/files/Http.h"
#include "engine/scene/Calendar.h"
#include "services/Answer.h"

namespace Vantorel::Museum {

// The status of a call, with the status codes of gRPC.
struct CallStatus {
  enum class Code {
    Ok = 0,
    Cancelled = 1,
    Unknown = 2,
    InvalidArgument = 3,
    Unimplemented = 12,
    Internal = 13,
    Unauthenticated = 16,
  };
  Code code = Code::Ok;
  std::string detail;

  // Throws std::runtime_error if the server could not be reached.
  static CallStatus FromTransfer(const Engine::HttpTransfer& exchange);
};

using CallHeaders = std::multimap<std::string, std::string>;

// The options of a gRPC call. They have no effect, because the call is sent as a plain POST request.
struct CallOptions {
  CallHeaders headers;
  std::optional<Engine::DateTime> deadline;
  std::stop_token cancellationToken;
};

// A running call. To wait for its reply:
//
//   const auto reply = co_await call.response;
template <class Reply>
struct UnaryCall {
  // Fails if the server didn't answer. Contains nullopt if the server refused the call or its answer can't be
  // decoded.
  Services::FutureAnswer<Services::Result<std::optional<Reply>>> response;
  // Fails if the server didn't answer. Otherwise it is empty, because the server's headers are not passed on.
  Services::FutureAnswer<Services::Result<CallHeaders>> responseHeaders;
  Engine::Http::Transfer exchange;

  CallStatus GetStatus() const { return CallStatus::FromTransfer(*exchange); }
};

// Sends each call as a POST request that contains the encoded message. The URL is the endpoint followed by
// the method's name.
class PlayerServiceInvoker {
 public:
  explicit PlayerServiceInvoker(std::string endpoint) : endpoint_(std::move(endpoint)) {}

  template <class Reply>
  UnaryCall<Reply> AsyncUnaryCall(const std::string& method, const CallOptions& options,
                                  const google::protobuf::Message& request) const;
  // Throws, because waiting for the server would block the game's frame loop.
  template <class Reply>
  Reply BlockingUnaryCall(const std::string& /*method*/, const CallOptions& /*options*/,
                          const google::protobuf::Message& /*request*/) const {
    throw std::logic_error("RPC calls MUST be async.");
  }

 private:
  Engine::Http::Transfer SendPostRequest(const std::string& method, std::string bytes) const;
  static Services::Outcome OutcomeOf(const Engine::HttpResponse& answer);
  static Services::FutureAnswer<Services::Result<CallHeaders>> ResponseMetadata(
      const Engine::Http::Transfer& exchange);
  // Decodes the reply. If that fails, reports it to analytics and returns false.
  static bool Decode(const Engine::HttpResponse& answer, google::protobuf::Message& reply);

  std::string endpoint_;
};

// Implementation

template <class Reply>
UnaryCall<Reply> PlayerServiceInvoker::AsyncUnaryCall(const std::string& method, const CallOptions&,
                                                      const google::protobuf::Message& request) const {
  const auto response = Services::MakeUnfinishedAnswer<Services::Result<std::optional<Reply>>>();
  const auto exchange = SendPostRequest(method, request.SerializeAsString());
  exchange->Then([response](const Engine::HttpResponse& answer) {
    Reply reply;
    const bool hasReply = answer.HasServerAnswered() && Decode(answer, reply);
    response->Finish({OutcomeOf(answer), hasReply ? std::optional(std::move(reply)) : std::nullopt});
  });
  return {response, ResponseMetadata(exchange), exchange};
}

}  // namespace Vantorel::Museum
