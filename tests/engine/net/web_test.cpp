/*
 * Sends requests through Web to a small local server and checks both the answers and the bytes the
 * server received. Answer picks the reply from the start of the request line, and Ask turns the
 * asynchronous Send into a waiting call by pumping Tasks::Deliver. Other tests shut down or cancel
 * while requests are under way, and the last ones need no server.
 */
#include "engine/net/web.h"

#include <gtest/gtest.h>

#include <chrono>
#include <functional>
#include <thread>

#include "engine/core/appstatic.h"
#include "engine/core/time.h"
#include "engine/net/tasks.h"
#include "tests/bench/webserver.h"

namespace engine {
namespace {

std::string Answer(const std::string& request) {
    // Longer than the one-second timeout that a test sets, so that request ends without an answer.
    if (request.starts_with("GET /slow")) std::this_thread::sleep_for(std::chrono::milliseconds(1500));
    if (request.starts_with("GET /moved")) return "HTTP/1.1 302 x\r\nLocation: /hello\r\nContent-Length: 0\r\n\r\n";
    if (request.starts_with("GET /file"))
        return "HTTP/1.1 302 x\r\nLocation: file:///etc/hostname\r\nContent-Length: 0\r\n\r\n";
    if (request.starts_with("GET /none")) return "HTTP/1.1 404 x\r\nContent-Length: 4\r\n\r\nnone";
    return "HTTP/1.1 200 OK\r\nX-Kind:  test \r\nConnection: close\r\nContent-Length: 5\r\n\r\nhello";
}

struct WebTest : testing::Test {
    ~WebTest() override {
        Web::Shutdown();
        Tasks::Finish();
        AppStaticBase::ResetAll();
    }
    // Blocks until the callback has run, which also keeps the locals it captures by reference
    // alive. The address is given as a path and gets the server's base in front.
    WebResponse Ask(WebRequest request) {
        WebResponse answer;
        bool answered = false;
        request.address = server.base + request.address;
        Web::Send(std::move(request), [&](const WebResponse& response) {
            answer = response;
            answered = true;
        });
        while (!answered) {
            Tasks::Deliver();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return answer;
    }
    WebServer server{Answer};
};

TEST_F(WebTest, AnswersComeWhateverTheServerDoes) {
    WebResponse answer = Ask({.address = "/moved?a=b"});
    EXPECT_TRUE(answer.success);
    EXPECT_EQ(answer.body, "hello");
    // Header names arrive in lower case and values without surrounding blanks. The first header is
    // that of the final page, not of the redirect before it.
    EXPECT_EQ(answer.headers.at(0).first + "=" + answer.headers.at(0).second, "x-kind=test");
    // With no redirect allowed, the 302 itself is the answer.
    answer = Ask({.address = "/moved", .redirectLimit = 0});
    EXPECT_EQ(answer.status, 302);
    EXPECT_FALSE(Ask({.address = "/file"}).success);  // never off the web
    answer = Ask({.address = "/none"});
    // A 404 counts as no success, but its body is still handed over.
    EXPECT_FALSE(answer.success);
    EXPECT_EQ(answer.body, "none");
    answer = Ask({.address = "/slow", .timeoutSeconds = 1});
    EXPECT_FALSE(answer.connected);
    EXPECT_NE(answer.error, "");
}

TEST_F(WebTest, SendsFormsBytesAndFiles) {
    Ask({.address = "/",
         .method = WebRequest::Method::Post,
         .headers = {{"X-A", "1"}, {"Bad", "x\r\nX-B: 2"}},
         .form = {{"name", "a b&c"}, {"age", "3"}}});
    EXPECT_NE(server.Received().find("\r\n\r\nname=a%20b%26c&age=3"), std::string::npos);
    EXPECT_NE(server.Received().find("application/x-www-form-urlencoded"), std::string::npos);
    EXPECT_NE(server.Received().find("X-A: 1\r\n"), std::string::npos);
    // The value of "Bad" contains a line break that would start a header of its own; nothing of
    // that second header may reach the server.
    EXPECT_EQ(server.Received().find("X-B"), std::string::npos);
    Ask({.address = "/",
         .method = WebRequest::Method::Post,
         .headers = {{"Content-Type", "application/json"}},
         .body = std::string("{\0}", 3)});
    // The body contains a zero byte, so its length is given explicitly: four bytes of line ends
    // and three of body make 7.
    EXPECT_TRUE(server.Received().ends_with(std::string("\r\n\r\n{\0}", 7)));
    EXPECT_EQ(server.Received().find("urlencoded"), std::string::npos);
    Ask({.address = "/", .method = WebRequest::Method::Post, .files = {{"file", "data.zip", "application/zip", "PK"}}});
    EXPECT_NE(server.Received().find("name=\"file\"; filename=\"data.zip\"\r\nContent-Type: application/zip\r\n\r\nPK"),
              std::string::npos);
}

TEST_F(WebTest, WhatIsSentAtTheEndArrives) {
    Web::Send({.address = server.base + "/goodbye"}, {});
    // Shutdown has to let the request go out, as nobody waits for its answer.
    Web::Shutdown();
    EXPECT_TRUE(server.Received().starts_with("GET /goodbye"));
}

TEST_F(WebTest, CancelledRequestsStaySilent) {
    int answers = 0;
    const Web::Id id = Web::Send({.address = server.base + "/slow"}, [&](const WebResponse&) { ++answers; });
    Web::Cancel(id);
    // This one is not cancelled; it is still waiting for the slow server when Shutdown comes, and
    // its callback must not run either.
    Web::Send({.address = server.base + "/slow"}, [&](const WebResponse&) { ++answers; });
    Web::Shutdown();
    Tasks::Deliver();
    EXPECT_EQ(answers, 0);
}

TEST(Web, WhoAsksAgainAtOnceWaitsForTheNextFrame) {
    Time::Simulate(true);
    int answers = 0;
    std::function<void(const WebResponse&)> askAgain = [&](const WebResponse&) {
        ++answers;
        Web::Send({.address = "http://a"}, askAgain);
    };
    Web::Send({.address = "http://a"}, askAgain);
    // Each callback sends the next request at once. If that were answered in the same delivery,
    // Deliver would never return; so three deliveries give exactly three answers.
    for (int i = 0; i < 3; ++i) Tasks::Deliver();
    EXPECT_EQ(answers, 3);
    Web::Shutdown();
    Tasks::Finish();
    AppStaticBase::ResetAll();
}

TEST(Web, EscapesAndUnescapes) {
    EXPECT_EQ(Web::Escape("a-Z_0.~ /ä"), "a-Z_0.~%20%2F%C3%A4");
    // Both cases of hex digits are read and a plus becomes a blank, while "%zz" and a lone percent
    // sign at the end stay as they are.
    EXPECT_EQ(Web::Unescape("a%20b+%C3%a4%zz%"), "a b+ä%zz%");
}

}  // namespace
}  // namespace engine
