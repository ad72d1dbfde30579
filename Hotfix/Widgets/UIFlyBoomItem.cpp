/*
 * Builds one tween sequence in which copies of an object burst apart and then fly to a target.
 * ShowBoomFly finishes the previous sequence, tops up the list of copies, and lets FlyPiece add
 * the tweens of each copy to the shared sequence. The copies are hidden, not destroyed, so a later
 * flight reuses them.
 */
#include "Hotfix/Widgets/UIFlyBoomItem.h"

#include "Hotfix/UI/UIHelper.h"
#include "Model/Core/RandomHelper.h"

namespace Hotfix {
namespace {

using Engine::Ease;

constexpr int BOOM_COUNT = 12;
constexpr float BOOM_TIME = 0.4f;  // seconds
constexpr int BOOM_RADIUS_X = 375, BOOM_RADIUS_Y = 100;
constexpr float FLY_START = 0.3f;                            // starts before the burst has ended
// 120 plus or minus 30 gives flights of about 0.9 to 1.5 seconds, so the pieces arrive one after
// another.
constexpr int FLY_DURATION = 120, FLY_DURATION_OFFSET = 30;  // hundredths of a second
constexpr float SCALE_DURATION = 0.1f;

float Random(int from, int to, float unit) {
    return static_cast<float>(Model::RandomHelper::RandomNumber(from, to)) * unit;
}

}  // namespace

void UIFlyBoomItem::Awake() {}

void UIFlyBoomItem::ShowBoomFly(SceneObject& obj, SceneObject& tarObj, FlyBoom size) {
    KillTween();  // the previous flight uses the same objects
    SceneObject& node = *mUI().RootObject;
    sequence = Engine::Sequence(node);
    const int count = size == FlyBoom::Little ? BOOM_COUNT / 2 : BOOM_COUNT;
    std::erase(objList, nullptr);  // the window may have emptied the node
    while (std::ssize(objList) < count) objList.push_back(&UIHelper::AddChild(obj, node));
    for (int i = 0; i < count; ++i) {
        SceneObject& piece = *objList[i];
        piece.SetActive(true);
        // A reused piece still stands where its last flight ended.
        piece.transform.SetPosition(obj.transform.Position());
        FlyPiece(piece, tarObj);
    }
    // The target and the pieces may be gone by the time the sequence ends, so they are reached
    // through handles that are tested first.
    sequence.OnComplete([this, target = Engine::Handle(&tarObj)] {
        if (target) target->transform.SetLocalScale({1, 1, 1});
        for (const auto& piece : objList) {
            if (piece) piece->SetActive(false);
        }
    });
}

void UIFlyBoomItem::FlyPiece(SceneObject& piece, SceneObject& tarObj) {
    // `from` is a local position for the burst, `to` a world position for the flight; don't mix
    // them. `to` is read once, so a target that moves later is not followed.
    const Engine::Vector3 from = piece.transform.LocalPosition(), to = tarObj.transform.Position();
    const float dx = Random(-BOOM_RADIUS_X, BOOM_RADIUS_X, 1), dy = Random(-BOOM_RADIUS_Y, BOOM_RADIUS_Y, 1);
    sequence.Insert(0, Engine::TweenLocalPosition(piece, 0, from.x + dx, BOOM_TIME).SetEase(Ease::OutSine));
    sequence.Insert(0, Engine::TweenLocalPosition(piece, 1, from.y + dy, BOOM_TIME).SetEase(Ease::OutSine));

    // Overshoot the target, on the side to which the piece has burst.
    const float duration =
        Random(FLY_DURATION - FLY_DURATION_OFFSET, FLY_DURATION + FLY_DURATION_OFFSET, 0.01f);
    const float overshoot = Random(500, 900, 0.001f) * (dx < 0 ? -1.0f : 1.0f);
    // The horizontal flight has two legs that together last `duration`. With a duration of 1.2 and
    // a factor of 0.8, the piece passes the target at 0.3 + 0.96 = 1.26 seconds and swings back in
    // the remaining 0.24, ending at 1.5.
    const float there = duration * Random(700, 950, 0.001f);
    const float end = FLY_START + duration;
    sequence.Insert(FLY_START,
                    Engine::TweenPosition(piece, 0, to.x + overshoot, there).SetEase(Ease::InBack));
    sequence.Insert(FLY_START + there,
                    Engine::TweenPosition(piece, 0, to.x, duration - there).SetEase(Ease::OutSine));
    // The vertical flight spans both legs, so both axes reach the target at `end`.
    sequence.Insert(FLY_START, Engine::TweenPosition(piece, 1, to.y, duration).SetEase(Ease::InOutSine));
    // Hides each piece on its own arrival; the sequence's completion comes only after the slowest
    // one.
    sequence.Insert(end, [hidden = Engine::Handle(&piece)] {
        if (hidden) hidden->SetActive(false);
    });
    sequence.Insert(end, Engine::TweenScale(tarObj, {0.9f, 0.9f, 1}, SCALE_DURATION)
                             .OnComplete([target = Engine::Handle(&tarObj)] {
                                 if (target) target->transform.SetLocalScale({1, 1, 1});
                             }));
}

}  // namespace Hotfix
