#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// What the account server tells everybody. Opened with the text.
class UINoticeComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override { noticeText->SetText(data.Get<std::string>(0)); }

private:
    Part<Text> noticeText = Require("noticeText");
};

}  // namespace Hotfix
