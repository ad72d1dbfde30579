#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// An announcement of the account server. Opened with the text.
class UINoticeComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override { noticeText->SetText(data.Get<std::string>(0)); }

private:
    Part<Text> noticeText = Require("noticeText");
};

}  // namespace Hotfix
