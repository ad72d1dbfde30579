/*
 * Turns the text of settings into values, and copies object trees in two passes. CopyTree builds
 * the objects and behaviours of the copy and notes on each original which copy belongs to it.
 * CopySettings then walks the original tree again and copies the listed values, redirecting
 * references within the tree through those notes. The passes can't be merged, because a setting
 * may refer to an object that comes later in the tree.
 */
#include "Engine/Scene/Fields.h"

#include "Engine/Scene/SceneGraph.h"

namespace Engine {
namespace {

// Collects pointers to a behaviour's settings, so that they can be copied to another one.
class FieldList final : public Fields {
public:
    struct Entry {
        void* value;
        const FieldType* type;
    };
    std::vector<Entry> entries;

    // The entries point into the behaviour, so they are valid only while it lives.
    void Collect(Behaviour& behaviour) {
        entries.clear();
        behaviour.Describe(*this);
    }

private:
    void Visit(std::string_view, void* value, const FieldType& type) override {
        entries.push_back({value, &type});
    }
};

// Each copy gets the next number, so notes left by earlier copies don't match and CopyOf ignores
// them.
std::uint32_t lastRun = 0;

}  // namespace

std::string_view Trim(std::string_view text) {
    const auto first = text.find_first_not_of(" \t\r\n");
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
}

bool ReadNumbers(std::string_view text, float* values, int count) {
    float read[4];
    for (int i = 0; i < count; ++i) {
        // The last number takes all the remaining text, so a surplus one fails: with a count of 2,
        // "1, 2, 3" leaves "2, 3", where parsing stops at the comma.
        const auto comma = i + 1 < count ? text.find(',') : text.size();
        if (comma == text.npos) return false;
        const std::string_view number = Trim(text.substr(0, comma));
        const auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), read[i]);
        if (error != std::errc{} || end != number.data() + number.size()) return false;
        if (!std::isfinite(read[i])) return false;  // from_chars accepts "inf" and "nan"
        // After the last number, `comma` is the size of the text, and one more would be out of
        // range.
        text.remove_prefix(std::min(comma + 1, text.size()));
    }
    std::copy_n(read, count, values);
    return true;
}

bool ReadEdges(std::string_view text, float* edges) {
    // A list of four fails here without changing the edges, because the whole text must be one
    // number.
    if (!ReadNumbers(text, edges, 1)) return ReadNumbers(text, edges, 4);
    std::fill_n(edges + 1, 3, edges[0]);
    return true;
}

bool ReadField(bool& value, std::string_view text, FieldReader&) {
    if (text != "true" && text != "false") return false;
    value = text == "true";
    return true;
}
bool ReadField(float& value, std::string_view text, FieldReader&) { return ReadNumbers(text, &value, 1); }
bool ReadField(std::string& value, std::string_view text, FieldReader&) {
    value = text;
    return true;
}
bool ReadField(Vector2& value, std::string_view text, FieldReader&) {
    if (text.find(',') == text.npos) {
        if (!ReadNumbers(text, &value.x, 1)) return false;
        value.y = value.x;
        return true;
    }
    float numbers[2];
    if (!ReadNumbers(text, numbers, 2)) return false;
    value = {numbers[0], numbers[1]};
    return true;
}
bool ReadField(Vector3& value, std::string_view text, FieldReader&) {
    float numbers[3];
    if (!ReadNumbers(text, numbers, 3)) return false;
    value = {numbers[0], numbers[1], numbers[2]};
    return true;
}
bool ReadField(Color& value, std::string_view text, FieldReader&) {
    if (const auto color = Color::Parse(text)) {
        value = *color;
        return true;
    }
    float numbers[4];
    if (!ReadNumbers(text, numbers, 4)) return false;
    value = {numbers[0], numbers[1], numbers[2], numbers[3]};
    return true;
}

void Cloning::RememberCopy(const Object& original, Object& copy) const {
    original.cloneRun = run;
    original.clone = &copy;
}

std::unique_ptr<SceneObject> Cloning::CopyTree(const SceneObject& original) {
    std::unique_ptr<SceneObject> copy(new SceneObject(original.Name(), original.transform.HasRect()));
    RememberCopy(original, *copy);
    copy->transform.CopyFrom(original.transform);
    copy->active = original.active;
    copy->layer = original.layer;
    copy->tag = original.tag;
    for (const auto& behaviour : original.behaviours) {
        Behaviour& twin = copy->Add(behaviour->Class());
        // Sets the field directly, because SetEnabled would also make the owner update the
        // behaviour.
        twin.enabled = behaviour->enabled;
        RememberCopy(*behaviour, twin);
    }
    for (const auto& child : original.children) {
        copy->children.push_back(CopyTree(*child));
        copy->children.back()->parent = copy.get();
    }
    return copy;
}

void Cloning::CopySettings(const SceneObject& original) {
    // The recursion can reuse these lists, as it starts only after the loop over this object's
    // behaviours is done.
    static FieldList from, to;
    for (const auto& behaviour : original.behaviours) {
        Behaviour& copy = *CopyOf(behaviour.get());
        from.Collect(*behaviour);
        to.Collect(copy);
        // Settings are paired by position, not by name, so Describe must list them in the same
        // order for both instances.
        for (std::size_t i = 0; i < from.entries.size() && i < to.entries.size(); ++i) {
            from.entries[i].type->copy(to.entries[i].value, from.entries[i].value, *this);
        }
    }
    for (const auto& child : original.children) CopySettings(*child);
}

std::unique_ptr<SceneObject> Cloning::Copy(const SceneObject& original) {
    Cloning cloning;
    cloning.run = ++lastRun;
    auto copy = cloning.CopyTree(original);
    cloning.CopySettings(original);
    return copy;
}

}  // namespace Engine
