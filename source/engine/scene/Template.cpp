/*
 * Turns JSON templates into trees of nodes in two passes. The first pass builds nodes and attaches
 * components, while it collects the components' fields in a list that nested templates share. The
 * second pass reads these fields in the order of the list, so that references can name nodes
 * anywhere in their template and a later entry for the same field is read last. Only then are the
 * components created. ReferenceResolver serves the second pass: it looks for nodes downwards from
 * a template's root, and for methods upwards from the component's node.
 */
#include "engine/scene/Template.h"

#include "engine/base/Assets.h"
#include "engine/base/Report.h"
#include "engine/files/Content.h"
#include "engine/scene/NodeKinds.h"

namespace Engine {
namespace {

// The entries that BuildNode and MakeNode read themselves. ReadPlacement treats other keys as
// placements, so an entry that is missing here would be reported as an unknown field.
constexpr std::array<std::string_view, 6> kNodeKeys{"name", "use", "components", "children", "set", "active"};

Json Placeholder(const std::string& path) {
#ifdef QUORVANE_DEVELOPMENT
  return {{"name", path},
          {"rect", {{"size", {320, 120}}}},
          {"components", {{{"type", "Image"}, {"color", "#ff00ff"}}}},
          {"children",
           {{{"name", "Label"},
             {"rect", {{"inset", 8}}},
             {"components", {{{"type", "Text"}, {"text", "missing: " + path}}}}}}}};
#else
  return {{"name", path}};
#endif
}

// The fields of a component that is created from a template. They are read only when all nodes of the
// template exist, because they can refer to these nodes.
struct FieldsToReadLater {
  Component* component;
  std::shared_ptr<const Json> fields;
  // The root of the template in which the fields are written. Inside a used template, this is the
  // root of that template's copy and not of the outermost one.
  Node* root;
  std::string source;
};

// Paths of nodes begin at `root`, but the search for methods begins at the component's own node.
void ReadFields(Component& component, const Json& fields, Node& root, const std::string& source) {
  ReferenceResolver references(root, component.Self());
  JsonReader reader(fmt::format("{}: {}/{}", source, component.Self().name, component.TypeName()),
                    &references);
  component.Type()->readFields(component, fields, reader);
}

// Searches a node and then its parents, up to the first one that has a component with this name.
Component* FindComponentUpwards(const Node& start, const std::string& typeName) {
  Component* found = nullptr;
  for (const Node* node = &start; node && !found; node = node->Parent()) {
    for (Component* component : node->Components()) {
      // The loop over one node doesn't stop at a match, so the last of several components with
      // this name is taken.
      if (typeName == component->TypeName()) found = component;
    }
  }
  return found;
}

}  // namespace

class TemplateCopier {
 public:
  // Each template, including a nested one, gets its own copier and thus its own root and source
  // for messages. Only the list of fields is shared.
  static Node& Build(const Template& source, Node& parent,
                     std::vector<FieldsToReadLater>& fieldsToReadLater) {
    TemplateCopier copier(source, fieldsToReadLater);
    return copier.BuildNode(source.definition_, parent);
  }

 private:
  TemplateCopier(const Template& source, std::vector<FieldsToReadLater>& fieldsToReadLater)
      : source_(source), fieldsToReadLater_(fieldsToReadLater) {}

  // The name comes before placement and components, because their warnings contain it. A node that
  // comes from "use" keeps its template's name unless the definition has one.
  Node& BuildNode(const Json& definition, Node& parent) {
    Node& node = MakeNode(definition, parent);
    // Set by the first call only, before the recursion into children, so that all entries of this
    // template get the same root.
    if (!root_) root_ = &node;
    if (const auto name = definition.find("name"); name != definition.end() && name->is_string()) {
      node.name = name->get<std::string>();
    }
    ReadPlacement(definition, node);
    for (const Json& component : List(definition, "components")) AddComponent(component, node);
    for (const Json& child : List(definition, "children")) BuildNode(child, node);
    // This comes after the children, because a path can lead to a child from this definition as
    // well as to a node of the used template.
    const Json& overriddenFields = Member(definition, "set");
    for (const auto& [fieldPath, value] : overriddenFields.items()) OverrideField(node, fieldPath, value);
    if (const auto active = definition.find("active"); active != definition.end()) {
      // A value that isn't a boolean counts as false.
      node.SetActive(active->is_boolean() && active->get<bool>());
    }
    return node;
  }

