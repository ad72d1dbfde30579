/*
 * Turns the clips of the recipes into one pose per frame for a given figure. MakeMotions chooses
 * the clips that suit the figure's weapon and passes them to one Animator, which holds the
 * figure's stance and springs for all of them. For each clip the Animator reads the keys, mixes
 * them at each frame, builds bone rotations and positions, puts the body on the ground, lets the
 * springs swing and places the camera. Keys, wind and spring states belong to the current clip and
 * are replaced by the next call of Make.
 */
#include "Practice/Pack/Figures/Motion.h"

#include "Practice/Pack/Content.h"
#include "Practice/Pack/Figures/Numbers.h"

namespace Practice {
namespace {

constexpr float Degrees = Engine::DegreesToRadians;

// The pose of a key: angles, and for some bones an offset.
struct KeyPose {
    std::vector<std::array<float, 6>> bones;  // degrees about x, y, z; offset in metres
    std::array<float, 4> blade{};  // pitch, turn, lean and roll of the weapon, independent of the arm
    float air = 0, stretch = 1;
};

struct KeyTime {
    // `at` must stay declared before `until`, because members are initialized in this order and
    // `until` is computed from `at`. A key at 10 with hold 4 gives until 14.
    float at = 0, until = 0;  // in frames
    std::string ease = "soft";

    KeyTime() = default;
    explicit KeyTime(const pugi::xml_node& key)
        : at(Number(key, "at", 0)),
          until(at + Number(key, "hold", 0)),
          ease(key.attribute("ease").as_string("soft")) {}
};
struct Key : KeyTime {
    bool eyesClosed = false;
    KeyPose drawing;
};
// A key of the model's own camera, in metres from the model's origin.
struct CameraKey : KeyTime {
    Vector3 position, target;
};

// Maps progress from 0 to 1 to eased progress with the same ends. "over" passes its goal, reaching
// about 1.1 near u = 0.58, and then comes back. Any name not listed gives steady movement.
float Ease(const std::string& kind, float u) {
    if (kind == "soft") return u * u * (3 - 2 * u);
    if (kind == "out") return 1 - (1 - u) * (1 - u) * (1 - u);
    if (kind == "in") return u * u * u;
    if (kind == "over") return 1 + 2.7f * (u - 1) * (u - 1) * (u - 1) + 1.7f * (u - 1) * (u - 1);
    if (kind == "cut") return u < 1 ? 0 : 1;
    return u;
}

// Bones start one after the other: hips first, the weapon last.
struct Timing {
    float from = 0, to = 1,
          late = 0;  // fractions of the time between keys; `late` is in frames, for loops
};
constexpr Timing BladeTiming{0.22f, 1, 2.2f};
// `from` and `to` shape clips that don't loop, while `late` is used for loops. With keys 10 frames
// apart, a forearm starts 1.8 frames after the first key and the hips arrive after 8.
Timing TimingOf(std::string_view bone) {
    if (bone == "hips") return {0, 0.8f, 0};
    if (bone == "head") return {0, 0.8f, 1.2f};
    if (bone == "torso") return {0.06f, 0.88f, 0.5f};
    // "forearm" also ends with "arm", so it must be tested first.
    if (bone.ends_with("forearm")) return {0.18f, 1, 1.7f};
    if (bone.ends_with("arm")) return {0.12f, 0.94f, 1};
    if (bone.ends_with("leg") || bone.ends_with("shin") || bone.ends_with("foot")) return {0, 0.85f, 0};
    return {};
}

// A chain of bones that swings, listed from its root outwards. `states` runs parallel to `bones`
// and is reset for each clip. `low` and `high` limit the wanted angle about x in degrees.
struct Spring {
    std::vector<int> bones;
    float stiff, damp, drag, hang, low, high;
    struct State {
        float angle[2] = {}, speed[2] = {};  // about x and z
        Vector3 last;
        bool knowsLast = false;
    };
    std::vector<State> states;
};

class Animator {
public:
    // Builds the stance from the poses meant for this figure's `with`; if several match, later
    // ones change what earlier ones set. The Animator keeps references to the figure and its
    // bones, so the figure must outlive it.
    Animator(const Recipes& recipes, const Figure& figure) : figure(figure), bones(figure.bones) {
        stance.bones.resize(bones.all.size());
        for (const pugi::xml_node& node : recipes.Clips().children("stance")) {
            if (figure.with != node.attribute("with").value()) continue;
            const pugi::xml_node pose =
                recipes.Poses().find_child_by_attribute("pose", "name", node.attribute("pose").value());
            if (!pose)
                throw ContentError("there is no pose '" + std::string(node.attribute("pose").value()) + "'");
            Change(stance, pose);
        }
        weapon = bones.Has("rightweapon") ? bones.Find("rightweapon") : -1;
        if (weapon >= 0) {
            // Reads the weapon's direction from the stance, without aiming, since the blade angles
            // are what is being worked out. Keys that don't mention the blade then hold the weapon
            // as the stance does.
            const Vector3 angles = World(Pose(stance, false), weapon).ToEuler();
            // Turns 350 into -10, so that mixing with a small angle doesn't swing the weapon
            // almost all the way round.
            const auto half = [](float angle) { return angle > 180 ? angle - 360 : angle; };
            stance.blade = {half(angles.x), half(angles.y), half(angles.z), 0};
        }
        for (const pugi::xml_node& node : recipes.Clips().children("spring")) AddSpring(node);
    }

