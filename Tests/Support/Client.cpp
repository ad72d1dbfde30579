/*
 * Starts the whole client on a stepped clock, so time passes only when a test runs frames. The
 * constructor sets the globals that decide how the layers start; `LogIn` or `Start` then runs
 * frames until they are up. Input goes through `Reach`, which waits for a point that can be
 * touched, and then to the finger. Waiting ends after a fixed number of frames, and failures are
 * thrown with the line of the test that called.
 */
#include "Tests/Support/Client.h"

#include "Engine/Ui/RecyclingView.h"
#include "Engine/Ui/Text.h"
#include "Engine/Ui/TextInput.h"
#include "Engine/Ui/Toggle.h"
#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Guide/GuideComponent.h"
#include "Hotfix/Login/LoginHelper.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Start/Init.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/Game.h"
#include "Model/Core/TimeHelper.h"
#include "Model/Development/UiQuery.h"

using Engine::SceneObject;
using Engine::Vector2;

namespace {

constexpr int minute = 60 * Engine::Clock::FramesPerSecond;
// Some windows load in steps of one frame after they have opened.
constexpr int stagedLoad = 10;

// Ends the test: it can't continue in a useful way.
[[noreturn]] void Fail(const std::string& what, const Client::Where& where) {
    // The location comes from the default argument of the public method, so it is evaluated in the
    // test. Pass `where` on in helpers, or the message names a line in here.
    throw std::runtime_error(std::string(where.file_name()) + ":" + std::to_string(where.line()) + ": " +
                             what);
}

template <class T>
T& Control(const Client& client, const std::string& part, const Client::Where& where) {
    if (T* found = client.Part(part, where).GetInDescendants<T>()) return *found;
    Fail(part + " has no " + std::string(Framework::ShortNameOf<T>()), where);
}

// The coroutine shares ownership of the reply, so the place it writes to exists for as long as it
// runs.
Engine::Task<> Store(std::shared_ptr<Hotfix::MessagePointer> reply,
                     Engine::Task<Hotfix::MessagePointer> answer) {
    *reply = co_await answer;
}

}  // namespace

// The order of the members matters: the app needs the world's content folder, and the display
// needs the app. `startup` is optional so that it can be created last, after the globals below are
// set.
Client::Client(Options options)
    : world(options.installed, options.practiceWorld),
      app({.time = Engine::Clock::Mode::Stepped,
           .developmentBuild = options.development,
           .dataFolder = options.data,
           .contentFolder = world.ContentFolder()}),
      display(app, options.picture, "", options.screen) {
    if (options.host) Model::Game::additions.push_back(std::move(options.host));
    if (options.logic) Hotfix::Game::additions.push_back(std::move(options.logic));
    Model::Hotfix::entry = options.logsIn ? Hotfix::Init::Start : Hotfix::Init::StartServices;
    Hotfix::LoginHelper::StartsInLobby = !options.guided;
    Hotfix::GuideComponent::IsOn = options.guided;
    Model::TimeHelper::UpdateServerTime(Model::TimeHelper::ClientNow());  // the last test may have moved it
    logsIn = options.logsIn;
    startup.emplace(app);
}

Client::~Client() {
    app.RequestQuit();
    // One more frame lets the app handle the request to quit while all members still exist. The
    // registries are global; without clearing them, the next client would get this one's
    // additions.
    app.Step();
    Model::Game::additions.clear();
    Hotfix::Game::additions.clear();
}

void Client::LogIn(Where where) {
    // Only the first call switches the entry, and that works only before the logic layer has
    // started, which an existing UIComponent reveals. Later calls, or a client with `logsIn` set,
    // just wait for the lobby.
    if (!std::exchange(logsIn, true)) {
        if (Hotfix::UIComponent::InstanceOrNone()) Fail("call LogIn before anything else", where);
        Model::Hotfix::entry = Hotfix::Init::Start;
    }
    if (!Shows("UILobby")) Fail("the lobby didn't open", where);
}

void Client::Start(Where where) {
    if (!Until([] { return Model::Game::Hotfix().Update && Engine::LiveCoroutines() == 0; })) {
        Fail("the layers didn't start", where);
    }
}

bool Client::Shows(const std::string& part) {
    int frames = 0;
    return Until([&] {
        // The ready frames must be consecutive. If a part is ready for four frames and then not
        // for one, the count begins again at 0.
        frames = Model::UiQuery::IsReady(part) ? frames + 1 : 0;
        return frames == stagedLoad;
    });
}

bool Client::Hides(const std::string& part) {
    // A part that doesn't exist counts as hidden, so this returns at once for a window that hasn't
    // opened yet.
    return Until([&] { return !Sees(part); });
}

bool Client::Sees(const std::string& part) const {
    const SceneObject* object = Model::UiQuery::Find(part);
    return object && object->IsActiveInHierarchy();
}

