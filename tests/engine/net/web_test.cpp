#include "engine/net/web.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <functional>
#include <mutex>
#include <thread>

#include "engine/core/appstatic.h"
#include "engine/core/time.h"
#include "engine/net/tasks.h"

namespace engine {
namespace {

// Answers one request after another on this machine and keeps what it was sent.
class Server {
public:
    Server() : socket(::socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof(address);
        bind(socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(socket, 8);
        getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size);
        base = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread = std::thread([this] { Run(); });
    }
    ~Server() {
        shutdown(socket, SHUT_RDWR);
        thread.join();
        close(socket);
    }
    std::string Received() {
        std::lock_guard lock(mutex);
        return received;
    }
    std::string base;

private:
    void Run() {
        for (int client; (client = accept(socket, nullptr, nullptr)) >= 0; close(client)) {
            std::string text;
            char part[4096];
            while (!IsWhole(text)) {
                const ssize_t size = read(client, part, sizeof(part));
                if (size <= 0) break;
                text.append(part, static_cast<std::size_t>(size));
            }
            const std::string answer = Answer(text);
            {
                std::lock_guard lock(mutex);
                received = text;
            }
            [[maybe_unused]] const ssize_t written = write(client, answer.data(), answer.size());
        }
    }
    static bool IsWhole(const std::string& text) {
        const std::size_t end = text.find("\r\n\r\n"), length = text.find("Content-Length: ");
        if (end == std::string::npos) return false;
        return length == std::string::npos || text.size() >= end + 4 + std::stoul(text.substr(length + 16));
    }
    static std::string Answer(const std::string& request) {
        if (request.starts_with("GET /slow")) std::this_thread::sleep_for(std::chrono::milliseconds(1500));
        if (request.starts_with("GET /moved")) return "HTTP/1.1 302 x\r\nLocation: /hello\r\nContent-Length: 0\r\n\r\n";
        if (request.starts_with("GET /file")) return "HTTP/1.1 302 x\r\nLocation: file:///etc/hostname\r\nContent-Length: 0\r\n\r\n";
        if (request.starts_with("GET /none")) return "HTTP/1.1 404 x\r\nContent-Length: 4\r\n\r\nnone";
        return "HTTP/1.1 200 OK\r\nX-Kind:  test \r\nConnection: close\r\nContent-Length: 5\r\n\r\nhello";
    }
    int socket;
    std::thread thread;
    std::mutex mutex;
    std::string received;
};

struct WebTest : testing::Test {
    ~WebTest() override {
        Web::Shutdown();
        Tasks::Finish();
        AppStaticBase::ResetAll();
    }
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
    Server server;
};

TEST_F(WebTest, AnswersComeWhateverTheServerDoes) {
    WebResponse answer = Ask({.address = "/moved?a=b"});
    EXPECT_TRUE(answer.success);
    EXPECT_EQ(answer.body, "hello");
    EXPECT_EQ(answer.headers.at(0).first + "=" + answer.headers.at(0).second, "x-kind=test");
    answer = Ask({.address = "/moved", .redirectLimit = 0});
    EXPECT_EQ(answer.status, 302);
    EXPECT_FALSE(Ask({.address = "/file"}).success);  // never off the web
    answer = Ask({.address = "/none"});
    EXPECT_FALSE(answer.success);
    EXPECT_EQ(answer.body, "none");
    answer = Ask({.address = "/slow", .timeoutSeconds = 1});
    EXPECT_FALSE(answer.connected);
    EXPECT_NE(answer.error, "");
}

TEST_F(WebTest, SendsFormsBytesAndFiles) {
    Ask({.address = "/", .method = WebRequest::Method::Post, .headers = {{"X-A", "1"}, {"Bad", "x\r\nX-B: 2"}},
         .form = {{"name", "a b&c"}, {"age", "3"}}});
    EXPECT_NE(server.Received().find("\r\n\r\nname=a%20b%26c&age=3"), std::string::npos);
    EXPECT_NE(server.Received().find("application/x-www-form-urlencoded"), std::string::npos);
    EXPECT_NE(server.Received().find("X-A: 1\r\n"), std::string::npos);
    EXPECT_EQ(server.Received().find("X-B"), std::string::npos);
    Ask({.address = "/", .method = WebRequest::Method::Post, .headers = {{"Content-Type", "application/json"}},
         .body = std::string("{\0}", 3)});
    EXPECT_TRUE(server.Received().ends_with(std::string("\r\n\r\n{\0}", 7)));
    EXPECT_EQ(server.Received().find("urlencoded"), std::string::npos);
    Ask({.address = "/", .method = WebRequest::Method::Post, .files = {{"file", "data.zip", "application/zip", "PK"}}});
    EXPECT_NE(server.Received().find("name=\"file\"; filename=\"data.zip\"\r\nContent-Type: application/zip\r\n\r\nPK"),
              std::string::npos);
}

TEST_F(WebTest, CancelledRequestsStaySilent) {
    int answers = 0;
    const Web::Id id = Web::Send({.address = server.base + "/slow"}, [&](const WebResponse&) { ++answers; });
    Web::Cancel(id);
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
    for (int i = 0; i < 3; ++i) Tasks::Deliver();
    EXPECT_EQ(answers, 3);
    Web::Shutdown();
    Tasks::Finish();
    AppStaticBase::ResetAll();
}

TEST(Web, EscapesAndUnescapes) {
    EXPECT_EQ(Web::Escape("a-Z_0.~ /ä"), "a-Z_0.~%20%2F%C3%A4");
    EXPECT_EQ(Web::Unescape("a%20b+%C3%a4%zz%"), "a b+ä%zz%");
}

}  // namespace
}  // namespace engine
