/*
 * Builds a small binary glTF model in memory, packs it into bundles and checks what becomes of it:
 * skinning, clips and their events, controller transitions, materials, effects, figures inside
 * windows, and damaged input. The fixture loads the model, instantiates it and keeps its Animator,
 * and each test then poses it directly with Play and Evaluate or lets time pass with Step. The
 * clock is stepped, so times follow from the number of frames. Expected positions and counts are
 * derived from the few numbers in the model, so a change to its bytes or its JSON affects many
 * tests at once.
 */
#include <gtest/gtest.h>

#include "Engine/Animation/Animator.h"
#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/BundleFile.h"
#include "Engine/Core/Application.h"
#include "Engine/Effects/Shapes.h"
#include "Engine/Effects/UIParticle.h"
#include "Engine/Figures/Skeleton.h"
#include "Engine/Figures/SkeletonGraphic.h"
#include "Engine/Render/Camera.h"
#include "Engine/Render/MeshRenderer.h"
#include "Engine/Render/WorldPainter.h"
#include "Engine/Ui/Canvas.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Engine;

namespace {

// One triangle and two bones, the upper one a metre above the lower. The clip "bow" rotates the upper one by
// 90 degrees about x within 0.33 seconds.
std::string TinyModel(const std::function<void(std::string& json, std::string& bytes)>& damage = {}) {
    std::string bytes;
    // Appends the raw bytes of each value, so the type of every argument decides the layout: a
    // float takes four bytes, a char one and a uint16_t two. The offsets noted beside the calls
    // must agree with the byteOffset values in the JSON, and the total with the byteLength of 308.
    const auto put = [&](const auto&... values) {
        (bytes.append(reinterpret_cast<const char*>(&values), sizeof values), ...);
    };
    put(1.f, 0.f, 0.f, 0.f, 2.f, 0.f, -1.f, 1.f, 0.f);  // 0: positions
    put(0.f, 0.f, 1.f, 0.f, 0.f, 1.f, 0.f, 0.f, 1.f);   //  36: normals
    // Four joints for each vertex, as one byte each. Together with the weights, the first vertex
    // follows joint 0, the second joint 1, and the third both of them by half.
    for (const char joint : std::to_array<char>({0, 1, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0})) put(joint);  //  72
    put(1.f, 0.f, 0.f, 0.f, 1.f, 0.f, 0.f, 0.f, 0.5f, 0.5f, 0.f, 0.f);  // 84: weights
    // The matrices are stored column by column, so the translation is in the last four numbers.
    // The upper bone rests at a height of 1, and its inverse therefore moves by -1.
    for (const float up : {0.f, -1.f}) {                                // 132: inverse bind matrices
        put(1.f, 0.f, 0.f, 0.f, 0.f, 1.f, 0.f, 0.f, 0.f, 0.f, 1.f, 0.f, 0.f, up, 0.f, 1.f);
    }
    // Only three indices are used. The fourth fills the six bytes up to eight, so that the floats
    // after them start at 268, a multiple of four.
    for (const std::uint16_t corner : std::to_array<std::uint16_t>({0, 1, 2, 0})) put(corner);  // 260
    put(0.f, 0.33f);                                                                            // 268: times
    // Two quaternions in the order x, y, z, w: no rotation at time 0, then sine and cosine of 45
    // degrees, which is a turn of 90 degrees about x.
    put(0.f, 0.f, 0.f, 1.f, std::sqrt(0.5f), 0.f, 0.f, std::sqrt(0.5f));  // 276: rotations

    std::string json = R"({"asset":{"version":"2.0"},"scene":0,"scenes":[{"nodes":[0,2]}],
"nodes":[{"name":"low","children":[1]},{"name":"high","translation":[0,1,0]},{"name":"Part2","mesh":0,"skin":0}],
"meshes":[{"primitives":[{"attributes":{"POSITION":0,"NORMAL":1,"JOINTS_0":2,"WEIGHTS_0":3},"indices":5}]}],
"skins":[{"joints":[0,1],"inverseBindMatrices":4}],
"animations":[{"name":"bow","extras":{"loop":false,"events":[{"at":0.2,"name":"deep"}]},
"channels":[{"sampler":0,"target":{"node":1,"path":"rotation"}}],"samplers":[{"input":6,"output":7}]}],
"buffers":[{"byteLength":308}],"bufferViews":[{"buffer":0,"byteLength":308}],
"accessors":[{"bufferView":0,"componentType":5126,"count":3,"type":"VEC3"},
{"bufferView":0,"byteOffset":36,"componentType":5126,"count":3,"type":"VEC3"},
{"bufferView":0,"byteOffset":72,"componentType":5121,"count":3,"type":"VEC4"},
{"bufferView":0,"byteOffset":84,"componentType":5126,"count":3,"type":"VEC4"},
{"bufferView":0,"byteOffset":132,"componentType":5126,"count":2,"type":"MAT4"},
{"bufferView":0,"byteOffset":260,"componentType":5123,"count":3,"type":"SCALAR"},
{"bufferView":0,"byteOffset":268,"componentType":5126,"count":2,"type":"SCALAR"},
{"bufferView":0,"byteOffset":276,"componentType":5126,"count":2,"type":"VEC4"}]})";
    // The damage is done before the chunk lengths are computed. The container around it therefore
    // stays consistent, and a reader gets as far as the damaged contents.
    if (damage) damage(json, bytes);
    // A chunk has to end at a multiple of four bytes, and JSON is padded with spaces. A text of 50
    // characters grows to (50 + 3) / 4 * 4 = 52.
    json.resize((json.size() + 3) / 4 * 4, ' ');
    std::string file = "glTF";
    const auto number = [&](std::size_t n) {
        const auto value = static_cast<std::uint32_t>(n);
        file.append(reinterpret_cast<const char*>(&value), 4);
    };
    // Version 2 and the length of the whole file: 12 bytes of header, then for each of the two
    // chunks 8 bytes for its length and type before its contents.
    number(2), number(12 + 8 + json.size() + 8 + bytes.size());
    number(json.size()), file += "JSON" + json;
    // The length of 4 is given because the chunk type ends in a zero byte, at which a plain
    // conversion from the literal would stop.
    number(bytes.size()), file += std::string("BIN\0", 4) + bytes;
    return file;
}

