/*
 * Renders a large mesh offscreen and checks that leaving out hidden triangles saves work without
 * visibly changing the picture. For each of four views it takes a picture and a triangle count
 * after one step, then again after 40 more, and compares them. At the end the mesh is moved out of
 * view, and no triangles may remain.
 */
#include "Engine/Render/StaticMesh.h"

#include <gtest/gtest.h>

#include "Engine/Core/Application.h"
#include "Engine/Render/Camera.h"
#include "Engine/Render/Display.h"
#include "Engine/Render/Light.h"
#include "Engine/Render/MeshRenderer.h"
#include "Engine/Render/WorldPainter.h"

using namespace Engine;

namespace {

// A field of pyramids, each with its own corners.
void AddPyramids(Mesh& mesh) {
    // The 400 pyramids form a grid of 20 by 20, with x from -20 to 18 and z from 0 to 57. Each has
    // four sides and no base, which makes 1600 triangles.
    for (int i = 0; i < 400; ++i) {
        const Vector3 middle{static_cast<float>(i % 20 * 2 - 20), 0, static_cast<float>(i / 20 * 3)};
        const float tall = 1 + static_cast<float>(i % 3);
        const Vector3 foot[] = {{-0.8f, 0, -0.8f}, {0.8f, 0, -0.8f}, {0.8f, 0, 0.8f}, {-0.8f, 0, 0.8f}};
        for (int side = 0; side < 4; ++side) {
            const Vector3 corners[] = {foot[side], foot[(side + 1) % 4], {0, tall, 0}};
            // The order of the factors makes the normal point outwards and up. Swapping them would
            // turn it into the pyramid.
            const Vector3 normal = Cross(corners[2] - corners[0], corners[1] - corners[0]).Normalized();
            for (const Vector3 corner : corners) {
                // The index is the size before the corner is added, so this line must stay ahead
                // of the next one.
                mesh.triangles.push_back(static_cast<int>(mesh.vertices.size()));
                mesh.vertices.push_back(middle + corner);
                mesh.normals.push_back(normal);
            }
        }
    }
    // The other vertex arrays are brought to the same length as the positions, filled with default
    // values.
    mesh.textureCoordinates.resize(mesh.vertices.size());
    mesh.surfaces.resize(mesh.vertices.size());
}

}  // namespace

// After a while, only visible triangles are drawn. This must not change the picture.
TEST(StaticMeshes, HiddenTrianglesDontChangeThePicture) {
    Application app{{.time = Clock::Mode::Stepped}};
    Display display(app, Display::Kind::Offscreen, "", {375, 667});
    display.drawsAlways = true;
    Camera& camera = SceneObject::Create("camera").Add<Camera>();
    camera.role = CameraRole::Main;
    camera.background = {0, 0, 1, 1};
    SceneObject::Create("around").Add<Surroundings>().roll = 0.002f;
    Mesh mesh;
    AddPyramids(mesh);
    Texture orange{[] {
        Bitmap pixel(4, 1);
        pixel.Fill({1, 0.5f, 0, 1});
        return pixel;
    }()};
    Material material(Shader::Find("World/Figure"));
    material.SetMainTexture(&orange);
    auto& body = SceneObject::Create("field").Add<MeshRenderer>();
    body.SetMesh(&mesh);
    body.SetMaterial(&material);

    const auto triangles = [&] {
        std::uint32_t corners = 0;
        for (const auto& batch : WorldPainter::Instance().Paint(camera).batches) corners += batch.indexCount;
        return corners / 3;
    };
    const struct {
        Vector3 eye, turn;
        bool orthographic;
    } views[] = {{{0, 9, -12}, {30, 0, 0}, false},
                 {{3, 2, 20}, {5, 140, 0}, false},
                 {{0, 30, 30}, {80, 0, 0}, false},
                 {{-30, 12, 10}, {25, 70, 0}, true}};
    for (const auto& view : views) {
        SCOPED_TRACE(view.eye.x);
        camera.Owner().transform.SetPosition(view.eye);
        camera.Owner().transform.SetLocalEulerAngles(view.turn);
        camera.orthographic = view.orthographic;
        // Switching the renderer off and on makes each view begin afresh, so the step that follows
        // yields the reference picture and count.
        body.SetEnabled(false);
        body.SetEnabled(true);
        app.Step();
        const Bitmap whole = display.Picture();
        const std::uint32_t all = triangles();
        app.Step(40);
        const Bitmap seen = display.Picture();
        EXPECT_LT(triangles(), all * 3 / 4);
        EXPECT_GT(std::ranges::count(seen.pixels, 0), 1000) << "some triangles must be visible";
        std::size_t others = 0;
        for (std::size_t i = 0; i < seen.pixels.size(); i += 4)
            others += std::memcmp(&seen.pixels[i], &whole.pixels[i], 4) != 0;
        // A few pixels may differ. A picture of 375 × 667 has 250125 pixels, so fewer than 125 are
        // allowed.
        EXPECT_LT(others, seen.pixels.size() / 4 / 2000);
    }

    // A mesh that moves is drawn at its new position.
    body.Owner().transform.SetPosition({500, 0, 0});
    app.Step();
    EXPECT_EQ(triangles(), 0u);
}
