#pragma once

#include "museum/scripting/methods/ScriptableMethodScope.h"

// Descriptions of the script methods and their enumerations, for the tool with which scripts are written.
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

std::vector<MethodScopeDescriptor> DescribeMethodGroups(ScriptMethodGroups methodGroups);

// An enumeration. Each member has a name and a description for the authors of scripts.
struct EnumDescriptor {
  struct EnumJsonValue {
    int Value = 0;
    std::string DefinitionName, HumanName, Description;
    FIELDS(Value, DefinitionName, HumanName, Description)
  };
  struct EnumJsonDescriptor {
    std::string Name;
    std::vector<EnumJsonValue> ValueDescriptors;
    std::string ToolingDefinition;  // JSON list with the id, name and description of each member
    FIELDS(Name, ValueDescriptors, ToolingDefinition)
  };

  // Returns the description of each enumeration. Also appends a line of JavaScript for each enumeration to
  // `toolingScript`. The line lists the members of the enumeration for the web page on which scripts are
  // written. At present, these lines are not exported.
  static std::vector<EnumJsonDescriptor> ToDescriptorJson(std::span<const EnumDescriptor> enums,
                                                          std::string& toolingScript);
  static std::vector<EnumDescriptor> ScriptingEnums();

  std::string Name;
  std::vector<EnumJsonValue> Values;
};

}  // namespace Vantorel::Museum