// Changes the first occurrence only. If there is none, the assertion marks the test as failed and
// leaves this function with the text unchanged, so a damage that no longer matches the model can't
// go unnoticed.
void Replace(std::string& text, std::string_view from, std::string_view to) {
    const auto at = text.find(from);
    ASSERT_NE(at, text.npos) << from;
    text.replace(at, from.size(), to);
}

constexpr const char* controllerXml = R"(<controller default="still" clips="tiny">
  <parameter name="state" type="int"/> <parameter name="MotionSpeed" value="1"/>
  <clip name="still" loop="true" length="1"/>
  <transition to="still" when="state" is="0"/> <transition to="bow" when="state" is="1" seconds="0.1" speed="MotionSpeed"/>
</controller>)";

// The application is declared first, so it exists before the bundle and the figure are made and is
// destroyed after the bundle. The figure and its animator are references to objects in the scene,
// which the fixture doesn't own.
struct Figures : testing::Test {
    Application app{{.time = Clock::Mode::Stepped}};
    std::unique_ptr<Bundle> bundle =
        Bundle::FromBytes("tiny", PackBundle({{"tiny.glb", TinyModel()}, {"normal.xml", controllerXml}}));
    SceneObject& figure = Instantiate(*bundle->Get<SceneObject>("tiny"));
    Animator& animator = *figure.Get<Animator>();
};

TEST_F(Figures, MeshesFollowTheirBones) {
    const auto* const body = figure.GetInDescendants<SkinnedMeshRenderer>();
    ASSERT_TRUE(body);
    animator.Play("bow");
    animator.Evaluate(0.33f);
    std::vector<WorldVertex> seen;
    body->AddVertices(*body->GetMesh(), seen);
    ASSERT_EQ(seen.size(), 3u);
    // What is left of the figure in the file must stay there, although the x axis is reversed.
    EXPECT_EQ(seen[0].position, Vector3(-1, 0, 0));  // the lower bone doesn't move
    // The vertex (0, 2, 0) is (0, 1, 0) away from the bone. The turn makes that (0, 0, 1), and
    // adding the bone's own place gives (0, 1, 1).
    EXPECT_EQ(seen[1].position, Vector3(0, 1, 1));   // a metre above the rotated bone, now in front of it
    EXPECT_EQ(seen[2].position, Vector3(1, 1, 0));   // at the bone's own height: doesn't move
    EXPECT_LT(seen[1].normal[1], -120);              // pointed forward, now points down

    // Objects that are attached to a bone move with it.
    SceneObject& sword = SceneObject::Create("sword", figure.Get<Skeleton>()->Find("high"));
    // The same offset from the bone as that of the second vertex, so both must end at the same
    // place.
    sword.transform.SetLocalPosition({0, 1, 0});
    EXPECT_EQ(sword.transform.Position(), Vector3(0, 1, 1));
}

