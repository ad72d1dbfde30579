/*
 * Runs one content update from start to end. DownloadBundle loads the present manifest, puts a
 * temporary BundleDownloaderComponent on the game's scene to find and fetch files, and then has
 * loaded bundles replaced if their files changed. Progress and texts reach the loading window
 * through UILoadingComponent::Tell. The downloader must stay on the scene until UpdateAsync has
 * ended, since that coroutine keeps a plain pointer to it.
 */
#include "Model/Res/BundleHelper.h"

#include "Engine/Assets/BundleManifest.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Model/Config/GlobalConfigComponent.h"
#include "Model/Config/LanguageConfigComponent.h"
#include "Model/Core/EventIdType.h"
#include "Model/Core/Game.h"
#include "Model/Core/TimerComponent.h"
#include "Model/Res/AssetBundleHelper.h"
#include "Model/Res/BundleDownloaderComponent.h"
#include "Model/Res/FileHelper.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/Sdk/DataCollectorComponent.h"
#include "Model/UI/UIConfirmComponent.h"
#include "Model/UI/UILoadingComponent.h"

namespace Model {
namespace {

// The loading window uses bundles from before the update. Other windows share some of them, and would show
// old content until the next start.
Engine::Task<> ReloadBundles(std::vector<std::string> changedFiles) {
    auto& resources = ResourcesComponent::Instance();
    // The manifest is left out because it can be replaced alone, while a change to another loaded
    // bundle leads to a full reload. Changed files are listed with their extension, which is
    // removed before the lookup.
    const auto isLoaded = [&](const std::string& file) {
        return file != AssetBundleHelper::MANIFEST &&
               resources.IsLoadedBundle(fs::path(file).replace_extension().native());
    };
    // If no bundle in use changed, the windows can stay open. Only the manifest is replaced, so
    // that later loads follow the new dependencies.
    if (std::ranges::none_of(changedFiles, isLoaded)) {
        BundleHelper::InitAssetBundleManifest(true);
        co_return;
    }
    // Pending loads would count as references to the new content.
    while (resources.IsLoading()) {
        co_await TimerComponent::Instance().WaitAsync(1);
    }
    // The windows go first, as they may use assets of the bundles that are destroyed next.
    // UnloadAll also drops the manifest's bundle, so it is loaded again before the event can lead
    // to new loads.
    UIComponent::Instance().RemoveAll();
    resources.UnloadAll();
    BundleHelper::InitAssetBundleManifest();
    Game::EventSystem().Run(EventIdType::LoadingBegin);
    UILoadingComponent::Tell(&UILoadingComponent::ShowBackground);
}

Engine::Task<> UpdateAsync(BundleDownloaderComponent* downloader) {
    downloader->onStep = [](std::string_view textKey) {
        UILoadingComponent::Tell([textKey](UILoadingComponent& window) { window.UpdateDesc(textKey); });
    };
    const bool downloads = co_await downloader->StartAsync();
    if (downloads) {
        UILoadingComponent::Tell(&UILoadingComponent::Start);
        const std::string& server = GlobalConfigComponent::Instance().GlobalProto().cdnUrl;
        if (Engine::Application::Current().device.Reachability(server) != Engine::Device::Network::Local) {
            co_await UIConfirmComponent::AskOrQuitAsync(
                LanguageConfigComponent::Instance().Get(LanguageKeyDefine::UPDATE_RES_NOTICE));
        }
        co_await downloader->DownloadAsync();
    }
    // Removed files count as changed, too, so a reload may be necessary even if nothing was
    // downloaded.
    if (!downloader->ChangedFiles().empty()) {
        co_await ReloadBundles(downloader->ChangedFiles());
    }
    if (downloads) UILoadingComponent::Tell(&UILoadingComponent::ShowVersion);
}

void ReportStep(std::string_view step) {
    Game::EventSystem().Run(EventIdType::DATA_COLLECT_LOGIN_STEP, step);
}

}  // namespace

Engine::Task<> BundleHelper::DownloadBundle() {
    try {
        // This has its own handler because the outer one would skip the update.
        try {
            InitAssetBundleManifest();
        } catch (...) {
            Engine::LogCaught("The content is damaged. The update may repair it");
        }
        Game::EventSystem().Run(EventIdType::LoadingBegin);
        ReportStep(DataCollectDefine::PARAM_STEP_HOT_UPDATE_START);
        // The exception is kept until the downloader is removed, so that the scene loses it after
        // a failure as well as after a success.
        std::exception_ptr failure;
        try {
            co_await UpdateAsync(&Game::Scene().AddComponent<BundleDownloaderComponent>());
        } catch (...) {
            failure = std::current_exception();
        }
        Game::Scene().RemoveComponent<BundleDownloaderComponent>();
        if (failure) std::rethrow_exception(failure);
        UILoadingComponent::Tell(&UILoadingComponent::DownLoadFin);
        ReportStep(DataCollectDefine::PARAM_STEP_HOT_UPDATE_END);
    } catch (...) {
        Engine::LogCaught("The content update failed. The client continues with its present content");
    }
}

void BundleHelper::InitAssetBundleManifest(bool reload) {
    auto& resources = ResourcesComponent::Instance();
    // Loading a bundle that is still loaded would only add a reference and keep the old content.
    // If its count is 1, unloading destroys it, and the file is read again below.
    if (reload && resources.IsLoadedBundle(AssetBundleHelper::MANIFEST))
        resources.UnloadOneBundle(AssetBundleHelper::MANIFEST);
    resources.LoadOneBundle(AssetBundleHelper::MANIFEST);
    ResourcesComponent::AssetBundleManifestObject =
        resources.GetAsset<Engine::BundleManifest>(AssetBundleHelper::MANIFEST, "AssetBundleManifest");
}

}  // namespace Model