Vector2 Client::Reach(const std::string& part, bool forDrag, const Where& where) {
    Model::UiQuery::Touch touch;
    const auto isFree = [&] {
        touch =
            Model::UiQuery::TouchOf(part, forDrag ? Model::UiQuery::For::Drag : Model::UiQuery::For::Press);
        // The window is the name before the first slash: "UIReward/btnCollect" gives "UIReward".
        // Without a slash, `find` returns npos and the whole name is used.
        return touch.obstacle.empty() && Model::UiQuery::IsReady(part.substr(0, part.find('/')));
    };
    // Long enough for every animation and reply.
    for (int frame = 0; !isFree(); ++frame) {
        // A sixth of a minute is ten seconds of the client's time. If nothing is in the way by
        // then, it was the window that never became ready.
        if (frame == minute / 6)
            Fail(touch.obstacle.empty() ? part + " never stops moving" : touch.obstacle, where);
        Step();
    }
    return touch.point;
}

void Client::Click(const std::string& part, Where where) { finger.Click(Reach(part, false, where)); }

void Client::Hold(const std::string& part, int milliseconds, Where where) {
    finger.Press(Reach(part, false, where));
    // The division rounds down, so a time shorter than one frame runs no frame between press and
    // release.
    Step(milliseconds * Engine::Clock::FramesPerSecond / 1000);
    finger.Release();
}

void Client::Drag(const std::string& from, const std::string& to, Where where) {
    // Only the start of the drag has to be touchable. The end must merely exist, and its position
    // is taken before `Reach` runs any frames.
    const Vector2 end = Finger::Middle(Part(to, where));
    finger.Drag(Reach(from, true, where), end);
}

void Client::Swipe(const std::string& part, Vector2 way, Where where) {
    const Vector2 begin = Reach(part, true, where);
    finger.Drag(begin, begin + way);
}

void Client::Type(const std::string& field, const std::string& text, Where where) {
    // The click gives the field the focus; the keys after it then clear the old text.
    Click(field, where);
    finger.Press(Engine::Key::SelectAll);
    finger.Press(Engine::Key::Delete);
    finger.Type(text);
}

SceneObject& Client::Part(const std::string& part, Where where) const {
    try {
        return Model::UiQuery::Require(part);
    } catch (const std::runtime_error& missing) {
        // Adds the test's location to the error. This doesn't wait, so the part must exist
        // already.
        Fail(missing.what(), where);
    }
}

std::string Client::Text(const std::string& part, Where where) const {
    // Input fields are tried first, so that a label inside one isn't returned in place of what was
    // typed.
    if (const auto* field = Part(part, where).GetInDescendants<Engine::TextInput>()) return field->GetText();
    return Control<Engine::Text>(*this, part, where).GetText();
}

bool Client::IsOn(const std::string& part, Where where) const {
    return Control<Engine::Toggle>(*this, part, where).IsOn();
}

bool Client::IsDotted(const std::string& part, Where where) const {
    const SceneObject& object = Part(part, where);
    // A dot is recognized by the name of its cloned template. Hidden ones are left out.
    return std::ranges::any_of(object.GetAll<Engine::Graphic>(Engine::Including::ActiveOnly),
                               [](const auto* each) { return each->Owner().Name() == "UIRedDot(Clone)"; });
}

int Client::Count(const std::string& list, Where where) const {
    const SceneObject& object = Part(list, where);
    // A recycling view is asked for its number, as its children needn't match its items. In other
    // lists, the active direct children are counted.
    if (const auto* view = object.Get<Engine::RecyclingView>()) return view->ItemCount();
    return static_cast<int>(std::ranges::count_if(object.Children(), &SceneObject::IsActive));
}

std::int64_t Client::Owns(int item) const { return Hotfix::GameResHelper::GetItemNum(item); }
std::int64_t Client::Gold() const { return Owns(Hotfix::CurrencyDefine::Gold); }
std::int64_t Client::Diamonds() const { return Owns(Hotfix::CurrencyDefine::Diamond); }

std::shared_ptr<const google::protobuf::Message> Client::Ask(const google::protobuf::Message& request,
                                                             Where where) {
    const auto reply = std::make_shared<Hotfix::MessagePointer>();
    const auto asked = Store(reply, Hotfix::SendRequest(request, Hotfix::Lock::Nothing));
    if (!Until([&] { return asked.IsDone(); })) Fail(request.GetTypeName() + " got no reply", where);
    return *reply;
}

bool Client::Until(const std::function<bool()>& condition) {
    // The condition is checked before each frame, so one that is already true costs no time. The
    // check after the loop covers the last frame.
    for (int frame = 0; frame < minute; ++frame) {
        if (condition()) return true;
        Step();
    }
    return condition();
}
