/*
 * Puts options, query and body together into an engine::WebRequest, which SendGet and SendPost
 * pass on to engine::Web with the callback. Post starts from what Get builds, so address, timeout,
 * redirects and headers are handled in one place. Describe sums up the answer in a line.
 */
#include "services/base/webrequest.h"

#include "engine/core/format.h"

namespace services {

WebRequestOptions& WebRequestOptions::WithHeader(const std::string& name, std::string value) {
    // A header set twice keeps the later value.
    headers[name] = std::move(value);
    return *this;
}
WebRequestOptions& WebRequestOptions::WithBearerToken(const std::string& token) {
    return WithHeader("Authorization", "Bearer " + token);
}
WebRequestOptions& WebRequestOptions::WithTimeout(int seconds) {
    TimeoutSeconds = seconds;
    return *this;
}

WebRequestBody::WebRequestBody(std::string json) : contentType("application/json"), data(std::move(json)) {}
// The length is given, so zero bytes within the data are kept.
WebRequestBody::WebRequestBody(std::span<const std::byte> bytes)
    : contentType("application/octet-stream"), data(reinterpret_cast<const char*>(bytes.data()), bytes.size()) {}

engine::WebRequest WebRequest::Get(const std::string& address, const WebQuery& query,
                                   const WebRequestOptions& options) {
    engine::WebRequest request{.address = query.AppendTo(address),
                               .timeoutSeconds = options.TimeoutSeconds,
                               .redirectLimit = options.RedirectLimit};
    if (!options.ContentType.empty()) request.headers.emplace_back("Content-Type", options.ContentType);
    request.headers.insert(request.headers.end(), options.headers.begin(), options.headers.end());
    return request;
}

engine::WebRequest WebRequest::Post(const std::string& address, WebRequestBody body, const WebQuery& query,
                                    const WebRequestOptions& options) {
    engine::WebRequest request = Get(address, query, options);
    request.method = engine::WebRequest::Method::Post;
    // Get has already added the content type of the options, if there is one, so the body's own is
    // added only without it. A body of form fields, or an empty one, has no type and gets no such
    // header here.
    if (options.ContentType.empty() && !body.contentType.empty())
        request.headers.emplace_back("Content-Type", body.contentType);
    request.body = std::move(body.data);
    request.form = std::move(body.form);
    return request;
}

engine::Web::Id WebRequest::SendGet(const std::string& address, const WebQuery& query, engine::Web::Callback callback,
                                    const WebRequestOptions& options) {
    return engine::Web::Send(Get(address, query, options), std::move(callback));
}
engine::Web::Id WebRequest::SendPost(const std::string& address, WebRequestBody body, const WebQuery& query,
                                     engine::Web::Callback callback, const WebRequestOptions& options) {
    return engine::Web::Send(Post(address, std::move(body), query, options), std::move(callback));
}

std::string Describe(const engine::WebResponse& response) {
    const std::string result = engine::Format("[{}] {}", response.status, response.address);
    // The reason is added only on failure; the status stands in front either way.
    return response.success ? result : result + " failed: " + response.error;
}

}  // namespace services
