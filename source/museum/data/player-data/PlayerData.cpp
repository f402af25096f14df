/*
 * Connects the typed messages of the player data service with method paths and encoded bytes, for
 * both client and server. On the client's side, each method passes its path, options and request
 * to the invoker and names the message type that it expects back. On the server's side,
 * BindService builds a map from the same paths to handlers, which decode the request, call the
 * service and encode its reply.
 */
#include "museum/data/player-data/PlayerData.h"

namespace Vantorel::Museum::PlayerData {
namespace {

// The client sends to these paths and BindService uses them as keys, so a change here affects both
// together, but not a server that runs elsewhere.
constexpr char kRegister[] = "/GameServer.PlayerData/Register", kLogin[] = "/GameServer.PlayerData/Login",
               kSave[] = "/GameServer.PlayerData/Save", kMe[] = "/GameServer.PlayerData/Me";

// Hides the message types behind strings, so that methods with different requests and replies fit
// into one map. The compiler deduces Request and Reply from the method pointer.
template <class Request, class Reply>
Handler Bind(PlayerDataBase& service, CallStatus (PlayerDataBase::*method)(const Request&, Reply&)) {
  return [&service, method](const std::string& encodedRequest, std::string& encodedReply) {
    Request request;
    // Bytes that can't be decoded never reach the service, and encodedReply keeps its previous
    // content.
    if (!request.ParseFromString(encodedRequest)) return CallStatus{CallStatus::Code::InvalidArgument};
    Reply reply;
    // The methods are virtual, so this calls the override of the derived server, or the base
    // method that answers Unimplemented.
    const CallStatus status = (service.*method)(request, reply);
    // The reply is encoded even if the status is an error, so callers must check the status before
    // they use it.
    encodedReply = reply.SerializeAsString();
    return status;
  };
}

}  // namespace

UnaryCall<RegisterResult> PlayerDataClient::RegisterAsync(const RegisterRequest& request,
                                                          const CallOptions& options) const {
  return invoker_.AsyncUnaryCall<RegisterResult>(kRegister, options, request);
}

// Login and Me are answered with the same message type as Register.
UnaryCall<RegisterResult> PlayerDataClient::LoginAsync(const LoginRequest& request,
                                                       const CallOptions& options) const {
  return invoker_.AsyncUnaryCall<RegisterResult>(kLogin, options, request);
}

UnaryCall<SaveResult> PlayerDataClient::SaveAsync(const SaveRequest& request,
                                                  const CallOptions& options) const {
  return invoker_.AsyncUnaryCall<SaveResult>(kSave, options, request);
}

UnaryCall<RegisterResult> PlayerDataClient::MeAsync(const MeRequest& request,
                                                    const CallOptions& options) const {
  return invoker_.AsyncUnaryCall<RegisterResult>(kMe, options, request);
}

RegisterResult PlayerDataClient::Register(const RegisterRequest& request, const CallOptions& options) const {
  return invoker_.BlockingUnaryCall<RegisterResult>(kRegister, options, request);
}

RegisterResult PlayerDataClient::Login(const LoginRequest& request, const CallOptions& options) const {
  return invoker_.BlockingUnaryCall<RegisterResult>(kLogin, options, request);
}

SaveResult PlayerDataClient::Save(const SaveRequest& request, const CallOptions& options) const {
  return invoker_.BlockingUnaryCall<SaveResult>(kSave, options, request);
}

RegisterResult PlayerDataClient::Me(const MeRequest& request, const CallOptions& options) const {
  return invoker_.BlockingUnaryCall<RegisterResult>(kMe, options, request);
}

// The handlers keep a reference to `service`, which must therefore outlive the map and all copies
// of its handlers. Methods that the server doesn't override have an entry too.
std::map<std::string, Handler> BindService(PlayerDataBase& service) {
  return {{kRegister, Bind(service, &PlayerDataBase::Register)},
          {kLogin, Bind(service, &PlayerDataBase::Login)},
          {kSave, Bind(service, &PlayerDataBase::Save)},
          {kMe, Bind(service, &PlayerDataBase::Me)}};
}

}  // namespace Vantorel::Museum::PlayerData
