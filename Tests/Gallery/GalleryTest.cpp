#include <gtest/gtest.h>

#include "Engine/Async/Task.h"
#include "Engine/Core/Files.h"
#include "Engine/Core/Format.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Login/ServerListHelper.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/Res/ShaderManager.h"
#include "Hotfix/UI/UIAnimatorComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/Game.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/UI/UIComponent.h"
#include "Tests/Gallery/ContactSheet.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

namespace {

using Hotfix::WindowEntry;

// Opens windows one after another and takes a picture of each, when it was asked for.
class Gallery {
public:
    Gallery() {
        if (const char* value = std::getenv("GALLERY")) folder = value;
        client.emplace(Client::Options{
            .logic = AddSampleWindows,
            .picture = folder.empty() ? Engine::Display::Kind::None : Engine::Display::Kind::Offscreen});
        client->Until([] { return Hotfix::UIComponent::InstanceOrNone() && Engine::LiveRoutines() == 0; });
        // As a player has them who comes to any window.
        Hotfix::ShaderManager::InitShaders().Forget();
        Hotfix::BGMComponent::Instance().PlayMainMusic();
        Hotfix::ServerListHelper::RequestServerList().Forget();
        client->Until([] { return Engine::LiveRoutines() == 0; });
        Model::UIComponent::Instance().RemoveAll();
    }
    ~Gallery() {
        if (!folder.empty()) sheet.Save(client->app, client->display, folder / "all.png");
    }

    // The frames take it through its opening animation and its staged load.
    void Visit(const std::string& name, const std::function<bool()>& open, const std::function<void()>& close,
               int frames = 25) {
        SCOPED_TRACE(name);
        EXPECT_TRUE(open());
        client->Step(frames);
        if (!folder.empty()) {
            const auto file = folder / (name + ".png");
            client->display.SavePicture(file);
            sheet.Add(name, Engine::ReadFile(file));
        }
        close();
        client->Step(2);
    }

    std::optional<Client> client;

private:
    std::filesystem::path folder;
    ContactSheet sheet;
};

}  // namespace

TEST(Gallery, EveryWindowOpensAndCloses) {
    Gallery gallery;
    auto& host = Model::UIComponent::Instance();
    for (const auto& factory : Model::Game::Registry().All<Model::UIFactory>()) {
        gallery.Visit(
            factory.type, [&] { return host.Create(factory.type).RootObject().IsActive(); },
            [&] { host.Remove(factory.type); });
    }

    auto& manager = Hotfix::UIComponent::Instance();
    std::set<std::string> seen{"UIBlackBg", "UILoadingTransfer"};  // the manager's own
    std::string onTop;
    for (const WindowEntry& entry : Hotfix::Game::Registry().All<WindowEntry>()) {
        if (!seen.insert(entry.name).second) continue;
        // Once before, as some bundles stay for good.
        ShowSample(entry.name);
        gallery.client->Step(3);
        manager.HideAll();
        gallery.client->Step();
        const std::string bundles = Model::ResourcesComponent::Instance().DebugString();
        const auto open = [&] {
            if (entry.style.covers == Hotfix::Covers::Nothing && !entry.IsCompanion())
                manager.Show("UILobby");
            ShowSample(entry.name);
            Hotfix::UI* ui = manager.Get(entry.name);
            if (!ui) return false;
            if (ui->OwnerCanvas->Name() == "TopCanvas") onTop += entry.name + " ";
            if (entry.style.opens == Hotfix::Opens::WithAnimator) {
                EXPECT_TRUE(ui->AnimatorComponent().IsHasState("UIHide")) << "it would never close";
            }
            return ui->IsActive();
        };
        gallery.Visit(entry.name, open, [&] { manager.HideAll(); });
        EXPECT_EQ(Model::ResourcesComponent::Instance().DebugString(), bundles) << entry.name;
    }

    // What opens beside others stands on one canvas with them, where windows cover each other.
    EXPECT_EQ(
        onTop,
        "UIBlackPanel UILoading UISystemTips UIConfirm UIMessageBox UILogin UIAccount UIServer UINotice ");

    const auto widgets = [&] {
        ShowWidgets();
        return true;
    };
    gallery.Visit(
        "Widgets", widgets, [&] { manager.HideAll(); }, 15);

    // In the middle of the tear.
    const auto tear = [&] {
        manager.Show("UILobby");
        manager.ShowLoadingTransfer("BattleStart", nullptr);
        manager.Hide("UILobby");
        manager.Show("UILevelChoose");
        return true;
    };
    gallery.Visit(
        "UILoadingTransfer", tear, [&] { manager.HideAll(); }, 18);
}

TEST(Stall, ATouchOfThePriceTellsAboutItAndBuysNothing) {
    using Hotfix::UIComponent;
    Client client({.logic = AddSampleWindows});
    client.Until([] { return UIComponent::InstanceOrNone() && Engine::LiveRoutines() == 0; });
    Model::UIComponent::Instance().RemoveAll();
    const Hotfix::UI& stall = *UIComponent::Instance().Show("UISampleList");
    client.Step();
    const auto touch = [&](const char* button) {
        for (const auto* each : stall.RootObject->GetAll<Engine::Button>(Engine::Including::ActiveOnly)) {
            if (each->Owner().Name() == button) return client.finger.Click(each->Owner());
        }
        ADD_FAILURE() << button;
    };
    const auto isOpen = [](const char* window) { return UIComponent::Instance().Get(window) != nullptr; };
    touch("item_button");
    EXPECT_TRUE(isOpen("UIItemInfo"));
    EXPECT_FALSE(isOpen("UIConfirmWithIcon"));
    UIComponent::Instance().Hide("UIItemInfo");
    touch("buyBtn");
    touch("buyBtn");
    EXPECT_TRUE(isOpen("UIConfirmWithIcon")) << "the second tap went beside the question";
}
