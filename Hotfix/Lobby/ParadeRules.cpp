/*
 * Draws at random the one or two groups of heroes for the next parade, with the steps that each
 * group walks. DrawParade makes one Drawing per call. Its Draw settles the number and size of the
 * groups, and DrawGroup then sets spacing, path and heroes before the steps, which are computed
 * from spacing and head count. The Drawing remembers the last path and the ids already drawn, so a
 * second group gets another path and other heroes. Table data that doesn't fit is logged and
 * leaves the result empty or smaller.
 */
#include "Hotfix/Lobby/ParadeRules.h"

#include "Engine/Core/Random.h"
#include "Hotfix/Core/Log.h"

namespace Hotfix {
namespace {

using Engine::RandomInt;

constexpr int maxTries = 10000;

// Draws an index by weights in per cent. std::nullopt if the roll exceeds their sum.
std::optional<std::size_t> DrawByChance(const std::vector<int>& weights) {
    // The upper bound is exclusive, so the roll is 0 to 100. With weights {30, 50}, a roll of 30
    // gives index 0, 31 gives 1, and 81 or more gives nothing.
    const int roll = RandomInt(0, 101);
    int sum = 0;
    for (std::size_t i = 0; i < weights.size(); ++i) {
        sum += weights[i];
        if (sum >= roll) return i;
    }
    return std::nullopt;
}

int DrawFrom(const std::vector<int>& list) {
    return list[static_cast<std::size_t>(RandomInt(0, static_cast<int>(list.size())))];
}

// Redraws until the result differs from `other`. If there is only one value to choose from, a
// repeat is accepted, or the loop would never end.
int DrawBelow(int end, int other) {
    int drawn = RandomInt(0, end);
    while (drawn == other && end > 1) drawn = RandomInt(0, end);
    return drawn;
}

class Drawing {
public:
    Drawing(const squad& row, int points) : row(row), points(points) {}

    std::vector<ParadeGroup> Draw() {
        const bool areTwo = RandomInt(0, 2) == 0;
        // Two groups on the same path would walk through each other.
        if (!areTwo || points < 2) {
            const std::optional<std::size_t> size = DrawSize();
            const bool toRight = RandomInt(0, 2) == 0;
            if (!size) return {};
            return {DrawGroup(toRight, row.count[*size], size, Speaks::Yes)};
        }
        const int amount = std::max(row.amount, 1);
        // The sizes add up to at most `amount`: with 5, a first group of 2 leaves RandomInt(1, 4),
        // so the second has 1 to 3 heroes.
        const int first = RandomInt(1, std::max(amount, 1));
        const int second = RandomInt(1, std::max(amount - first + 1, 1));
        const int delay = RandomInt(row.mindelaytime, std::max(row.maxdelaytime, row.mindelaytime));
        // The smaller group starts late and stays silent. On a tie that is the first group, which
        // walks to the left.
        const bool isSecondLate = first > second;
        std::vector<ParadeGroup> groups;
        for (const bool isSecond : {false, true}) {
            const int size = isSecond ? second : first;
            const auto found = std::ranges::find(row.count, size);
            const bool isLate = isSecond == isSecondLate;
            // A size that is missing from `count` has no index, and DrawGroup then keeps the
            // default spacing.
            std::optional<std::size_t> index;
            if (found != row.count.end()) index = static_cast<std::size_t>(found - row.count.begin());
            groups.push_back(DrawGroup(isSecond, size, index, isLate ? Speaks::No : Speaks::Yes));
            if (!isLate) continue;
            auto& steps = groups.back().steps;
            steps.insert(steps.begin(), {.eParadeType = ParadeStep::Delay, .nDelayTime = delay});
        }
        return groups;
    }

private:
    enum class Speaks { No, Yes };