  // "use" comes first: a definition with both "use" and "rect" gets the class of the used
  // template's root, and "rect" is then applied to that node. Without "use", the first registered
  // kind whose key is present decides.
  Node& MakeNode(const Json& definition, Node& parent) {
    const auto usedTemplate = definition.find("use");
    if (usedTemplate != definition.end() && usedTemplate->is_string()) {
      // The pointer to the template lives until Build returns. That is enough, because the
      // collected entries hold copies of the JSON and of the source.
      return Build(*Template::Load(usedTemplate->get<std::string>()), parent, fieldsToReadLater_);
    }
    for (const NodeKind& kind : NodeKinds::All()) {
      if (definition.contains(kind.key)) return AddNodeOfKindIfPossible(kind, parent);
    }
    return parent.AddChild("");
  }

  static Node& AddNodeOfKindIfPossible(const NodeKind& kind, Node& parent) {
    try {
      return kind.addTo(parent);
    } catch (const std::logic_error&) {
      return parent.AddChild("");  // ReadPlacement will report that this kind of node can't be here
    }
  }

  // Reads the node's position and size from its JSON definition. They are in an entry whose name depends on
  // the node's class, such as "rect". Reports all entries that are unknown or belong to another class.
  void ReadPlacement(const Json& definition, Node& node) {
    for (const auto& [key, value] : definition.items()) {
      const bool isReadElsewhere = std::ranges::find(kNodeKeys, key) != kNodeKeys.end();
      if (!isReadElsewhere) ReadPlacementMember(key, value, node);
    }
  }

  void ReadPlacementMember(const std::string& key, const Json& placement, Node& node) {
    JsonReader reader(fmt::format("{}: {}", source_.Source(), node.name));
    const auto kinds = NodeKinds::All();
    const auto kind = std::ranges::find(kinds, key, &NodeKind::key);
    if (kind == kinds.end()) return reader.ReportProblem(fmt::format("there is no field \"{}\"", key));
    const bool isNodeOfThisKind = kind->readPlacement(node, placement, reader);
    if (!isNodeOfThisKind) reader.ReportProblem(fmt::format("\"{}\" belongs to another kind of node", key));
  }

  // A component that is unknown or doesn't fit the node is left out with a warning, and the rest
  // of the node is still built.
  void AddComponent(const Json& definition, Node& node) {
    const Json& typeName = Member(definition, "type");
    const auto name = typeName.is_string() ? typeName.get<std::string>() : "";
    const ComponentType* type = ComponentTypes::Find(name);
    if (!type) {
      ReportWarning("{}: {}: there is no component \"{}\"", source_.Source(), node.name, name);
      return;
    }
    auto component = type->make();
    if (!component->CanBeAddedTo(node)) {
      ReportWarning("{}: {}: \"{}\" needs another kind of node", source_.Source(), node.name, name);
      return;
    }
    component->type_ = type;
    // The fields are copied, because the definition belongs to the template and must stay
    // unchanged for further copies. "type" only chooses the class, so it isn't passed on as a
    // field.
    auto fields = std::make_shared<Json>(definition);
    fields->erase("type");
    // Takes the plain pointer before the next statement gives the component to the node.
    fieldsToReadLater_.push_back({component.get(), std::move(fields), root_, source_.Source()});
    node.AttachComponent(std::move(component));
  }

  // The parts of a text such as "Label/Text.text".
  struct FieldPath {
    std::string node, component, field;
  };

  // Returns nullopt if the text contains no field.
  static std::optional<FieldPath> SplitFieldPath(const std::string& text) {
    // In "Label/Text.text", the slash is at 5 and the dot at 10, which gives "Label", "Text" and
    // "text". Without a slash, npos + 1 wraps to 0, so in "Text.text" the component begins at the
    // start and the node is empty.
    const auto slash = text.rfind('/'), dot = text.rfind('.');
    if (dot == std::string::npos) return std::nullopt;
    return FieldPath{.node = slash == std::string::npos ? "" : text.substr(0, slash),
                     .component = text.substr(slash + 1, dot - slash - 1),
                     .field = text.substr(dot + 1)};
  }

  static Component* FindComponent(const Node& node, const FieldPath& path) {
    const Node* owner = node.Find(path.node);
    if (!owner) return nullptr;
    const auto& components = owner->Components();
    // Here the first component with this name is taken, so "set" can't reach a second one of the
    // same type on a node.
    const auto found = std::ranges::find(components, path.component, &Component::TypeName);
    return found == components.end() ? nullptr : *found;
  }

