/*
 * Turns HTML into a title and a list of text pieces, each with the link it stood under. Reader
 * eats its view of the page from the front, and both ReadText and ReadTag take at least one
 * character, so the loop ends on broken markup too. Text gathers in piece until a paragraph tag, a
 * link tag or the end of the page closes it through EndPiece. A Reader is good for one Read, since
 * the result is moved out.
 */
#include "services/base/webpage.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <charconv>

#include "engine/core/format.h"
#include "engine/net/web.h"

namespace services {

namespace {

// Tags that end the current piece, both when they open and when they close. Others, such as b or
// span, leave it running, so a word may change its style halfway without being split.
constexpr std::array kNewParagraph{"p",  "div", "br", "li", "ul", "ol",      "tr",      "table",  "h1",
                                   "h2", "h3",  "h4", "h5", "h6", "section", "article", "header", "footer"};
constexpr std::array kUnseen{"script", "style", "noscript", "svg", "template"};

bool IsSpace(char c) {
    return std::isspace(static_cast<unsigned char>(c));
}

// Writes the code point as UTF-8 in one to four bytes: 8364, the euro sign, is 0x20AC and becomes
// E2 82 AC. Nothing is written from 0x110000 on, where Unicode ends.
void AppendCharacter(unsigned code, std::string& text) {
    if (code < 0x80) {
        text += static_cast<char>(code);
    } else if (code < 0x800) {
        text += {static_cast<char>(0xC0 | code >> 6), static_cast<char>(0x80 | (code & 63))};
    } else if (code < 0x10000) {
        text += {static_cast<char>(0xE0 | code >> 12), static_cast<char>(0x80 | (code >> 6 & 63)),
                 static_cast<char>(0x80 | (code & 63))};
    } else if (code < 0x110000) {
        text += {static_cast<char>(0xF0 | code >> 18), static_cast<char>(0x80 | (code >> 12 & 63)),
                 static_cast<char>(0x80 | (code >> 6 & 63)), static_cast<char>(0x80 | (code & 63))};
    }
}

// "&amp;" and its like, from the ampersand on; an unknown one stays as it is. Returns its length.
std::size_t AppendEntity(std::string_view html, std::string& text) {
    constexpr std::array<std::pair<std::string_view, std::string_view>, 12> kNames{{{"amp", "&"},
                                                                                    {"lt", "<"},
                                                                                    {"gt", ">"},
                                                                                    {"quot", "\""},
                                                                                    {"apos", "'"},
                                                                                    {"nbsp", " "},
                                                                                    {"copy", "©"},
                                                                                    {"ndash", "–"},
                                                                                    {"mdash", "—"},
                                                                                    {"rsquo", "’"},
                                                                                    {"ldquo", "“"},
                                                                                    {"rdquo", "”"}}};
    // The semicolon must be among the first 12 characters, so an ampersand in ordinary text does
    // not swallow what follows up to some distant semicolon.
    const std::size_t end = html.substr(0, 12).find(';');
    const std::string_view name = end == html.npos ? "" : html.substr(1, end - 1);
    const auto* known = std::ranges::find(kNames, name, &std::pair<std::string_view, std::string_view>::first);
    unsigned code = 0;
    if (known != kNames.end()) {
        text += known->second;
    } else if (name.starts_with('#')) {
        const bool hexadecimal = name.size() > 1 && (name[1] | 32) == 'x';
        const std::string_view digits = name.substr(hexadecimal ? 2 : 1);
        // A number that does not parse or does not fit leaves code at 0, which becomes a blank
        // below, as control characters do: "&#10;" gives a blank too.
        std::from_chars(digits.data(), digits.data() + digits.size(), code, hexadecimal ? 16 : 10);
        AppendCharacter(std::max(code, 32u), text);
    } else {
        text += '&';
        return 1;
    }
    return end + 1;
}

std::string Plain(std::string_view html) {
    std::string text;
    while (!html.empty()) {
        if (html[0] == '&') {
            html.remove_prefix(AppendEntity(html, text));
            continue;
        }
        text += html[0];
        html.remove_prefix(1);
    }
    return text;
}

// Gives an absolute address, or an empty string for a link that is not followed. From the page
// host/x/y.html?q=1, "z.html" leads to host/x/z.html and "/z.html" to host/z.html.
std::string Resolve(const std::string& link, std::string_view page) {
    if (engine::Web::IsAddress(link)) return link;
    const std::size_t scheme = page.find("://");
    // A colon before the first slash marks a scheme such as mailto, and the link is dropped; in
    // "a/b:c" the colon is part of a path and the link stays.
    if (link.empty() || link[0] == '#' || link.substr(0, link.find('/')).find(':') != link.npos || scheme == page.npos)
        return {};
    if (link.starts_with("//")) return std::string(page.substr(0, scheme + 1)) + link;
    page = page.substr(0, page.find_first_of("?#"));
    const std::size_t root = std::min(page.find('/', scheme + 3), page.size());
    if (link[0] == '/') return std::string(page.substr(0, root)) + link;
    const std::size_t folder = page.rfind('/');
    // In an address without a path the last slash is the one before the host; the max then picks
    // the end of the host instead.
    return std::string(page.substr(0, std::max(root, folder))) + "/" + link;
}

class Reader {
public:
    Reader(std::string_view html, std::string_view address) : html(html), address(address) {}

