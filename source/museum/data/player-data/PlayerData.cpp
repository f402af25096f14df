#include "museum/data/player-data/PlayerData.h"

namespace Vantorel::Museum::PlayerData {
namespace {

constexpr char kRegister[] = "/GameServer.PlayerData/Register", kLogin[] = "/GameServer.PlayerData/Login",
               kSave[] = "/GameServer.PlayerData/Save", kMe[] = "/GameServer.PlayerData/Me";

template <class Request, class Reply>
Handler Bind(PlayerDataBase& service, CallStatus (PlayerDataBase::*method)(const Request&, Reply&)) {
  return [&service, method](const std::string& encodedRequest, std::string& encodedReply) {
    Request request;
    if (!request.ParseFromString(encodedRequest)) return CallStatus{CallStatus::Code::InvalidArgument};
    Reply reply;
    const CallStatus status = (service.*method)(request, reply);
    encodedReply = reply.SerializeAsString();
    return status;
  };
}

}  // namespace

UnaryCall<RegisterResult> PlayerDataClient::RegisterAsync(const RegisterRequest& request) const {
  return invoker_.AsyncUnaryCall<RegisterResult>(kRegister, request);
}

UnaryCall<RegisterResult> PlayerDataClient::LoginAsync(const LoginRequest& request) const {
  return invoker_.AsyncUnaryCall<RegisterResult>(kLogin, request);
}

UnaryCall<SaveResult> PlayerDataClient::SaveAsync(const SaveRequest& request) const {
  return invoker_.AsyncUnaryCall<SaveResult>(kSave, request);
}

UnaryCall<RegisterResult> PlayerDataClient::MeAsync(const MeRequest& request) const {
  return invoker_.AsyncUnaryCall<RegisterResult>(kMe, request);
}

std::map<std::string, Handler> BindService(PlayerDataBase& service) {
  return {{kRegister, Bind(service, &PlayerDataBase::Register)},
          {kLogin, Bind(service, &PlayerDataBase::Login)},
          {kSave, Bind(service, &PlayerDataBase::Save)},
          {kMe, Bind(service, &PlayerDataBase::Me)}};
}

}  // namespace Vantorel::Museum::PlayerData
