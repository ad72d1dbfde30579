/*
 * Builds a tree of objects from the XML of a template or scene. Apply handles one element: first
 * its style or class, then its behaviours, its attributes and its children, so that later steps
 * override earlier ones. It calls itself for styles and, through AddChild, for child elements.
 * Settings that name other objects only leave an entry in the pending list, because their target
 * may not exist yet; these are resolved when the tree is complete, and then the behaviours are
 * told that their settings are loaded.
 */
#include "Engine/Assets/Template.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Assets/ControllerFile.h"
#include "Engine/Assets/PlaceAttributes.h"
#include "Engine/Assets/ReferenceCollector.h"
#include "Engine/Core/Log.h"
#include "Engine/Scene/Layers.h"
#include "Engine/Scene/SceneGraph.h"

namespace Engine {
namespace {

// Limits nested calls of Apply, so both elements and the styles they use count.
constexpr int MaxDepth = 64;
constexpr int MaxObjects = 10'000;

// The case of the first letter separates behaviours from child objects. Comments and text have no
// name and so aren't behaviours.
bool IsBehaviour(std::string_view element) {
    return !element.empty() && element.front() >= 'A' && element.front() <= 'Z';
}

// Sets one setting of a behaviour by its name.
class Setting final : public Fields {
public:
    Setting(std::string_view name, std::string_view text, FieldReader& reader)
        : name(name), text(text), reader(reader) {}
    // Address of the setting that was found, or null. SetSetting also uses it to recognise two
    // values for the same setting.
    const void* field = nullptr;
    bool read = false;

    bool SetIn(Behaviour& behaviour) {
        if (name == "enabled") {
            // This setting bypasses Describe, so the address of the behaviour itself stands for
            // the field.
            field = &behaviour;
            read = text == "true" || text == "false";
            behaviour.SetEnabled(text != "false");
        } else {
            behaviour.Describe(*this);
        }
        return field != nullptr;
    }

private:
    void Visit(std::string_view candidate, void* value, const FieldType& type) override {
        // Describe offers its settings one after another; the first with the name takes the value
        // and the rest are passed over.
        if (field || candidate != name) return;
        field = value;
        read = type.read(value, text, reader);
    }
    std::string_view name, text;
    FieldReader& reader;
};

int CountObjects(const SceneObject& tree) {
    int count = 1;
    tree.EachChild([&](const SceneObject& child) { count += CountObjects(child); });
    return count;
}

// Searches breadth-first, starting with the object itself.
template <class F>
SceneObject* FindNearest(SceneObject& from, const F& fits) {
    std::vector<SceneObject*> level{&from};
    while (!level.empty()) {
        std::vector<SceneObject*> next;
        for (SceneObject* object : level) {
            if (fits(*object)) return object;
            object->EachChild([&](SceneObject& child) { next.push_back(&child); });
        }
        level = std::move(next);
    }
    return nullptr;
}

SceneObject* FindNamed(SceneObject& from, std::string_view name) {
    return FindNearest(from, [&](const SceneObject& object) { return object.Name() == name; });
}

// Holds the state of a single Read and is also the FieldReader through which settings look up
// assets and objects. Styles, pending references and the object count aren't cleared afterwards,
// so each template needs a new reader.
class TemplateReader final : public FieldReader {
public:
    explicit TemplateReader(BundleContent& bundle) : bundle(bundle) {}

    std::unique_ptr<SceneObject> Read(const pugi::xml_node& root, const std::string& name) {
        const bool isScene = std::string_view(root.name()) == "scene";
        for (const pugi::xml_node style : root.children("style")) {
            // The first of several styles with the same name is kept.
            ownStyles.try_emplace(style.attribute("name").value(), style);
        }
        auto tree = SceneObject::CreateTemplate(name, !isScene && root.attribute("rect").as_bool(true));
        // Must be there before Apply: "ref" attributes and asset elements look for a collector
        // among the parents and use it without a null check.
        tree->Add<ReferenceCollector>();
        Apply(*tree, root, isScene ? "" : root.name());
        // Has to wait until all elements are applied, since a reference may name an object further
        // down the file. It comes before OnSettingsLoaded so that behaviours find their references
        // set.
        ResolveReferences();
        for (Behaviour* behaviour : tree->GetAll<Behaviour>()) {
            try {
                // An exception is logged here, and the remaining behaviours still get their call.
                behaviour->OnSettingsLoaded();
            } catch (...) {
                LogCaught(bundle.Name() + "/" + name);
            }
        }
        return tree;
    }