    WebPage Read() {
        while (!html.empty()) html[0] == '<' ? ReadTag() : ReadText();
        EndPiece();
        return std::move(page);
    }

private:
    void ReadText() {
        const std::string_view text = html.substr(0, std::min(html.find('<', 1), html.size()));
        html.remove_prefix(text.size());
        // Blanks are judged against the end of target, so a run of them shrinks to one even when
        // tags lie between, and none begins a piece.
        std::string& target = inTitle ? page.title : piece;
        for (const char c : Plain(text))
            if (!IsSpace(c))
                target += c;
            else if (!target.empty() && target.back() != ' ')
                target += ' ';
    }

    void ReadTag() {
        if (html.starts_with("<!--")) {
            SkipTo("-->");
            return html.remove_prefix(std::min<std::size_t>(html.size(), 3));
        }
        const std::size_t end = html.find('>');
        const std::string_view tag = html.substr(1, end == html.npos ? end : end - 1);
        html.remove_prefix(std::min(end, html.size() - 1) + 1);
        // The search starts at 1 to keep the slash of a closing tag: "/P" gives "/p", while "br/"
        // gives "br".
        const std::string name = engine::LowerCase(tag.substr(0, tag.find_first_of(" \t\r\n/", 1)));
        if (std::ranges::count(kUnseen, name)) return SkipTo("</" + name);
        const bool closes = name.starts_with('/');
        const std::string kind = name.substr(closes);
        if (kind == "title") inTitle = !closes;
        if (kind != "a" && !std::ranges::count(kNewParagraph, kind)) return;
        // Comes before link changes, so that the text gathered so far keeps the link it stood
        // under. A paragraph tag inside a link leaves link set for the next piece.
        EndPiece();
        if (kind == "a") link = closes ? "" : Resolve(Attribute(tag, "href"), address);
    }

    // Leaves html at the match, or empty if there is none. end must be in lower case, since the
    // page alone is lowered for the comparison.
    void SkipTo(std::string_view end) {
        const auto lower = [](char c) { return engine::LowerCase(c); };
        const auto found = std::ranges::search(html, end, {}, lower);
        html.remove_prefix(static_cast<std::size_t>(found.begin() - html.begin()));
    }

    static std::string Attribute(std::string_view tag, const std::string& name) {
        const std::size_t found = engine::LowerCase(tag).find(name + "=");
        if (found == tag.npos) return {};
        tag.remove_prefix(found + name.size() + 1);
        const bool quoted = !tag.empty() && (tag[0] == '"' || tag[0] == '\'');
        const std::size_t end = quoted ? tag.find(tag[0], 1) : tag.find_first_of(" \t\r\n");
        return Plain(quoted ? tag.substr(1, end == tag.npos ? end : end - 1) : tag.substr(0, end));
    }

    void EndPiece() {
        while (piece.ends_with(' ')) piece.pop_back();
        if (!piece.empty()) page.pieces.push_back({std::move(piece), link});
        piece.clear();
    }

    std::string_view html, address;
    WebPage page;
    std::string piece, link;
    bool inTitle = false;
};

}  // namespace

WebPage WebPage::Read(std::string_view html, std::string_view address) {
    return Reader(html, address).Read();
}

}  // namespace services
