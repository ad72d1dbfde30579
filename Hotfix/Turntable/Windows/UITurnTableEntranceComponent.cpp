/*
 * Leads the player to one of two wheels and lists the winners of a wheel. The entrance sets its
 * texts and red dots once, in Awake, and closes itself after opening a wheel. The log window
 * requests new lines when shown; the update event carries no data, so Refresh reads the lines from
 * TurntableComponent by the stored type.
 */
#include "Hotfix/Turntable/Windows/UITurnTableEntranceComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Turntable/Events.h"
#include "Hotfix/Turntable/TurntableComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Widgets/RedDotComponent.h"

namespace Hotfix {

void UITurnTableEntranceComponent::Awake() {
    Say({{"TitleTxt", LanguageKey::TURNTABLE_ENTRANCE}});
    OnClick("CloseBtn", [this] { Close(); });
    Bind("ordinaryBtn", "ordinaryTxt", "turntable_ordinary_title", "ordinaryRedPoint",
         TurntableDefine::TURNTABLE_TYPE_NORMAL);
    Bind("extremeBtn", "extremeTxt", "turntable_extreme_title", "extremeRedPoint",
         TurntableDefine::TURNTABLE_TYPE_HIGH);
}

void UITurnTableEntranceComponent::Bind(const char* button, const char* label, const char* title,
                                        const char* dot, int type) {
    Require<Text>(label).SetText(LanguageHelper::Get(title));
    RedDotComponent::On(mUI()).SetRedDotActive(
        Require<SceneObject>(dot), TurntableHelper::IsCanDraw(type, TurntableDefine::DRAW_TYPE_ONE));
    OnClick(button, [this, type] {
        UIComponent::Instance().Show("UITurntableDraw", int{type});
        Close();
    });
}

void UITurntableLogComponent::Awake() {
    Say({{"title_text", LanguageKey::TURNTABLE_LOG_TITLE}});
    emptyTip->SetText(LanguageHelper::Get(LanguageKey::ITS_EMPTY));
    OnClick("closeBtn", [this] { Close(); });
    list->OnCellRender = [](UITurntableLogItemComponent& cell, const std::string& line) { cell.Show(line); };
}

// Only sends the request. The list is filled when the reply raises TURNTABLE_DRAW_UPDATELOG, so
// the type has to be stored before that.
void UITurntableLogComponent::OnShow(const WindowData& data) {
    turntableType = data.Get<int>(0);
    TurntableComponent::Instance().SendGetLogsRequest(turntableType).Forget();
}

void UITurntableLogComponent::OnHide2Show() {
    // The log may have arrived while another window covered this one.
    if (list->TotalCount() == 0) Refresh();
}

void UITurntableLogComponent::AddListener() {
    Listen(EventIdType::TURNTABLE_DRAW_UPDATELOG, [this] { Refresh(); });
}

void UITurntableLogComponent::Refresh() {
    const auto& lines = TurntableComponent::Instance().LogLines(turntableType);
    emptyTip->SetActive(lines.empty());
    // Besides leaving the list alone, this keeps the index below from becoming -1.
    if (lines.empty()) return;
    list->RefreshLoopList({lines.begin(), lines.end()});
    // The newest line is the last one, so the list opens at its end: 30 lines scroll to cell 29.
    list->SkipToCell(static_cast<int>(lines.size()) - 1);
}

}  // namespace Hotfix
