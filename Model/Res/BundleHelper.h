#pragma once

#include "Engine/Async/Task.h"

namespace Model {

// The content update as the player sees it: the downloader's work with its questions, the loading window and
// what has to be loaded anew.
class BundleHelper {
public:
    // It always ends well: what fails is logged, and the client goes on with the content it has.
    static Engine::Task<> DownloadBundle();
    // What the content says about the needs of its bundles. `reload`: another one has come since.
    static void InitAssetBundleManifest(bool reload = false);
};

}  // namespace Model
