// What the analytics service gets to hear, however bad the network is.

#include "services/analytics/vantel.h"

#include <gmock/gmock.h>

#include "engine/core/gameobject.h"
#include "engine/core/input.h"
#include "engine/data/json.h"
#include "engine/net/web.h"
#include "engine/ui/canvas.h"
#include "engine/ui/textfield.h"
#include "engine/ui/types.h"
#include "platform/device/device.h"
#include "services/analytics/analytics.h"
#include "services/analytics/defaultevents.h"
#include "services/analytics/defaulteventstracker.h"
#include "services/analytics/deviceinfo.h"
#include "services/analytics/numbertext.h"
#include "services/analytics/vantellistener.h"
#include "services/analytics/vanteltabcontroller.h"
#include "services/analytics/vantelwrapper.h"
#include "services/base/buildsettings.h"
#include "services/base/pexoverse.h"
#include "services/base/saveddata.h"
#include "services/types.h"
#include "tests/bench/bench.h"
#include "tests/bench/webserver.h"

using namespace services;
using engine::Json;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr std::int64_t kServiceTime = 1'800'000'000'000;

// The defaults hold nothing back: with -1 neither mts nor mp sets a limit, and p of 1 leaves no
// player out. EventOf("play", 2), for example, lets two events through and has the third refused.
Json EventOf(const char* name, int mts = -1, int mp = -1, double p = 1, bool en = true) {
    return Json::Object{{"ev", name}, {"en", en}, {"mts", mts}, {"mp", mp}, {"p", p}};
}

// The service behind its address.
struct Service {
    // Refusing is reached but reports no success, while Absent is not even connected. In both
    // moods posts still goes up and records stays as it was.
    enum { Willing, Refusing, Absent } mood = Willing;
    Json config;
    std::vector<Json> records;
    std::string lastConfigAddress, lastBody;
    int posts = 0;

    Service() {
        config.Set("country", "AT");
        config.Set("trackingEndpoint", "https://analytics.test/track");
        config.Set("defaultEventsEnabled", true);
        config.Set("customEventsEnabled", true);
        config.Set("maxSessionLength", 86400);
        config.Set("timestamp", kServiceTime);
        config.Set("defaultEvents", Json::List{EventOf("first_open")});
        config.Set("customEvents", Json::List{EventOf("play")});
    }

    // Notes the address or body and counts the post before looking at the mood, so a test can see
    // what was tried during an outage. Records are taken only from a post that meets a Willing
    // service.
    engine::WebResponse Answer(const engine::WebRequest& request) {
        engine::WebResponse response{.address = request.address, .connected = mood != Absent};
        const bool post = request.method == engine::WebRequest::Method::Post;
        (post ? lastBody : lastConfigAddress) = post ? request.body : request.address;
        posts += post;
        if (mood != Willing) return response;
        response.success = true;
        response.status = 200;
        if (!post) {
            response.body = config.Write();
            return response;
        }
        std::string error;
        const Json body = Json::Parse(request.body, &error);
        EXPECT_EQ(error, "") << request.body;
        for (const Json& record : body["records"].Items()) records.push_back(record["value"]);
        return response;
    }

    std::vector<std::string> Labels() const {  // of the game's own events
        std::vector<std::string> labels;
        for (const Json& record : records)
            if (record["ev"].Text() == "play") labels.push_back(record["ep"]["l"].Text());
        return labels;
    }
    int Count(std::string_view event) const {
        return static_cast<int>(
            std::ranges::count_if(records, [&](const Json& record) { return record["ev"].Text() == event; }));
    }
};
Service service;

void StartServices() {
    AddServiceTypes();
    ConnectAnalytics();
    engine::GameObject& object = engine::GameObject::Create("Services");
    object.Add<Pexoverse>();
    object.Add<VantelWrapper>();
    object.Add<DefaultEventsTracker>();
}

void StartWithService() {
    BuildSettings::Set("vantel_host", "https://analytics.test/");
    engine::Web::SetStandIn([](const engine::WebRequest& request) { return service.Answer(request); });
    StartServices();
}

struct VantelTest : testing::Test {
    VantelTest() { service = Service(); }

