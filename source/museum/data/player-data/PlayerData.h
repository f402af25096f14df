#pragma once

#include <gameserver.pb.h>  // whoever includes this links player-data-messages

#include "museum/data/player-data/PlayerServiceInvoker.h"

// Both ends of the service in gameserver.proto. The game's own save does not go this way; the developers'
// test of a server does.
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

  // The invoker refuses these with std::logic_error, and sends nothing.
  RegisterResult Register(const RegisterRequest& request, const CallOptions& options = {}) const;
  RegisterResult Login(const LoginRequest& request, const CallOptions& options = {}) const;
  SaveResult Save(const SaveRequest& request, const CallOptions& options = {}) const;
  RegisterResult Me(const MeRequest& request, const CallOptions& options = {}) const;

 private:
  PlayerServiceInvoker invoker_;
};

// What a server derives from.
class PlayerDataBase {
 public:
  virtual ~PlayerDataBase() = default;

  virtual CallStatus Register(const RegisterRequest&, RegisterResult&) { return kUnimplemented; }
  virtual CallStatus Login(const LoginRequest&, RegisterResult&) { return kUnimplemented; }
  virtual CallStatus Save(const SaveRequest&, SaveResult&) { return kUnimplemented; }
  virtual CallStatus Me(const MeRequest&, RegisterResult&) { return kUnimplemented; }

 private:
  static inline const CallStatus kUnimplemented{CallStatus::Code::Unimplemented};
};

// For each method's full name, what turns an encoded request into an encoded reply.
using Handler = std::function<CallStatus(const std::string& request, std::string& reply)>;
std::map<std::string, Handler> BindService(PlayerDataBase& service);

}  // namespace Vantorel::Museum::PlayerData
