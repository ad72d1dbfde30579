/*
 * Fills a CreatureData from a server message, a hero's row or a monster's row, and applies later
 * server messages to it. Each Init method adds the sibling components, calls BaseInit so that the
 * attribute store exists, and holds an InitGuard while it writes the first values. `inited` stays
 * false until that guard ends. UpdateFromServer reads it to tell the first fill, where it derives
 * everything, from a later change, where it derives and announces just what differs.
 */
#include "Hotfix/Heroes/CreatureDataComponent.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Gear/RoleEquipDataComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Heroes/SkillDataComponent.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/UI/UIEventComponent.h"
#include "Hotfix/Units/BattleProtoHelper.h"

namespace Hotfix {

using namespace Arithmetic;

namespace {

// The key is empty if the tables don't know the unit.
std::string NameOf(const std::string& key) { return key.empty() ? key : LanguageHelper::Get(key); }

}  // namespace

// Disables change events while the record gets its first values.
class CreatureDataComponent::InitGuard {
public:
    explicit InitGuard(CreatureDataComponent& component) : component(component) {
        // BaseInit has to run before a guard is made: this call dereferences the attribute store
        // that BaseInit creates.
        if (!component.inited) component.data->SetNumericEventEnable(false);
    }
    ~InitGuard() {
        // Set at the end of the Init method's scope, so everything that the method calls still
        // sees a first fill.
        component.inited = true;
        component.data->SetNumericEventEnable(true);
    }

private:
    CreatureDataComponent& component;
};

void CreatureDataComponent::Awake() { data = GetParent<CreatureData>(); }

void CreatureDataComponent::InitByRoleInfo(const role_info& info) {
    // Both components must exist before UpdateFromServer, which dereferences them for gear and
    // skills.
    data->AddComponent<RoleEquipDataComponent>();
    auto& skills = data->AddComponent<SkillDataComponent>();
    data->BaseInit(info.tid());
    const InitGuard guard(*this);
    const role_proto& proto = ConfigComponent::GetOrEmpty<role_proto>(info.tid());
    data->InitAttrs(proto.delta_attr);
    // These copies are set before UpdateFromServer, because the sort weights computed there read
    // them.
    data->Ele = proto.ele;
    data->Quality = proto.quality;
    data->Update(AttrKeyDefine::ELE, proto.ele);
    data->Update(AttrKeyDefine::QUALITY, proto.quality);
    UpdateFromServer(info);
    // Follows the server's values, since they may have replaced MAX_HP.
    data->Update(AttrKeyDefine::HP, data->GetByKey(AttrKeyDefine::MAX_HP));
    data->UpdateStringValue(AttrKeyDefine::NAME, NameOf(proto.c_name));
    skills.RefreshSkills(*data);
}

void CreatureDataComponent::UpdateFromServer(const role_info& info) {
    data->Update(AttrKeyDefine::TID, info.tid());
    // On the first fill the derived values are computed even if the message lacks their keys.
    // `skill` starts false even then; InitByRoleInfo refreshes the skills itself at its end.
    bool level = !inited, star = !inited, grade = !inited, sort = !inited, skill = false;
    for (const props& each : info.props()) {
        const std::int64_t last = data->GetByKey(each.k());
        // Comes before the test for equal values and before the write. With 500 stored, a message
        // with 520 records 500 as the last value, and a repeated 520 then records 520, which
        // brings the gain back to 0.
        RecordLastValue(each.k(), each.v(), last);
        if (inited && each.v() == last) continue;
        switch (each.k()) {
            case AttrKeyDefine::LEVEL:
                data->Level = ToInt(each.v());
                level = sort = true;
                break;
            case AttrKeyDefine::STAR:
                data->Star = ToInt(each.v());
                star = sort = skill = true;
                break;
            case AttrKeyDefine::CLASS_ID:
                skill = true;
                break;
            case AttrKeyDefine::GRADE:
                grade = skill = true;
                break;
        }
        data->Update(each.k(), each.v());
    }
    const auto worn = [this] {
        return std::tuple(data->Gear()->Equips().Values(), data->GetStringValue(AttrKeyDefine::ARTIFACT),
                          data->GetStringValue(AttrKeyDefine::SUMMONER));
    };
    // The tuple holds its own copies of both texts, so the old state survives the three writes
    // below and can be compared at the end.
    const auto wornBefore = worn();
    data->Gear()->RefreshEquips(info.equips());
    data->UpdateStringValue(AttrKeyDefine::ARTIFACT, info.artifact_sid());
    data->UpdateStringValue(AttrKeyDefine::SUMMONER, info.summoner_sid());
    if (skill) {
        data->Skills()->RefreshSkills(*data);
        Game::EventSystem().Run(EventIdType::UPDATE_ROLE_SKILL, data->Sid);
    }
    if (sort) {
        const auto shifted = [](std::int64_t value, int bits) { return value * (std::int64_t{1} << bits); };
        // Each field gets its own bits, so one addition gives the whole order. Quality 4, star 5,
        // level 60, element 2 and tid 10010 give 4 * 2^32 + 5 * 2^28 + 60 * 2^18 + 2 * 2^15 + 1001
        // = 18537841641. The order holds while star is below 16, level below 1024, element below 8
        // and tid / 10 below 32768.
        const std::int64_t rest = shifted(data->Ele, 15) + data->tid / 10;
        data->SortWeight = Add(shifted(std::max(0, data->Quality), 32),
                               shifted(data->Star, 28) + shifted(data->Level, 18) + rest);
        // Here level has the bits from 28 up, quality 24 to 27 and star 18 to 23.
        data->SortTeamWeight =
            shifted(data->Level, 28) + shifted(data->Quality, 24) + shifted(data->Star, 18) + rest;
    }
    // Runs after the loop, so the record that it passes on already has the new grade and star.
    if (grade || star) data->Update(AttrKeyDefine::LV_LIMIT, RoleHelper::GetLvLimit(*data));

    if (!inited) return;
    if (grade) Game::EventSystem().Run(EventIdType::UPDATE_ROLE_GRADE, data->Sid);
    if (level) UIEventComponent::Instance().Invoke(EventIdType::UPDATE_ROLE_LEVEL);
    if (star) UIEventComponent::Instance().Invoke(EventIdType::UPDATE_ROLE_STAR);
    if (worn() != wornBefore) UIEventComponent::Instance().Invoke(EventIdType::ROLE_EQUIP_CHANGE);
}

void CreatureDataComponent::RecordLastValue(int key, std::int64_t value, std::int64_t lastValue) {
    if (key != AttrKeyDefine::FIGHT_POWER && std::ranges::count(RoleDefine::ROLE_BASE_ATTR_LIST, key) == 0)
        return;
    // Without an earlier value the new one is its own predecessor, so the gain is 0 rather than
    // the full amount.
    data->Update(AttrKeyDefine::LAST_VALUE_KEY_START + key, lastValue == 0 ? value : lastValue);
}

void CreatureDataComponent::InitByRoleTid(int tid) {
    data->AddComponent<RoleEquipDataComponent>();
    data->AddComponent<SkillDataComponent>();
    data->BaseInit(tid);
    const InitGuard guard(*this);
    const role_proto& proto = ConfigComponent::GetOrEmpty<role_proto>(tid);
    data->InitAttrs(proto.delta_attr);
    data->Update(AttrKeyDefine::CLASS_ID, proto.role_class);
    data->Update(AttrKeyDefine::HP, data->GetByKey(AttrKeyDefine::MAX_HP));
    data->Update(AttrKeyDefine::ELE, proto.ele);
    data->Update(AttrKeyDefine::QUALITY, proto.quality);
    data->UpdateStringValue(AttrKeyDefine::NAME, NameOf(proto.c_name));
}

void CreatureDataComponent::ReinitAttr(const RowList& deltaAttr, int level, int star) {
    data->Update(AttrKeyDefine::LEVEL, level);
    data->Update(AttrKeyDefine::STAR, star);
    data->Update(deltaAttr);
    // Filled again last, because `deltaAttr` may have changed MAX_HP.
    data->Update(AttrKeyDefine::HP, data->GetByKey(AttrKeyDefine::MAX_HP));
}

void CreatureDataComponent::InitByMonsterTid(int tid) {
    auto& skills = data->AddComponent<SkillDataComponent>();
    data->BaseInit(tid);
    const InitGuard guard(*this);
    static const monster_res_template unknown{};
    const auto* found = BattleProtoHelper::GetMonsterResTemplate(tid);
    const monster_res_template& monster = found ? *found : unknown;
    data->UpdateStringValue(AttrKeyDefine::NAME, NameOf(monster.c_name));
    data->InitAttrs({});
    data->Update(AttrKeyDefine::CT, 0);
    data->Update(BattleProtoHelper::GetMonsterAttrs(tid));
    // Read after the monster's own attributes are written, since the parts below are shares of
    // this final value.
    const std::int64_t hp = data->GetByKey(AttrKeyDefine::MAX_HP);
    data->Update(AttrKeyDefine::HP, hp);
    data->Update(AttrKeyDefine::INIT_BREAK, monster.break_value);
    data->Update(AttrKeyDefine::BREAK_RECOVERY, monster.break_recovery);
    for (const auto& row : monster.part_hp) {
        // The second number of an entry is a share in thousandths. With 20000 HP the entry [2,
        // 250] gives 20000 * 0.25 = 5000, stored as both current and maximum HP of part 2.
        const std::int64_t partHp = Round(ToFloat(hp) * (ToFloat(At(row, 1)) / 1000.0f));
        data->Update(Add(int{AttrKeyDefine::PART_HP_START}, At(row, 0)), partHp);
        data->Update(Add(int{AttrKeyDefine::PART_MAXHP_START}, At(row, 0)), partHp);
    }
    skills.InitSkillList(monster.skill_list);
}

void CreatureDataComponent::CopyProps(const CreatureData& source) {
    // Only the tid and the numbers are replaced; texts, gear, skills and the sort fields stay as
    // they were.
    data->tid = source.tid;
    data->numberic->Clear();
    const auto isCopied = [](int key) {
        return std::ranges::count(RoleDefine::NEED_COPY_ATTR_LIST, key) > 0 ||
               std::ranges::count(RoleDefine::ROLE_FIGHT_ATTR_LIST, key) > 0;
    };
    const auto& all = source.GetAllAttrs();
    for (int i = 0; i < all.Count(); ++i) {
        const int key = all.Keys()[i];
        const std::int64_t value = all.Values()[i];
        if (!isCopied(key) || value == data->GetByKey(key)) continue;
        // The 0 makes RecordLastValue store the value itself, so a copied attribute shows no gain.
        RecordLastValue(key, value, 0);
        data->Update(key, value);
    }
}

}  // namespace Hotfix
