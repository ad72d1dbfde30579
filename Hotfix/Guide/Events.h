/*
 * Declares the event keys with which guide nodes open windows, lock or unlock buttons, and create
 * or delete hints on the overlay. Every event carries one list of texts, so a number in it travels
 * as text and the receiver has to convert it.
 */
#pragma once

#include "Hotfix/Core/EventIdType.h"

namespace Hotfix {

namespace EventIdType {

inline constexpr Event<std::vector<std::string>> GUIDE_SHOW_UI{"Guide_Show_UI"};
inline constexpr Event<std::vector<std::string>> GUIDE_UI_BUTTON_INTERACTABLE{"Guide_UI_Button_Interactable"};
inline constexpr Event<std::vector<std::string>> GUIDE_UI_BUTTON_UNTERACTABLE{"Guide_UI_Button_Unteractable"};
inline constexpr Event<std::vector<std::string>> GUIDE_UI_CHANGE_TEAM_POSITION{
    "Guide_UI_Change_Team_Position"};
inline constexpr Event<std::vector<std::string>> GUIDE_CREATE_UI_EFFECT_TYPE_S2E{
    "Guide_Create_UI_Effect_Type_S2E"};
inline constexpr Event<std::vector<std::string>> GUIDE_CREATE_UI_EFFECT_TYPE_DEFAULT{
    "Guide_Create_UI_Effect_Type_Default"};
inline constexpr Event<std::vector<std::string>> GUIDE_CREATE_UI_EFFECT_TYPE_BUBBLE{
    "Guide_Create_UI_Effect_Type_Bubble"};
inline constexpr Event<std::vector<std::string>> GUIDE_DELETE_UI_EFFECT{"Guide_Delete_UI_Effect"};

}  // namespace EventIdType
}  // namespace Hotfix
