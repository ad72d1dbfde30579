/*
 * Loads each model, checks its child objects, bones and clips, and on request photographs the
 * clips. The test makes sure that a clip exists before it calls ShowClip, which relies on that.
 * Missing children and hands are only reported, while a missing skeleton, bone or clip ends the
 * test for the remaining models too.
 */
#include <gtest/gtest.h>

#include "Engine/Figures/Skeleton.h"
#include "Tests/Support/FigureStage.h"

using namespace Engine;

namespace {

// Returns an empty path if no folder is given, which callers take to mean that no pictures are
// wanted.
std::filesystem::path Folder() {
    const char* const folder = std::getenv("GALLERY");
    return folder ? folder : "";
}

// Takes a picture with twelve frames of a clip.
void ShowClip(FigureStage& stage, const std::string& model, const std::string& clip) {
    constexpr int columns = 4, rows = 3;
    const bool isBoss = model.starts_with("boss");
    // Bosses get 2.4 times the spacing and the same factor for the view, so the grid fills the
    // picture alike.
    const float size = isBoss ? 2.4f : 1;
    Camera& camera = stage.camera;
    camera.orthographic = true;
    camera.orthographicSize = 5.4f * size;
    Transform& eye = camera.Owner().transform;
    eye.SetPosition({0, 0, 30});
    eye.SetLocalEulerAngles({8, 180, 0});
    std::vector<SceneObject*> figures;
    for (int i = 0; i < columns * rows; ++i) {
        // The camera is turned by 180 degrees, so x has to fall from 2.25 to -2.25 for the frames
        // to run from left to right. The rows stand at heights of -0.54, -3.74 and -6.94, before
        // scaling.
        const Vector3 place{(static_cast<float>(columns - 1) / 2 - static_cast<float>(i % columns)) * 1.5f,
                            (0.3f - static_cast<float>(i / columns)) * 3.2f - 1.5f, 0};
        SceneObject& figure = stage.Put(model, place * size, isBoss ? 20 : -30);
        auto* const controller = figure.Get<Animator>()->Controller();
        // Frame i shows the moment i / 12 of the clip: with 1.2 seconds, frame 3 is at 0.3 and the
        // last at 1.1. The very end is never shown.
        FigureStage::Pose(figure, clip,
                          controller->Find(clip)->length * static_cast<float>(i) / (columns * rows));
        figures.push_back(&figure);
    }
    stage.app.Step();
    if (!Folder().empty()) stage.display.SavePicture(Folder() / (model + " " + clip + ".png"));
    for (SceneObject* figure : figures) figure->Destroy();
}

}  // namespace

// Checks that all models in the pack have the objects, bones and clips that the game uses.
TEST(Gallery, EveryModelHasItsBonesAndClips) {
    // If only certain windows are wanted, the checks still run but take no pictures.
    const bool takesPictures = !Folder().empty() && !std::getenv("GALLERY_WINDOWS");
    FigureStage stage(takesPictures ? Display::Kind::Offscreen : Display::Kind::None);
    for (const std::string model :
         {"hero_ysolde",     "hero_brann",        "hero_mirel",      "hero_garrick",      "hero_nyx",
          "hero_torvald",    "hero_selene",       "hero_kael",       "hero_quill",        "hero_heron",
          "hero_saffi",      "hero_aquila",       "monster_capling", "monster_emberling", "monster_duskwing",
          "monster_icetusk", "monster_slagshell", "boss_morgrath",   "boss_nerivane",     "boss_kharruk"}) {
        SCOPED_TRACE(model);
        SceneObject& figure = stage.Put(model, {}, 0);
        for (const char* child : {"shadow", "foot", "head_alone"}) EXPECT_TRUE(figure.Find(child)) << child;
        const auto* const skeleton = figure.Get<Skeleton>();
        ASSERT_TRUE(skeleton);
        // The hands below aren't added to this list: they must exist, but may lie under one of
        // these bones.
        std::vector<std::string> bones{"chest", "head"};
        for (const char* hand : {"weapon", "leftweapon", "rightweapon"})
            EXPECT_TRUE(skeleton->Find(hand)) << hand;
        if (model.starts_with("boss"))
            bones.insert(bones.end(), {"front_hand1", "front_hand2", "back_foot1", "back_foot2", "tail"});
        // Walks from each bone up to the root and expects none of the others on the way. If "head"
        // were below "chest", the walk from "head" would meet "chest" and fail.
        for (const std::string& bone : bones) {
            const SceneObject* found = skeleton->Find(bone);
            ASSERT_TRUE(found) << bone;
            // A search for several bones doesn't continue below one that it has found.
            for (const SceneObject* above = found->Parent(); above; above = above->Parent()) {
                EXPECT_EQ(std::ranges::find(bones, above->Name()) == bones.end(), true) << bone;
            }
        }
        for (const char* clip : {"idle", "run", "break_idle", "stun", "attack", "active_skill", "ulti_skill",
                                 "hit", "die", "victory", "rush", "back", "show"}) {
            ASSERT_TRUE(figure.Get<Animator>()->Controller()->Find(clip)) << clip;
            if (takesPictures) ShowClip(stage, model, clip);
        }
        figure.Destroy();
    }
}
