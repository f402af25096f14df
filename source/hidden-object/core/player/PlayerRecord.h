#pragma once

#include <functional>

#include "engine/scene/Shared.h"
#include "game-bridge/MetagameApi.h"
#include "game-bridge/UserDataVO.h"

namespace HiddenObject {

using Vantorel::RenovationGame::UserDataVO;

// The one live record of the player. Every change goes on to the bridge, and what the museum's screens save
// there is taken over, so neither half undoes the other's writes.
//
//   PlayerRecord::Instance().Change([](UserDataVO& record) { record.RemoveAds = true; });
//   metagame::Api::Commit();  // if it was earned or paid
class PlayerRecord : public Engine::Object {
 public:
  // Which of the record's flags says that a quest or challenge is being played.
  using Track = bool UserDataVO::*;

  static PlayerRecord& Instance() { return Engine::Shared<PlayerRecord>(); }
  PlayerRecord();

  // With the record that was stored, or that of a new player. Before that it is empty.
  void Begin(const UserDataVO& record);
  bool IsLoaded() const { return loaded_; }
  const UserDataVO& Get() const { return record_; }

  // Saves once, when the outermost change is over and something is different.
  void Change(const std::function<void(UserDataVO&)>& change);
  // This one, in place of the live one.
  void Save(const UserDataVO& record);

  bool IsOnMainTrack() const { return !record_.q_IsOn && !record_.rq_IsOn && !record_.ch_IsOn; }
  void SwitchTo(Track track);
  void ReturnToMainTrack();

 private:
  void TakeOver(const Vantorel::RenovationGame::GameData& saved);

  UserDataVO record_;
  bool loaded_ = false, changing_ = false, saving_ = false;
};

}  // namespace HiddenObject
