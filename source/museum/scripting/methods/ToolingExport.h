#pragma once

#include "museum/scripting/methods/ScriptableMethodScope.h"

// What a tool for writing scripts is told of the methods and of their enumerations.
namespace Vantorel::Museum {

struct FullMethodDescriptor {
  bool Deprecated = false;
  std::string Name, Scope, MethodId, Description;
  std::vector<ArgumentDescriptor> Arguments;
  FIELDS(Deprecated, Name, Scope, MethodId, Description, Arguments)
};

struct MethodScopeDescriptor {
  std::string Scope, Description;
  std::vector<FullMethodDescriptor> Methods;
  FIELDS(Scope, Description, Methods)
};

std::vector<MethodScopeDescriptor> DescribeScopes(ScopeList scopes);

// An enumeration, with a name and a description for people beside each member.
struct EnumDescriptor {
  struct EnumJsonValue {
    int Value = 0;
    std::string DefinitionName, HumanName, Description;
    FIELDS(Value, DefinitionName, HumanName, Description)
  };
  struct EnumJsonDescriptor {
    std::string Name;
    std::vector<EnumJsonValue> ValueDescriptors;
    std::string ToolingDefinition;  // a JSON list of id, name and description
    FIELDS(Name, ValueDescriptors, ToolingDefinition)
  };

  // The script gets a line for each, which hands its list to a web page.
  static std::vector<EnumJsonDescriptor> ToDescriptorJson(std::span<const EnumDescriptor> enums,
                                                          std::string& toolingScript);
  static std::vector<EnumDescriptor> ScriptingEnums();

  std::string Name;
  std::vector<EnumJsonValue> Values;
};

}  // namespace Vantorel::Museum