    // Returns frames + 1 poses, for frame 0 up to and including `frames`. The turnsOver flag must
    // be set before ReadKeys, which mirrors the keys by it.
    Motion Make(const pugi::xml_node& clip) {
        Motion motion;
        motion.name = clip.attribute("name").value();
        motion.loops = Flag(clip, "loop");
        const int frames = static_cast<int>(Number(clip, "frames", 1));
        ReadEvents(clip, motion);
        // Mirror shared clips for enemies, who would turn their backs to the viewer.
        turnsOver = figure.facesLeft && !clip.attribute("with");
        ReadKeys(clip, static_cast<float>(frames), motion.loops);
        wind = Number(clip, "speed", 0);

        // Starts the springs at rest, so that the swing of the previous clip doesn't carry over.
        for (Spring& spring : springs) spring.states.assign(spring.bones.size(), {});
        // Let the springs settle before the first frame.
        const int before = motion.loops ? frames : 6;
        for (int frame = -before; frame <= frames; ++frame) {
            // With 30 frames, a loop maps frame -30, 0 and 30 to time 0. Without a loop, negative
            // frames stay at time 0.
            const float time = motion.loops ? static_cast<float>((frame + frames) % frames)
                                            : static_cast<float>(std::max(frame, 0));
            const KeyPose drawing = At(time, static_cast<float>(frames), motion.loops);
            Motion::Pose pose = Pose(drawing, true);
            // The height must be set before the springs run, because they measure how fast their
            // joints move, including the rise and fall of the hips.
            PutOnGround(pose, drawing);
            ApplySprings(pose);
            MoveCamera(pose, time);
            if (frame < 0) continue;
            pose.eyesClosed = EyesClosedAt(static_cast<float>(frame));
            motion.poses.push_back(std::move(pose));
        }
        // The springs may not return exactly to where they began, so the last pose is made equal
        // to the first to avoid a jump.
        if (motion.loops) motion.poses.back() = motion.poses.front();
        return motion;
    }

private:
    // Reads numbers. "+5 0 0" is relative to the stance.
    static std::vector<float> Read(const pugi::xml_attribute& attribute, const float* standing) {
        std::string text = attribute.value();
        const bool adds = text.starts_with('+');
        if (adds) text.erase(0, 1);
        auto numbers = Numbers(text);
        for (std::size_t i = 0; adds && i < numbers.size(); ++i) numbers[i] += standing[i];
        return numbers;
    }

