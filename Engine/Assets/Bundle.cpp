/*
 * Loads bundles, at once or in the background, and hands out their assets. Reading and unpacking
 * touch no shared state, so LoadAsync can run them on another thread; the BundleContent is then
 * built by the thread that calls IsDone, because its constructor enters it in the list of loaded
 * bundles. Both kinds of request advance only when IsDone is called, and do so at most once per
 * frame. An AssetRequest doesn't keep its bundle alive.
 */
#include "Engine/Assets/Bundle.h"

#include <future>

#include "Engine/Assets/BundleContent.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/BackgroundWork.h"
#include "Engine/Core/Files.h"
#include "Engine/Core/Log.h"

namespace Engine {
namespace {

constexpr float SecondsPerFrame = 0.01f;  // per frame, for asynchronous requests

// Can be called on any thread.
std::vector<AssetFile> ReadAssetFiles(const std::string& zip) {
    std::vector<AssetFile> files;
    for (BundleFile& file : UnpackBundle(zip)) {
        // Names that end in a slash are folder entries of the archive, which hold no data.
        if (!file.name.ends_with('/')) files.emplace_back(std::move(file));
    }
    return files;
}

// Calls the reader inside the try block, so that errors from reading, unpacking or a finished
// future all end up as one log entry and null. The bundle is named after the file's stem:
// "Data/UIMail.bundle" becomes "UIMail".
std::shared_ptr<BundleContent> MakeContent(const std::filesystem::path& file,
                                           const std::function<std::vector<AssetFile>()>& read) {
    try {
        return std::make_shared<BundleContent>(file.stem().string(), read());
    } catch (const std::exception& e) {
        WriteLog(LogLevel::Error, "The bundle " + file.string() + " can't be loaded: " + e.what());
        return nullptr;
    }
}

}  // namespace

Bundle::~Bundle() = default;

std::unique_ptr<Bundle> Bundle::Load(const std::filesystem::path& file) {
    auto content = MakeContent(file, [&] { return ReadAssetFiles(ReadFile(file)); });
    // The constructor is private, so std::make_unique can't call it.
    return content ? std::unique_ptr<Bundle>(new Bundle(std::move(content))) : nullptr;
}

std::unique_ptr<Bundle> Bundle::FromBytes(const std::string& name, const std::string& bytes) {
    auto content = MakeContent(name, [&] { return ReadAssetFiles(bytes); });
    return content ? std::unique_ptr<Bundle>(new Bundle(std::move(content))) : nullptr;
}

bool Bundle::HoldsScenes() const { return content->HoldsScenes(); }
Object* Bundle::Get(std::string_view name, bool (*fits)(const Object&)) { return content->Get(name, fits); }
Object* Bundle::Find(std::string_view name, bool (*fits)(const Object&)) {
    return BundleContent::FindLoaded(name, fits);
}

std::vector<Object*> Bundle::GetAll() {
    // No time limit, so one call reaches the end. Damaged assets are missing from the result.
    content->MakeAll(INFINITY);
    return content->All();
}

struct BundleRequest::State final : BackgroundWork {
    std::filesystem::path file;
    // Starts as the current frame, so IsDone returns false for the rest of it even if the file is
    // read quickly.
    std::int64_t checkedIn = Application::Current().clock.Frame();
    std::future<std::vector<AssetFile>> files;
    std::unique_ptr<Bundle> bundle;

    // Only waits. The result stays in the future until IsDone collects it; after that the future
    // is invalid and there is nothing to wait for.
    bool CatchUp(Moment deadline) override {
        return !files.valid() || files.wait_until(deadline) == std::future_status::ready;
    }
};

std::unique_ptr<BundleRequest> Bundle::LoadAsync(const std::filesystem::path& file) {
    auto state = std::make_unique<BundleRequest::State>();
    state->file = file;
    // The path is copied, because the thread can outlive this call.
    state->files = std::async(std::launch::async, [file] { return ReadAssetFiles(ReadFile(file)); });
    return std::unique_ptr<BundleRequest>(new BundleRequest(std::move(state)));
}

BundleRequest::BundleRequest(std::unique_ptr<State> state) : state(std::move(state)) {}
// Destroying the future of std::async blocks until its thread has finished, so dropping a request
// early can take as long as reading the file.
BundleRequest::~BundleRequest() = default;

void BundleRequest::WaitUntil(std::chrono::steady_clock::time_point deadline) {
    state->CatchUp(deadline);
    state->checkedIn = -1;  // check again
}

bool BundleRequest::IsDone() {
    // Check once per frame, so that the result is the same throughout the frame.
    if (const auto frame = Application::Current().clock.Frame(); frame != state->checkedIn) {
        state->checkedIn = frame;
        if (state->files.valid() &&
            state->files.wait_for(std::chrono::seconds(0)) == std::future_status::ready) {
            // Calling get() rethrows an error of the other thread here, where MakeContent logs it.
            // It also makes the future invalid, even after an error, which is what marks the
            // request as done.
            auto content = MakeContent(state->file, [&] { return state->files.get(); });
            if (content) state->bundle.reset(new Bundle(std::move(content)));
        }
    }
    return !state->files.valid();
}

std::unique_ptr<Bundle> BundleRequest::Take() { return std::move(state->bundle); }

std::unique_ptr<AssetRequest> Bundle::GetAsync(std::string name) {
    return std::unique_ptr<AssetRequest>(new AssetRequest(content, std::move(name)));
}
std::unique_ptr<AssetRequest> Bundle::GetAllAsync() {
    return std::unique_ptr<AssetRequest>(new AssetRequest(content, std::nullopt));
}

// The request covers the whole bundle of the scene, not just the scene.
std::unique_ptr<AssetRequest> Bundle::PrepareScene(std::string_view name) {
    const auto content = BundleContent::FindByScene(name);
    return content ? std::unique_ptr<AssetRequest>(new AssetRequest(content, std::nullopt)) : nullptr;
}

AssetRequest::AssetRequest(std::weak_ptr<BundleContent> bundle, std::optional<std::string> name)
    : bundle(std::move(bundle)), name(std::move(name)) {}

// A finished request reports 1 whatever the fraction is, and so does one whose bundle is gone.
float AssetRequest::Progress() const {
    const auto content = bundle.lock();
    return done || !content ? 1 : content->CreatedFraction();
}

bool AssetRequest::IsDone() {
    const auto& application = Application::Current();
    if (done || application.clock.Frame() == checkedIn) return done;
    checkedIn = application.clock.Frame();
    const auto content = bundle.lock();
    // The bundle was destroyed before the work ended. Results are stored only at the end, so there
    // are none.
    if (!content) return done = true;
    if (name) {
        results.emplace_back(content->Get(*name, IsA<Object>));
        return done = true;
    }
    // With a stepped clock everything is created in one call, so that the frame in which the
    // request finishes doesn't depend on the speed of the machine.
    const bool steps = application.options.time == Clock::Mode::Stepped;
    done = content->MakeAll(steps ? INFINITY : SecondsPerFrame);
    if (done) {
        for (Object* asset : content->All()) results.emplace_back(asset);
    }
    return done;
}

}  // namespace Engine
