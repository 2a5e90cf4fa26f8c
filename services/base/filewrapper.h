#pragma once
// Whole text files in the background, one operation after another on each path. Answers come on the main thread.

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/core/enum.h"
#include "engine/data/record.h"
#include "engine/net/tasks.h"

namespace services {

ENGINE_ENUM(FileTaskCode, NotCompleted, Success, FileNotFound, Error)

class FileWrapper {
public:
    using OnFileSavedCallback = std::function<void(FileTaskCode)>;
    using OnFileReadCallback = std::function<void(FileTaskCode, const std::string& text)>;

    static void ReadFileAsync(const std::string& path, OnFileReadCallback read);
    static void WriteFileAsync(const std::string& path, std::string contents, OnFileSavedCallback saved = {});
    static void AppendFileAsync(const std::string& path, std::string contents, OnFileSavedCallback saved = {});

    // Records as JSON, which is written and read in the background too. None for a file that holds no such record.
    template <class Record>
    static void Serialize(const std::string& path, const Record& record, OnFileSavedCallback saved = {}) {
        WriteFileAsync(
            path, [record] { return engine::ToJson(record); }, std::move(saved));
    }
    template <class Record>
    static void Deserialize(const std::string& path, std::function<void(const std::optional<Record>&)> read) {
        ReadFileAsync(path, [read](FileTaskCode, const std::string& text) {
            auto record = std::make_shared<std::optional<Record>>(Record());
            engine::Tasks::Run(
                [record, text] {
                    if (!engine::FromJson(text, **record)) record->reset();
                },
                [record, read] { read(*record); });
        });
    }

private:
    static void WriteFileAsync(const std::string& path, std::function<std::string()> contents,
                               OnFileSavedCallback saved);
};

}  // namespace services
