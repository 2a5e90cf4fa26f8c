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

// The expected text was made with another tool, so a change of key derivation, mode or padding
// shows here even if Encrypt and Decrypt still agree with each other.
TEST(AES, KeepsTheFormOfTheStoredEntries) {
    const AES cipher{"password", "salt", "0123456789abcdef"};
    EXPECT_EQ(cipher.Encrypt("subscription").value(),
              "NQhXhkdtvTWtl53XmkgOlA==");  // openssl enc -aes-256-cbc with the derived key
    // The empty text and the one of exactly 16 bytes are the edges of the padding, which adds a
    // whole block to both.
    for (const std::string text : {"", "a", "0123456789abcdef", "größer 🐶"}) {
        std::string base64 = cipher.Encrypt(text).value();
        EXPECT_EQ(cipher.Decrypt(base64), text);
        // A plus sign that passes through the query of an address may arrive as a blank, and
        // Decrypt must read both.
        std::ranges::replace(base64, '+', ' ');
        EXPECT_EQ(cipher.Decrypt(base64), text);
    }
    // In turn: nothing, characters outside base64, three bytes that are no whole block, and a
    // whole block whose padding is wrong once decrypted.
    for (const char* wrong : {"", "no base64!", "AAAA", "AAAAAAAAAAAAAAAAAAAAAA=="})
        EXPECT_FALSE(cipher.Decrypt(wrong));
    EXPECT_FALSE((AES{"", "salt", "0123456789abcdef"}).Encrypt("text"));
}

TEST(SharedStorage, AnswersEachRequestOnceAndInOrder) {
    engine::Time::Simulate(true);
    engine::SetFolders({"none", "none", "none"});
    std::string story;
    int frame = 0;
    auto told = [&](const std::string& answer) { story += std::to_string(frame) + ":" + answer + " "; };
    auto set = [&](const char* value) {
        // The inner lambda outlives this call and so holds its own copy of told, which refers to
        // story and frame of the test.
        SharedStorage::SetValueAsync("key", value, [=](bool stored) { told(stored ? "stored" : "refused"); });
    };
    auto get = [&](const char* key) { SharedStorage::GetValueAsync(key, told, "default"); };
    // Answers are noted with the number of the delivery that brought them, counted from 0.
    // "2:refused" came with the third.
    auto play = [&] {
        story.clear();
        for (frame = 0; frame < 10; ++frame) engine::Tasks::Deliver();
        return story;
    };
    set("0");
    get("key");
    EXPECT_EQ(play(), "2:refused 3:default ") << "there are no settings";
    EXPECT_FALSE(SharedStorage::SetValue("key", "0"));

    BuildSettings::Set("aes_password", "password");
    BuildSettings::Set("aes_salt", "salt");
    BuildSettings::Set("aes_init_vector", "0123456789abcdef");
    set("1");
    get("key");
    set("2");
    get("key");
    get("other");
    // The first read gives 1 although 2 was already asked for, because requests for one key wait
    // for each other. The read of "other" was asked for last and is answered first.
    EXPECT_EQ(play(), "1:default 2:stored 3:1 5:stored 6:2 ") << "another key does not wait";
    EXPECT_EQ(SharedStorage::GetValue("key"), "2");
    EXPECT_EQ(SharedStorage::GetValue("other", "default"), "default");
    engine::AppStaticBase::ResetAll();
}
