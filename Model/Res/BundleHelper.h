#pragma once

#include "Engine/Async/Task.h"

namespace Model {

// Runs the content update: asks the player where necessary, updates the loading window, and reloads changed
// bundles.
class BundleHelper {
public:
    // Never throws: failures are logged, and the client continues with its present content.
    static Engine::Task<> DownloadBundle();
    // Loads the manifest, which has the dependencies of all bundles. `reload` replaces the loaded one.
    static void InitAssetBundleManifest(bool reload = false);
};

}  // namespace Model