    void AddReference(std::string_view name, std::function<bool(SceneObject&)> set) override {
        // Called while SetSetting reads a value, so `current` describes that setting. Its field is
        // still null at this point; SetSetting fills it in after the read.
        pending.push_back({current.from, std::string(name), std::move(set), current.field, current.node});
    }
    Object* FindAsset(std::string_view name, Fits fits) override { return bundle.Find(name, fits); }

private:
    // An object to be found by name, starting at `from`. `set` stores it and returns false if it
    // doesn't suit; `field` tells which setting it belongs to, and `node` is for the error
    // message.
    struct Reference {
        SceneObject* from;
        std::string name;
        std::function<bool(SceneObject&)> set;
        const void* field;
        pugi::xml_node node;
    };

    static void LogError(const pugi::xml_node& node, const std::string& problem) {
        WriteLog(LogLevel::Error, Where(node) + ": <" + node.name() + ">: " + problem);
    }

    static void LogInvalidValue(const pugi::xml_node& node, std::string_view name, std::string_view text) {
        LogError(node, "'" + std::string(text) + "' isn't a valid value for '" + std::string(name) + "'");
    }

    // Applies an element to an object, after the style or class of this name (`kind`). Returns the slot, or
    // null: the object to which elements of this style add their children.
    SceneObject* Apply(SceneObject& object, const pugi::xml_node& node, std::string_view kind) {
        if (++depth > MaxDepth) throw std::runtime_error("nested too deeply, or a style contains itself");
        // The style comes first so that this element can override it. If the style has a slot, the
        // children of this element go there instead of directly into the object.
        SceneObject* const inner = ApplyKind(object, node, kind);
        // Behaviours precede the attributes, because an attribute may set one of their settings.
        for (const pugi::xml_node child : node.children()) {
            if (IsBehaviour(child.name())) AddBehaviour(object, child);
        }
        const bool isStyle = std::string_view(node.name()) == "style";
        // Apply this first: it changes the meaning of other attributes.
        if (const auto at = node.attribute("at")) Set(object, "at", at.value(), node, object);
        for (const pugi::xml_attribute attribute : node.attributes()) {
            const std::string_view name = attribute.name();
            // "at" has been applied above, and the others are read elsewhere: they control how the
            // element is built.
            if (name == "at" || name == "rect" || name == "slot" || name == "template") continue;
            // In a style these name the style and its base, not the object.
            if (isStyle && (name == "name" || name == "is")) continue;
            Set(object, name, attribute.value(), node, object);
        }
        // The element's own slot wins, then the first one reported by a child. For example, if the
        // style "window" contains an object with slot="true", a label written inside a window
        // element becomes a child of that object.
        SceneObject* slot = node.attribute("slot").as_bool() ? &object : nullptr;
        for (const pugi::xml_node child : node.children()) {
            if (IsBehaviour(child.name())) continue;
            SceneObject* const made = AddChild(inner ? *inner : object, child);
            if (!slot) slot = made;
        }
        --depth;
        // A style without a slot of its own passes on the one of its base. Another element
        // doesn't, so the slot of a style used inside a style stays private to that element.
        return slot || !isStyle ? slot : inner;
    }

    SceneObject* ApplyKind(SceneObject& object, const pugi::xml_node& node, std::string_view kind) {
        if (kind.empty() || kind == "object" || kind == "include") return nullptr;
        // Styles of the file take precedence over those of the bundle.
        const auto own = ownStyles.find(kind);
        if (const pugi::xml_node style = own == ownStyles.end() ? bundle.FindStyle(kind) : own->second) {
            // The base named by "is" is applied first within this call, before the style's own
            // content.
            return Apply(object, style, style.attribute("is").value());
        }
        // Without a style of that name, "button" adds the class "Button". The name can't be empty
        // here, so front() is valid.
        std::string behaviour(kind);
        if (behaviour.front() >= 'a' && behaviour.front() <= 'z') behaviour.front() -= 'a' - 'A';
        if (const BehaviourClass* known = FindBehaviourClass(behaviour)) {
            object.Add(*known);
        } else {
            LogError(node, "there is no style '" + std::string(kind) + "' and no class '" + behaviour + "'");
        }
        return nullptr;
    }

