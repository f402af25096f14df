#pragma once

#include <google/protobuf/message.h>

#include <stop_token>

#include "engine/files/Http.h"
#include "engine/scene/Calendar.h"
#include "services/Answer.h"

namespace Vantorel::Museum {

// How a call has gone, by gRPC's numbers.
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

  // Throws std::runtime_error when the server could not be reached.
  static CallStatus Of(const Engine::HttpTransfer& exchange);
};

using CallHeaders = std::multimap<std::string, std::string>;

// What gRPC lets a caller wish for. A plain POST carries none of it.
struct CallOptions {
  CallHeaders headers;
  std::optional<Engine::DateTime> deadline;
  std::stop_token cancellationToken;
};

// A call that is under way: const auto reply = co_await call.response;
template <class Reply>
struct UnaryCall {
  // Fails when nobody answered; has no value when the answer was a refusal, or no message.
  Services::Answer<Services::Result<std::optional<Reply>>> response;
  // Fails in the same way. The server's headers are not passed on, so there are never any, nor trailers.
  Services::Answer<Services::Result<CallHeaders>> responseHeaders;
  Engine::Http::Transfer exchange;

  CallStatus GetStatus() const { return CallStatus::Of(*exchange); }
};

// Carries each call as one plain POST of the encoded request to the endpoint followed by the method's name.
class PlayerServiceInvoker {
 public:
  explicit PlayerServiceInvoker(std::string endpoint) : endpoint_(std::move(endpoint)) {}

  template <class Reply>
  UnaryCall<Reply> AsyncUnaryCall(const std::string& method, const CallOptions& options,
                                  const google::protobuf::Message& request) const;
  // The frame loop can't wait for a server.
  template <class Reply>
  Reply BlockingUnaryCall(const std::string&, const CallOptions&, const google::protobuf::Message&) const {
    throw std::logic_error("RPC calls MUST be async.");
  }

 private:
  Engine::Http::Transfer SendPostRequest(const std::string& method, std::string bytes) const;
  static Services::Outcome OutcomeOf(const Engine::HttpResponse& answer);
  static Services::Answer<Services::Result<CallHeaders>> ResponseMetadata(
      const Engine::Http::Transfer& exchange);
  // Reports an answer that holds no reply.
  static bool Decode(const Engine::HttpResponse& answer, google::protobuf::Message& reply);

  std::string endpoint_;
};

// Implementation

template <class Reply>
UnaryCall<Reply> PlayerServiceInvoker::AsyncUnaryCall(const std::string& method, const CallOptions&,
                                                      const google::protobuf::Message& request) const {
  const auto response = Services::Unanswered<Services::Result<std::optional<Reply>>>();
  const auto exchange = SendPostRequest(method, request.SerializeAsString());
  exchange->Then([response](const Engine::HttpResponse& answer) {
    Reply reply;
    const bool hasReply = answer.HasAnswer() && Decode(answer, reply);
    response->Finish({OutcomeOf(answer), hasReply ? std::optional(std::move(reply)) : std::nullopt});
  });
  return {response, ResponseMetadata(exchange), exchange};
}

}  // namespace Vantorel::Museum
