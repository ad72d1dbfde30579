#pragma once

#include <any>
#include <stdexcept>
#include <string>
#include <vector>

#include "Model/Core/Framework/ComponentClass.h"

namespace Hotfix {

// What a window is opened with: values of any type, read back with exactly that type. A text literal travels
// as std::string, nullptr as a missing value.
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
    // Whether there is one of exactly this type, for windows that are opened in several ways.
    template <class T>
    bool Holds(std::size_t index) const {
        return Has(index) && values[index].type() == typeid(T);
    }
    // The value, or `missing` where none was given. One of another type throws, and says which.
    template <class T>
    T Get(std::size_t index, T missing = T()) const {
        if (!Has(index)) return missing;
        if (const T* value = std::any_cast<T>(&values[index])) return *value;
        throw std::invalid_argument("argument " + std::to_string(index) + " is no " +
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
