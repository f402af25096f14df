#pragma once

#include <string>
#include <vector>

#include "game-bridge/Ids.h"

// The records of the story's scripts. A script is called a sequence here. It is a list of spoken lines and
// calls of script methods, which are called actions here.
namespace Vantorel::Museum {

struct ArgumentDefinition {
  int ArgumentId = 0;  // unique within the action
  std::string Name;    // the name by which the method reads the argument
  std::string Type;
  FIELDS(ArgumentId, Name, Type)
};

// A method that scripts can call.
struct ActionMetadata {
  int ActionId = 0;
  std::string Name, EngineScope, EngineId;
  std::vector<ArgumentDefinition> Arguments;
  FIELDS(ActionId, Name, EngineScope, EngineId, Arguments)
};

struct ArgumentValue {
  int ArgumentId = 0;
  std::string StringValue;
  FIELDS(ArgumentId, StringValue)

  // IntValue and FloatValue throw std::invalid_argument if the text is not a number.
  int IntValue() const;
  float FloatValue() const;
  bool BoolValue() const;
};

struct ActionCallDefinition {
  int SequenceItemId = 0;
  bool HasTimeout = false;
  float Timeout = 0;
  int ActionId = 0;
  std::vector<ArgumentValue> Arguments;
  FIELDS(SequenceItemId, HasTimeout, Timeout, ActionId, Arguments)
};

enum class CharacterLookType { Both, SpeakerOnly, ListenerOnly, Disabled };
ENUM_NAMES(CharacterLookType, Both, SpeakerOnly, ListenerOnly, Disabled)

// A spoken line on the dialogue screen, which shows portraits of two characters.
struct DialogueSlideDefinition {
  int SequenceItemId = 0;
  bool HasTimeout = false, HasTalkAnimation = false;
  float Timeout = 0;
  CharacterId LeftSideActorId, RightSideActorId;
  int LeftSideActorState = 0, RightSideActorState = 0;  // ids of the portraits
  int TalkingSide = 0;                                  // 0 if the left character speaks, 1 for the right one
  std::string DialogueText;                             // can contain {variables}
  bool DisableTalkAnimation = false;
  std::string TalkAnimationOverride;
  CharacterLookType ActorAutoLook = CharacterLookType::Both;
  FIELDS(SequenceItemId, HasTimeout, HasTalkAnimation, Timeout, LeftSideActorId, RightSideActorId,
         LeftSideActorState, RightSideActorState, TalkingSide, DialogueText, DisableTalkAnimation,
         TalkAnimationOverride, ActorAutoLook)

  CharacterId SpeakerId() const { return TalkingSide == 0 ? LeftSideActorId : RightSideActorId; }
  CharacterId ListenerId() const { return TalkingSide == 0 ? RightSideActorId : LeftSideActorId; }
};

// A spoken line in a speech bubble.
struct ChatterDialogueDefinition {
  int SequenceItemId = 0;
  bool HasTimeout = false;
  float Timeout = 0;
  Museum::CharacterId CharacterId;
  std::string DialogueText;
  FIELDS(SequenceItemId, HasTimeout, Timeout, CharacterId, DialogueText)
};

// Refers to an ActionCallDefinition, a DialogueSlideDefinition or a ChatterDialogueDefinition. Items of other
// types are ignored.
struct SequenceItemId {
  static constexpr char kActionCall[] = "ActionCall", kDialogueSlide[] = "DialogueSlide",
                        kChatterDialogue[] = "ChatterDialogue";

  std::string Type;
  int Id = 0;
  FIELDS(Type, Id)
};

struct SequenceDefinition {
  SequenceId SequenceItemId;
  std::string Name;
  int Version = 0;
  std::string RoomId;
  std::vector<Museum::SequenceItemId> ChildSequenceItemIds;
  FIELDS(SequenceItemId, Name, Version, RoomId, ChildSequenceItemIds)
};

// clang-format off
enum class ConditionalOperator {
  EqualTo, GreaterThan, LessThan, NotEqual, Contains, DoesNotContain, IsTrue, IsFalse
};
// clang-format on
ENUM_NAMES(ConditionalOperator, EqualTo, GreaterThan, LessThan, NotEqual, Contains, DoesNotContain, IsTrue,
           IsFalse)

// A condition that compares a script variable (see GlobalVariables.h) with a value.
struct ConditionalCheck {
  int ConditionalId = 0;
  std::string Variable;
  ConditionalOperator Operator = ConditionalOperator::EqualTo;
  std::string Value;
  FIELDS(ConditionalId, Variable, Operator, Value)
};

// A chatter: a short script that starts by itself while the story is not playing.
struct ChatterDefinition {
  Museum::ChatterId ChatterId;
  std::string RoomId, Name;
  Museum::WaypointId WaypointId;
  Museum::ObjectId ObjectId;
  Museum::SequenceId SequenceId;
  Museum::CharacterId CharacterId;
  bool RandomTrigger = false;
  float RandomChance = 0;
  bool IgnoreRoomUnlockState = false, TriggerOnAvailable = false;
  std::vector<ConditionalCheck> AvailabilityConditionals;  // all must be true
  float DisabledUntil = 0;                                 // time in seconds, as in GameClock().now
  float DisableDurationAfterTrigger = 0;
  FIELDS(ChatterId, RoomId, Name, WaypointId, ObjectId, SequenceId, CharacterId, RandomTrigger, RandomChance,
         IgnoreRoomUnlockState, TriggerOnAvailable, AvailabilityConditionals, DisabledUntil,
         DisableDurationAfterTrigger)
};

}  // namespace Vantorel::Museum