    // Changes just the parts of the drawing that the node names. Attributes that aren't bones,
    // such as "at" or "ease", are skipped, so whole key nodes can be passed in. Relative values
    // start from the stance and not from the drawing, so applying a node twice doesn't add its
    // values twice.
    void Change(KeyPose& drawing, const pugi::xml_node& node) const {
        for (const pugi::xml_attribute& attribute : node.attributes()) {
            const std::string_view name = attribute.name();
            if (name == "air" || name == "stretch") {
                (name == "air" ? drawing.air : drawing.stretch) = Number(node, attribute.name(), 0);
                continue;
            }
            if (name == "blade") {
                const auto numbers = Read(attribute, stance.blade.data());
                drawing.blade = {};
                for (std::size_t i = 0; i < numbers.size() && i < 4; ++i) drawing.blade[i] = numbers[i];
                continue;
            }
            if (!bones.Has(name)) continue;  // small figures have no knees
            const auto bone = static_cast<std::size_t>(bones.Find(name));
            const auto numbers = Read(attribute, stance.bones[bone].data());
            if (numbers.size() != 3 && numbers.size() != 6)
                throw ContentError(std::string(name) + " takes three numbers or six");
            // Clears the offset too: three numbers set the angles and leave the offset at zero,
            // even if the stance has one.
            drawing.bones[bone] = {};
            std::ranges::copy(numbers, drawing.bones[bone].begin());
        }
    }

    // Builds full poses from the clip's keys. Each key starts from the stance and not from the key
    // before it, so bones it doesn't mention return to the stance.
    void ReadKeys(const pugi::xml_node& clip, float frames, bool loops) {
        keys.clear();
        pugi::xml_node carry;
        for (const pugi::xml_node& node : clip.children("carry")) {
            if (figure.with == node.attribute("with").value()) carry = node;
        }
        const auto fresh = [&](const KeyTime& moment) {
            Key key{moment, false, stance};
            if (carry) Change(key.drawing, carry);
            return key;
        };
        for (const pugi::xml_node& node : clip.children("key")) {
            Key key = fresh(KeyTime(node));
            key.eyesClosed = node.attribute("mood") != nullptr;
            Change(key.drawing, node);
            // Applied once more after the key, so that the carried bones win where both set the
            // same one.
            if (carry) Change(key.drawing, carry);
            for (const char* name : {"hips", "torso", "head"}) {
                if (turnsOver && bones.Has(name)) {
                    key.drawing.bones[static_cast<std::size_t>(bones.Find(name))][1] *= -1;
                }
            }
            keys.push_back(std::move(key));
        }
        // Makes sure that there is at least one key, which Between, Round and EyesClosedAt rely
        // on. A clip whose first key comes later starts from the stance at frame 0; a loop needs
        // no such start, as it comes from its last key.
        if (keys.empty() || (keys.front().at > 0 && !loops)) keys.insert(keys.begin(), fresh({}));
        if (loops) {  // close the loop
            Key again = keys.front();
            // With 30 frames and a first key at 5, the copy lies at 35, exactly one round later.
            again.at = again.until = frames + keys.front().at;
            keys.push_back(std::move(again));
        }
        cameraKeys.clear();
        for (const pugi::xml_node& node : clip.children("camera"))
            cameraKeys.push_back({KeyTime(node), Point(node, "place"), Point(node, "target")});
    }

    template <class K, class F>
    static auto Between(const std::vector<K>& keys, float frame, const Timing& timing, const F& value) {
        const K* from = &keys.front();
        for (const K& to : keys) {
            if (frame >= to.at) {
                from = &to;
                continue;
            }
            if (frame <= from->until) break;
            const float u = (frame - from->until) / (to.at - from->until);
            const float own = std::clamp((u - timing.from) / (timing.to - timing.from), 0.0f, 1.0f);
            const auto a = value(*from);
            // A cut keeps the old value up to the next key. It can't go through Ease, since `own`
            // reaches 1 early for bones whose `to` is below 1, and they would jump too soon.
            return a + (value(to) - a) * (to.ease == "cut" ? 0 : Ease(to.ease, own));
        }
        return value(*from);
    }

