/*
 * Checks which calls the analytics and support code makes to the vendor libraries, by comparing
 * them as text. Events enter through DataCollectHelper or the event system, get the common
 * parameters, and are converted separately for each service. The recorded calls are static state,
 * so TakeCalls clears them as it reads and every comparison covers only what happened since the
 * last one. One test replaces the call function instead, to decide itself when a library reports
 * that it is ready.
 */
#include <gtest/gtest.h>

#include "Hotfix/Core/Game.h"
#include "Hotfix/Login/SDKHelper.h"
#include "Hotfix/Player/DataCollectHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/EventIdType.h"
#include "Model/Core/Game.h"
#include "Model/Sdk/AnalyticsServices.h"
#include "Model/Sdk/DataCollectorComponent.h"
#include "Model/Sdk/SDKComponent.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Hotfix;
using Model::EventParams;
using Model::VendorCall;
using Model::VendorLibraries;

namespace {

using Calls = std::vector<std::string>;

// Returns the calls to the services since the last time.
Calls TakeCalls() {
    Calls texts;
    for (const auto& call : VendorLibraries::Recorded()) texts.push_back(call.ToText());
    VendorLibraries::Forget();
    return texts;
}

class Analytics : public testing::Test {
protected:
    Analytics() {
        client.Start();
        // Starting the client may already record calls, which the tests shouldn't see.
        TakeCalls();
    }
    Client client;
};

}  // namespace

TEST_F(Analytics, EventsAreConvertedForEachService) {
    EventParams player;
    player.Set("uid", "7");
    // These parameters are kept and added to later events, which is why uid appears in all the
    // calls below.
    Model::Game::EventSystem().Run(Model::EventIdType::DATA_COLLECT_ADD_COMMON_PARAS, player);

    DataCollectHelper::SendEvent("onlinetime", {});
    EXPECT_EQ(TakeCalls(), (Calls{R"(firebase.logEvent(onlinetime, {"uid":"7"}))",
                                  R"(ovk.setOnlineTimeParams({"uid":"7"}))"}));

    // The price is in hundredths: 499 becomes 4.99 for Facebook, while the parameters keep "499".
    // Quotes in the item name are escaped inside JSON but not in plain arguments. The ovk call
    // passes the details as arguments, leaving only uid in its JSON.
    DataCollectHelper::PurchaseEvent("google", 12, "A \"big\" chest", 599, 499, "EUR");
    const std::string sold =
        R"({"channel":"google","itemid":"12","itemName":"A \"big\" chest","usdPrice":"599","price":"499",)"
        R"("currency":"EUR","uid":"7"})";
    EXPECT_EQ(
        TakeCalls(),
        (Calls{"facebook.logPurchase(4.99, EUR, " + sold + ")", "firebase.logEvent(purchase, " + sold + ")",
               R"(ovk.logEventPurchase(google, 12, A "big" chest, 599, 499, EUR, {"uid":"7"}))"}));

    DataCollectHelper::GuideEvent("3");
    EXPECT_EQ(TakeCalls(),
              (Calls{R"(facebook.logAppEvent(fb_mobile_tutorial_completion, {"guide_id":"3","uid":"7"}))",
                     R"(firebase.logEvent(tutorial_complete, {"guide_id":"3","uid":"7"}))",
                     R"(ovk.logEventCompletedTutorial(true, {"guide_id":"3","uid":"7"}))"}));

    // Common parameters replace those of the event.
    EventParams params;
    params.Set("uid", "none");
    // The event's own name also wins over this value: event_id becomes "faq". The ovk call gets
    // the name as arguments and no event_id at all.
    params.Set("event_id", "other");
    DataCollectHelper::CustomEvent("faq", params);
    EXPECT_EQ(TakeCalls(), (Calls{R"(facebook.logAppEvent(faq, {"uid":"7","event_id":"faq"}))",
                                  R"(firebase.logEvent(faq, {"uid":"7","event_id":"faq"}))",
                                  R"(ovk.logCustomEvent(faq, faq, {"uid":"7"}))"}));
}

