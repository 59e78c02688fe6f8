/*
 * Builds a tree of scene objects from a JSON template and the templates it inherits from. Apply
 * walks the documents from the innermost base outwards and creates nodes and components, but only
 * collects layers, rectangles and component fields. When all nodes stand, Place settles layers and
 * rectangles from the root down, ReadFields fills the components, and MarkFaults makes faults
 * visible. Most faults are logged and kept on their node, so that the rest of the template is
 * still built.
 */
#include "engine/templates/template.h"

#include <list>
#include <map>
#include <optional>
#include <stdexcept>
#include <vector>

#include "engine/assets/asset_folder.h"
#include "engine/assets/assets.h"
#include "engine/base/console.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/templates/authored_json.h"
#include "engine/templates/fault_mark.h"
#include "engine/templates/node_resolver.h"
#include "engine/templates/template_rect.h"

namespace Engine {
namespace {

// A node in the making. What several templates say of it, each inheriting from the next, is collected here in
// the order from the innermost base to the last override.
struct Node {
    SceneObject* object = nullptr;
    std::string path = {}; // from the root, for messages
    std::optional<int> layer = {};
    std::optional<TemplateRect> rect = {};
    bool hasPosition = false;
    // As the template names them: "Image", "Image#2".
    std::vector<std::pair<std::string, Component*>> components = {};
    // Held by pointer, so that a node keeps its address when siblings are added. Each Fill relies
    // on that.
    std::vector<std::unique_ptr<Node>> children = {};
    std::string fault = {};
};

class Builder {
public:
    std::unique_ptr<Object> Build(const std::string& path, JsonView data) {
        // "UI/Menu" gives "Menu". Without a slash, rfind gives npos, which plus one is 0, so the
        // whole path is taken.
        const std::string ownName = path.substr(path.rfind('/') + 1);
        m_Root.object = MakePrototype(data["name"].IsText() ? data["name"].Text() : ownName).Get();
        std::unique_ptr<Object> owned(m_Root.object);
        m_OpenFiles.push_back(path);
        Apply(m_Root, data, path);
        Place(m_Root, 0);
        // Comes after the whole tree is applied, since a field may refer by path to a node that is
        // written further down or added by an override.
        for (const Fill& fill : m_Fills) ReadFields(fill);
        // Comes last, as the marks are children themselves and would otherwise be among the nodes
        // that references are looked up in.
        MarkFaults(m_Root);
        return owned;
    }

private:
    // A component's fields, read when all nodes stand.
    struct Fill {
        Node* node;
        Component* component;
        const ComponentClass* componentClass;
        std::string name;
        // Only points into a parsed document, which must therefore live until ReadFields has run.
        JsonView fields;
        std::string file;
    };

    void Report(Node& node, const std::string& file, const std::string& fault) {
        Console::Error(Where(node, file) + ": " + fault);
        // All faults are logged, but the first one names the mark.
        if (node.fault.empty()) node.fault = fault;
    }
    static std::string Where(const Node& node, const std::string& file) {
        return file + ".json" + (node.path.empty() ? "" : ": node '" + node.path + "'");
    }

    void Apply(Node& node, JsonView data, const std::string& file) {
        if (!data.IsObject())
            return Report(node, file, "expected an object, found " + data.Dump().substr(0, 60));
        // "base" reads well at the top of a file and "template" within one. They are the same.
        for (const char* key : {"base", "template"}) {
            // Done before the node's own members, wherever the key stands in the object, so that
            // what the node says itself overrides what it inherits.
            if (data[key].Exists()) Inherit(node, data[key].Text(), file);
        }
        data.ForEachMember([&](const std::string& key, JsonView value) {
            // Caught for each member, so one bad field is reported and the others still count.
            try {
                if (key == "components") AddComponents(node, value, file);
                else if (key == "children") AddChildren(node, value, file);
                else ReadProperty(node, key, data);
            } catch (const std::exception& error) {
                Report(node, file, error.what());
            }
        });
    }

    void Inherit(Node& node, const std::string& path, const std::string& file) {
        // Compares only with the templates now being applied. A that inherits B that inherits A is
        // refused, while two children using the same template are fine, as its name is taken off
        // the list after each use.
        for (const std::string& open : m_OpenFiles) {
            if (open == path) return Report(node, file, "'" + path + "' inherits itself in a circle");
        }
        const auto text = AssetFolder::ReadNeighbour(path, ".json");
        if (!text) return Report(node, file, "there is no template '" + path + "'");
        m_OpenFiles.push_back(path);
        try {
            // From here on the base's path is passed as the file, so faults inside it are logged
            // under its own name and not under that of the template that uses it.
            Apply(node, m_Documents.emplace_back(ParseAuthoredJson(*text)).Root(), path);
        } catch (const std::exception& error) {
            Report(node, path, error.what());
        }
        // Reached after a fault too, as the exception ends above. Otherwise a later use of this
        // template would look like a circle.
        m_OpenFiles.pop_back();
    }

