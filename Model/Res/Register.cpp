/*
 * Adds the systems of the downloader and of the bundle store to the given registry.
 */
#include "Model/Core/Register.h"
#include "Model/Res/BundleDownloaderComponent.h"
#include "Model/Res/ResourcesComponent.h"

namespace Model {

void RegisterRes(Registry& registry) {
    registry.Add<ResourcesComponentUpdateSystem>();
    registry.Add<UiBundleDownloaderComponentAwakeSystem>();
}

}  // namespace Model
