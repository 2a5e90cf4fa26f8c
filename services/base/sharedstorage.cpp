#include "services/base/sharedstorage.h"

#include <deque>
#include <map>
#include <memory>

#include "engine/core/appstatic.h"
#include "engine/data/preferences.h"
#include "engine/net/tasks.h"
#include "services/base/aes.h"
#include "services/base/buildsettings.h"

namespace services {

using engine::Preferences;
using engine::Tasks;

namespace {

constexpr const char* kPrefix = "pexotools_";

engine::AppStatic<std::map<std::string, std::deque<std::function<void()>>>> pendingOperations;

AES Cipher() {
    return {BuildSettings::Get("aes_password"), BuildSettings::Get("aes_salt"), BuildSettings::Get("aes_init_vector")};
}

void Begin(const std::string& key, std::function<void()> operation) {
    auto& queue = (*pendingOperations)[key];
    queue.push_back(std::move(operation));
    if (queue.size() == 1) queue.front()();
}

// Begins the next one after whatever the caller still does.
void End(const std::string& key) {
    Tasks::Post([key] {
        auto& queue = (*pendingOperations)[key];
        queue.pop_front();
        if (queue.empty())
            pendingOperations->erase(key);
        else
            queue.front()();
    });
}

void AfterFrames(int count, std::function<void()> call) {
    if (!count) return call();
    Tasks::PostForNext([=] { AfterFrames(count - 1, call); });
}

// Nothing is stored or found under a key that could not be enciphered.
bool Put(const std::optional<std::string>& key, const std::optional<std::string>& value) {
    if (key && value) Preferences::SetText(kPrefix + *key, *value);
    return key && value;
}
std::string Take(const std::optional<std::string>& key) {
    return key ? Preferences::GetText(kPrefix + *key) : "";
}

}  // namespace

bool SharedStorage::SetValue(const std::string& key, const std::string& value) {
    const AES cipher = Cipher();
    return Put(cipher.Encrypt(key), cipher.Encrypt(value));
}

std::string SharedStorage::GetValue(const std::string& key, const std::string& otherwise) {
    const AES cipher = Cipher();
    return cipher.Decrypt(Take(cipher.Encrypt(key))).value_or(otherwise);
}

void SharedStorage::GetValueAsync(const std::string& key, std::function<void(const std::string&)> got,
                                  const std::string& otherwise) {
    Begin(key, [=, cipher = Cipher()] {
        auto text = std::make_shared<std::optional<std::string>>();
        auto answer = [=] {
            End(key);
            got(text->value_or(otherwise));
        };
        auto decipher = [=] {
            Tasks::Run([=, stored = Take(*text)] { *text = cipher.Decrypt(stored); }, [=] { AfterFrames(1, answer); });
        };
        Tasks::Run([=] { *text = cipher.Encrypt(key); }, decipher);
    });
}

void SharedStorage::SetValueAsync(const std::string& key, const std::string& value, std::function<void(bool)> set) {
    Begin(key, [=, cipher = Cipher()] {
        auto texts = std::make_shared<std::pair<std::optional<std::string>, std::optional<std::string>>>();
        auto store = [=] {
            const bool stored = Put(texts->first, texts->second);
            AfterFrames(2, [=] {
                End(key);
                if (set) set(stored);
            });
        };
        Tasks::Run([=] { *texts = {cipher.Encrypt(key), cipher.Encrypt(value)}; }, store);
    });
}

void SharedStorage::RemoveValue(const std::string& key) {
    if (const auto text = Cipher().Encrypt(key)) Preferences::Remove(kPrefix + *text);
}

}  // namespace services
