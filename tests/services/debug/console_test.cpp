// Testers unlock the console with a phrase; nobody else gets in.

#include <gmock/gmock.h>

#include <algorithm>
#include <map>
#include <thread>

#include "engine/core/input.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "game/records/player.h"
#include "game/shell/datahandler.h"
#include "game/wallet/playercontroller.h"
#include "platform/ads/houseads.h"
#include "services/base/buildsettings.h"
#include "services/base/saveddata.h"
#include "services/debug/consolelock.h"
#include "services/debug/debugconsole.h"
#include "services/debug/debugerrortext.h"
#include "services/debug/sdkdebug.h"
#include "tests/bench/game.h"
#include "tests/bench/webserver.h"

using services::DebugConsole;

namespace {

// The game's settings are given only the hash of this, so the tests type the phrase and the lock
// compares hashes.
constexpr const char* kPhrase = "brown fox 7";

std::string snapshotHost;  // none: there is no page for it

// Bench takes this as the game's start. It is a plain function without captures, which is why the
// server's address reaches it through a global.
void StartForTesters() {
    game::StartUp();
    // A server answers in real time from outside the game, so the simulated clock is used only
    // without one.
    if (!snapshotHost.empty()) engine::Time::Simulate(false);
    services::BuildSettings::Set("snapshot_host", snapshotHost);
    services::BuildSettings::Set("console_phrase_sha512", services::ConsoleLock::ComputeHash(kPhrase));
}

// Each test gets a running game with the console locked. Tests that need the pages call Unlock
// first, and the rest taps and reads like a tester would.
struct ConsoleTest : testing::Test {
    Bench game{StartForTesters, "DogRoom", bool(getenv("CONSOLE_SHOTS"))};

    void TapUpperEdge(int times) {
        for (int i = 0; i < times; ++i) game.Tap(640, 700);
    }
    // Text, key press and release each get a frame of their own, so the game sees them one after
    // another. The same field takes the phrase while the console is locked and commands once it is
    // open.
    void Enter(const std::string& line) {
        game.Tap("Input");
        engine::Input::QueueText(line);
        game.Frame();
        engine::Input::QueueKey("Return", true);
        game.Frame();
        engine::Input::QueueKey("Return", false);
        game.Frame();
    }
    // Seven taps bring up the field for the phrase. ASSERT leaves only this method when it fails,
    // so the calling test still goes on. The last tap brings up the buttons of the pages.
    void Unlock() {
        TapUpperEdge(7);
        Enter(kPhrase);
        ASSERT_TRUE(DebugConsole::IsOpen());
        game.Tap("ShowHideButtons");
    }
    // Pictures are taken only if CONSOLE_SHOTS names a folder. The same variable is passed to
    // Bench above.
    void Shoot(const std::string& name) {
        if (const char* folder = getenv("CONSOLE_SHOTS"))
            game.SaveScreenshot(std::string(folder) + "/" + name + ".png");
    }
};

}  // namespace

TEST_F(ConsoleTest, OpensWithThePhraseOnly) {
    TapUpperEdge(6);
    // A tap elsewhere starts the count again. The single tap after it is therefore the first of
    // seven, and the six that follow complete them.
    game.Tap(640, 360);
    TapUpperEdge(1);
    EXPECT_FALSE(game.Shows("Input"));
    TapUpperEdge(6);
    EXPECT_TRUE(game.Shows("Input"));
    // The field for the phrase goes away by itself if nothing is entered for a while.
    game.Run(16s);
    EXPECT_FALSE(game.Shows("Input"));
    TapUpperEdge(7);
    // A command is no phrase: the wrong entry closes the field, and seven new taps are needed.
    Enter("help");
    EXPECT_FALSE(DebugConsole::IsOpen());
    EXPECT_FALSE(game.Shows("Input"));
    TapUpperEdge(7);
    Enter(kPhrase);
    EXPECT_TRUE(DebugConsole::IsOpen());
    game.Restart();
    game.Frame();
    EXPECT_TRUE(DebugConsole::IsOpen()) << "a console that was left open opens again";
    // Now the console itself is open, so this is read as a command and not as a phrase.
    Enter("close");
    EXPECT_FALSE(DebugConsole::IsOpen());

    for (const char* phrase : {"second", "third", "fourth", "fifth", "one too many"})
        DebugConsole::AddHashKey(services::ConsoleLock::ComputeHash(phrase));
    for (const char* phrase : {"one too many", "fifth"}) {
        TapUpperEdge(7);
        Enter(phrase);
    }
    EXPECT_TRUE(DebugConsole::IsOpen());
}

