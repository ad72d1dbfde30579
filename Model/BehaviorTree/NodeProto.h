#pragma once

#include <any>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

namespace Model {

// The configured fields of a node, by name.
class BehaviorTreeArgsDict {
public:
    // Throws if the name exists already.
    void Add(const std::string& key, std::any value) {
        if (!Dict.try_emplace(key, std::move(value)).second)
            throw std::runtime_error("duplicate argument " + key);
    }
    void Remove(const std::string& key) { Dict.erase(key); }
    const std::any* Get(std::string_view fieldName) const {
        const auto found = Dict.find(fieldName);
        return found == Dict.end() ? nullptr : &found->second;
    }
    bool ContainsKey(std::string_view key) const { return Get(key) != nullptr; }

    std::map<std::string, std::any, std::less<>> Dict;
};

// The configuration of a node.
struct NodeProto {
    int Id = 0;
    std::string Name;  // the class of the node
    std::string Desc;
    BehaviorTreeArgsDict Args;
    std::vector<NodeProto> children;
};

}  // namespace Model
