/*
 * Listens on the loopback address and serves one connection at a time on a thread of its own: it
 * reads until the request is whole, asks the test's function for the raw reply, sends it and
 * closes. The test builds its addresses from base and reads the latest request through Received.
 * The answer function runs on the server's thread, so state it shares with the test needs its own
 * lock.
 */
#pragma once
// A web server for tests, on the loopback address.

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <mutex>
#include <string>
#include <thread>

// Answers one request after another on this machine and keeps what it was sent.
class WebServer {
public:
    using Answer = std::function<std::string(const std::string& request)>;

    explicit WebServer(Answer answerOf) : answerOf(std::move(answerOf)), socket(::socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof(address);
        bind(socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(socket, 8);
        // The port was left at zero, so the system chose a free one, which is read back here for
        // base.
        getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size);
        base = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        // Started in the body, when mutex and received exist too, although they are declared after
        // thread.
        thread = std::thread([this] { Run(); });
    }
    ~WebServer() {
        // Makes the waiting accept fail on Linux, which ends Run; without it join would wait
        // forever.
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
            const std::string answer = answerOf(text);
            {
                std::lock_guard lock(mutex);
                // Stored before the reply is written, so a client that has its answer finds its
                // request in Received.
                received = text;
            }
            [[maybe_unused]] const ssize_t written = write(client, answer.data(), answer.size());
        }
    }
    static bool IsWhole(const std::string& text) {
        const std::size_t end = text.find("\r\n\r\n"), length = text.find("Content-Length: ");
        if (end == std::string::npos) return false;
        // With the blank line at 100 and a length of 20, the text is whole from 124 bytes on.
        // Without a length it ends at the blank line.
        return length == std::string::npos || text.size() >= end + 4 + std::stoul(text.substr(length + 16));
    }

    Answer answerOf;
    int socket;
    std::thread thread;
    std::mutex mutex;
    std::string received;
};