    // Interpolates between the keys. Loops follow a smooth curve through them.
    KeyPose At(float frame, float frames, bool loops) const {
        KeyPose drawing = stance;
        const auto mix = [&](const Timing& timing, const auto& value) {
            // Loops read the curve `late` frames earlier, so at frame 10 the blade shows its place
            // at 7.8. They use neither ease nor hold for the pose.
            if (loops) return Round(frame - timing.late, frames, value);
            return Between(keys, frame, timing, [&](const Key& key) { return value(key.drawing); });
        };
        for (std::size_t bone = 0; bone < drawing.bones.size(); ++bone) {
            const Timing timing = TimingOf(bones.all[bone].name);
            for (std::size_t i = 0; i < 6; ++i) {
                drawing.bones[bone][i] = mix(timing, [&](const KeyPose& d) { return d.bones[bone][i]; });
            }
        }
        for (std::size_t i = 0; i < 4; ++i) {
            drawing.blade[i] = mix(BladeTiming, [&](const KeyPose& d) { return d.blade[i]; });
        }
        const Timing whole = TimingOf("hips");
        // The curve or an "over" ease can dip below zero between keys, which would press the
        // figure into the ground.
        drawing.air = std::max(mix(whole, [](const KeyPose& d) { return d.air; }), 0.0f);
        drawing.stretch = mix(whole, [](const KeyPose& d) { return d.stretch; });
        return drawing;
    }

    template <class F>
    float Round(float frame, float frames, const F& value) const {
        // The last key repeats the first one.
        const std::size_t count = keys.size() - 1;
        // Moves the frame into the round that starts at the first key; adding two rounds keeps
        // fmod from seeing a negative number. With 30 frames and a first key at 5, frame 2 becomes
        // 32.
        frame = std::fmod(frame - keys.front().at + 2 * frames, frames) + keys.front().at;
        std::size_t from = 0;
        while (from + 1 < count && keys[from + 1].at <= frame) ++from;
        const auto at = [&](std::size_t i) { return value(keys[i % count].drawing); };
        // Time of a key beyond the ends of the round. With keys at 0, 10 and 20 in 30 frames,
        // index -1 gives -10 and index 3 gives 30. A single key also works, as its neighbours are
        // itself one round away.
        const auto time = [&](std::ptrdiff_t i) {
            const auto n = static_cast<std::ptrdiff_t>(count);
            const std::ptrdiff_t round = i < 0 ? -1 : i / n;
            return keys[static_cast<std::size_t>(i - round * n)].at + static_cast<float>(round) * frames;
        };
        const auto i = static_cast<std::ptrdiff_t>(from);
        const float width = time(i + 1) - time(i), u = (frame - time(i)) / width;
        const float a = at(from), b = at(from + 1);
        const float before = at(from + count - 1), after = at(from + 2);
        // Change per frame across both neighbours, times the width of this gap, because u runs
        // from 0 to 1 over the gap.
        const float slopeA = (b - before) / (time(i + 1) - time(i - 1)) * width,
                    slopeB = (after - a) / (time(i + 2) - time(i)) * width;
        const float u2 = u * u, u3 = u2 * u;
        return (2 * u3 - 3 * u2 + 1) * a + (u3 - 2 * u2 + u) * slopeA + (3 * u2 - 2 * u3) * b +
               (u3 - u2) * slopeB;
    }

