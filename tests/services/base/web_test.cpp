// Pages from the web over the game, and the addresses that are asked for.

#include <gmock/gmock.h>

#include "engine/net/web.h"
#include "services/base/appconfigdata.h"
#include "services/base/uiwebview.h"
#include "services/base/urlopener.h"
#include "services/base/webpage.h"
#include "services/base/webrequest.h"
#include "tests/bench/game.h"

using namespace services;
using engine::Web;

// Text is encoded as UTF-8 bytes, a blank becomes %20 and not a plus, and a list repeats its key
// for each item. Empty values are left out unless the caller asks to include them.
TEST(WebQuery, SendsWhatHasAValue) {
    const WebQuery query = WebQuery().Add("a b", "ä&").Add("none", "").Add("id", std::vector{1, 2}).Add("on", true);
    EXPECT_EQ(query.Text(), "a%20b=%C3%A4%26&id=1&id=2&on=true");
    // Seconds are written with seven decimals, so 3.25 becomes 03.2500000, and the colons are
    // encoded like any other value.
    const engine::DateTime date{{2026, 6, 1}, 8, 5, 3.25};
    EXPECT_EQ(WebQuery().AddIf(true, "x", 1.5).AddIf(false, "y", 2.0).Add("date", date).Text(),
              "x=1.5&date=2026-06-01T08%3A05%3A03.2500000");
    EXPECT_EQ(WebQuery().Add("none", "", WebQuery::Empty::Include).Text(), "none=");
    const WebQuery one = WebQuery().Add("x", 1);
    // AppendTo looks at the address: without a question mark it adds one, after other parameters
    // it adds &, and after a question mark at the end it adds nothing. An empty query leaves the
    // address as it is.
    EXPECT_EQ(one.AppendTo("h/p"), "h/p?x=1");
    EXPECT_EQ(one.AppendTo("h/p?a=b"), "h/p?a=b&x=1");
    EXPECT_EQ(one.AppendTo("h/p?"), "h/p?x=1");
    EXPECT_EQ(WebQuery().AppendTo("h/p"), "h/p");
}

TEST(WebRequest, SaysWhatItsBodyIs) {
    using Headers = std::vector<std::pair<std::string, std::string>>;
    // A text body is sent as JSON unless the options name another type, and the query goes into
    // the address and not into the body.
    const auto text = WebRequest::Post("h/p", std::string("{}"), WebQuery().Add("x", 1));
    EXPECT_EQ(text.address, "h/p?x=1");
    EXPECT_EQ(text.timeoutSeconds, 30);
    EXPECT_EQ(text.headers, (Headers{{"Content-Type", "application/json"}}));
    const auto form = WebRequest::Post("h", WebRequestBody::Form{{"a", "b"}});
    EXPECT_TRUE(form.headers.empty()) << "the network names it";
    WebRequestOptions options;
    // WithBearerToken gives back the options, so the type can be set in the same statement.
    options.WithBearerToken("key").ContentType = "text/plain";
    EXPECT_EQ(WebRequest::Post("h", std::string("text"), {}, options).headers,
              (Headers{{"Content-Type", "text/plain"}, {"Authorization", "Bearer key"}}));
}

TEST(WebResponse, GivesItsRecord) {
    EXPECT_EQ(Deserialize<AppConfigInfo>({.success = true, .body = R"({"country":"AT"})"})->country, "AT");
    // A record needs both success and a body that parses. The first of these has a good body but
    // failed, the second is no JSON, and the third is empty.
    for (const engine::WebResponse& bad :
         {engine::WebResponse{.success = false, .body = "{}"}, engine::WebResponse{.success = true, .body = "<html>"},
          engine::WebResponse{.success = true}})
        EXPECT_FALSE(Deserialize<AppConfigInfo>(bad)) << bad.body;
    EXPECT_EQ(Describe({.address = "h/p", .status = 404, .error = "gone"}), "[404] h/p failed: gone");
}

