#pragma once

#include <google/protobuf/message.h>

#include "engine/files/Http.h"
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

// A call that is under way: const auto reply = co_await call.response;
template <class Reply>
struct UnaryCall {
  // Fails when nobody answered; has no value when the answer was a refusal, or no message.
  Services::Answer<Services::Result<std::optional<Reply>>> response;
  Engine::Http::Transfer exchange;

  CallStatus GetStatus() const { return CallStatus::Of(*exchange); }
};

// Carries each call as one plain POST of the encoded request to the endpoint followed by the method's name.
class PlayerServiceInvoker {
 public:
  explicit PlayerServiceInvoker(std::string endpoint) : endpoint_(std::move(endpoint)) {}

  template <class Reply>
  UnaryCall<Reply> AsyncUnaryCall(const std::string& method, const google::protobuf::Message& request) const;

 private:
  Engine::Http::Transfer SendPostRequest(const std::string& method, std::string bytes) const;
  // Reports an answer that holds no reply.
  static bool Decode(const Engine::HttpResponse& answer, google::protobuf::Message& reply);

  std::string endpoint_;
};

// Implementation

template <class Reply>
UnaryCall<Reply> PlayerServiceInvoker::AsyncUnaryCall(const std::string& method,
                                                      const google::protobuf::Message& request) const {
  const auto response = Services::Unanswered<Services::Result<std::optional<Reply>>>();
  const auto exchange = SendPostRequest(method, request.SerializeAsString());
  exchange->Then([response](const Engine::HttpResponse& answer) {
    if (!answer.WasAnswered()) return response->Finish({{"No answer: " + answer.error}});
    Reply reply;
    response->Finish({{}, Decode(answer, reply) ? std::optional(std::move(reply)) : std::nullopt});
  });
  return {response, exchange};
}

}  // namespace Vantorel::Museum
