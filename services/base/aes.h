#pragma once
// The cipher of the storage that the maker's apps on one device share. All of them must use the same three settings,
// and one text always gives the same cipher text, so that its entry is found again: never use it for anything else.

#include <optional>
#include <string>
#include <string_view>

namespace services {

struct AES {
    std::string password, salt, initVector;  // the last one of 16 characters

    // Base64. None if the settings are missing or the text is no cipher text of theirs. On any thread.
    std::optional<std::string> Encrypt(std::string_view text) const;
    std::optional<std::string> Decrypt(std::string_view base64) const;
};

}  // namespace services