    void AddBehaviour(SceneObject& object, const pugi::xml_node& node) {
        const BehaviourClass* known = FindBehaviourClass(node.name());
        if (!known) return LogError(node, "there is no such class");
        // The first element of a class changes the behaviour that a style has added; others are new.
        Behaviour* behaviour =
            node.previous_sibling(node.name()) ? nullptr : FindBehaviour(object, node.name());
        if (!behaviour) behaviour = &object.Add(*known);
        // An animator can have its clips here instead of in a separate file.
        auto* const animator = node.child("clip") ? dynamic_cast<Animator*>(behaviour) : nullptr;
        // The bundle takes ownership of the controller, and the animator only gets a pointer.
        if (animator) animator->SetController(&bundle.Own(ReadController(node, bundle)));
        for (const pugi::xml_attribute attribute : node.attributes()) {
            // The whole element went to ReadController, so "default" isn't looked up as a setting.
            if (animator && attribute.name() == std::string_view("default")) continue;
            if (!SetSetting(*behaviour, attribute.name(), attribute.value(), node)) {
                LogError(node, std::string("there is no setting '") + attribute.name() + "'");
            }
        }
    }

    static Behaviour* FindBehaviour(const SceneObject& object, std::string_view name) {
        Behaviour* found = nullptr;
        object.EachBehaviour([&](Behaviour& behaviour) {
            // Compares the exact class name, so a derived class isn't found by the name of its
            // base. The first match is kept.
            if (!found && behaviour.Class().name == name) found = &behaviour;
        });
        return found;
    }

    SceneObject* AddChild(SceneObject& parent, const pugi::xml_node& node) {
        const std::string_view kind = node.name();
        // Read has already collected the styles of the root.
        if (kind == "style" || node.type() == pugi::node_comment) return nullptr;
        if (node.type() != pugi::node_element) {
            LogError(node.parent(), "text must be in an attribute");
            return nullptr;
        }
        if (kind == "asset") {
            AddAsset(parent, node);
            return nullptr;
        }
        if (++objects > MaxObjects)
            throw std::runtime_error("more than " + std::to_string(MaxObjects) + " objects");

        // Falls back from "name" to "ref" to the element's name: an image element with ref="icon"
        // is called "icon", and one with neither is called "image".
        const char* name = node.attribute("name").as_string(node.attribute("ref").as_string(node.name()));
        if (kind != "include") {
            // Unless stated, a child has a rect exactly if its parent has one.
            const bool rect = node.attribute("rect").as_bool(parent.transform.HasRect());
            return Apply(SceneObject::Create(name, &parent, rect), node, kind);
        }
        const std::string_view wanted = node.attribute("template").value();
        const auto* const included = static_cast<SceneObject*>(bundle.Find(wanted, IsA<SceneObject>));
        if (!included) {
            LogError(node, "there is no template '" + std::string(wanted) + "'");
            return nullptr;
        }
        // The included template stays unchanged; attributes and children of this element apply to
        // the copy alone.
        auto copy = Cloning::Copy(*included);
        SceneObject& child = *copy;
        // Objects of the copy count towards the limit too, not just elements.
        objects += CountObjects(child);
        child.SetName(name);
        // Must precede Apply, which needs the parent in order to register a "ref" in the collector
        // above.
        SceneGraph::Current().Adopt(std::move(copy), &parent);
        return Apply(child, node, kind);
    }

    // Adds an asset to the named references.
    void AddAsset(const SceneObject& parent, const pugi::xml_node& node) {
        // The asset is looked up by "name", or by "ref" if that is absent, but its key is always
        // "ref".
        const std::string_view name = node.attribute("name").as_string(node.attribute("ref").value());
        Object* asset = bundle.Find(name, IsA<Object>);
        if (!asset) return LogError(node, "there is no asset '" + std::string(name) + "'");
        parent.GetInParents<ReferenceCollector>()->Add(node.attribute("ref").value(), *asset);
    }

