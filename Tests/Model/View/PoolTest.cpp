/*
 * Checks how pools grow, take objects back and disappear, first with a template made in the test
 * and then with one from a bundle. Pools are found by name, and their objects stay children of a
 * holder under PoolManager even while in use, so the number of children shows how many were ever
 * created.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Application.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/View/PoolManager.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Model;
using Engine::SceneObject;

TEST(Pools, GrowWhenOneObjectIsLeftAndKeepItAsTemplate) {
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    auto& pools = PoolManager::Instance();
    auto model = SceneObject::CreateTemplate("spark");
    ASSERT_TRUE(pools.InitPool(model.get(), 3, PoolInflationType::INCREMENT));
    const SceneObject& holder = *app.scene.Find("PoolManager/sparkPool");
    // Three objects were requested, and one more is kept as the template for later ones.
    EXPECT_EQ(holder.ChildCount(), 4);

    std::vector<PoolObject*> taken;
    for (int i = 0; i < 4; ++i) taken.push_back(pools.GetObjectFromPool("spark"));
    EXPECT_EQ(holder.ChildCount(), 5) << "the fourth was created on demand";
    EXPECT_TRUE(taken[0]->Owner().IsActive());
    EXPECT_EQ(std::set(taken.begin(), taken.end()).size(), 4u);

    pools.ReturnTransformToPool(&taken[3]->Owner());
    EXPECT_FALSE(taken[3]->Owner().IsActive());
    // The object returned last is handed out first.
    EXPECT_EQ(pools.GetObjectFromPool("spark", false), taken[3]);

    // A pool is named after its model at the time of InitPool(), so this makes a second one.
    model->SetName("flash");
    pools.InitPool(model.get(), 1, PoolInflationType::DOUBLE);
    for (int i = 0; i < 4; ++i) pools.GetObjectFromPool("flash");
    // The second and the fourth request find only one object left, and each doubles the total: 2,
    // 4, 8.
    EXPECT_EQ(app.scene.Find("PoolManager/flashPool")->ChildCount(), 2 + (1 + 1) + (1 + 3));

    // The name stored in an object decides which pool takes it back.
    taken[0]->poolName = "flash";
    Pool other("smoke", *model, *app.scene.Find("PoolManager"), 1, PoolInflationType::INCREMENT);
    {
        ExpectedLog expected{"Trying to add object to incorrect pool flash smoke"};
        other.ReturnObjectToPool(*taken[0]);
    }
    pools.ClearPool("spark");
    EXPECT_EQ(pools.GetObjectFromPool("spark"), nullptr);
    ExpectedLog expected{"can not find the pool"};
    pools.ClearPool("spark");
}

TEST(Pools, KeepTheBundleOfTheirObjectsLoaded) {
    Client client;
    client.Start();
    auto& resources = ResourcesComponent::Instance();
    auto& pools = PoolManager::Instance();
    EXPECT_NE(pools.GetObjectFromPool("mail", "UIMailItem", true, 2), nullptr);
    EXPECT_TRUE(resources.IsLoadedBundle("UIMailItem"));
    pools.ClearPool("mail");
    EXPECT_FALSE(resources.IsLoadedBundle("UIMailItem"));
    ExpectedLog missing{"nothing.bundle can't be loaded"}, expected{"has no template nothing"};
    // Both messages are expected from this one call: the bundle fails to load, and the pool is
    // then left without a template.
    EXPECT_EQ(pools.GetObjectFromPool("nobody", "nothing", true, 2), nullptr);
}
