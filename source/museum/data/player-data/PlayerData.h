#pragma once

#include <gameserver.pb.h>  // code that includes this file must link player-data-messages

#include "museum/data/player-data/PlayerServiceInvoker.h"

// The client and the server of the service that gameserver.proto defines. The game itself doesn't use them,
// not even for its save in the cloud. GameServerTest uses the client, so that developers can test such a
// server. The server classes are used only by automated tests.
namespace Vantorel::Museum::PlayerData {

using GameServer::LoginRequest, GameServer::MeRequest, GameServer::RegisterRequest, GameServer::SaveRequest;
using GameServer::RegisterResult, GameServer::SaveResult;

class PlayerDataClient {
 public:
  explicit PlayerDataClient(PlayerServiceInvoker invoker) : invoker_(std::move(invoker)) {}

  UnaryCall<RegisterResult> RegisterAsync(const RegisterRequest& request,
                                          const CallOptions& options = {}) const;
  UnaryCall<RegisterResult> LoginAsync(const LoginRequest& request, const CallOptions& options = {}) const;
  UnaryCall<SaveResult> SaveAsync(const SaveRequest& request, const CallOptions& options = {}) const;
  UnaryCall<RegisterResult> MeAsync(const MeRequest& request, const CallOptions& options = {}) const;

  // These always throw std::logic_error and send nothing, because blocking calls are not supported.
  RegisterResult Register(const RegisterRequest& request, const CallOptions& options = {}) const;
  RegisterResult Login(const LoginRequest& request, const CallOptions& options = {}) const;
  SaveResult Save(const SaveRequest& request, const CallOptions& options = {}) const;
  RegisterResult Me(const MeRequest& request, const CallOptions& options = {}) const;

 private:
  PlayerServiceInvoker invoker_;
};

// The base class for servers. They override the methods that they support.
class PlayerDataBase {
 public:
  virtual ~PlayerDataBase() = default;

  virtual CallStatus Register(const RegisterRequest&, RegisterResult& /*newAccount*/) {
    return kUnimplemented;
  }
  virtual CallStatus Login(const LoginRequest&, RegisterResult& /*account*/) { return kUnimplemented; }
  virtual CallStatus Save(const SaveRequest&, SaveResult&) { return kUnimplemented; }
  virtual CallStatus Me(const MeRequest&, RegisterResult& /*ownAccount*/) { return kUnimplemented; }

 private:
  static inline const CallStatus kUnimplemented{CallStatus::Code::Unimplemented};
};

// A Handler decodes a request, calls the service and encodes the reply. BindService returns the handler of
// each method by the method's full name.
using Handler = std::function<CallStatus(const std::string& request, std::string& reply)>;
std::map<std::string, Handler> BindService(PlayerDataBase& service);

}  // namespace Vantorel::Museum::PlayerData
