#include "museum/data/player-data/PlayerServiceInvoker.h"

#include "museum/data/account/PlayerService.h"

namespace Vantorel::Museum {

using namespace Engine;

constexpr int kOk = 200, kBadRequest = 400, kUnauthorised = 401;

CallStatus CallStatus::Of(const HttpTransfer& exchange) {
  if (exchange.Waiting()) return {Code::Unknown, "Request is still in flight"};
  const HttpResponse& answer = exchange.Result();
  if (answer.outcome == HttpResponse::Outcome::Cancelled) return {Code::Cancelled};
  if (!answer.WasAnswered()) throw std::runtime_error(answer.error);
  if (answer.code == kOk) return {};
  if (answer.code == kUnauthorised) return {Code::Unauthenticated, answer.reason};
  return {answer.code == kBadRequest ? Code::InvalidArgument : Code::Internal, answer.reason};
}

Http::Transfer PlayerServiceInvoker::SendPostRequest(const std::string& method, std::string bytes) const {
  ReportInformation("Send to server: {}", method);
  // An empty type is left out; without it the body would be called a form.
  return Http::Post(endpoint_ + method, std::move(bytes), {.headers = {{"Content-Type", ""}}});
}

bool PlayerServiceInvoker::Decode(const HttpResponse& answer, google::protobuf::Message& reply) {
  if (answer.code != kOk) {
    PlayerService::LogEvent("player_service_http_error",
                            {.f1 = {"status_code", answer.code}, .s1 = {"response", answer.body}});
    return false;
  }
  if (reply.ParseFromString(answer.body)) return true;
  PlayerService::LogEvent("player_service_decode_error",
                          {.s1 = {"exception_message", "The reply is no " + reply.GetTypeName()},
                           .s2 = {"exception_source", "protobuf"},
                           .s3 = {"exception_stack", "PlayerServiceInvoker::Decode"},
                           .s4 = {"exception_type", "ParseError"}});
  return false;
}

}  // namespace Vantorel::Museum
