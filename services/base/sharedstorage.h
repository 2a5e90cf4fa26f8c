#pragma once
// Texts that the maker's apps on one device share, enciphered in the background. The operations on one key follow each
// other: the next one begins when the callback of the one before has run.
//
// Without the cipher's settings nothing is stored, and every key has its default.

#include <functional>
#include <string>

namespace services {

class SharedStorage {
public:
    // The cipher takes its time: these two hold up the frame.
    static bool SetValue(const std::string& key, const std::string& value);
    static std::string GetValue(const std::string& key, const std::string& otherwise = {});

    // Answered once, a frame after the value was read, two after it was stored.
    static void GetValueAsync(const std::string& key, std::function<void(const std::string&)> got,
                              const std::string& otherwise = {});
    static void SetValueAsync(const std::string& key, const std::string& value, std::function<void(bool)> set = {});
    static void RemoveValue(const std::string& key);
};

}  // namespace services
