#pragma once
// Shows a web page in its rectangle: the text, and the links as buttons. One page at a time.

#include <string>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/net/web.h"

namespace engine {
class Label;
class ScrollRect;
}  // namespace engine

namespace services {

struct WebPage;

class UIWebView : public engine::Component {
public:
    void SetLink(const std::string& url);
    void SetHtml(const std::string& html, const std::string& url = {});
    void SetNavigationEnabled(bool enabled);  // whether its links lead anywhere
    void Close();

    engine::Event<const std::string&> OnStartedLoading, OnFinishedLoading;  // address
    engine::Event<const std::string&, const engine::WebResponse&> OnFinishedLoadingWithError;
    engine::Event<const std::string&, long> OnHttpResponse;  // address, status
    engine::Event<> OnBrowserClosed;                         // it has been switched off

    void Disabled() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void TakeResponse(const engine::WebResponse& response);
    void Show(const WebPage& page);

    engine::Ref<engine::Label> title, paragraph, link;  // the last two are templates, switched off
    engine::Ref<engine::ScrollRect> view;
    engine::Web::Id request = 0;
    bool navigationEnabled = false;
};

}  // namespace services
