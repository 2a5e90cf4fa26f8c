/*
 * File access, fingerprints, parallel work and the folder lock on which the compiling of content
 * rests. Mirror and the fingerprints build on ReadText and on the sorted lists of FilesBelow.
 */
#include "tools/content/files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <exception>
#include <fstream>
#include <mutex>
#include <sstream>
#include <stdexcept>
#include <thread>

namespace content {

std::string ReadText(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    if (!in) throw std::runtime_error("cannot read " + file.string());
    std::ostringstream text;
    text << in.rdbuf();
    return std::move(text).str();
}

void WriteText(const fs::path& file, std::string_view text) {
    fs::create_directories(file.parent_path());
    // The text goes to a draft beside the file, and the rename swaps it in at once, so a failed
    // write leaves the old file as it was.
    fs::path draft = file.string() + ".new";
    {
        std::ofstream out(draft, std::ios::binary);
        out.write(text.data(), static_cast<std::streamsize>(text.size()));
        if (!out.flush()) throw std::runtime_error("cannot write " + file.string());
    }
    fs::rename(draft, file);
}

std::vector<fs::path> FilesBelow(const fs::path& folder, std::string_view ending) {
    std::vector<fs::path> files;
    // A single file is returned whatever its ending, so callers may pass files and folders alike.
    if (fs::is_regular_file(folder)) return {folder};
    if (!fs::exists(folder)) return files;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        // The ending is compared with the whole path: "/rig.json" matches only files of exactly
        // that name.
        if (entry.is_regular_file() && entry.path().string().ends_with(ending)) files.push_back(entry.path());
    }
    // Directories are listed in no fixed order, and fingerprints depend on the order.
    std::sort(files.begin(), files.end());
    return files;
}

std::string Flat(std::string path) {
    std::replace(path.begin(), path.end(), '/', '-');
    return path;
}

void Mirror(const fs::path& from, const fs::path& to) {
    for (const fs::path& file : FilesBelow(from)) {
        const fs::path copy = to / fs::relative(file, from);
        const std::string text = ReadText(file);
        // Equal files are not rewritten and keep their time of change.
        if (!fs::exists(copy) || ReadText(copy) != text) WriteText(copy, text);
    }
    for (const fs::path& copy : FilesBelow(to)) {
        if (!fs::exists(from / fs::relative(copy, to))) fs::remove(copy);
    }
}

void Fingerprint::Add(std::string_view text) {
    auto mix = [this](unsigned char byte) { value = (value ^ byte) * 1099511628211ull; };
    for (char letter : text) mix(static_cast<unsigned char>(letter));
    mix(0);  // "ab" + "c" is not "a" + "bc"
}

void Fingerprint::AddFile(const fs::path& file) {
    // The path counts too, so a renamed file changes the print.
    Add(file.string());
    Add(ReadText(file));
}

std::string Fingerprint::Text() const {
    return std::to_string(value);
}

void InParallel(std::size_t count, const std::function<void(std::size_t)>& work) {
    std::atomic<std::size_t> next = 0;
    std::exception_ptr fault;
    std::mutex guard;
    auto run = [&] {
        // The shared counter gives each index to one thread. A fault does not stop the remaining
        // work.
        for (std::size_t i = next++; i < count; i = next++) {
            try {
                work(i);
            } catch (...) {
                std::lock_guard lock(guard);
                if (!fault) fault = std::current_exception();
            }
        }
    };
    std::vector<std::jthread> helpers;
    // The caller works too: 3 items on 8 cores start 2 helpers. Should the number of cores be
    // unknown, reported as 0, the caller does everything.
    for (std::size_t i = 1; i < std::min<std::size_t>(count, std::thread::hardware_concurrency()); ++i)
        helpers.emplace_back(run);
    run();
    // Joins the helpers, after which `fault` can be read without the guard.
    helpers.clear();
    if (fault) std::rethrow_exception(fault);
}

FolderLock::FolderLock(const fs::path& folder) {
    fs::create_directories(folder);
    fs::path file = folder / ".lock";
    handle = open(file.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0666);
    if (handle < 0 || flock(handle, LOCK_EX) != 0) throw std::runtime_error("cannot lock " + file.string());
}

FolderLock::~FolderLock() {
    // Closing gives up the lock; the lock file itself stays for the next program.
    close(handle);
}

}  // namespace content