TEST_F(Figures, PropertiesThatAClipLacksAreReset) {
    // Puts a second clip in front of "bow". It shares the times and rotations of "bow" but drives
    // node 0 instead of node 1.
    const auto half = Bundle::FromBytes(
        "half", PackBundle({{"half.glb", TinyModel([](std::string& json, auto&) {
                                 Replace(json, R"("animations":[)",
                                         R"("animations":[{"name":"nod","channels":[{"sampler":0,
"target":{"node":0,"path":"rotation"}}],"samplers":[{"input":6,"output":7}]},)");
                             })}}));
    SceneObject& other = Instantiate(*half->Get<SceneObject>("half"));
    auto& clips = *other.Get<Animator>();
    const Transform& high = other.Get<Skeleton>()->Find("high")->transform;
    clips.Play("bow");
    clips.Evaluate(0.33f);
    EXPECT_NE(high.LocalRotation(), Quaternion());
    clips.Play("nod");  // moves the lower bone only
    clips.Evaluate(0.33f);
    // The upper node has no rotation of its own in the model, so its rest pose is the identity.
    // Without a reset it would keep the last pose of "bow".
    EXPECT_EQ(high.LocalRotation(), Quaternion());
}

TEST_F(Figures, RaiseTheEventsOfTheirClips) {
    std::vector<std::string> heard;
    animator.onEvent.Add([&](const std::string& name) { heard.push_back(name); });
    animator.Play("bow");
    // The event is at 0.2 seconds. Five frames of 1/30 second reach 0.167, which is too early. The
    // next twenty go beyond the clip's end, and since it doesn't loop, the event is heard once.
    app.Step(5);
    EXPECT_TRUE(heard.empty());
    app.Step(20);
    EXPECT_EQ(heard, std::vector<std::string>{"deep"});
}

TEST_F(Figures, FollowParametersInTheNextStep) {
    animator.SetController(bundle->Get<AnimatorController>("normal"));
    EXPECT_TRUE(animator.HasParameter("state"));
    animator.SetFloat("MotionSpeed", 0.5f);
    animator.SetInt("state", 1);
    // Setting a parameter doesn't change the state by itself. The transition is chosen in the next
    // Step.
    EXPECT_EQ(animator.State().name, "still");
    app.Step();
    EXPECT_EQ(animator.State().name, "bow");
    EXPECT_TRUE(animator.State().inTransition);
    // One frame at half speed advances the clip by 0.5 / 30 seconds. Divided by its length of 0.33
    // seconds, that is about 0.05.
    EXPECT_NEAR(animator.State().normalizedTime, 0.5f / 30 / 0.33f, 1e-3f);
    // Five frames have passed after this, 0.167 seconds in all, and the transition takes 0.1.
    app.Step(4);
    EXPECT_FALSE(animator.State().inTransition);
    // Play overrides parameters that were set before.
    animator.SetInt("state", 0);
    animator.Play("bow");
    app.Step();
    EXPECT_EQ(animator.State().name, "bow");
}

TEST_F(Figures, PartsAreHiddenByTheirMaterial) {
    auto& camera = SceneObject::Create("camera").Add<Camera>();
    const auto triangles = [&] { return WorldPainter::Instance().Paint(camera).indices.size() / 3; };
    EXPECT_EQ(triangles(), 1u);
    // The property contains the name of the mesh node, "Part2". It is set on this figure's own
    // material, so the second instance below is still drawn.
    figure.GetInDescendants<SkinnedMeshRenderer>()->OwnMaterial().Set("_Part2Dead", 1.0f);
    EXPECT_EQ(triangles(), 0u);
    Instantiate(*bundle->Get<SceneObject>("tiny"));  // has its own material
    EXPECT_EQ(triangles(), 1u);
    figure.SetActive(false);
    EXPECT_EQ(triangles(), 1u);
}