    std::vector<SendResult> results;
    void Play(const std::string& label, const std::string& event = "play") {
        Vantel::TrackEvent({event, "", "", label, {}},
                           [this](int result) { results.push_back(static_cast<SendResult>(result)); });
    }
};

TEST_F(VantelTest, ALongOutageKeepsTheNewestHundred) {
    Bench game(StartWithService);
    // The configuration has to arrive before the outage. Without it nothing would be kept, as the
    // next test shows.
    game.Run(1s);
    service.mood = Service::Absent;
    for (int i = 0; i < 150; ++i, game.Frame()) Play(std::to_string(i));
    service.mood = Service::Willing;
    // With this one, 151 events were played. The newest hundred are "51" to "149", which are 99,
    // and "last". No frame runs before the expectations, so this single call has to bring the
    // whole backlog along.
    Play("last");
    EXPECT_EQ(service.Labels().size(), 100u);
    EXPECT_EQ(service.Labels().front(), "51");
    EXPECT_EQ(service.Labels().back(), "last");
}

void StartUnderAnotherName() {
    BuildSettings::Set("bundle_id", "com.example.copy");
    StartWithService();
}
void StartWithoutAddress() {
    engine::Web::SetStandIn([](const engine::WebRequest& request) { return service.Answer(request); });
    StartServices();
}

TEST_F(VantelTest, WithoutAnAddressOrAnAnswerNothingIsSentOrKept) {
    for (const auto start : {StartWithoutAddress, StartUnderAnotherName, StartWithService}) {
        // In the first two starts the service would answer, so only the missing address or the
        // other bundle_id can keep the game silent. In the last start it is the configuration that
        // fails to come.
        service.mood = start == StartWithService ? Service::Absent : Service::Willing;
        Bench game(start);
        game.Run(1s);
        service.mood = Service::Willing;
        Play("lost");
        // The service is willing again and sending is asked for outright, so "lost" would show up
        // here if it had been put aside.
        VantelWrapper::TrySendCachedEvents();
        game.Run(1s);
        EXPECT_EQ(service.posts, 0);
        EXPECT_FALSE(VantelWrapper::IsInitialized());
    }
}

TEST_F(VantelTest, TheFirstOpeningIsToldUntilItArrives) {
    // The first launch gets no configuration, and the next two get one whose endpoint is empty or
    // not https. None of them may post, and none may use up the first opening.
    service.mood = Service::Absent;
    Bench game(StartWithService);
    game.Run(1s);
    service.mood = Service::Willing;
    for (const char* unusable : {"", "http://analytics.test/track"}) {
        service.config.Set("trackingEndpoint", unusable);
        game.Restart();
        game.Run(1s);
        EXPECT_EQ(service.posts, 0) << unusable;
    }

    service.config.Set("trackingEndpoint", "https://analytics.test/track");
    // The quote has to be escaped in the event, or Answer() could not parse the body once it is
    // accepted.
    service.config.Set("country", "DE\"");
    game.Restart();
    service.mood = Service::Refusing;  // the configuration is there already
    game.Run(1s);
    ASSERT_EQ(service.posts, 1);
    const std::string refused = service.lastBody;

    service.mood = Service::Willing;
    // The country changes between the launches, yet the second try must repeat the first body
    // exactly, so the event may not be built anew from the present configuration.
    service.config.Set("country", "AT");
    game.Restart();
    game.Run(1s);
    EXPECT_EQ(service.lastBody, refused) << "as it was told at first";
    game.Restart();
    game.Run(1s);
    EXPECT_EQ(service.Count("first_open"), 1);
}

TEST_F(VantelTest, ALateArrivalOfTheFirstOpeningCounts) {
    Bench game(StartWithService);
    service.mood = Service::Refusing;
    game.Run(1s);
    service.mood = Service::Willing;
    Play("next");
    game.Run(2s);
    // The opening arrived on a later try than the first. The game must have noted that before it
    // is killed, or the next launch would tell it a second time.
    game.Kill();
    game.Run(1s);
    EXPECT_EQ(service.Count("first_open"), 1);
}