  // Handles an entry of "set" in a template, such as "Label/Text.text": "Try again". It changes a field of a
  // component in `node` or below it. Usually, `node` was copied from another template with "use". That
  // template doesn't change.
  void OverrideField(Node& node, const std::string& fieldPath, const Json& value) {
    const std::optional<FieldPath> path = SplitFieldPath(fieldPath);
    Component* component = path ? FindComponent(node, *path) : nullptr;
    if (!component) {
      ReportWarning("{}: {}: \"{}\" can't be set, because there is no such component", source_.Source(),
                    node.name, fieldPath);
      return;
    }
    // An object with just this field goes through the same reading as a component's own fields. It
    // is queued after the entries from the used template, so "Try again" replaces the label's
    // original text.
    auto fields = std::make_shared<Json>(Json::object({{path->field, value}}));
    // The root and source are those of the template that contains "set". A reference given there
    // thus begins at the outer root, not at the used template's root.
    fieldsToReadLater_.push_back({component, std::move(fields), root_, source_.Source()});
  }

  static const Json& Member(const Json& definition, const char* name) {
    // A missing entry is returned as this empty object, so loops over it do nothing. It is static
    // because callers keep a reference.
    static const Json none = Json::object();
    const auto found = definition.find(name);
    return found == definition.end() ? none : *found;
  }
  static const Json& List(const Json& definition, const char* name) { return Member(definition, name); }

  const Template& source_;
  std::vector<FieldsToReadLater>& fieldsToReadLater_;
  Node* root_ = nullptr;
};

std::shared_ptr<const Template> Template::Load(const std::string& path) {
  return Assets::Load<const Template>(path, Assets::Keep::UntilReleased, [&] {
    const std::string file = "templates/" + path + ".json";
    if (const auto text = ReadContentText(file)) return FromText(*text, file);
    ReportError("{}: the template is missing", file);
    return std::shared_ptr<const Template>(new Template(Placeholder(path), file));
  });
}

// Text that can't be parsed and JSON that isn't an object, such as a list, are handled alike: an
// error is reported and a placeholder is used, so the result is never null.
std::shared_ptr<const Template> Template::FromText(const std::string& text, std::string source) {
  Json definition;
  try {
    definition = ParseJson(text);
    if (!definition.is_object()) throw JsonProblem("expected an object");
  } catch (const JsonProblem& problem) {
    ReportError("{}: {}", source, problem.what());
    definition = Placeholder(source);
  }
  return std::shared_ptr<const Template>(new Template(std::move(definition), std::move(source)));
}

void Template::ClearTemplateCache() {
  Assets::ForgetAssetsOfType(typeid(Template));
}

Node& Template::Copy(Node& parent) const {
  std::vector<FieldsToReadLater> fieldsToReadLater;
  Node& copy = TemplateCopier::Build(*this, parent, fieldsToReadLater);
  // For one node, the order is: fields from its used template, its own components, its children,
  // then "set".
  for (const auto& [component, fields, root, source] : fieldsToReadLater)
    ReadFields(*component, *fields, *root, source);
  copy.CreateComponents();
  return copy;
}

Node& ReferenceResolver::ResolveNode(const std::string& path) const {
  if (Node* node = root_.Find(path)) return *node;
  throw JsonProblem(fmt::format("there is no node at \"{}\"", path));
}

MethodToCall ReferenceResolver::FindMethodToCall(const std::string& text) const {
  // In "Opener.Open(TaskList)", the dot is at 6 and the bracket at 11, so the method is the 4
  // characters from 7. Without a bracket, the length becomes huge and substr takes the rest of the
  // text. The first dot counts, so an argument can contain dots.
  const auto dot = text.find('.'), bracket = text.find('(');
  const bool hasArgument = bracket != std::string::npos;
  if (dot == std::string::npos) throw JsonProblem("expected a method like \"Panel.Close\"");
  const std::string type = text.substr(0, dot), method = text.substr(dot + 1, bracket - dot - 1);

  Component* target = FindComponentUpwards(referringNode_, type);
  BoundCall call = target ? target->Type()->bindMethod(*target, method) : nullptr;
  if (!call)
    throw JsonProblem(fmt::format("there is no method \"{}.{}\" on this node or above it", type, method));
  if (hasArgument) {
    const std::string argument = text.substr(bracket + 1, text.rfind(')') - bracket - 1);
    // The argument from the text replaces whatever the event passes. The lambda holds a copy of
    // the earlier call, because `call` itself is overwritten here.
    call = [call, argument](const CallArgument&) { call(argument); };
  }
  // `target` isn't null here, since without a target `call` is empty and the exception above is
  // thrown.
  return {target, std::move(call)};
}

}  // namespace Engine