TEST_F(Figures, EffectsTintThemAndDarkenEverythingElse) {
    auto& camera = SceneObject::Create("camera").Add<Camera>();
    camera.Owner().transform.SetPosition({0, 0, -10});
    // The renderers get a pointer to this material, so it must outlive every Paint in this test.
    Material material(Shader::Find("World/Figure"));
    const auto put = [&](SceneObject* parent) -> MeshRenderer& {
        auto& body = SceneObject::Create("body", parent).Add<MeshRenderer>();
        body.SetMesh(figure.GetInDescendants<SkinnedMeshRenderer>()->GetMesh());
        body.SetMaterial(&material);
        return body;
    };
    // The tree stands on its own in the scene, while the sword hangs on a bone and so belongs to
    // the figure that the effect tints.
    const MeshRenderer &tree = put(nullptr), &sword = put(figure.Get<Skeleton>()->Find("high"));
    SceneObject& effect = SceneObject::Create("effect", &figure);
    // The effect stays inactive while its shapes are added and given their tones, which also
    // allows a first look without it.
    effect.SetActive(false);
    effect.Add<ParticleSystem>();
    SceneObject::Create("tint", &effect).Add<TintShape>().tones = {{0, 1, 0, 1}};
    SceneObject::Create("dim", &effect).Add<DimShape>().tones = {{0, 0, 0, 1}};
    // With the effect off, neither tint nor veil may show. With it on, the tree gets the veil, and
    // the figure's own mesh and the sword get the tint. Three renderers with two batches each make
    // six.
    const auto look = [&] {
        int bodies = 0;
        for (const auto& batch : WorldPainter::Instance().Paint(camera).batches) {
            const bool isOn = effect.IsActive(), isTree = batch.renderer == &tree;
            EXPECT_EQ(batch.veil.a, isOn && isTree ? 1 : 0);
            EXPECT_EQ(batch.tint.a, isOn && !isTree ? 1 : 0) << (batch.renderer == &sword);
            ++bodies;
        }
        EXPECT_EQ(bodies, 3 * 2) << "each with its outline";
    };
    look();
    effect.SetActive(true);
    look();
}

// A star with a radius of half a metre, scaled by 100.
TEST(Particles, AreDrawnOnCanvasesInsteadOfInTheWorld) {
    Application app{{.time = Clock::Mode::Stepped}};
    SceneObject& canvas = SceneObject::Create("canvas", nullptr, true);
    canvas.Add<Canvas>();
    SceneObject& effect = SceneObject::Create("effect", &canvas, true);
    effect.transform.SetLocalScale({100, 100, 100});
    effect.SetActive(false);
    effect.Add<ParticleSystem>();
    auto& star = SceneObject::Create("star", &effect).Add<StarShape>();
    star.tones = {{1, 0, 0, 0.5f}};
    effect.SetActive(true);
    auto& eye = SceneObject::Create("camera").Add<Camera>();
    eye.Owner().transform.SetPosition({0, 0, -10});
    EXPECT_EQ(WorldPainter::Instance().Paint(eye).batches.size(), 1u);

    // From here on the canvas draws the particles. The world, which had one batch before, must
    // have none, or the star would appear twice.
    auto& drawn = effect.Add<UIParticle>();
    app.Step();
    EXPECT_TRUE(WorldPainter::Instance().Paint(eye).batches.empty());
    float reach = 0;
    for (const UiVertex& vertex : drawn.Mesh().vertices) {
        // The farthest vertex from the origin gives the radius. It must be near 0.5 and not 50,
        // because the scale of 100 belongs to the transform and not to the mesh.
        reach = std::max(reach, Vector2(vertex.position).Length());
        EXPECT_NEAR(vertex.color.r, 1, 0.01f);
        EXPECT_NEAR(vertex.color.a, 0.5f, 0.01f);
    }
    EXPECT_NEAR(reach, 0.5f, 0.1f) << "in the object's local units";
}

