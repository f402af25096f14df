#pragma once

#include <string>
#include <vector>

#include "game-bridge/Ids.h"

// The story's scripts: a sequence is a list of action calls and spoken lines.
namespace Vantorel::Museum {

struct ArgumentDefinition {
  int ArgumentId = 0;  // within its action
  std::string Name;    // under which the method finds it
  std::string Type;
  FIELDS(ArgumentId, Name, Type)
};

// A method that scripts may call.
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

  // The numbers throw std::invalid_argument when the text is none.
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

// One line of a dialogue in the foreground.
struct DialogueSlideDefinition {
  int SequenceItemId = 0;
  bool HasTimeout = false, HasTalkAnimation = false;
  float Timeout = 0;
  CharacterId LeftSideActorId, RightSideActorId;
  int LeftSideActorState = 0, RightSideActorState = 0;  // their portraits
  int TalkingSide = 0;                                  // 0 left, 1 right
  std::string DialogueText;                             // may hold {variables}
  bool DisableTalkAnimation = false;
  std::string TalkAnimationOverride;
  CharacterLookType ActorAutoLook = CharacterLookType::Both;
  FIELDS(SequenceItemId, HasTimeout, HasTalkAnimation, Timeout, LeftSideActorId, RightSideActorId,
         LeftSideActorState, RightSideActorState, TalkingSide, DialogueText, DisableTalkAnimation,
         TalkAnimationOverride, ActorAutoLook)

  CharacterId SpeakerId() const { return TalkingSide == 0 ? LeftSideActorId : RightSideActorId; }
  CharacterId ListenerId() const { return TalkingSide == 0 ? RightSideActorId : LeftSideActorId; }
};

// One line in a speech bubble.
struct ChatterDialogueDefinition {
  int SequenceItemId = 0;
  bool HasTimeout = false;
  float Timeout = 0;
  Museum::CharacterId CharacterId;
  std::string DialogueText;
  FIELDS(SequenceItemId, HasTimeout, Timeout, CharacterId, DialogueText)
};

// Names one of the three records above; items of another type are passed over.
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

// A question to the GlobalVariables.
struct ConditionalCheck {
  int ConditionalId = 0;
  std::string Variable;
  ConditionalOperator Operator = ConditionalOperator::EqualTo;
  std::string Value;
  FIELDS(ConditionalId, Variable, Operator, Value)
};

// A sequence that starts by itself while nothing else goes on.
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
  std::vector<ConditionalCheck> AvailabilityConditionals;  // all must hold
  float DisabledUntil = 0;                                 // in game time
  float DisableDurationAfterTrigger = 0;
  FIELDS(ChatterId, RoomId, Name, WaypointId, ObjectId, SequenceId, CharacterId, RandomTrigger, RandomChance,
         IgnoreRoomUnlockState, TriggerOnAvailable, AvailabilityConditionals, DisabledUntil,
         DisableDurationAfterTrigger)
};

}  // namespace Vantorel::Museum
