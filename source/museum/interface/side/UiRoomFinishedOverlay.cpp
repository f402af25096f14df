/*
 * Presents the quest of one finished room and holds a shared story lock while the player deals
 * with it. HandleIntent fills the screen from the matching quest, or closes it when none matches.
 * Play only records the choice, and the quest is raised once the closing animation has ended. The
 * lock then ends with this screen, or passes to an open hub until that closes.
 */
#include "museum/interface/side/UiRoomFinishedOverlay.h"

#include "game-bridge/Quest.h"
#include "game-bridge/RenovationGameApi.h"
#include "game-bridge/RewardView.h"
#include "game-bridge/UiRoomFinishedIntent.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/text/Localization.h"
#include "museum/scripting/SequenceExecutor.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;
using namespace Zelbrook::Vtui;

namespace {

constexpr char kTaskHub[] = "iPad";
constexpr double kAutomatedSeconds = 3;

}  // namespace

void UiRoomFinishedOverlay::OnCreate() {
  if (auto* executor = SequenceExecutor::Current()) focus_ = std::make_shared<StoryFocus::Lock>(*executor);
}

void UiRoomFinishedOverlay::HandleIntent(const UiIntentRef& openingArguments) {
  const bool isAlreadyOpen = roomID_.has_value();
  if (isAlreadyOpen) return;
  const auto* finishedRoom = dynamic_cast<const UiRoomFinishedIntent*>(openingArguments.get());
  const std::vector<Quest> quests = QuestList::RoomOrLevelQuests(/*isRoomQuest=*/true).Read();
  const auto quest =
      finishedRoom ? std::ranges::find(quests, finishedRoom->RoomId, &Quest::roomQuestID) : quests.end();
  // This also catches an intent of another type, so finishedRoom isn't null below, and roomID_ is
  // set only for a quest that was found.
  if (quest == quests.end()) return HideImmediatelyAndClose();

  roomID_ = finishedRoom->RoomId;
  // The translated format is known only at run time, so its placeholders must fit this single
  // argument.
  roomName_txt->SetText(fmt::format(fmt::runtime(Localized("{} Quest!")), Localized(quest->name)));
  const auto prize = std::ranges::find(quest->rewards, RewardType::kFurniture, &Reward::type);
  if (prize != quest->rewards.end()) ShowRewardPicture(*furnitureImage, *prize);
  Effects().Play(Sound::Claim);
  AnimateIn();
  const bool isPlayedAutomatically = TaskManager::AutomateAllInteraction();
  if (isPlayedAutomatically) After(kAutomatedSeconds, [this] { AnimateOut(); });
}

void UiRoomFinishedOverlay::Play() {
  if (!TryAcceptPlayersChoice()) return;
  playButtonPressed_ = true;
  CloseAnimated();
}

void UiRoomFinishedOverlay::OnCloseAnimationComplete() {
  // This must come before the reset, because PlayRoomQuest copies focus_ to keep the lock alive.
  if (playButtonPressed_) PlayRoomQuest();
  focus_.reset();
}

void UiRoomFinishedOverlay::PlayRoomQuest() {
  RenovationGameApi::Metagame().RoomQuestChosen.Raise(*roomID_);
  UiElementInstance* hub = UserInterface()->TryGetInstance(kTaskHub);
  if (hub && hub->IsOpen()) hub->OnClose.Subscribe(*hub, [focus = focus_]() mutable { focus.reset(); });
}

}  // namespace Vantorel::Museum