TEST_F(Figures, AreRenderedInWindows) {
    // The data names its figure "tiny", which comes from the fixture's bundle and not from this
    // one.
    const auto data = Bundle::FromBytes(
        "data", PackBundle({{"tiny_SkeletonData.xml", R"(<skeleton figure="tiny" height="4"/>)"}}));
    SceneObject& canvas = SceneObject::Create("canvas", nullptr, true);
    canvas.Add<Canvas>();
    SceneObject& place = SceneObject::Create("place", &canvas, true);
    auto& graphic = place.Add<SkeletonGraphic>();
    EXPECT_FALSE(graphic.HasFigure());
    graphic.SetData(data->Get<SkeletonData>("tiny_SkeletonData"));
    graphic.Initialize();
    ASSERT_TRUE(graphic.HasFigure());
    EXPECT_FALSE(graphic.FindAnimation("dance"));
    EXPECT_NEAR(graphic.FindAnimation("bow").value(), 0.33f, 1e-5f);

    // The figure stands on the lower edge, with a margin for its feet. The follower is at the bone.
    SceneObject& spark = SceneObject::Create("spark", &place, true);
    auto& follower = spark.Add<BoneFollower>();
    follower.graphic = &graphic;
    follower.bone = "high";
    app.Step();
    EXPECT_NEAR(spark.transform.AnchoredPosition().x, 0, 1e-2f);
    // The figure is 4 high in a place of 100 units, so the bone at height 1 is 25 units up. With
    // the margin of 6 and the lower edge at -50, that gives -19.
    EXPECT_NEAR(spark.transform.AnchoredPosition().y, -50 + 100 * (1 / 4.0f + 0.06f), 1e-2f);

    // The figure is a root object of the scene and not a child of the place. Hiding and destroying
    // the place must therefore be passed on to it explicitly.
    const auto stands = [&] { return app.scene.Find("/figure of place") != nullptr; };
    place.SetActive(false);
    EXPECT_FALSE(app.scene.Find("/figure of place")->IsActive());
    place.Destroy();
    app.Step();
    EXPECT_FALSE(stands());

    // It has the same name as the destroyed place, so the same path finds its figure. It is
    // inactive from the start, and its cleanup must not depend on ever having been shown.
    SceneObject& hidden = SceneObject::Create("place", &canvas, true);
    hidden.SetActive(false);
    auto& unseen = hidden.Add<SkeletonGraphic>();
    unseen.SetData(data->Get<SkeletonData>("tiny_SkeletonData"));
    unseen.Initialize();
    EXPECT_TRUE(stands());
    hidden.Destroy();
    app.Step();
    EXPECT_FALSE(stands()) << "although it was never visible";
}

TEST_F(Figures, DamagedFilesAreLoggedAndRefused) {
    using Damage = std::function<void(std::string&, std::string&)>;
    const auto json = [](const char* from, const char* to) -> Damage {
        return [=](std::string& text, std::string&) { Replace(text, from, to); };
    };
    // The byte positions follow the layout in TinyModel: 72 is the first joint, 262 the second
    // index, 268 and 272 the two times, and 4 the height of the first vertex. Index 9 and joint 7
    // are out of range for three vertices and two bones. The offset 4294967290 lies just below
    // 2^32, where a sum in 32 bits would wrap around to a small number.
    const std::pair<const char*, Damage> damages[] = {
        {"cut off", [](std::string&, std::string& bytes) { bytes.resize(100); }},
        {"no text", [](std::string& text, std::string&) { text.resize(50); }},
        {"nested without end",
         [](std::string& text, std::string&) { text = "{\"extras\":" + std::string(100'000, '['); }},
        {"more vertices than bytes",
         json("\"count\":3,\"type\":\"VEC3\"", "\"count\":4000000000,\"type\":\"VEC3\"")},
        {"bytes from beyond the end", json("\"byteOffset\":276", "\"byteOffset\":4294967290")},
        {"a corner that isn't there", [](std::string&, std::string& bytes) { bytes[262] = 9; }},
        {"a bone that isn't there", [](std::string&, std::string& bytes) { bytes[72] = 7; }},
        {"a place that is no number",
         [](std::string&, std::string& bytes) { std::fill_n(bytes.begin() + 4, 4, '\xff'); }},
        {"a node below itself", json("\"children\":[1]", "\"children\":[0]")},
        {"a mesh that isn't there", json("\"mesh\":0", "\"mesh\":5")},
        {"keys out of order",
         [](std::string&, std::string& bytes) {
             std::swap_ranges(bytes.begin() + 268, bytes.begin() + 272, bytes.begin() + 272);
         }},
        {"a clip without end",
         [](std::string&, std::string& bytes) { std::memcpy(&bytes[272], "\xff\xff\x7f\x7f", 4); }},
        {"a buffer on this machine", json("\"buffers\":[{", "\"buffers\":[{\"uri\":\"/etc/passwd\",")}};
    for (const auto& [what, damage] : damages) {
        SCOPED_TRACE(what);
        ExpectedLog expected{"bad/bad is damaged"};
        const auto bad = Bundle::FromBytes("bad", PackBundle({{"bad.glb", TinyModel(damage)}}));
        // The bundle itself still loads. Only the request for the damaged model returns null,
        // after logging the message.
        EXPECT_FALSE(bad->Get<SceneObject>("bad"));
    }
}

}  // namespace