    std::optional<std::size_t> DrawSize() const {
        if (row.chance.size() != row.count.size()) {
            Log::Error(" 数据表 squad 中“chance”和“count”数组数量不匹配！！！");
            return std::nullopt;
        }
        return DrawByChance(row.chance);
    }

    ParadeGroup DrawGroup(bool toRight, int size, std::optional<std::size_t> index, Speaks speaks) {
        ParadeGroup group{.bLeftToRight = toRight};
        if (points < 1 || size < 1) return group;
        if (index && *index >= row.blank.size()) {
            Log::Error("squad blank Index no have is " + std::to_string(*index));
            return group;
        }
        if (index && row.blank[*index] > 0) group.fRoleInterval = static_cast<float>(row.blank[*index]);
        group.point = lastPoint = DrawBelow(points, lastPoint);
        DrawRoles(group, size);
        if (!group.roles.empty()) DrawSteps(group, speaks);
        return group;
    }

    void DrawRoles(ParadeGroup& group, int size) {
        const std::vector<int>* const grades[] = {&row.S_Grade, &row.A_Grade, &row.B_Grade};
        std::size_t all = 0;
        for (const auto* grade : grades) all += grade->size();
        if (all < static_cast<std::size_t>(size)) {
            Log::Error("数据表squad小队人数超出配置人数");
            return;
        }
        // The check above counts list entries, not ids already used by the other group, so fresh
        // ids can still run out. The limit on repeated draws then ends the loop, and the group
        // keeps the heroes found so far.
        int tries = 0;
        while (group.roles.size() < static_cast<std::size_t>(size)) {
            const auto grade = DrawByChance(row.graderate);
            if (!grade || *grade >= std::size(grades) || grades[*grade]->empty() || tries > maxTries) {
                Log::Error("UILobbyParadeComponent.GetRandomRoleByLevel eType is Null  " +
                           (grade ? std::to_string(*grade) : std::string("-")));
                return;
            }
            const int role = DrawFrom(*grades[*grade]);
            if (std::ranges::count(drawn, role) > 0) {
                ++tries;
                continue;
            }
            drawn.push_back(role);
            group.roles.push_back(role);
        }
    }

    void DrawSteps(ParadeGroup& group, Speaks speaks) const {
        const int size = static_cast<int>(group.roles.size());
        std::vector<int> places, speakers;
        for (int stop = 0; stop < std::min(size, 2) && !row.coordinate.empty(); ++stop) {
            places.push_back(DrawFrom(row.coordinate));
            speakers.push_back(DrawBelow(size, speakers.empty() ? -1 : speakers.front()));
        }
        // In the order in which the group passes them.
        for (auto* list : {&places, &speakers}) {
            // Start() falls as the hero's number rises, so a farther place and a higher speaker
            // both raise `progress`. Sorting both lists the same way keeps the group from walking
            // backwards between its stops.
            std::ranges::sort(*list);
            if (!group.bLeftToRight) std::ranges::reverse(*list);
        }
        for (std::size_t stop = 0; stop < places.size(); ++stop) {
            // With 3 heroes 100 apart, the path is 1150 long. To bring hero 0 to place 200, the
            // group moves 200 + 50 = 250, a progress of about 0.22.
            const float way = static_cast<float>(places[stop]) - group.Start(speakers[stop]);
            group.steps.push_back({.eParadeType = ParadeStep::Move, .progress = way / group.PathLength()});
            if (speaks == Speaks::No) continue;
            group.steps.push_back({.eParadeType = ParadeStep::Dance, .nRoleIndex = speakers[stop]});
        }
        group.steps.push_back(
            {.eParadeType = ParadeStep::Move, .progress = group.bLeftToRight ? 1.0f : 0.0f});
    }

    const squad& row;
    const int points;
    int lastPoint = -1;
    std::vector<int> drawn;
};

}  // namespace

std::vector<ParadeGroup> DrawParade(const squad& row, int points) { return Drawing(row, points).Draw(); }

}  // namespace Hotfix
