/*
 * Sends encoded calls as HTTP posts and translates the answers into a CallStatus, an Outcome or a
 * decoded message. CallStatus and Outcome keep three cases apart: the transfer was cancelled, the
 * server didn't answer, or it answered. Decode accepts only answers with code 200; it logs other
 * answers and unreadable replies as events and reports them to its caller by returning false.
 */
#include "museum/data/player-data/PlayerServiceInvoker.h"

#include <source_location>

#include "museum/data/account/PlayerService.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Services;

namespace {

constexpr int kOk = 200, kBadRequest = 400, kUnauthorised = 401;

// Exceptions have no stack trace here, so the event contains the name of the calling function instead.
void LogFailure(const char* eventType, const std::string& message, const char* source, const char* type,
                std::source_location place = std::source_location::current()) {
  // `place` comes from a default argument, which is evaluated where LogFailure is called. A
  // failure logged by Decode thus carries Decode's name, as long as Decode calls this function
  // directly.
  PlayerService::LogEvent(eventType, {.s1 = {"exception_message", message},
                                      .s2 = {"exception_source", source},
                                      .s3 = {"exception_stack", place.function_name()},
                                      .s4 = {"exception_type", type}});
}

void LogHttpError(const HttpResponse& answer) {
  try {
    PlayerService::LogEvent("player_service_http_error",
                            {.f1 = {"status_code", answer.code}, .s1 = {"response", answer.body}});
  } catch (const std::exception& failure) {
    // A failure to log the HTTP error becomes an event with a different name, instead of an
    // exception that would leave Decode.
    LogFailure("player_service_http_error_2", failure.what(), "analytics", typeid(failure).name());
  }
}

}  // namespace

// An answer with code 200 gives the default status, 401 gives Unauthenticated, 400 gives
// InvalidArgument, and any other code, such as 404 or 500, gives Internal. A transfer without an
// answer has no status of its own but throws, so callers must be ready for that.
CallStatus CallStatus::FromTransfer(const HttpTransfer& exchange) {
  if (exchange.Waiting()) return {Code::Unknown, "Request is still in flight"};
  const HttpResponse& answer = exchange.Result();
  // Must come before the next check, so that a cancelled call is reported as a status and can't
  // end in the exception.
  if (answer.outcome == HttpResponse::Outcome::Cancelled) return {Code::Cancelled};
  if (!answer.HasServerAnswered()) throw std::runtime_error(answer.error);
  if (answer.code == kOk) return {};
  if (answer.code == kUnauthorised) return {Code::Unauthenticated, answer.reason};
  return {answer.code == kBadRequest ? Code::InvalidArgument : Code::Internal, answer.reason};
}

// `method` begins with a slash, as in "/GameServer.PlayerData/Login", and is appended to the
// endpoint as it is.
Http::Transfer PlayerServiceInvoker::SendPostRequest(const std::string& method, std::string bytes) const {
  ReportInformation("Send to server: {}", method);
  // An empty Content-Type removes this header. Otherwise it would declare the body as form data.
  return Http::Post(endpoint_ + method, std::move(bytes), {.headers = {{"Content-Type", ""}}});
}

// Considers only whether the server answered, so code 500 gives the same outcome as 200. The code
// itself is judged by FromTransfer and Decode.
Outcome PlayerServiceInvoker::OutcomeOf(const HttpResponse& answer) {
  if (answer.outcome == HttpResponse::Outcome::Cancelled) return {Outcome::kCancelled};
  return {answer.HasServerAnswered() ? "" : "No answer: " + answer.error};
}

// Returns before the exchange is complete; the callback shares the unfinished answer and finishes
// it later. The result carries only the outcome, as no headers are copied from the HTTP answer.
FutureAnswer<Result<CallHeaders>> PlayerServiceInvoker::ResponseMetadata(const Http::Transfer& exchange) {
  const auto headers = MakeUnfinishedAnswer<Result<CallHeaders>>();
  exchange->Then([headers](const HttpResponse& answer) { headers->Finish({OutcomeOf(answer)}); });
  return headers;
}

bool PlayerServiceInvoker::Decode(const HttpResponse& answer, google::protobuf::Message& reply) {
  if (answer.code != kOk) {
    LogHttpError(answer);
    return false;
  }
  // A failed parse can leave `reply` partly filled, so callers must not use it after false.
  if (reply.ParseFromString(answer.body)) return true;
  LogFailure("player_service_decode_error", "The reply is no " + reply.GetTypeName(), "protobuf",
             "ParseError");
  return false;
}

}  // namespace Vantorel::Museum
