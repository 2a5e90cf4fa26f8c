#include "services/base/uiwebview.h"

#include <algorithm>

#include "engine/core/gameobject.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/scrollrect.h"
#include "services/base/webpage.h"
#include "services/base/webrequest.h"

namespace services {

namespace {

constexpr std::size_t kMostPieces = 500;   // of a page
constexpr std::size_t kLongest = 100'000;  // bytes of its text
constexpr std::size_t kLongestTitle = 200;

// A label would take some of a page's own signs for tags.
std::string AsLabelText(const std::string& text) {
    std::string shown;
    for (const char c : text) shown += c == '<' ? std::string("‹") : std::string(1, c);
    return shown;
}

}  // namespace

void UIWebView::SetLink(const std::string& url) {
    engine::Web::Cancel(request);
    if (!engine::Web::IsAddress(url)) return engine::LogWarning("This is no web address, and not opened: " + url);
    title->SetText("One moment ...");
    OnStartedLoading(url);
    request = WebRequest::SendGet(url, {}, [self = engine::Ref<UIWebView>(this)](const engine::WebResponse& response) {
        if (self) self->TakeResponse(response);
    });
}

void UIWebView::TakeResponse(const engine::WebResponse& response) {
    if (response.connected) OnHttpResponse(response.address, response.status);
    if (response.success) return SetHtml(response.body, response.address);
    Show(WebPage::Read(response.body.empty() ? "<title>This page cannot be shown</title>" : response.body, {}));
    OnFinishedLoadingWithError(response.address, response);
}

void UIWebView::SetHtml(const std::string& html, const std::string& url) {
    Show(WebPage::Read(html, url));
    OnFinishedLoading(url);
}

void UIWebView::SetNavigationEnabled(bool enabled) {
    navigationEnabled = enabled;
}

void UIWebView::Close() {
    object().SetActive(false);
}

void UIWebView::Show(const WebPage& page) {
    engine::GameObject& content = *paragraph->object().Parent();
    const std::vector<engine::GameObject*> old = content.Children();
    for (engine::GameObject* piece : old)
        if (piece != &paragraph->object() && piece != &link->object()) piece->Destroy();
    title->SetText(AsLabelText(page.title.substr(0, kLongestTitle)));
    std::size_t length = 0;
    for (std::size_t i = 0; i < std::min(page.pieces.size(), kMostPieces); ++i) {
        const WebPage::Piece& piece = page.pieces[i];
        length += piece.text.size();
        if (length > kLongest) break;
        engine::GameObject& shown = (piece.link.empty() ? paragraph : link)->object().Clone(&content);
        shown.Need<engine::Label>().SetText(AsLabelText(piece.text));
        if (!piece.link.empty())
            shown.Need<engine::Button>().onClick.Add(this, [this, address = piece.link] {
                if (navigationEnabled) SetLink(address);
            });
        shown.SetActive(true);
    }
    view->SetVerticalNormalizedPosition(1);
}

void UIWebView::Disabled() {
    engine::Web::Cancel(request);
    OnBrowserClosed();
}

void UIWebView::Fields(engine::FieldList& f) {
    f("title", title);
    f("paragraph", paragraph);
    f("link", link);
    f("view", view);
}
void UIWebView::Operations(engine::OperationList& o) {
    o("Close", &UIWebView::Close);
}

}  // namespace services