TEST_F(VantelTest, TellsWhyAnEventIsNotSent) {
    struct Case {
        const char* member;  // of the configuration
        Json value;
        std::vector<SendResult> expected;  // for so many events
    };
    const auto one = [](Json event) { return Json(Json::List{std::move(event)}); };
    // Each row changes one member of an otherwise permissive configuration. Play() fills one
    // parameter, the label, so an mp of 0 refuses it and 1 lets it pass. An mts of 2 takes two
    // events and refuses the third. A p of -1 leaves the player out whatever the percentage.
    const Case cases[] = {
        {"country", "", {SendResult::Success, SendResult::Success}},
        {"maxSessionLength", Json(), {SendResult::FailedSessionTooLong}},
        {"customEventsEnabled", false, {SendResult::FailedEventTypeDisabled}},
        {"customEvents", Json(), {SendResult::FailedEventConfigDoesNotExist}},
        {"customEvents", one(EventOf("play", -1, -1, 1, false)), {SendResult::FailedEventDisabled}},
        {"customEvents", one(EventOf("play", -1, -1, -1)), {SendResult::FailedEventPercentage}},
        {"customEvents", one(EventOf("play", 0)), {SendResult::FailedEventTrackLimitsReached}},
        {"customEvents",
         one(EventOf("play", 2)),
         {SendResult::Success, SendResult::Success, SendResult::FailedEventTrackLimitsReached}},
        {"customEvents", one(EventOf("play", -1, 0)), {SendResult::FailedParameterCountExceeded}},
        {"customEvents", one(EventOf("play", -1, 1)), {SendResult::Success}},
        {"eventThrottlingEnabled",
         true,
         {SendResult::Success, SendResult::Success, SendResult::Success, SendResult::FailedThrottleLimitsReached}},
    };
    for (const Case& c : cases) {
        service = Service();
        // Events come two seconds apart, at 0, 2, 4 and 6, so all four fall into a window of 10
        // and the last exceeds the threshold of 3. Both values matter only in the row that enables
        // throttling.
        service.config.Set("eventThrottlingWindow", 10);
        service.config.Set("eventThrottlingThreshold", 3);
        service.config.Set(c.member, c.value);
        Bench game(StartWithService);
        game.Run(1s);
        // The list belongs to the fixture and would still hold the results of the row before.
        results.clear();
        for (std::size_t i = 0; i < c.expected.size(); ++i, game.Run(2s, 100ms)) Play("x");
        EXPECT_EQ(results, c.expected) << c.member << " " << c.value.Write();
    }
}