// This build has no keys of the attribution service.
TEST_F(ConsoleTest, TellsWhichPackageIsNotReady) {
    Unlock();
    game.Tap("Button-Integration tests");
    game.Run(5s);
    // The page colours each name through markup, so the colour can be read with the text: red for
    // a package that is not ready, green for one that is.
    EXPECT_TRUE(game.Reads("<color=#FF0000FF>Singular</color>"));
    EXPECT_TRUE(game.Reads("<color=#00FF00FF>Firebase Analytics</color>"));
}

TEST_F(ConsoleTest, Pages) {
    Unlock();
    // Each button and its page share a name, as "Button-Ads" and "Tab-Ads". A new page is covered
    // by adding its name here.
    for (const char* page : {"Ads", "Versions", "Logs", "Stats", "SDK Debugging", "SDK Debugging Logs",
                             "Integration tests", "Saved Data", "General", "A/B", "Vantel", "PexoAds", "Settings"}) {
        game.Tap(std::string("Button-") + page);
        game.Run(500ms);
        EXPECT_TRUE(game.Shows(std::string("Tab-") + page));
        std::string file = page;
        // The slash in "A/B" would be taken for a folder in the path of the picture.
        std::ranges::replace(file, '/', '-');
        Shoot(file);
    }
}

TEST_F(ConsoleTest, TheNewestLinesStayInView) {
    using services::SDKDebug, services::ServiceName;
    // The log of a service is shown only while its switch is on, so it is set before the lines are
    // written.
    services::SavedData::SetInt(SDKDebug::SwitchKey(ServiceName::StatsTracker), 1);
    Unlock();
    game.Tap("Button-SDK Debugging Logs");
    // Thirty lines are more than the page shows at once, so the last can be read only if the view
    // follows it.
    for (int line = 1; line <= 30; ++line) {
        SDKDebug::Log(ServiceName::StatsTracker, "line " + std::to_string(line));
        game.Run(100ms);
    }
    EXPECT_TRUE(game.Reads("line 30"));
}

TEST_F(ConsoleTest, HouseAdsAreFilteredByTouch) {
    Unlock();
    game.Tap("Button-PexoAds");
    const auto add = [&](const char* filter) {
        game.Tap("filter");
        engine::Input::QueueText(filter);
        game.Frame();
        game.Tap("Add filter");
        game.Frame();
    };
    // A filter of blanks only counts as empty.
    add("  ");
    EXPECT_TRUE(game.Reads("Ad Filter cannot be empty."));
    add("dogs");
    EXPECT_TRUE(game.Reads("Successfully added filter."));
    // The line break belongs to the list of filters. It tells the entry there from the same word
    // elsewhere on the page.
    EXPECT_TRUE(game.Reads("dogs\n"));
    platform::HouseAds::Tell("videoCached");
    services::DebugErrorText::Show("Ad Services Error. Check Console!");
    game.Run(200ms);
    Shoot("house-ads");
    game.Tap("Remove filter");
    game.Frame();
    EXPECT_FALSE(game.Reads("dogs\n"));
}

TEST_F(ConsoleTest, SavedGamesAreMadeAndRemovedByTouch) {
    Unlock();
    game.Tap("Button-Saved Data");
    game.Tap("Create");
    game.Tap("name");
    // The blanks around the name are cut off, as the messages below show.
    engine::Input::QueueText(" first ");
    game.Frame();
    Shoot("create");
    game.Tap("Confirm");
    game.Run(200ms);
    Shoot("snapshots");
    game.Tap("Load");
    game.Run(1s);
    EXPECT_TRUE(game.Reads("Loaded 'first'"));
    game.Tap("Delete");
    game.Frame();
    Shoot("delete");
    // The full path is needed because the button of the list, tapped just before, is also called
    // Delete.
    game.Tap(
        "/Services/DebugConsole/Console/Pages/Tab-Saved Data/ConfirmationDialogPopup/Box/Content/Column/Row/Delete");
    game.Run(200ms);
    EXPECT_TRUE(game.Reads("Deleted 'first' snapshot"));
    // The saved game had the only Load button, so the list is empty again.
    EXPECT_FALSE(game.Shows("Load"));
}

// --- the testers' server ---------------------------------------------------------------------------------------------

namespace {

// Keeps archives by name, for one who has logged in.
struct SnapshotServer {
    std::map<std::string, std::string> files;
    // The handler uses files through this, so files is declared first: it is there before the
    // server starts and is destroyed after it. The object must also stay where it was made.
    WebServer web{[this](const std::string& request) { return AnswerTo(request); }};