    template <class T> static T Get(JsonView data, const char* key, T value = {}) {
        FieldReader reader(data);
        reader(key, value);
        return value;
    }

    static void ReadProperty(Node& node, const std::string& key, JsonView data) {
        SceneObject& object = *node.object;
        if (key == "name" || key == "base" || key == "template") return; // already used
        if (key == "tag") return object.SetTag(Get<std::string>(data, "tag"));
        if (key == "active") return object.SetActive(Get<bool>(data, "active"));
        if (key == "layer") {
            // Only noted, as a later override may change it and the children take it over in
            // Place.
            node.layer = Get<int>(data, "layer");
        } else if (key == "position") {
            object.SetLocalPosition(Get<Vec3>(data, "position"));
            // Tells Place not to give this node a rectangle merely because its parent has one.
            node.hasPosition = true;
        } else if (key == "rotation") {
            // A single number turns about the z axis: 90 becomes (0, 0, 90).
            const bool isFlat = data["rotation"].IsNumber();
            object.SetLocalEuler(isFlat ? Vec3(0, 0, Get<float>(data, "rotation"))
                                        : Get<Vec3>(data, "rotation"));
        } else if (key == "scale") {
            const bool isEven = data["scale"].IsNumber();
            object.SetLocalScale(isEven ? Vec3(Get<float>(data, "scale"))
                                        : Get<Vec3>(data, "scale", Vec3(1)));
        } else if (key == "rect") {
            // An override reads into the same rectangle that the base has filled, and doesn't
            // start a new one.
            if (!node.rect) node.rect.emplace();
            try {
                node.rect->Read(data["rect"]);
            } catch (const std::exception& error) {
                throw std::runtime_error(std::string("rect: ") + error.what());
            }
        } else {
            throw std::runtime_error("unknown field '" + key + "'");
        }
    }

    // --- components ---

    void AddComponents(Node& node, JsonView components, const std::string& file) {
        if (!components.IsObject()) throw std::runtime_error("components: expected an object");
        components.ForEachMember([&](const std::string& name, JsonView fields) {
            const ComponentClass* componentClass = nullptr;
            try {
                // "Image#2" looks up "Image". Without a "#" find gives npos, and substr then takes
                // the whole name.
                componentClass = ComponentClass::Find(name.substr(0, name.find('#')));
            } catch (const std::exception& error) {
                return Report(node, file, error.what());
            }
            if (!componentClass) return Report(node, file, "unknown component '" + name + "'");
            if (!fields.IsObject()) return Report(node, file, name + ": expected an object with its fields");
            Component* component = nullptr;
            for (auto& [known, existing] : node.components)
                if (known == name) component = existing;
            if (!component) {
                component = node.object->Add(componentClass->fullName).Get();
                node.components.emplace_back(name, component);
            }
            // An override adds a second entry for the same component instead of merging the
            // fields. The entries are read in the order they were added, so the base's come first
            // and the override's are laid over them.
            m_Fills.push_back({&node, component, componentClass, name, fields, file});
        });
    }

    void ReadFields(const Fill& fill) {
        NodeResolver resolver(*fill.node->object, Where(*fill.node, fill.file));
        std::vector<std::string> faults;
        FieldReader reader(fill.fields, &resolver, &faults);
        // Starts from the component's present state, so an entry that doesn't mention "enabled"
        // leaves it as an earlier one set it.
        bool isEnabled = fill.component->IsEnabled();
        reader("enabled", isEnabled);
        fill.component->SetEnabled(isEnabled);
        fill.componentClass->read(*fill.component, reader);
        for (const std::string& name : reader.UnknownNames())
            faults.push_back("unknown field '" + name + "'");
        for (const std::string& fault : faults) Report(*fill.node, fill.file, fill.name + ": " + fault);
    }

    // --- children ---

