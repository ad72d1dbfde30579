#pragma once

#include <any>
#include <stdexcept>
#include <string>
#include <vector>

#include "Model/Core/Framework/ComponentClass.h"

namespace Hotfix {

// The arguments with which a window is opened: values of any type, which must be read with exactly that type.
// String literals become std::string, nullptr becomes a missing value.
//
//   UIComponent::Instance().Show("UIReward", rewards, "Well done!");
//   void UIRewardComponent::OnShow(const WindowData& data) {
//       rewards = data.Get<std::vector<reward_info>>(0);
//       title->SetText(data.Get<std::string>(1, "Rewards"));
//   }
class WindowData {
public:
    template <class... A>
    static WindowData Of(A&&... values) {
        WindowData data;
        data.values.reserve(sizeof...(A));
        (data.Add(std::forward<A>(values)), ...);
        return data;
    }
    template <class T>
    void Add(T&& value) {
        values.push_back(Hold(std::forward<T>(value)));
    }

    std::size_t Count() const { return values.size(); }
    bool Has(std::size_t index) const { return index < values.size() && values[index].has_value(); }
    // Returns true if there is a value of exactly this type. For windows that accept different arguments.
    template <class T>
    bool Holds(std::size_t index) const {
        return Has(index) && values[index].type() == typeid(T);
    }
    // Returns the value, or `missing` if there is none. Throws std::invalid_argument if it has another type.
    template <class T>
    T Get(std::size_t index, T missing = T()) const {
        if (!Has(index)) return missing;
        if (const T* value = std::any_cast<T>(&values[index])) return *value;
        throw std::invalid_argument("argument " + std::to_string(index) + " is not of type " +
                                    std::string(Framework::ShortNameOf<T>()));
    }

private:
    template <class T>
    static std::any Hold(T&& value) {
        using Value = std::remove_cvref_t<T>;
        if constexpr (std::is_null_pointer_v<Value>) {
            return {};
        } else if constexpr (std::is_convertible_v<T, std::string_view> &&
                             !std::is_same_v<Value, std::string>) {
            return std::string(std::string_view(value));
        } else {
            return std::forward<T>(value);
        }
    }
    std::vector<std::any> values;
};

}  // namespace Hotfix
