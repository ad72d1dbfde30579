/*
 * Declares a window with a hero's comments in two tabs, and the cell for one comment. The cell
 * holds no comment of its own: the window passes it one on each render, along with whether it is
 * expanded. The list, `curTabId` and `comments` belong together, as a list entry is an index into
 * the comments of the current type.
 */
#pragma once

#include "Hotfix/Player/Windows/UIPlayersHeadComponent.h"
#include "Hotfix/Social/Windows/UIHeroStarsComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UITabComponent.h"

namespace Hotfix {

class UIHeroCommentItemComponent : public AUIBaseComponent {
public:
    void Show(const hero_comment_info& comment, bool isExpanded);
    // Tells a like from a tap on the rest of the cell, which opens or closes the comment.
    bool IsLikeButton(const SceneObject& button) const { return &button == &likeBtn->Owner(); }

private:
    Part<UIPlayersHeadComponent> head = Require("playerNode");
    Part<Button> likeBtn = Require("likeBtn");
    // The same object as the button above: one part switches its interaction, this one its
    // picture.
    Part<Image> likeIcon = Require("likeBtn");
    Part<Text> titleText = Require("titleText"), likeText = Require("likeText"),
               nameText = Require("nameText"), contentText = Require("contentText"),
               timeTxt = Require("timeTxt");
    Part<SceneObject> contentGroup = Require("contentGroup");
    Part<UIHeroStarsComponent> stars = Require("starGrid");
};

// The comments on a hero, newest or most liked first. Opened with the hero's id; with a second argument,
// players can't write comments here.
class UIHeroCommentComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void OnAsyncLoad(int step) override;

private:
    Engine::Task<> ShowType(int type);
    Engine::Task<> Like(std::string id);
    void Write();
    void Refresh();

    Part<UITabComponent> tabs = Require("UITabGroup");
    Part<LoopList<UIHeroCommentItemComponent, int>> list = Require("loopList");  // indices into `comments`
    Part<SceneObject> evaluateBtn = Require("evaluateBtn"), emptyText = Require("emptyText");
    std::map<int, HeroCommentComponent::Comments> comments;  // by type, once loaded
    // Also the type that the first load asks for.
    int curTabId = HeroCommentDefine::COMMENT_TYPE_NEW;
    int heroTid = 0;
    // Empty while no comment is expanded. An id rather than a position, as a position means
    // another comment in the other tab.
    std::string openCommentId;
};

}  // namespace Hotfix
