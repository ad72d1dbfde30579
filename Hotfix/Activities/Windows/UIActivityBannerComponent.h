#pragma once

#include "Engine/Ui/Image.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// The large picture above an activity. It fades in when it has been loaded.
class UIActivityBannerComponent : public AUIBaseComponent {
public:
    void Show(const std::string& texture);

private:
    Engine::Task<> Load(std::string texture);
    std::string shown;
};

}  // namespace Hotfix