    // Takes the eyes from the nearest key; the distance is zero during its hold. The later key
    // wins a tie, so between keys at 0 and 10 the change comes at frame 5.
    bool EyesClosedAt(float frame) const {
        const Key* nearest = &keys.front();
        for (const Key& key : keys) {
            const auto away = [&](const Key& k) {
                return frame < k.at ? k.at - frame : std::max(frame - k.until, 0.0f);
            };
            if (away(key) <= away(*nearest)) nearest = &key;
        }
        return nearest->eyesClosed;
    }

    Motion::Pose Pose(const KeyPose& drawing, bool aimsBlade) const {
        Motion::Pose pose;
        for (std::size_t i = 0; i < bones.all.size(); ++i) {
            const auto& b = drawing.bones[i];
            pose.rotations.push_back(Quaternion::FromEuler({b[0], b[1], b[2]}));
            pose.positions.push_back(bones.all[i].at + Vector3(b[3], b[4], b[5]));
        }
        if (aimsBlade && weapon >= 0) {
            const auto& [pitch, rotation, lean, roll] = drawing.blade;
            // The roll stands on the right and so acts first, about the weapon's own y axis,
            // before the weapon is pointed.
            const Quaternion aim =
                Quaternion::FromEuler({pitch, rotation, lean}) * Quaternion::FromEuler({0, roll, 0});
            const int hand = bones.all[static_cast<std::size_t>(weapon)].parent;
            // Undoes the rotation of the hand, so that hand times weapon gives exactly `aim`. The
            // loop above must have set the rotations of the whole arm by now.
            pose.rotations[static_cast<std::size_t>(weapon)] = World(pose, hand).Inverse() * aim;
        }
        const float s = drawing.stretch;
        // Keeps the volume: a stretch of 1.21 makes the figure 1.21 times as tall and 1 / 1.1 as
        // wide and deep.
        pose.stretch = {1 / std::sqrt(s), s, 1 / std::sqrt(s)};
        return pose;
    }

    // Multiplies parents on the left up to the root. A parent of -1 skips the loop and gives the
    // default rotation.
    Quaternion World(const Motion::Pose& pose, int bone) const {
        Quaternion rotation;
        for (; bone >= 0; bone = bones.all[static_cast<std::size_t>(bone)].parent) {
            rotation = pose.rotations[static_cast<std::size_t>(bone)] * rotation;
        }
        return rotation;
    }
    // Carries a point from the bone's space to the figure's space. The stretch isn't included.
    Vector3 World(const Motion::Pose& pose, int bone, Vector3 point) const {
        for (; bone >= 0; bone = bones.all[static_cast<std::size_t>(bone)].parent) {
            const auto i = static_cast<std::size_t>(bone);
            point = pose.positions[i] + pose.rotations[i] * point;
        }
        return point;
    }

    // Sets the height of the hips, so that the lowest part of the body touches the ground.
    void PutOnGround(Motion::Pose& pose, const KeyPose& drawing) const {
        const bool isLarge = bones.Has("tail1");
        float lowest = 1e3f;
        const auto rests = [&](const char* name, Vector3 at, float radius) {
            if (!bones.Has(name)) return;
            lowest = std::min(lowest, World(pose, bones.Find(name), at).y - radius);
        };
        for (const std::string side : {"left", "right"}) {
            const std::string foot = side + "foot";
            if (!bones.Has(foot)) continue;
            // Both sole points lie this far below the foot joint, one behind and one ahead along
            // z, so a tilted foot rests on its lower end.
            const float sole = bones.all[static_cast<std::size_t>(bones.Find(foot))].position.y;
            const float size = isLarge ? 3.0f : 1.0f;
            rests(foot.c_str(), {0, -sole, -0.03f * size}, 0);
            rests(foot.c_str(), {0, -sole, 0.09f * size}, 0);
            rests((side + "shin").c_str(), {}, 0.05f);
        }
        rests("hips", {}, isLarge ? 0.42f : 0.11f);
        rests("torso", {}, isLarge ? 0.4f : 0.11f);
        rests("head", isLarge ? Vector3(0, 0.29f, 0.07f) : Vector3(0, 0.17f, 0), isLarge ? 0.42f : 0.19f);
        if (!bones.Has("hips")) return;
        // The stretch scales this height later, so air is divided by it first: 0.6 with a stretch
        // of 1.2 adds 0.5 here and gives 0.6 in the end.
        pose.positions[static_cast<std::size_t>(bones.Find("hips"))].y +=
            drawing.air / drawing.stretch - lowest;
    }

