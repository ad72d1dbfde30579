#pragma once

#include <map>
#include <memory>
#include <typeindex>

namespace Practice {

// One object of each type that anybody asks for, made at the first look. So a feature keeps what it has to
// know in a struct of its own, and nobody else needs to see it.
class States {
public:
    template <class State>
    State& Of() {
        auto& state = states[typeid(State)];
        if (!state) state = std::make_shared<State>();
        return *static_cast<State*>(state.get());
    }

private:
    std::map<std::type_index, std::shared_ptr<void>> states;
};

}  // namespace Practice