TEST(AnalyticsStart, EventsAreDroppedUntilTheLibraryIsInitialized) {
    Calls calls;
    // Holds the listener of the latest call that had one, so the test can play the library's
    // answer. It belongs to Facebook first and to Firebase once that component is added.
    VendorCall::Listener ready;
    VendorLibraries::call = [&](const VendorCall& call) {
        calls.push_back(call.ToText());
        if (call.listener) ready = call.listener;
        return std::string();
    };
    Engine::Application app({.time = Engine::Clock::Mode::Stepped});
    Engine::SceneObject& services = Engine::SceneObject::Create("SDK");
    const auto logTags = [] {
        Model::FacebookAnalyticsImpl::LogEvent("set_tags", {});
        Model::FirebaseAnalyticsImpl::LogEvent("set_tags", {});
    };
    services.Add<Model::FacebookAnalyticsImpl>();
    logTags();
    // The event sent before initialization is dropped, not queued, as it doesn't turn up later
    // either.
    EXPECT_EQ(calls, Calls{"facebook.init()"});
    ready("initialized", {});
    // The app is activated once after initialization and again on return from the pause. Pausing
    // itself makes no call.
    app.scene.Pause(true);
    app.scene.Pause(false);
    EXPECT_EQ(calls, (Calls{"facebook.init()", "facebook.activateApp()", "facebook.activateApp()"}));
    calls.clear();

    services.Add<Model::FirebaseAnalyticsImpl>();
    {
        const ExpectedLog failure{"Could not resolve all Firebase dependencies: no play services"};
        EventParams why;
        why.Set("error", "no play services");
        ready("failed", why);
    }
    // After the failure this reaches Facebook alone. A later "initialized" still enables Firebase,
    // so the second round reaches both, giving two Facebook events and one Firebase event.
    logTags();
    ready("initialized", {});
    logTags();
    EXPECT_EQ(calls, (Calls{"firebase.initialize()", "facebook.logAppEvent(set_tags, {})",
                            "facebook.logAppEvent(set_tags, {})", "firebase.logEvent(set_tags, {})"}));
    // The function refers to local variables of this test, so it must not stay installed after
    // they are gone.
    VendorLibraries::call = nullptr;
}

TEST_F(Analytics, LogsDontContainTheSupportToken) {
    auto& events = Model::Game::EventSystem();
    EventParams player;
    player.Set("userId", "7");
    player.Set("authToken", "secret");
    events.Run(Model::EventIdType::HELP_SHIFT_LOGIN, player);
    events.Run(Model::EventIdType::HELP_SHIFT_SHOW_FAQS_BY_CONFIG, Model::JsonObject{{"tags", "gold"}});
    events.Run(Model::EventIdType::HELP_SHIFT_LOGOUT);
    // Values that weren't set appear as null, and the token is masked in the text.
    EXPECT_EQ(TakeCalls(), (Calls{"helpshift.login(7, null, null, ***)",
                                  R"(helpshift.showFAQs({"tags":"gold"}))", "helpshift.logout()"}));
}

TEST_F(Analytics, FailuresAreLoggedAndDontAffectOtherServices) {
    auto& collector = *Model::SDKComponent::Instance().DataCollector();
    // With Firebase switched off, two services remain to receive the event.
    collector.FirebaseLogEnabled = false;
    {
        const ExpectedLog failure{"The analytics event 'purchase' didn't reach the publisher"};
        // Without parameters Facebook still gets a purchase of 0.0 with an empty currency,
        // although the other service fails.
        DataCollectHelper::SendEvent("purchase", {});
        EXPECT_EQ(TakeCalls(), Calls{"facebook.logPurchase(0.0, , {})"});
    }
    EventParams params;
    // This can't be converted to an amount. Each service fails on its own, so the first failure
    // doesn't keep the second from being called, and two messages are logged.
    params.Set("price", "a lot");
    params.Set("usdPrice", "1");
    const ExpectedLog failures{"The analytics event 'purchase' didn't reach"};
    DataCollectHelper::SendEvent("purchase", params);
    EXPECT_EQ(failures.Count(), 2) << "both services were called";
}

TEST_F(Analytics, WithoutSDKComponentEventsAreDropped) {
    EXPECT_NE(SDKHelper::GetDeviceProto().idfv, "");
    EXPECT_EQ(SDKHelper::GetBiSdkAppId(), "100001");
    // From here on, events find no component to handle them. They must neither throw nor reach a
    // service, and the app id becomes empty.
    Model::Game::Scene().RemoveComponent<Model::SDKComponent>();
    DataCollectHelper::FaqEvent();
    Model::Game::EventSystem().Run(Model::EventIdType::HELP_SHIFT_SHOW_FAQS);
    EXPECT_EQ(TakeCalls(), Calls());
    EXPECT_EQ(SDKHelper::GetBiSdkAppId(), "");
}
