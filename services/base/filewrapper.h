#pragma once
// Whole text files in the background, one operation after another on each path. Answers come on the main thread.

#include <functional>
#include <string>

#include "engine/core/enum.h"

namespace services {

ENGINE_ENUM(FileTaskCode, NotCompleted, Success, FileNotFound, Error)

class FileWrapper {
public:
    using OnFileSavedCallback = std::function<void(FileTaskCode)>;
    using OnFileReadCallback = std::function<void(FileTaskCode, const std::string& text)>;

    static void ReadFileAsync(const std::string& path, OnFileReadCallback read);
    static void WriteFileAsync(const std::string& path, std::string contents, OnFileSavedCallback saved = {});
    static void AppendFileAsync(const std::string& path, std::string contents, OnFileSavedCallback saved = {});
};

}  // namespace services
