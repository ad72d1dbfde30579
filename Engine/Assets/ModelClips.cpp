/*
 * Turns the animations of a parsed glTF model into clips whose bone values are sampled at a fixed
 * frame rate. ReadClips first collects the node properties that the model's clips animate.
 * ReadClip then gets a curve for each of them, from the clip's own keys or else from the node's
 * resting value, and Sample evaluates it frame by frame. Curves stay in the file's coordinates;
 * mirroring happens only when a sampled value is stored. Inconsistent keys, invalid indices and
 * clips that are too long end the reading with an exception.
 */
#include "Engine/Assets/ModelClips.h"

#include "Engine/Animation/AnimationTrack.h"
#include "Engine/Figures/BoneMotion.h"

namespace Engine {
namespace {

constexpr std::size_t MaxFrames = 3000;  // of a clip: 100 seconds

// An animation curve as it is in the file, with keys at any times.
struct Curve {
    // Times ascend and are never empty: At needs both for its search and for times.size() - 1.
    std::vector<float> times, values;
    // The value of key k starts at values[k * stride + offset].
    std::size_t components = 0, stride = 0, offset = 0;
    bool isStepped = false;

    Curve(const ModelData& data, const tinygltf::AnimationSampler& sampler, int width)
        : times(data.Numbers(sampler.input, 1)),
          values(data.Numbers(sampler.output, width)),
          components(static_cast<std::size_t>(width)),
          isStepped(sampler.interpolation == "STEP") {
        // Skip the tangents of cubic keys: linear interpolation is enough at our frame rate.
        const bool isCubic = sampler.interpolation == "CUBICSPLINE";
        // A cubic key holds an in-tangent, the value and an out-tangent. For a rotation the stride
        // is 12 and the offset 4, so that the value of key 2 starts at 2 * 12 + 4 = 28.
        stride = components * (isCubic ? 3 : 1);
        offset = isCubic ? components : 0;
        // front() is valid because Check refuses accessors without elements. The comparison of
        // sizes keeps At within `values`.
        if (values.size() != times.size() * stride || !std::ranges::is_sorted(times) || times.front() < 0)
            throw std::runtime_error("the keys of an animation are inconsistent");
    }

    // A constant curve.
    explicit Curve(std::vector<float> value)
        : times{0}, values(std::move(value)), components(values.size()), stride(components) {}