    // Applies an attribute to the object itself, or to a setting of its behaviours. `writer` is the object of
    // the element that has the attribute.
    void Set(SceneObject& object, std::string_view name, std::string_view text, const pugi::xml_node& node,
             SceneObject& writer) {
        // Resolves a path one part at a time, trying a behaviour class before an object name.
        // "icon.Image.color" first finds the object "icon", then its behaviour "Image", and sets
        // "color" there.
        if (const auto dot = name.find('.'); dot != name.npos) {
            const std::string_view part = name.substr(0, dot), rest = name.substr(dot + 1);
            if (Behaviour* behaviour = FindBehaviour(object, part)) {
                if (SetSetting(*behaviour, rest, text, node)) return;
            } else if (SceneObject* below = FindNamed(object, part)) {
                return Set(*below, rest, text, node, writer);
            }
            return LogError(node, "there is no '" + std::string(name) + "'");
        }
        // Attributes of the object win over settings with the same name. An empty result means
        // that it is no such attribute, and the search goes on among the behaviours.
        if (const auto good = SetOwn(object, name, text, writer)) {
            if (!*good) LogInvalidValue(node, name, text);
            return;
        }
        // To disable a behaviour, name its class: "Button.enabled".
        const bool found = name != "enabled" && FindNearest(object, [&](const SceneObject& candidate) {
                               // Setting the value is itself the test, so the search ends at the
                               // nearest object with such a setting, even if the text is invalid.
                               // The short circuit leaves its other behaviours untouched.
                               bool set = false;
                               candidate.EachBehaviour([&](Behaviour& behaviour) {
                                   set = set || SetSetting(behaviour, name, text, node);
                               });
                               return set;
                           });
        if (!found) LogError(node, "there is no setting '" + std::string(name) + "'");
    }

    // Returns false if the behaviour has no such setting.
    bool SetSetting(Behaviour& behaviour, std::string_view name, std::string_view text,
                    const pugi::xml_node& node) {
        // Entries from this index on are those that the new value adds.
        const std::size_t references = pending.size();
        // Must be set before the value is read, because AddReference copies from it.
        current = {&behaviour.Owner(), {}, {}, nullptr, node};
        Setting setting(name, text, *this);
        if (!setting.SetIn(behaviour)) return false;
        // The new value replaces an earlier one, for instance from a style.
        for (std::size_t i = references; i < pending.size(); ++i) pending[i].field = setting.field;
        // Only entries before the new ones are removed. If a style set a target to "A" and the
        // element sets it to "B", entry 0 goes and entry 1 stays. Otherwise an old reference would
        // be resolved later and could overwrite a new value that isn't a reference.
        const auto added = pending.begin() + static_cast<std::ptrdiff_t>(references);
        pending.erase(
            std::remove_if(pending.begin(), added,
                           [&](const Reference& reference) { return reference.field == setting.field; }),
            added);
        if (!setting.read) LogInvalidValue(node, name, text);
        return true;
    }

    // Applies an attribute of the object itself. Returns the same as SetPlace.
    std::optional<bool> SetOwn(SceneObject& object, std::string_view name, std::string_view text,
                               const SceneObject& writer) {
        if (name == "name") {
            object.SetName(std::string(text));
        } else if (name == "ref") {
            // Starts above the writer, because an included template has a collector on its own
            // root and the reference belongs to the outer one. The root has no parent and uses its
            // own.
            const SceneObject* above = writer.Parent() ? writer.Parent() : &writer;
            above->GetInParents<ReferenceCollector>()->Add(std::string(text), object);
        } else if (name == "active") {
            if (text != "true" && text != "false") return false;
            object.SetActive(text == "true");
        } else if (name == "tag") {
            object.SetTag(std::string(text));
        } else if (name == "layer") {
            // A negative number means that there is no such layer.
            if (LayerNumber(text) < 0) return false;
            object.SetLayer(LayerNumber(text));
        } else {
            return SetPlace(object.transform, name, text);
        }
        return true;
    }

    void ResolveReferences() {
        for (const Reference& reference : pending) {
            SceneObject* found = nullptr;
            // Searches below the owner first, then below each ancestor up to the root, so the
            // closest object with the name is preferred. If that one doesn't suit, no other is
            // tried.
            for (SceneObject* from = reference.from; from && !found; from = from->Parent()) {
                found = FindNamed(*from, reference.name);
            }
            if (!found || !reference.set(*found)) {
                LogError(reference.node, "there is no suitable object '" + reference.name + "'");
            }
        }
    }

    BundleContent& bundle;
    // The nodes point into the caller's document, which must exist until Read returns.
    std::map<std::string, pugi::xml_node, std::less<>> ownStyles;
    std::vector<Reference> pending;
    Reference current;  // of the setting that is being read
    // Depth falls again when Apply returns, while the object count only grows.
    int depth = 0, objects = 0;
};

}  // namespace

std::unique_ptr<SceneObject> ReadTemplate(const pugi::xml_node& root, const std::string& name,
                                          BundleContent& bundle) {
    return TemplateReader(bundle).Read(root, name);
}

}  // namespace Engine