    // The camera has its own keys, so that it can move while the body holds a pose.
    void MoveCamera(Motion::Pose& pose, float frame) const {
        // Replaces the bone's position instead of adding to it. Without camera keys the position
        // from Pose stays.
        const auto put = [&](std::string_view bone, Vector3 CameraKey::*value) {
            if (cameraKeys.empty() || !bones.Has(bone)) return;
            pose.positions[static_cast<std::size_t>(bones.Find(bone))] =
                Between(cameraKeys, frame, {}, [&](const CameraKey& key) { return key.*value; });
        };
        put("Camera", &CameraKey::position);
        put("CameraTarget", &CameraKey::target);
    }

    // Bones that the figure lacks are left out, and a spring without bones is dropped. The order
    // of the names matters, because ApplySprings treats the first one as the root of the chain.
    void AddSpring(const pugi::xml_node& node) {
        Spring spring{{},
                      Number(node, "stiff", 200),
                      Number(node, "damp", 0.35f),
                      Number(node, "drag", 10),
                      Number(node, "hang", 0),
                      Number(node, "low", -10),
                      Number(node, "high", 60),
                      {}};
        std::string_view names = node.attribute("bones").value();
        while (!names.empty()) {
            const auto end = std::min(names.find(' '), names.size());
            if (bones.Has(names.substr(0, end))) spring.bones.push_back(bones.Find(names.substr(0, end)));
            names.remove_prefix(std::min(end + 1, names.size()));
        }
        if (!spring.bones.empty()) springs.push_back(std::move(spring));
    }

    // Makes capes, hair and tails lag behind the body.
    void ApplySprings(Motion::Pose& pose) {
        constexpr int steps = 4;
        constexpr float dt = Motion::FrameSeconds / steps;
        for (Spring& spring : springs) {
            for (std::size_t i = 0; i < spring.bones.size(); ++i) {
                Spring::State& state = spring.states[i];
                const int bone = spring.bones[i], parent = bones.all[static_cast<std::size_t>(bone)].parent;
                const Quaternion back = World(pose, parent).Inverse();
                const Vector3 now = World(pose, bone, {});
                // The first call has no earlier place to compare with, so it counts as standing
                // still.
                Vector3 v = state.knowsLast ? (now - state.last) / Motion::FrameSeconds : Vector3();
                state.last = now;
                state.knowsLast = true;
                // Adds the clip's speed along z, as if the figure moved through air while it runs
                // on the spot, then turns the result into the parent's space, where the angles
                // apply.
                v = back * (v + Vector3(0, 0, wind));
                // Limits sudden jumps between keys, which would otherwise fling the chain about.
                v = {std::clamp(v.x, -5.0f, 5.0f), std::clamp(v.y, -5.0f, 5.0f),
                     std::clamp(v.z, -5.0f, 5.0f)};
                const float drag = spring.drag * (i == 0 ? 1 : 0.6f);
                // Wanted angles in degrees: with a drag of 10, a speed of 3 along z asks for 30
                // about x.
                float want[2] = {drag * (v.z - v.y / 2), drag * -v.x};
                if (i == 0) {
                    // Hanging pulls the root of the chain back towards straight down when its
                    // parent leans. A lean of 30 degrees with a hang of 0.5 asks for a turn of 15.
                    // Later bones get it through their parent.
                    const Vector3 down = back * Vector3(0, -1, 0);
                    const auto hang = [&](float side) {
                        return std::clamp(std::atan2(side, -down.y) / Degrees, -60.0f, 60.0f) * spring.hang;
                    };
                    want[0] += hang(-down.z);
                    want[1] += hang(down.x);
                }
                // Limits the goal and not the angle itself, so a lightly damped spring can still
                // swing a little past it.
                want[0] = std::clamp(want[0], spring.low, spring.high);
                want[1] = std::clamp(want[1], -40.0f, 40.0f);
                // Each bone is softer than the one before, for example 200, 160, 128, so the tip
                // trails more.
                const float k = spring.stiff * std::pow(0.8f, static_cast<float>(i));
                for (int axis = 0; axis < 2; ++axis) {
                    for (int step = 0; step < steps; ++step) {
                        // A damp of 1 would stop without overshoot; the default of 0.35 swings
                        // past and back. The speed is updated before the angle and in four small
                        // steps, which keeps stiff springs stable.
                        state.speed[axis] += ((want[axis] - state.angle[axis]) * k -
                                              2 * spring.damp * std::sqrt(k) * state.speed[axis]) *
                                             dt;
                        state.angle[axis] += state.speed[axis] * dt;
                    }
                }
                Quaternion& rotation = pose.rotations[static_cast<std::size_t>(bone)];
                rotation = Quaternion::FromEuler({state.angle[0], 0, state.angle[1]}) * rotation;
            }
        }
    }

