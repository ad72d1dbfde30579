#pragma once

#include "Model/UI/UIComponent.h"

namespace Model {

// The logs of the last battles. Exists in development builds only. Holding the bottom left corner of the
// screen for two seconds pauses the game and shows them, with the results of OverdrawMonitor.
class CheatMenu : public Component, public Singleton<CheatMenu> {
public:
    static constexpr int maxPage = 20;

    void Update();
    // Call this before each battle. After `maxPage` pages, further battles are added to the last one.
    void StartNewPage();
    void AddRoundLog(std::string_view str);
    void Clear();

private:
    friend class CheatMenuWindow;
    std::vector<std::string> battleLogList;
    int pageIndex = -1;  // the one that is shown
    float procTime = 0;  // how long the corner has been held
};

// The window that shows the logs.
class CheatMenuWindow : public Component {
public:
    void Awake();
    void Dispose() override;

private:
    void TurnPages(int pages);
    void Refresh();
};

}  // namespace Model
