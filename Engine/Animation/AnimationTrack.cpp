/*
 * Turns an attribute's text into keys in the order of time, and sets one property of an object to
 * its value at a given time. Read chooses the property by name and parses the keys; Apply finds
 * the keys on both sides of the time. Vectors and colors are blended between them with the ease,
 * while sprites and switches keep the earlier key's value. Apply relies on what Read checks: there
 * is at least one key, and times never decrease.
 */
#include "Engine/Animation/AnimationTrack.h"

#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Image.h"

namespace Engine {
namespace {

// In the order of AnimationTrack::Property, because Read casts the index: "color" is at 4, which
// is Tint.
constexpr std::string_view propertyNames[] = {"pos",   "rotation", "scale",  "size",   "color",
                                              "alpha", "sprite",   "active", "enabled"};

// Reads one to three numbers and returns false if their count doesn't suit the property. A
// position needs at least two, and alpha takes exactly one. A single number is an angle around z
// for a rotation, so "90" becomes (0, 0, 90), and counts for all axes of a scale or size.
bool ReadVector(AnimationTrack::Property property, Vector3& value, std::string_view text) {
    float numbers[3] = {};
    const auto count = 1 + std::ranges::count(text, ',');
    // The count is checked first, because the array has room for three.
    if (count > 3 || !ReadNumbers(text, numbers, static_cast<int>(count))) return false;
    value = {numbers[0], numbers[1], numbers[2]};
    if (count > 1) {
        // "2, 3" becomes (2, 3, 1), since a z of 0 would flatten the object.
        if (property == AnimationTrack::Scale && count == 2) value.z = 1;
        return property != AnimationTrack::Alpha;
    }
    if (property == AnimationTrack::Rotation) value = {0, 0, numbers[0]};
    if (property == AnimationTrack::Scale || property == AnimationTrack::Size) {
        value = {numbers[0], numbers[0], numbers[0]};
    }
    return property != AnimationTrack::Position;
}

}  // namespace

bool AnimationTrack::Read(std::string_view name, std::string_view text, FieldReader& reader) {
    // "Image.enabled" is split into the behaviour "Image" and the property "enabled".
    if (const auto dot = name.find('.'); dot != name.npos) {
        behaviour = name.substr(0, dot);
        name.remove_prefix(dot + 1);
    }
    const auto* const found = std::ranges::find(propertyNames, name);
    if (found == std::end(propertyNames)) return false;
    property = static_cast<Property>(found - propertyNames);
    // A behaviour must be given for "enabled", and must not be given for anything else.
    if ((property == Enabled) == behaviour.empty()) return false;

    while (!text.empty()) {
        const std::string_view part = Trim(text.substr(0, text.find('|')));
        // Removes the part and its '|'. Without another '|', the minimum is the last index, so
        // everything is removed and the loop ends.
        text.remove_prefix(std::min(text.find('|'), text.size() - 1) + 1);
        const auto colon = std::min(part.find(':'), part.size());
        // Without a colon the value is empty. The minimum keeps substr from throwing, as colon + 1
        // would be past the end.
        const std::string_view value = Trim(part.substr(std::min(colon + 1, part.size())));
        Key key;
        const bool read =
            ReadField(key.time, Trim(part.substr(0, colon)), reader) &&
            (property == Tint                            ? ReadField(key.color, value, reader)
             : property == Picture                       ? ReadField(key.sprite, value, reader)
             : property == Active || property == Enabled ? ReadField(key.on, value, reader)
                                                         : ReadVector(property, key.vector, value));
        // Equal times are allowed and make a jump: with "0: 0 | 1: 5 | 1: 9" the value nears 5 and
        // is 9 from time 1 on.
        if (!read || (!keys.empty() && key.time < keys.back().time)) return false;
        keys.push_back(std::move(key));
    }
    return !keys.empty();
}

void AnimationTrack::Apply(SceneObject& object, float seconds) const {
    // The first key after this time. Before the first key and after the last one, both ends are
    // the same key, so the way is 0 and its value is held without a division by zero.
    const auto next = std::ranges::upper_bound(keys, seconds, {}, &Key::time);
    const Key& from = next == keys.begin() ? *next : next[-1];
    const Key& to = next == keys.end() ? from : *next;
    const float way = to.time - from.time;
    const float t = way > 0 ? Evaluate(ease, (seconds - from.time) / way) : 0;
    // Don't clamp: some eases overshoot.
    const Vector3 vector = from.vector + (to.vector - from.vector) * t;
    // An opacity group takes precedence over the object's own graphic. Without either, nothing
    // happens.
    const auto setAlpha = [&](float alpha) {
        if (auto* group = object.Get<OpacityGroup>()) {
            group->alpha = alpha;
        } else if (auto* graphic = object.Get<Graphic>()) {
            graphic->SetColor(graphic->GetColor().WithAlpha(alpha));
        }
    };

    Transform& transform = object.transform;
    switch (property) {
        case Position: {
            if (!transform.HasRect()) return transform.SetLocalPosition(vector);
            return transform.SetAnchoredPosition(Vector2(vector));
        }
        case Rotation:
            return transform.SetLocalEulerAngles(vector);
        case Scale:
            return transform.SetLocalScale(vector);
        case Size:
            return transform.SetSizeDelta(Vector2(vector));
        case Tint:
            if (auto* graphic = object.Get<Graphic>()) graphic->SetColor(Lerp(from.color, to.color, t));
            return;
        case Alpha:
            return setAlpha(vector.x);
        case Picture:
            if (auto* image = object.Get<Image>()) image->SetSprite(from.sprite.Get());
            return;
        case Active:
            return object.SetActive(from.on);
        case Enabled:
            // Switches every behaviour of this class on the object, not just the first.
            for (Behaviour* candidate : object.Behaviours()) {
                if (candidate->Class().name == behaviour) candidate->SetEnabled(from.on);
            }
    }
}

}  // namespace Engine