    // Writes `components` numbers to `into`. Before the first key and after the last one, `from`
    // and `to` are the same key, so that the curve holds its end value.
    void At(float time, float* into) const {
        // The tolerance counts a key as reached if rounding puts the frame just before it.
        // Otherwise a stepped curve could change one frame late.
        const auto next =
            static_cast<std::size_t>(std::ranges::upper_bound(times, time + 1e-4f) - times.begin());
        // With keys at 0, 1 and 2 and a time of 1.5, `next` is 2, `from` is 1, `to` is 2 and `t`
        // becomes 0.5.
        const std::size_t from = next == 0 ? 0 : next - 1, to = std::min(next, times.size() - 1);
        const float way = times[to] - times[from];
        // At the ends `way` is 0 and must not be a divisor. The tolerance above can make the
        // numerator slightly negative, hence the clamp.
        const float t = way > 0 && !isStepped ? std::clamp((time - times[from]) / way, 0.0f, 1.0f) : 0;
        const float* a = &values[from * stride + offset];
        const float* b = &values[to * stride + offset];
        float side = 1;
        // q and -q are the same rotation. Changing the second key's sign when the dot product is
        // negative makes the blend take the shorter way.
        if (components == 4 && a[0] * b[0] + a[1] * b[1] + a[2] * b[2] + a[3] * b[3] < 0) side = -1;
        for (std::size_t c = 0; c < components; ++c) into[c] = a[c] + (b[c] * side - a[c]) * t;
    }
};

// Blending two unit quaternions component by component gives a shorter one, so that each sampled
// rotation passes through here. A length of 0 gives a default quaternion instead of NaN.
Quaternion Normalized(Quaternion q) {
    const float length = std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w);
    return length > 0 ? Quaternion{q.x / length, q.y / length, q.z / length, q.w / length} : Quaternion();
}

// `frames` must be at least 1, which ReadClip ensures by counting frame 0. `make` converts the
// curve's numbers to the stored type.
template <class T, class F>
void Sample(std::vector<T>& into, const Curve& curve, std::size_t frames, const F& make) {
    float numbers[4] = {};
    for (std::size_t frame = 0; frame < frames; ++frame) {
        curve.At(static_cast<float>(frame) * BoneMotion::FrameSeconds, numbers);
        into.push_back(make(numbers));
    }
    // Most bones of most clips don't change their position: store it only once.
    if (std::ranges::all_of(into, [&](const T& value) { return value == into.front(); })) into.resize(1);
}

// A node, and its animated property: "rotation", "translation" or "scale".
using Target = std::pair<int, std::string>;

bool IsSupported(const tinygltf::AnimationChannel& channel) {
    return channel.target_path != "weights" && channel.target_node >= 0;
}

// Returns the node's value without animation.
Curve ConstantCurve(const ModelData& data, const Target& target) {
    const tinygltf::Node& node = ModelData::At(data.model.nodes, target.first, "node");
    const bool isRotation = target.second == "rotation", isScale = target.second == "scale";
    const std::vector<double>& own = isRotation ? node.rotation : isScale ? node.scale : node.translation;
    // If the node doesn't state the property, these defaults remain: 1 for scales, 0 for
    // translations and (0, 0, 0, 1) for rotations.
    std::vector<float> value(isRotation ? 4 : 3, isScale ? 1.0f : 0.0f);
    if (isRotation) value.back() = 1;
    if (own.size() == value.size())
        std::ranges::transform(own, value.begin(), [](double x) { return static_cast<float>(x); });
    return Curve(std::move(value));
}

// Exporters omit properties that a clip doesn't change. An earlier clip may have changed them, so that each
// clip needs curves for all properties that any clip changes (`animated`).
std::unique_ptr<AnimationClip> ReadClip(const ModelData& data, const tinygltf::Animation& animation,
                                        const std::vector<std::string>& names,
                                        const std::set<Target>& animated) {
    auto clip = std::make_unique<AnimationClip>(std::vector<AnimationTrack>());
    clip->SetName(animation.name);
    std::map<Target, Curve> curves;
    for (const tinygltf::AnimationChannel& channel : animation.channels) {
        if (!IsSupported(channel)) continue;
        Curve curve(data, ModelData::At(animation.samplers, channel.sampler, "sampler"),
                    channel.target_path == "rotation" ? 4 : 3);
        // A second channel for the same target still counts for the length, although try_emplace
        // keeps only the first curve.
        clip->length = std::max(clip->length, curve.times.back());
        curves.try_emplace({channel.target_node, channel.target_path}, std::move(curve));
    }
    for (const Target& target : animated) {
        if (!curves.contains(target)) curves.emplace(target, ConstantCurve(data, target));
    }
    // Frame 0 is counted too: at 30 frames a second, a clip of 2 seconds gets 61 frames. The limit
    // of 1e6 keeps the result of lround in range until the check below can reject it.
    const auto frames =
        static_cast<std::size_t>(std::lround(std::min(clip->length, 1e6f) / BoneMotion::FrameSeconds)) + 1;
    if (frames > MaxFrames)
        throw std::runtime_error("the animation '" + animation.name + "' is longer than 100 seconds");

    auto motion = std::make_shared<BoneMotion>();
    int last = -1;
    // The map is ordered by node first, so that the curves of one node are adjacent and share a
    // track. The initial -1 never equals a node, because IsSupported refuses negative indices.
    for (const auto& [target, curve] : curves) {
        const auto& [node, path] = target;
        if (std::exchange(last, node) != node)
            motion->tracks.push_back({ModelData::At(names, node, "node"), {}, {}, {}});
        BoneMotion::Track& track = motion->tracks.back();
        if (path == "rotation") {
            Sample(track.rotations, curve, frames,
                   [](const float* q) { return Normalized(MirroredRotation(q)); });
        } else if (path == "translation") {
            Sample(track.positions, curve, frames, Mirrored);
        } else if (path == "scale") {
            Sample(track.scales, curve, frames, [](const float* s) { return Vector3(s[0], s[1], s[2]); });
        }
    }
    clip->bones = std::move(motion);

    // Our additions to the format. Values of a wrong type are ignored.
    const tinygltf::Value& extras = animation.extras;
    clip->loop = extras.Has("loop") && extras.Get("loop").IsBool() && extras.Get("loop").Get<bool>();
    if (extras.Has("events") && extras.Get("events").IsArray()) {
        const int events = static_cast<int>(extras.Get("events").ArrayLen());
        for (int i = 0; i < events; ++i) {
            const tinygltf::Value& event = extras.Get("events").Get(i);
            if (!event.Has("at") || !event.Get("at").IsNumber() || !event.Has("name") ||
                !event.Get("name").IsString())
                continue;
            clip->events.push_back({static_cast<float>(event.Get("at").GetNumberAsDouble()),
                                    event.Get("name").Get<std::string>()});
        }
        // Events with equal times keep their order in the file.
        std::ranges::stable_sort(clip->events, {}, &AnimationClip::Event::time);
    }
    return clip;
}

}  // namespace

std::unique_ptr<AnimatorController> ReadClips(const ModelData& data, const std::vector<std::string>& names) {
    auto controller = std::make_unique<AnimatorController>();
    // This pass has to finish before the first clip is read, since a clip also needs curves for
    // properties that only later clips animate.
    std::set<Target> animated;
    for (const tinygltf::Animation& animation : data.model.animations) {
        for (const tinygltf::AnimationChannel& channel : animation.channels) {
            if (IsSupported(channel)) animated.emplace(channel.target_node, channel.target_path);
        }
    }
    for (const tinygltf::Animation& animation : data.model.animations) {
        controller->clips.push_back(ReadClip(data, animation, names, animated));
    }
    if (controller->Find("idle")) controller->defaultState = "idle";
    return controller;
}

}  // namespace Engine