// The page is untidy on purpose: tags in mixed case, paragraphs that are never closed, an
// attribute without quotes, and a single < at the end. Comments, styles and scripts must leave no
// text, though they contain tags themselves.
TEST(WebPage, IsReadAsPlainText) {
    const WebPage page = WebPage::Read(
        "<html><head><TITLE>Our &amp; your\nrules</title><style>p { }</style></head><body><!-- <p>no</p> "
        "--><h1>One</h1>"
        "<p>a &lt;b&gt; &#228;&#x1F436; &unknown; <b>bold</b>  text<p>see <a class=x href='/terms?a=1&amp;b=2'>the "
        "terms</a>"
        "<script>if (a < b) run('<p>');</SCRIPT><a href=\"javascript:run()\">run</a><a href=more.html>more</a><",
        "https://host.test/legal/policy.html?x=/");
    // The line break in the title becomes a blank, and &amp; is decoded.
    EXPECT_EQ(page.title, "Our & your rules");
    std::vector<std::string> pieces;
    for (const auto& piece : page.pieces) pieces.push_back(piece.text + "|" + piece.link);
    // &#228; and &#x1F436; are the decimal and hexadecimal forms of ä and the dog, while an
    // unknown entity stays as written. "/terms" starts at the host and "more.html" in the folder
    // /legal/, where the slash in the query of the page's address must not count. The javascript
    // link keeps its text and loses its target.
    EXPECT_THAT(pieces, testing::ElementsAre("One|", "a <b> ä🐶 &unknown; bold text|", "see|",
                                             "the terms|https://host.test/terms?a=1&b=2", "run|",
                                             "more|https://host.test/legal/more.html"));
}

TEST(UrlOpener, ShowsThePageOrThatThereIsNoConnection) {
    Game game("DogRoom");
    game.Run(1s);
    // An address that is no web page must not open anything.
    UrlOpener::Show("file:///etc/hostname");
    EXPECT_FALSE(UrlOpener::IsOpen());
    UrlOpener::Show("https://host.test/policy");
    game.Run(100ms);
    EXPECT_TRUE(game.Reads("No connection"));

    // From here on there is a connection: each address gives the same page, except the one that
    // ends in /gone.
    Web::SetStandIn([](const engine::WebRequest& request) {
        if (request.address.ends_with("/gone"))
            return engine::WebResponse{.address = request.address, .connected = false};
        return engine::WebResponse{.address = request.address,
                                   .status = 200,
                                   .success = true,
                                   .body = "<title>Policy</title><p>We keep nothing.</p><a href='/gone'>Gone</a>"};
    });
    game.Tap("Link");
    game.Run(100ms);
    EXPECT_TRUE(game.Reads("Policy"));
    EXPECT_TRUE(game.Reads("We keep nothing."));
    game.Tap("/Browser/Sheet/Close");
    game.Run(500ms);
    EXPECT_FALSE(game.Reads("Policy"));

    UrlOpener::Show("https://host.test/policy");
    // The second call comes while a page is open and must not replace it: Policy is still what can
    // be read below.
    UrlOpener::Show("https://host.test/gone");
    game.Run(100ms);
    game.Tap("Link");
    game.Run(100ms);
    EXPECT_TRUE(game.Reads("Policy")) << "the configuration allows no links";
    // Only now does a tap on a link in the page lead anywhere. The same tap above left the page as
    // it was.
    game.Find("/Browser").Need<UIWebView>().SetNavigationEnabled(true);
    game.Tap("Link");
    game.Run(100ms);
    EXPECT_TRUE(game.Reads("This page cannot be shown")) << "one failed link, and not the whole connection";
    EXPECT_TRUE(UrlOpener::IsOpen());
    game.Tap("/Browser/Sheet/Close");
    game.Run(500ms);
    EXPECT_FALSE(UrlOpener::IsOpen());
    // Neither the refused address nor the failed requests may have been logged as errors.
    EXPECT_THAT(game.TakeErrors(), testing::IsEmpty());
}
