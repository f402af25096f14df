/*
 * Defines the arguments of screens for asset packs, loading progress and the menu before the game.
 * The first two can be read from text by Setup, but the menu's intent holds a function and a
 * shared result, so only code can create it.
 */
#pragma once

#include "museum/scripting/intents/IntentCreatedInCode.h"

namespace Vantorel::Museum {

class FacebookManager;

class AssetPackIntent : public Zelbrook::Vtui::UiAwaitCloseIntent {
 public:
  static constexpr const char* Slug = "AssetPack";
  // The default argument allows an intent without packs, to which Setup can add the names later.
  explicit AssetPackIntent(std::vector<std::string> packIds = {}) : PackIDs(std::move(packIds)) {}
  void Setup(const Zelbrook::Utils::QueryArguments& screenArguments) override;

  std::vector<std::string> PackIDs;
};

class LoadingUpdateIntent : public Zelbrook::Vtui::UiIntent {
 public:
  void Setup(const Zelbrook::Utils::QueryArguments& screenArguments) override;

  std::string StatusText;
  float ProgressPercent = 0;  // 0..1
};

class PreGameMenuIntent : public IntentCreatedInCode {
 public:
  // The type of the transition from the menu to the game.
  enum class TransitionType { Continue, NewGame, Fast };

  std::function<void()> ContinueToGame;
  std::shared_ptr<Zelbrook::Utils::WaitForResult<TransitionType>> ReadyCallback;
  // The type is qualified because the member has the same name.
  Engine::Ref<Museum::FacebookManager> FacebookManager;
};

}  // namespace Vantorel::Museum
