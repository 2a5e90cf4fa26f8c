#pragma once
// What a web page says, in plain paragraphs. Pictures, styles and scripts are left out.

#include <string>
#include <string_view>
#include <vector>

namespace services {

struct WebPage {
    struct Piece {
        std::string text;
        std::string link;  // where it leads, or empty; http and https only
    };
    std::string title;
    std::vector<Piece> pieces;

    static WebPage Read(std::string_view html, std::string_view address);  // its own, which links may be relative to
};

}  // namespace services
