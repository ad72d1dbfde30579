/*
 * Flattens the class table into one list of ids per branch of a base class, then tells where a
 * class stands in that tree. Awake must run before the queries, since they search only what it has
 * built. They share one linear search, which the two public position getters use in a variant that
 * logs unknown ids.
 */
#include "Hotfix/Heroes/RoleClassTreeData.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Core/Log.h"

namespace Hotfix {

void RoleClassTreeData::Awake(int base) {
    baseId = base;
    // If the base leads to {11, 21} and 11 leads to 12, the branches become {11, 12} and {21}, and
    // Find(12) gives branch 1, index 2.
    for (const int first : ConfigComponent::GetOrEmpty<class_levelup>(baseId).next_job_id) {
        std::vector<int>& branch = branchs.emplace_back();
        int next = first;
        // Stop if the chain leads back into itself.
        while (std::ranges::count(branch, next) == 0) {
            branch.push_back(next);
            const auto& following = ConfigComponent::GetOrEmpty<class_levelup>(next).next_job_id;
            if (following.empty()) break;
            next = following.front();
        }
    }
}

std::vector<int> RoleClassTreeData::GetAllClassId() const {
    std::vector<int> all{baseId};
    for (const auto& branch : branchs) all.insert(all.end(), branch.begin(), branch.end());
    return all;
}

RoleClassTreeData::Place RoleClassTreeData::Find(int classId) const {
    if (classId == baseId) return {0, 0};
    for (std::size_t i = 0; i < branchs.size(); ++i) {
        const auto found = std::ranges::find(branchs[i], classId);
        if (found == branchs[i].end()) continue;
        return {static_cast<int>(i) + 1, static_cast<int>(found - branchs[i].begin()) + 1};
    }
    return {-1, -1};
}

RoleClassTreeData::Place RoleClassTreeData::FindOrReport(int classId) const {
    const Place place = Find(classId);
    if (place.branch < 0) Log::Error("ClassId " + std::to_string(classId) + " is Invalid!");
    return place;
}

int RoleClassTreeData::GetBranchId(int classId) const { return FindOrReport(classId).branch; }
int RoleClassTreeData::GetIndexInBranch(int classId) const { return FindOrReport(classId).index; }

bool RoleClassTreeData::IsFinalClass(int classId, int roleQuality) const {
    // Uses the silent search: a class outside the tree gives false without a log, and so does the
    // base class.
    const Place place = Find(classId);
    if (place.branch <= 0) return false;
    const auto& branch = branchs[static_cast<std::size_t>(place.branch - 1)];
    // The index counts from 1, so it is also the zero-based position of the following class: for
    // 11 in {11, 12} it is 1, where 12 stands. For the last class it equals the size, which must
    // be checked before the access below.
    const auto next = static_cast<std::size_t>(place.index);
    return next == branch.size() ||
           roleQuality < ConfigComponent::GetOrEmpty<class_levelup>(branch[next]).quality_limit;
}

}  // namespace Hotfix