    // The length is counted in bytes, so a binary archive passes unchanged, and each connection
    // ends after one answer.
    static std::string Answer(const std::string& type, const std::string& body) {
        return "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Type: " + type +
               "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
    }
    std::string AnswerTo(const std::string& request) {
        // Only the first line of the request is searched. A text that is missing gives npos, which
        // is less than nothing, so the answer is no.
        const auto asks = [&](const char* what) { return request.find(what) < request.find("\r\n"); };
        const auto answer = [](const std::string& body) { return Answer("application/json", body); };
        if (asks("/login"))
            return answer(request.find("login-password: secret") != request.npos
                              ? R"({"status":"success","SID":"sid=7"})"
                              : R"({"status":"failed"})");
        // Each entry of the list points to /file/1, which gives the first archive whatever its
        // name. That is enough for a test with one saved game, and one must have been uploaded
        // before.
        if (asks("/file/")) return Answer("application/zip", files.begin()->second);
        // Whatever follows needs the session from the login, whose SID is already a whole piece of
        // the query, "sid=7".
        if (!asks("?sid=7&bundle_id=")) return answer(R"({"status":"unauthenticated"})");
        // Uploading and deleting go on to the list below, so their answer already shows the new
        // state.
        if (asks("/upload")) Keep(request);
        if (asks("/delete")) files.clear();
        std::string list;
        for (const auto& [name, archive] : files)
            list += R"({"creation_date":"2026-06-10 12:00:00","name":")" + name + R"(","url":")" + web.base +
                    R"(/file/1"})";
        return answer(R"({"status":"success","files":[)" + list + "]}");
    }
    // The request is a form with the archive in it. The archive starts at PK, the mark of a zip
    // file, and ends before the last boundary. That one is searched from the end, because the same
    // bytes may occur inside. The 6 is the length of name=" and the name goes up to the next
    // quote.
    void Keep(const std::string& request) {
        const std::size_t from = request.find("PK"), name = request.find("name=\"") + 6;
        files[request.substr(name, request.find('"', name) - name)] =
            request.substr(from, request.rfind("\r\n--") - from);
    }
};

// Comes first, for the game must know the address when it starts.
struct RunningServer {
    SnapshotServer server;
    RunningServer() { snapshotHost = server.web.base + "/"; }
    // Without this the tests that follow would start with the address of a server that is gone.
    ~RunningServer() { snapshotHost.clear(); }
};

// Bases are built in the order written and destroyed in reverse. The server thus has its address
// before the game of ConsoleTest starts, and it outlives that game.
struct OnlineTest : RunningServer, ConsoleTest {
    void Type(const std::string& field, const std::string& text) {
        game.Tap(kPage + field);
        engine::Input::QueueText(text);
        game.Frame();
    }
    // The server answers in real time, so each frame is given a millisecond, and after 3000 frames
    // the wait fails. As with Unlock, the test itself goes on after a failure.
    void WaitFor(const std::string& text) {
        for (int frames = 0; !game.Reads(text); ++frames) {
            ASSERT_LT(frames, 3000) << text;
            std::this_thread::sleep_for(1ms);
            game.Frame();
        }
    }
    // Other pages have fields and buttons of the same names, so the full path picks those of this
    // one.
    static inline const std::string kPage = "/Services/DebugConsole/Console/Pages/Tab-Online Data/";
};

}  // namespace

TEST_F(OnlineTest, ASavedGameComesBackFromTheServer) {
    const std::string login = "LoginForm/Box/Content/Column/", create = "CreateSnapshotPopup/Box/Content/Column/";
    Unlock();
    game.Tap("Button-Online Data");
    Type(login + "user name", "me");
    Type(login + "password", "wrong");
    Shoot("login");
    game.Tap("Login");
    WaitFor("Authentication failed.");
    Type(login + "user name", "me");
    Type(login + "password", "secret");
    game.Tap("Login");
    WaitFor("Authenticated successfully.");
    std::this_thread::sleep_for(500ms);
    game.Run(1s);

    game::PlayerController::The().PerformMoneyAddition(70);
    // Saved before the upload, so that the snapshot contains the 70 coins, and the number is noted
    // for the comparison at the end.
    game::DataHandler::SaveAllData();
    const int coins = game::PlayerController::GetPlayer()->GetMoney();
    game.Tap(kPage + "Head/Column/Row/Create");
    Type(create + "name", "rich");
    game.Tap("Confirm");
    WaitFor("Successfully uploaded game snapshot to server.");
    // These 500 coins are not in the snapshot. Saving them makes sure that the old number can come
    // back only by loading.
    game::PlayerController::The().PerformMoneyAddition(500);
    game::DataHandler::SaveAllData();
    // The date is the one that the server puts into its list, so the entry shown here came from
    // there.
    WaitFor("2026-06-10 12:00:00 rich");
    Shoot("online");
    game.Tap("Load");
    WaitFor("Loaded 'rich' snapshot");
    game.Run(2s);
    // The player is asked for again and not kept from before, since loading replaces the game's
    // data.
    EXPECT_EQ(game::PlayerController::GetPlayer()->GetMoney(), coins);
    EXPECT_THAT(game.TakeErrors(), testing::IsEmpty());
}
