// What the maker's other apps have stored must stay readable, and nothing may be stored in clear.

#include "services/base/sharedstorage.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/core/appstatic.h"
#include "engine/core/time.h"
#include "engine/data/files.h"
#include "engine/net/tasks.h"
#include "services/base/aes.h"
#include "services/base/buildsettings.h"

using namespace services;

TEST(AES, KeepsTheFormOfTheStoredEntries) {
    const AES cipher{"password", "salt", "0123456789abcdef"};
    EXPECT_EQ(cipher.Encrypt("subscription").value(),
              "NQhXhkdtvTWtl53XmkgOlA==");  // openssl enc -aes-256-cbc with the derived key
    for (const std::string text : {"", "a", "0123456789abcdef", "größer 🐶"}) {
        std::string base64 = cipher.Encrypt(text).value();
        EXPECT_EQ(cipher.Decrypt(base64), text);
        std::ranges::replace(base64, '+', ' ');
        EXPECT_EQ(cipher.Decrypt(base64), text);
    }
    for (const char* wrong : {"", "no base64!", "AAAA", "AAAAAAAAAAAAAAAAAAAAAA=="})
        EXPECT_FALSE(cipher.Decrypt(wrong));
    EXPECT_FALSE((AES{"", "salt", "0123456789abcdef"}).Encrypt("text"));
}

TEST(SharedStorage, AnswersEachRequestOnceAndInOrder) {
    engine::Time::Simulate(true);
    engine::SetFolders({"none", "none", "none"});
    std::string story;
    auto set = [&](const char* value) {
        SharedStorage::SetValueAsync("key", value, [&story](bool stored) { story += stored ? "stored " : "refused "; });
    };
    auto get = [&](const char* key) {
        SharedStorage::GetValueAsync(
            key, [&story](const std::string& value) { story += value + " "; }, "default");
    };
    set("0");
    get("key");
    engine::Tasks::Deliver();
    EXPECT_EQ(story, "refused default ") << "there are no settings";

    story.clear();
    BuildSettings::Set("aes_password", "password");
    BuildSettings::Set("aes_salt", "salt");
    BuildSettings::Set("aes_init_vector", "0123456789abcdef");
    set("1");
    get("key");
    set("2");
    get("key");
    engine::Tasks::Deliver();
    EXPECT_EQ(story, "stored 1 stored 2 ");
    get("other");
    engine::Tasks::Deliver();
    EXPECT_EQ(story, "stored 1 stored 2 default ");
    engine::AppStaticBase::ResetAll();
}
