/*
 * Lists the cheat commands as rows with two editable fields and sends the chosen one to the
 * server. UIGMComponent fills its cells from allRows; a press on a cell's button runs SendData,
 * which reads the fields again. Some commands are handled locally or rewritten first, and some
 * counts expand into a whole list of gifts, sent one by one by Send. Otherwise a single request
 * goes out, and skipping a main level also updates the client's own progress.
 */
#include "Hotfix/GM/Windows/UIGMComponent.h"

#include <charconv>

#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Config/Rows/Items.h"
#include "Hotfix/GM/GMDefine.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Hotfix/Proto/session.pb.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {
namespace {

struct Row {
    const char *command, *label, *id, *count;
};
// The last two texts are the starting contents of the fields. Those of SKIP_LEVEL are hints in
// words, which NumberIn reads as 0 until numbers are typed over them. The 1024 of ADD_ITEMS and
// ADD_ROLES is a code for Everything, not an amount.
constexpr Row allRows[] = {
    {GMDefine::ADD_COIN, "金币", "1010001", "99999999"},
    {GMDefine::ADD_DIAMOND, "钻石", "1010002", "99999999"},
    {GMDefine::ADD_PLAYER_EXP, "玩家经验", "0", "99999999"},
    {GMDefine::ADD_ROLE_EXP, "角色经验", "1010004", "99999999"},
    {GMDefine::ADD_ITEMS, "道具", "", "1024"},
    {GMDefine::ADD_ROLES, "角色", "", "1024"},
    {GMDefine::ADD_LEVEL_TIMES, "重置关卡次数", "", ""},
    {GMDefine::ADD_VIP_EXP, "VIP经验", "0", "99999999"},
    {GMDefine::ADD_RECHARGE, "充值", "", "1"},
    {GMDefine::DELETE_PLAYERPREFS, "删除所有本地缓存数据", "", ""},
    {GMDefine::SKIP_LEVEL, "跳过关卡", "类型", "ID"},
};

// The whole text must be a number that fits an int: "-5" gives -5, but "12a", an empty field and
// "99999999999" give 0.
int NumberIn(const Engine::TextInput& field) {
    const std::string& text = field.GetText();
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? number : 0;
}

cheat_c2s Request(const std::string& command, int id, int count) {
    cheat_c2s request;
    request.set_cmd(command);
    gm_kv& pair = *request.add_kv();
    pair.set_tid(id);
    pair.set_count(count);
    return request;
}

struct Gift {
    int id, count;
};
template <class Table>
std::vector<Gift> EachOf(int count) {
    std::vector<Gift> gifts;
    for (const Table* row : ConfigComponent::GetAll<Table>()) gifts.push_back({row->Id, count});
    return gifts;
}

// Some counts stand for everything of a kind. Returns std::nullopt for all others.
std::optional<std::vector<Gift>> Everything(const std::string& command, int count) {
    std::vector<Gift> gifts;
    // With these codes the typed id is ignored. A count of 1023 or 1025 has no special meaning and
    // goes out as an ordinary request.
    if (command == GMDefine::ADD_ROLES && count == 1024) {
        for (const role_proto* hero : ConfigComponent::GetAll<role_proto>()) {
            if (hero->c_official_data == 1) gifts.push_back({hero->Id, 1});
        }
        return gifts;
    }
    if (command != GMDefine::ADD_ITEMS) return std::nullopt;
    constexpr int stack = 99;
    switch (count) {
        case 512:
            return EachOf<artifact_proto>(2);
        case 1024:
            for (const item_proto* item : ConfigComponent::GetAll<item_proto>()) {
                // Items with is_add 1 come as a stack of 99, the others singly.
                if (item->type == 2) gifts.push_back({item->Id, item->is_add == 1 ? stack : 1});
            }
            return gifts;
        case 2048:
            return EachOf<chips_compose>(stack);
        case 4096:
            return EachOf<equip_proto>(1);
        case 8192:
            return EachOf<summoner_proto>(1);
    }
    return std::nullopt;
}

// Not a member function, so that it continues when the panel closes.
Engine::Task<> Send(std::string command, std::vector<Gift> gifts) {
    // One request at a time, each after the former has succeeded; the first failure drops the
    // rest.
    for (const Gift& gift : gifts) {
        const cheat_c2s request = Request(command, gift.id, gift.count);
        if (!co_await SendRequest(request, Lock::Screen)) co_return;
    }
}

}  // namespace

void UIGMItemComponent::Awake() {
    OnClick("btn", [this] { SendData().Forget(); });
}

void UIGMItemComponent::Init(const std::string& type, const std::string& msg, const std::string& defaultId,
                             const std::string& defaultCount) {
    curType = type;
    btnText->SetText(msg);
    idText->SetText(defaultId);
    countText->SetText(defaultCount);
}

Engine::Task<> UIGMItemComponent::SendData() {
    if (curType == GMDefine::DELETE_PLAYERPREFS) {
        PlayerPrefsHelper::DeleteAll();
        co_return;
    }
    const int count = NumberIn(*countText), id = NumberIn(*idText);
    // These rows hold the id of an item, so they are sent as ADD_ITEMS. This comes before
    // Everything, which therefore sees the rewritten command.
    const bool isItem = curType == GMDefine::ADD_COIN || curType == GMDefine::ADD_DIAMOND ||
                        curType == GMDefine::ADD_ROLE_EXP;
    const bool isPoints = curType == GMDefine::ADD_PLAYER_EXP || curType == GMDefine::ADD_VIP_EXP;
    const std::string command = isItem ? GMDefine::ADD_ITEMS : curType;
    if (const auto gifts = Everything(command, count)) co_return Send(command, *gifts).Forget();

    // Player and VIP experience have no id of their own: the amount goes into both fields, and
    // what was typed as id is ignored.
    const cheat_c2s request = Request(command, isPoints ? count : id, count);
    const auto reply = co_await Ask<cheat_s2c>(request);
    // For SKIP_LEVEL, id is the type of level and count the level itself. The client's progress is
    // changed after the server has replied, and the level is recorded as passed before moving on
    // to the new one.
    if (!reply || command != GMDefine::SKIP_LEVEL || id != LevelDefine::LEVEL_TYPE_MAIN) co_return;
    MainLevelComponent::Instance().AddPassLevel(count);
    MainLevelComponent::Instance().GotoNewLevel();
}

void UIGMComponent::Awake() {
    OnClick("closeBtn", [] {
        UIComponent::Instance().Hide("UIGM");
        UIComponent::Instance().Show("UILobby");
    });
    // Set before RefreshGroup, so that the cells it prepares get their texts. The index of a cell
    // is that of its row in allRows.
    rows->OnCellInit = [](UIGMItemComponent& cell, int index) {
        const Row& row = allRows[index];
        cell.Init(row.command, row.label, row.id, row.count);
    };
    rows->RefreshGroup(static_cast<int>(std::size(allRows)));
}

}  // namespace Hotfix
