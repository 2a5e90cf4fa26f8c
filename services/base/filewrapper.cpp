/*
 * Runs reads, writes and appends in the background, in a queue for each path, and reports a result
 * code to the callback. Each operation fills a FileData there, which is then handed to the answer.
 * Writes and appends share Change, which turns a bool into a code.
 */
#include "services/base/filewrapper.h"

#include <filesystem>
#include <memory>

#include "engine/data/files.h"
#include "engine/net/tasks.h"

namespace services {

namespace {

constexpr unsigned kOwnerOnly = 0600;  // keys of the services stand in such files

struct FileData {
    std::string contents;
    // Starts as Error, so a body that returns without setting a code reports a failure.
    FileTaskCode code = FileTaskCode::Error;
};

// `body` runs in the background, after all earlier ones of the path.
template <class Body>
void Run(const std::string& path, Body body, std::function<void(const FileData&)> done) {
    // Shared by both steps: the body fills it and the answer reads it afterwards, when Run itself
    // has long returned.
    auto file = std::make_shared<FileData>();
    engine::Tasks::RunInQueue(
        path, [file, body = std::move(body)] { body(*file); }, [file, done = std::move(done)] { done(*file); });
}

void Change(const std::string& path, std::function<bool()> change, FileWrapper::OnFileSavedCallback saved) {
    // An empty path is answered at once, inside the caller's own call, and nothing is queued.
    if (path.empty()) {
        if (saved) saved(FileTaskCode::FileNotFound);
        return;
    }
    Run(
        path,
        [change = std::move(change)](FileData& file) {
            if (change()) file.code = FileTaskCode::Success;
        },
        [saved = std::move(saved)](const FileData& file) {
            if (saved) saved(file.code);
        });
}

}  // namespace

void FileWrapper::ReadFileAsync(const std::string& path, OnFileReadCallback read) {
    // Here the callback is called without a test, so it must not be empty.
    if (path.empty()) return read(FileTaskCode::FileNotFound, {});
    Run(
        path,
        [path](FileData& file) {
            // Tells a missing file from one that exists but cannot be read, which keeps the code
            // Error.
            if (!std::filesystem::exists(path)) {
                file.code = FileTaskCode::FileNotFound;
            } else if (auto text = engine::ReadFile(path)) {
                file = {std::move(*text), FileTaskCode::Success};
            }
        },
        [read = std::move(read)](const FileData& file) { read(file.code, file.contents); });
}

void FileWrapper::WriteFileAsync(const std::string& path, std::string contents, OnFileSavedCallback saved) {
    WriteFileAsync(
        path, [contents = std::move(contents)] { return contents; }, std::move(saved));
}

// The text is made by contents() in the background, so costly conversions such as those of
// Serialize do not hold up the caller.
void FileWrapper::WriteFileAsync(const std::string& path, std::function<std::string()> contents,
                                 OnFileSavedCallback saved) {
    Change(
        path, [path, contents = std::move(contents)] { return engine::WriteFile(path, contents(), {}, kOwnerOnly); },
        std::move(saved));
}

void FileWrapper::AppendFileAsync(const std::string& path, std::string contents, OnFileSavedCallback saved) {
    Change(
        path, [path, contents = std::move(contents)] { return engine::AppendFile(path, contents); }, std::move(saved));
}

}  // namespace services
