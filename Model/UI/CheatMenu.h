#pragma once

#include "Model/UI/UIComponent.h"

namespace Model {

// The logs of the last battles, in development builds only: there is none in others. Two seconds on the
// bottom left corner of the screen stop the game and show them, with what OverdrawMonitor found.
class CheatMenu : public Component, public Singleton<CheatMenu> {
public:
    static constexpr int maxPage = 20;

    void Update();
    // For the next battle. The last page takes all that come after it.
    void StartNewPage();
    void AddRoundLog(std::string_view str);
    void Clear();

private:
    friend class CheatMenuWindow;
    std::vector<std::string> battleLogList;
    int pageIndex = -1;  // the one that is shown
    float procTime = 0;  // how long the corner has been held
};

// What it shows them in.
class CheatMenuWindow : public Component {
public:
    void Awake();
    void Dispose() override;

private:
    void Turn(int pages);
    void Refresh();
};

}  // namespace Model