    static void ReadEvents(const pugi::xml_node& clip, Motion& motion) {
        // Added before the effects, and the sort below is stable, so "lands" comes first among
        // events of the same frame.
        if (clip.attribute("lands"))
            motion.events.emplace_back(static_cast<int>(Number(clip, "lands", 0)), "lands");
        std::string_view effects = clip.attribute("effect").value();  // "charge 0, slam 24"
        while (!effects.empty()) {
            const auto end = std::min(effects.find(','), effects.size());
            std::string_view one = effects.substr(0, end);
            effects.remove_prefix(std::min(end + 1, effects.size()));
            one.remove_prefix(std::min(one.find_first_not_of(' '), one.size()));
            const auto space = std::min(one.find(' '), one.size());
            // Without a number after the name the list is empty and the size check below rejects
            // it.
            const auto frame = Numbers(one.substr(space));
            if (frame.size() != 1)
                throw ContentError("an effect needs a name and a frame: " + std::string(one));
            motion.events.emplace_back(static_cast<int>(frame.front()), one.substr(0, space));
        }
        std::ranges::stable_sort(motion.events, {}, [](const auto& event) { return event.first; });
    }

    const Figure& figure;
    const Bones& bones;
    KeyPose stance;
    int weapon = -1;
    std::vector<Spring> springs;
    std::vector<Key> keys;
    std::vector<CameraKey> cameraKeys;
    bool turnsOver = false;
    float wind = 0;
};

}  // namespace

// Figures with an empty `with` have no clips. The map orders the result by clip name, not by place
// in the recipes.
std::vector<Motion> MakeMotions(const Recipes& recipes, const Figure& figure) {
    std::vector<Motion> motions;
    if (figure.with.empty()) return motions;
    Animator animator(recipes, figure);
    std::map<std::string, pugi::xml_node> chosen;  // clips for its weapon replace shared ones
    for (const pugi::xml_node& clip : recipes.Clips().children("clip")) {
        const std::string_view with = clip.attribute("with").value();
        // Doesn't replace an entry, so a weapon's own clip wins even if it stands before the
        // shared one. Clips for other weapons are passed over.
        if (with.empty()) chosen.try_emplace(clip.attribute("name").value(), clip);
        if (with == figure.with) chosen[clip.attribute("name").value()] = clip;
    }
    for (const auto& [name, clip] : chosen) {
        try {
            motions.push_back(animator.Make(clip));
        } catch (const ContentError& error) {
            throw ContentError(figure.name + ", clip '" + name + "': " + error.what());
        }
    }
    return motions;
}

}  // namespace Practice
