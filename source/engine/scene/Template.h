#pragma once

#include <memory>
#include <string>

#include "engine/base/Json.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Node.h"

namespace Engine {

// A tree of nodes with their components. It is written as JSON in content/templates, and the game adds copies
// of it to the scene:
//
//   { "name": "LevelFailedPanel",
//     "rect": { "size": [900, 600] },
//     "components": [ { "type": "LevelFailedPanel", "title": "Title" } ],
//     "children": [
//       { "name": "Title", "components": [ { "type": "Text", "text": "Time's up" } ] },
//       { "use": "widgets/button", "name": "Retry", "set": { "Label/Text.text": "Try again" } } ] }
//
// If a field is a Ref, its text is the path of a node, beginning below the root of the template. If a field
// is an Event, its text is the method that the event calls. The method belongs to a component on the same
// node or on one of its parents: "LevelFailedPanel.Retry", or with an argument "Opener.Open(TaskList)". If a
// text is wrong, a warning names the file and the field, and the rest is still created.
class Template {
 public:
  // Returns the template "content/templates/<path>.json", which is kept in a cache. If the file is missing or
  // invalid, returns a placeholder with its name.
  static std::shared_ptr<const Template> Load(const std::string& path);
  static std::shared_ptr<const Template> FromText(const std::string& text, std::string source);
  // Makes the next Load read the file again.
  static void ClearTemplateCache();

  // Adds a copy of the template to `parent`. When this returns, all fields are set and OnCreate has been
  // called for all components.
  Node& Copy(Node& parent) const;
  // Like Copy, but returns the component of this type on the root of the copy. If there is none, this reports
  // an error and adds the component.
  template <class T>
  T& Copy(Node& parent) const;

  const std::string& Source() const { return source_; }

 private:
  friend class TemplateCopier;

  Template(Json definition, std::string source)
      : definition_(std::move(definition)), source_(std::move(source)) {}

  Json definition_;
  std::string source_;
};

struct MethodToCall {
  Component* target;
  BoundCall call;
};

// Finds the nodes and methods that templates and animation clips refer to by name.
class ReferenceResolver {
 public:
  ReferenceResolver(Node& root, Node& referringNode) : root_(root), referringNode_(referringNode) {}

  // Throws a JsonProblem if there is no node at this path.
  Node& ResolveNode(const std::string& path) const;
  // Finds the method for a text such as "Panel.Close" or "Opener.Open(TaskList)".
  MethodToCall FindMethodToCall(const std::string& text) const;

 private:
  Node& root_;           // where paths begin
  Node& referringNode_;  // the node whose field is being read
};

// Implementation

template <class T>
T& Template::Copy(Node& parent) const {
  Node& copy = Copy(parent);
  if (T* found = copy.Get<T>()) return *found;
  ReportError("{}: the root has no component of the class that the game needs", source_);
  return copy.Add<T>();
}

template <>
struct JsonCodec<std::shared_ptr<const Template>> {
  static void Read(JsonReader&, const Json& json, std::shared_ptr<const Template>& value) {
    if (!json.is_string()) throw JsonProblem("expected the path of a template");
    value = Template::Load(json.get<std::string>());
  }
};

template <class T>
struct JsonCodec<Ref<T>> {
  static void Read(JsonReader& reader, const Json& json, Ref<T>& value) {
    if (!json.is_string() || !reader.references) throw JsonProblem("expected the path of a node");
    const std::string path = json.get<std::string>();
    Node& node = reader.references->ResolveNode(path);
    if constexpr (std::is_base_of_v<Component, T>) {
      value = node.Get<T>();
    } else {
      value = dynamic_cast<T*>(&node);
    }
    if (!value) throw JsonProblem(fmt::format("\"{}\" is of another kind than this field needs", path));
  }
};

template <class... Args>
struct JsonCodec<Event<Args...>> {
  static void Read(JsonReader& reader, const Json& json, Event<Args...>& event) {
    if (json.is_array()) {
      for (const Json& item : json) Read(reader, item, event);
      return;
    }
    if (!json.is_string() || !reader.references) throw JsonProblem("expected a method like \"Panel.Close\"");
    auto [target, call] = reader.references->FindMethodToCall(json.get<std::string>());
    event.Subscribe(*target, [callMethod = std::move(call)](Args... args) {
      if constexpr (sizeof...(Args) == 1 && (std::is_constructible_v<CallArgument, Args> && ...)) {
        callMethod(CallArgument(args...));
      } else {
        callMethod({});
      }
    });
  }
};

}  // namespace Engine