    void AddChildren(Node& node, JsonView children, const std::string& file) {
        if (children.IsObject()) {
            // In an object the keys are paths to nodes to be changed. In a list, below, each item
            // is a child with a name of its own.
            children.ForEachMember([&](const std::string& path, JsonView data) {
                if (Node* child = ByPath(node, path)) Apply(*child, data, file);
                else Report(node, file, "there is no node '" + path + "' to change");
            });
            return;
        }
        if (!children.IsArray()) throw std::runtime_error("children: expected a list or an object");
        std::map<std::string, int> seen;
        for (size_t i = 0; i < children.Size(); ++i) {
            const std::string name = NameOf(children[i]);
            // Counts equal names, so the second "Icon" in a list means the second child called
            // "Icon". If the base has one "Icon" and the override lists two, the first changes the
            // inherited one and the second is made new.
            Apply(NthChild(node, name, seen[name]++), children[i], file);
        }
    }

    static std::string NameOf(JsonView child) {
        if (child["name"].IsText()) return child["name"].Text();
        // A child without a name is called after its template: "UI/Button" gives "Button".
        const std::string source = child["template"].Text();
        return source.empty() ? "Node" : source.substr(source.rfind('/') + 1);
    }

    // A child by its name, made where there is none yet, or a deeper node that must be there.
    static Node* ByPath(Node& node, const std::string& path) {
        const size_t slash = path.find('/');
        if (slash == std::string::npos) return &NthChild(node, path, 0);
        for (const auto& child : node.children) {
            if (child->object->Name() != path.substr(0, slash)) continue;
            const std::string rest = path.substr(slash + 1);
            // For "Panel/Icon" the rest is "Icon", the last step, which must already be in the
            // panel. This is asked beforehand because the call with a plain name would create it.
            // If more steps follow, the check is left to the deeper call.
            return rest.find('/') != std::string::npos || Has(*child, rest) ? ByPath(*child, rest) : nullptr;
        }
        return nullptr;
    }
    static bool Has(const Node& node, const std::string& name) {
        for (const auto& child : node.children)
            if (child->object->Name() == name) return true;
        return false;
    }

    static Node& NthChild(Node& node, const std::string& name, int n) {
        for (const auto& child : node.children) {
            // Since && stops at a different name, n counts down only at matches. With n at 1, the
            // first match lowers it to 0 and the second is returned.
            if (child->object->Name() == name && n-- == 0) return *child;
        }
        node.children.push_back(std::make_unique<Node>());
        Node& made = *node.children.back();
        made.object = SceneObject::Create(name, node.object).Get();
        made.path = node.path.empty() ? name : node.path + "/" + name;
        return made;
    }

    // --- when all nodes stand ---

    // Layers are inherited from the parent, and what stands below a rectangle has one too.
    static void Place(Node& node, int layerAbove) {
        const int layer = node.layer.value_or(layerAbove);
        node.object->SetLayer(layer);
        const auto parent = node.object->Parent();
        // The parent was placed before its children, so a rectangle it got in this pass is already
        // seen here and is passed on down the tree.
        if (!node.rect && !node.hasPosition && parent && parent->Rect()) node.rect.emplace();
        if (node.rect) {
            if (!node.object->Rect()) node.object->Add<RectTransform>();
            node.rect->ApplyTo(*node.object->Rect());
        }
        for (const auto& child : node.children) Place(*child, layer);
    }

    static void MarkFaults(const Node& node) {
        // Goes through the collected nodes and not the scene's children, so marks just added are
        // not visited.
        for (const auto& child : node.children) MarkFaults(*child);
        if (!node.fault.empty()) FaultMark::Add(*node.object, node.fault);
    }

    Node m_Root;
    std::vector<Fill> m_Fills;
    // Those being applied, each inherited by the one before.
    std::vector<std::string> m_OpenFiles;
    // Kept until their fields are read.
    std::list<JsonDocument> m_Documents;
};

// Runs while the program's globals are set up, so that scenes can be loaded by name: "Main" loads
// the asset "Scenes/Main".
[[maybe_unused]] const bool installed = [] {
    Scenes::SetTemplates([](const std::string& name) { return Assets::Load<SceneObject>("Scenes/" + name); });
    return true;
}();

} // namespace

std::unique_ptr<Object> Template::Read(const std::string& path, const JsonDocument& data) {
    // The builder lives until the end of this statement, and with it the inherited documents that
    // the fields are read from.
    return Builder().Build(path, data.Root());
}

std::unique_ptr<Object> Template::Broken(const std::string& path, const std::string& fault) {
    SceneObject* object = MakePrototype(path.substr(path.rfind('/') + 1)).Get();
    FaultMark::AddForAnyPlace(*object, fault);
    return std::unique_ptr<Object>(object);
}

} // namespace Engine
