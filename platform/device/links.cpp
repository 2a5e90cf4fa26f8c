/*
 * Makes one process per folder the running game and passes links to it through a datagram socket
 * in that folder. Begin tries for the file lock: the process that gets it binds the socket, while
 * a later one sends its link there and returns false. Deliver and ComeForward then read the socket
 * without blocking. `running` keeps the descriptors for the whole process, and End does not
 * release the lock, so a new start waits until this process is gone.
 */
#include "platform/device/links.h"

#include <SDL2/SDL.h>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include <array>
#include <cerrno>
#include <chrono>
#include <cstring>
#include <thread>
#include <utility>

#include "engine/core/log.h"

namespace platform {

namespace {

constexpr std::size_t kLongestLink = 8192;
constexpr int kAttempts = 100;
constexpr std::chrono::milliseconds kPause(50);

struct Running {
    int folder = -1, lock = -1, socket = -1;
    std::string launchLink;
};
Running running;  // holds the lock of this process, not of one App

// Reached through the open folder: socket addresses have room for short paths only.
sockaddr_un Address() {
    sockaddr_un address{};
    address.sun_family = AF_UNIX;
    std::snprintf(address.sun_path, sizeof(address.sun_path), "/proc/self/fd/%d/running.link", running.folder);
    return address;
}

bool HandOver(const std::string& link) {
    const int socket = ::socket(AF_UNIX, SOCK_DGRAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
    const sockaddr_un address = Address();
    // An empty link still sends a datagram of length 0, and that counts as taken. With nobody
    // bound to the address, or its queue full, the call fails at once because the socket does not
    // block.
    const bool taken =
        sendto(socket, link.data(), link.size(), 0, reinterpret_cast<const sockaddr*>(&address), sizeof(address)) >= 0;
    close(socket);
    return taken;
}

}  // namespace

bool OutsideLinks::Begin(const std::filesystem::path& folder, const std::string& link) {
    // Comes before the descriptors are closed, because End finds the socket's file through the
    // open folder. Closing the old lock then lets this process take it anew below.
    End();
    for (int file : {running.lock, running.folder})
        if (file >= 0) close(file);
    running = {};
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    running.folder = open(folder.c_str(), O_PATH | O_DIRECTORY | O_CLOEXEC);
    running.lock = open((folder / "running.lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    if (running.lock < 0) {
        engine::LogWarning(folder.string() + " cannot be written: links from a second start are not heard");
        running.launchLink = link;
        return true;
    }
    // The other one may just be starting, and will take the link, or ending, and makes room.
    for (int attempt = 0; flock(running.lock, LOCK_EX | LOCK_NB) != 0; ++attempt) {
        // Read before HandOver, whose own calls can overwrite errno.
        const bool isHeld = errno == EWOULDBLOCK;  // some disks know no locks
        if (HandOver(link.substr(0, kLongestLink))) return false;
        if (!isHeld) break;
        // 100 pauses of 50 ms make about five seconds of trying.
        if (attempt == kAttempts) {
            engine::LogWarning("the game runs already, but does not take the link");
            return false;
        }
        std::this_thread::sleep_for(kPause);
    }
    running.launchLink = link;
    running.socket = socket(AF_UNIX, SOCK_DGRAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
    const sockaddr_un address = Address();
    // bind would fail on a file that exists already.
    unlink(address.sun_path);  // left by a game that ended badly
    if (bind(running.socket, reinterpret_cast<const sockaddr*>(&address), sizeof(address)) != 0)
        engine::LogWarning(std::string("links from a second start are not heard: ") + std::strerror(errno));
    return true;
}

void OutsideLinks::End() {
    if (running.socket < 0) return;
    unlink(Address().sun_path);
    close(std::exchange(running.socket, -1));
}

const std::string& OutsideLinks::LaunchLink() {
    return running.launchLink;
}

void OutsideLinks::Deliver(const std::function<void(const std::string&)>& opened) {
    if (running.socket < 0) return;
    std::array<char, kLongestLink> text;
    ssize_t size = 0;
    // Length 0 is a plain start and must not end the loop; an empty queue gives -1. The descriptor
    // is read afresh each round, so `opened` may call End.
    while ((size = recv(running.socket, text.data(), text.size(), 0)) >= 0) {
        if (SDL_Window* window = SDL_GL_GetCurrentWindow()) SDL_RaiseWindow(window);
        opened(std::string(text.data(), static_cast<std::size_t>(size)));
    }
}

void OutsideLinks::ComeForward() {
    char start;
    // Peeking leaves the datagram in the queue for Deliver.
    if (running.socket < 0 || recv(running.socket, &start, 1, MSG_PEEK) < 0) return;
    if (SDL_Window* window = SDL_GL_GetCurrentWindow()) SDL_RestoreWindow(window);
}

}  // namespace platform