TEST_F(VantelTest, WritesWhatTheServiceReads) {
    service.config.Set("value_schema", "v\"1");
    Bench game(StartWithService);
    game.Run(1s);
    const std::string longLabel(81, 'x');
    // Returns a copy of the newest record, after a second in which it can arrive. The empty third
    // part leaves no key in "ep".
    const auto track = [&](const std::string& label, std::optional<double> value) {
        Vantel::TrackEvent({"play", "A \"big\" \\ step\n", "", label, value},
                           [this](int result) { results.push_back(static_cast<SendResult>(result)); });
        game.Run(1s);
        return service.records.back();
    };
    const Json first = track("Tutorial", 0.5);
    EXPECT_EQ(first["ep"].Write(), R"({"c":"A \"big\" \\ step\n","l":"Tutorial","v":"0.5"})");
    EXPECT_EQ(first["up"].Write(), R"({"m":"n"})");
    EXPECT_THAT(service.lastBody,
                testing::StartsWith(R"({"value_schema": "v\"1","records": [{"value":{"ev":"play","t":")"));
    std::vector<std::string> keys;
    for (const auto& [key, value] : first.Members()) keys.push_back(key);
    EXPECT_THAT(keys, ElementsAre("ev", "t", "it", "uid", "sn", "aid", "av", "c", "p", "did", "tpmaj", "tpmin", "dt",
                                  "ep", "up"));
    EXPECT_EQ(first["it"].Text(), std::to_string(kServiceTime)) << "a new player has come just now";
    // The clock starts from the service's timestamp and runs on: one second of play gives
    // 1'800'000'001'000, give or take 200 ms.
    EXPECT_NEAR(std::stod(first["t"].Text()), kServiceTime + 1000, 200);

    // Of 81 characters 80 arrive, and the result says SuccessTrimmed. The number is cut after four
    // decimals, not rounded: rounding 1234567.123456 would end in .1235.
    EXPECT_EQ(track(longLabel, 1234567.123456)["ep"]["l"].Text(), longLabel.substr(1));
    EXPECT_EQ(service.records.back()["ep"]["v"].Text(), "1234567.1234");
    EXPECT_THAT(results, ElementsAre(SendResult::Success, SendResult::SuccessTrimmed));
    EXPECT_THAT(service.lastConfigAddress, HasSubstr("/api/v1/config?bundle_id=com.pexoverse.app.snuffanest&app_id="));
}

TEST_F(VantelTest, PingsAndSessions) {
    Json ping = EventOf("ping"), session = EventOf("session_start");
    // "k" is a span of play time in seconds and "v" the step between pings within it. A span that
    // cannot be read is passed over.
    ping.Set("pr", Json::List{Json::Object{{"k", "0-600"}, {"v", "60"}}, Json::Object{{"k", "600-3600"}, {"v", "300"}},
                              Json::Object{{"k", "nonsense"}, {"v", "1"}}});
    session.Set("pr", Json::List{Json::Object{{"k", "minClicks"}, {"v", "2"}}});
    service.config.Set("defaultEvents", Json::List{ping, session, EventOf("gameplay_time")});
    Bench game(StartWithService);
    // Two taps satisfy minClicks at once, but session_start also needs time: it is missing after
    // four seconds and there after six.
    for (int i = 0; i < 2; ++i) game.Tap(10, 10);
    game.Run(4s);
    EXPECT_EQ(service.Count("session_start"), 0);
    game.Run(2s);
    EXPECT_EQ(service.Count("session_start"), 1);
    game.Pause(10s);
    EXPECT_EQ(service.Count("gameplay_time"), 1);

    std::vector<std::string> times;
    // Steps of 60 run up to 600, then steps of 300 give 900 and 1200. The next would be 1500,
    // which some 1306 seconds of play do not reach.
    game.Run(1300s, 100ms);
    for (const Json& record : service.records)
        if (record["ev"].Text() == "ping") times.push_back(record["ep"]["t"].Text());
    EXPECT_THAT(times, ElementsAre("60", "120", "180", "240", "300", "360", "420", "480", "540", "600", "900", "1200"));
    game.Restart();
    EXPECT_EQ(service.Count("gameplay_time"), 2);
}

void StartWithTab() {
    engine::AddUiTypes();
    StartWithService();
    engine::GameObject& canvas = engine::GameObject::Create("Page");
    canvas.Add<engine::Canvas>().mode = engine::CanvasMode::Overlay;
    // The page is off while the controller is added, so Init() has run before it is switched on.
    canvas.SetActive(false);
    canvas.Add<VantelTabController>().Init();
    canvas.SetActive(true);
}

TEST_F(VantelTest, TestersSeeWhatTheServiceWants) {
    Json event = EventOf("play", 0, 2, 0.25);
    event.Set("pr", Json::List{Json::Object{{"k", "speed"}, {"v", "slow"}}});
    service.config.Set("customEvents", Json::List{event});
    Bench game(StartWithTab);
    EXPECT_FALSE(game.Reads("play"));
    game.Run(1s);
    game.Tap(300, 594);  // the second line
    EXPECT_TRUE(
        game.Reads("play\nEnabled: True\nMaximum times event can be tracked: infinite\nMaximum amount of "
                   "additional parameters: 2\nPercentage of events tracked: 0.25\nCustom Parameters: \n  "
                   "'speed': 'slow'\n"));

    const std::string user = std::to_string(VantelWrapper::UserID());
    game.Tap("User ID");
    EXPECT_EQ(platform::Device::Clipboard(), user);
    EXPECT_TRUE(game.Reads("User ID copied"));
    game.Run(1100ms);
    EXPECT_TRUE(game.Reads("User ID: " + user));

    // What is typed becomes a number from 0 to 1: 1.5 is held at 1, text that is no number counts
    // as 0, and a comma serves as decimal point.
    const std::pair<const char*, double> typed[] = {{"1.5", 1}, {"x", 0}, {"0,5", 0.5}};
    for (const auto& [text, expected] : typed) {
        engine::TextField& field = *game.Find("percentage").Get<engine::TextField>();
        field.SetText("");
        game.Tap("percentage");
        engine::Input::QueueText(text);
        game.Frame();
        game.Tap(640, 10);
        EXPECT_EQ(VantelWrapper::UserPercentage(), expected) << text;
        EXPECT_EQ(field.Text(), NumberText(expected)) << "what was taken of " << text;
    }
}

// --- over a real connection ------------------------------------------------------------------------------------------

std::string host;
void StartOnNetwork() {
    engine::Time::Simulate(false);
    BuildSettings::Set("vantel_host", host + "/");
    StartServices();
}

// The service at an address of this machine. It takes its time, so that much happens while a request is under way.
struct ServerTest : VantelTest {
    // Declared before server and hence destroyed after it, because the server's handler locks it.
    std::mutex lock;  // of the service
    WebServer server{[this](const std::string& text) {
        std::this_thread::sleep_for(200us);
        const std::lock_guard guard(lock);
        const bool post = text.starts_with("POST /track ");
        const engine::WebResponse response =
            service.Answer({.method = post ? engine::WebRequest::Method::Post : engine::WebRequest::Method::Get,
                            .body = text.substr(text.find("\r\n\r\n") + 4)});
        if (!response.connected) return std::string();
        return "HTTP/1.1 " + std::string(response.success ? "200 OK" : "503 Busy") +
               "\r\nConnection: close\r\nContent-Length: " + std::to_string(response.body.size()) + "\r\n\r\n" +
               response.body;
    }};
    ServerTest() {
        host = server.base;
        service.config.Set("trackingEndpoint", host + "/track");
    }

    // Gives up after ten seconds of real time without reporting it, so the caller has to check the
    // outcome. done() is called with no lock held and takes it itself, as one thread cannot lock a
    // std::mutex twice.
    static void WaitUntil(Bench& game, const std::function<bool()>& done) {
        const auto end = std::chrono::steady_clock::now() + 10s;
        for (; !done() && std::chrono::steady_clock::now() < end; game.Frame(1ms)) std::this_thread::sleep_for(20us);
    }
};

// The next event comes when the service has heard of the last one, but often before the game has its answer.
TEST_F(ServerTest, AnHourOfPlayArrivesOnceInOrderAndWhole) {
    Bench game(StartOnNetwork);
    std::vector<std::string> played;
    const auto posts = [this] {
        const std::lock_guard guard(lock);
        return service.posts;
    };
    const auto allArrived = [&] {
        const std::lock_guard guard(lock);
        return service.Labels().size() == played.size();
    };
    // Makes 900 events. Minutes ending in 3 are refused and those ending in 6 get no answer; each
    // holds 15 events, far below the hundred that are kept.
    for (int second = 0; second < 3600; second += 4) {
        const int minute = second / 60, before = posts();
        {
            const std::lock_guard guard(lock);
            service.mood = minute % 10 == 3 ? Service::Refusing : minute % 10 == 6 ? Service::Absent : Service::Willing;
        }
        Play(played.emplace_back(std::to_string(second)));
        WaitUntil(game, [&] { return posts() > before; });
        game.Run(4s, 100ms);
        // Seconds 1300 and 2500 lie in minutes 21 and 41, when the service is willing, so the
        // backlog can drain before the game is restarted or killed.
        if (second == 1300 || second == 2500) WaitUntil(game, allArrived);
        if (second == 1300) game.Restart();
        if (second == 2500) game.Kill();
    }
    WaitUntil(game, allArrived);
    EXPECT_EQ(service.Labels(), played);
    EXPECT_EQ(service.Count("first_open"), 1);
    EXPECT_THAT(server.Received(), HasSubstr("Content-Type: application/json\r\n"));
}

// A size between 6.4 and 6.6 divides phones from tablets, yet with false as the last argument even
// 27 is a phone. The emulator's name outweighs both.
TEST(DeviceInfo, TellsTabletsFromPhones) {
    EXPECT_EQ(DeviceInfo::Classify("Pad", 6.4f, true), DeviceType::phone);
    EXPECT_EQ(DeviceInfo::Classify("Pad", 6.6f, true), DeviceType::tablet);
    EXPECT_EQ(DeviceInfo::Classify("Screen", 27, false), DeviceType::phone);
    EXPECT_EQ(DeviceInfo::Classify("Android SDK built for x86", 5, true), DeviceType::desktop);
}

}  // namespace
