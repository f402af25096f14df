#pragma once

#include "engine/base/Fields.h"

// The messages between the game and the content tool's web page. The page sends a MethodCall as JSON. The
// game sends { "Command": ..., "Record": ... }.
namespace Vantorel::Tooling {

struct MethodCall {
  std::string Tool, Method;
  std::string Arguments;  // JSON
  FIELDS(Tool, Method, Arguments)
};

struct FieldDescriptor {
  std::string Name, Type;
  FIELDS(Name, Type)
};

struct StructDescriptor {
  std::string Name;
  std::vector<FieldDescriptor> Fields;
  FIELDS(Name, Fields)
};

struct ExposedApiMethod {
  std::string MethodName;
  StructDescriptor Argument;
  FIELDS(MethodName, Argument)

  std::function<void(const std::string& arguments)> InternalCallback;
};

struct ToolDescriptor {
  static constexpr char kCommand[] = "RegisterTool";

  std::string ToolId, Description;
  std::vector<ExposedApiMethod> Methods;
  FIELDS(ToolId, Description, Methods)
};

struct EventCall {
  static constexpr char kCommand[] = "ToolCallback";

  std::string Tool, Event;
  std::string Data;  // JSON
  FIELDS(Tool, Event, Data)
};

struct ToolError {
  static constexpr char kCommand[] = "Error";

  std::string Type, Message;
  ToolDescriptor Tool;
  FIELDS(Type, Message, Tool)
};

// The connection to the content tool, a web page for designers. The game's tools send their messages through
// it.
class ContentToolPage {
 public:
  virtual void BrowserInvoke(const std::string& commandToRunInBrowser, const Engine::Json& args) = 0;

 protected:
  ~ContentToolPage() = default;
};

}  // namespace Vantorel::Tooling
