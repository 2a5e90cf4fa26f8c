#pragma once
// Requests as the services make them: with half a minute of patience, and a body that says what it is.
//
//   WebRequest::SendPost("https://...", record, WebQuery().Add("id", 1), [](const engine::WebResponse& response) {
//       if (const auto answer = Deserialize<Answer>(response)) ...
//   });

#include <cstddef>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "engine/data/record.h"
#include "engine/net/web.h"
#include "services/base/webquery.h"

namespace services {

struct WebRequestOptions {
    std::map<std::string, std::string> headers;
    int TimeoutSeconds = 30;
    std::string ContentType;  // instead of the body's own
    int RedirectLimit = 32;

    WebRequestOptions& WithHeader(const std::string& name, std::string value);
    WebRequestOptions& WithBearerToken(const std::string& token);
    WebRequestOptions& WithTimeout(int seconds);
};

class WebRequestBody {
public:
    using Form = std::vector<std::pair<std::string, std::string>>;

    WebRequestBody() = default;
    WebRequestBody(std::string json);
    WebRequestBody(std::span<const std::byte> bytes);
    WebRequestBody(Form fields) : form(std::move(fields)) {}
    template <class Record>
    requires requires(Record& record, engine::FieldList& f) { record.Fields(f); }
    WebRequestBody(const Record& record) : WebRequestBody(engine::ToJson(record)) {}

private:
    friend class WebRequest;
    std::string contentType, data;
    Form form;
};

class WebRequest {
public:
    static engine::WebRequest Get(const std::string& address, const WebQuery& query = {},
                                  const WebRequestOptions& options = {});
    static engine::WebRequest Post(const std::string& address, WebRequestBody body, const WebQuery& query = {},
                                   const WebRequestOptions& options = {});
    static engine::Web::Id SendGet(const std::string& address, const WebQuery& query, engine::Web::Callback callback,
                                   const WebRequestOptions& options = {});
    static engine::Web::Id SendPost(const std::string& address, WebRequestBody body, const WebQuery& query,
                                    engine::Web::Callback callback, const WebRequestOptions& options = {});
};

// "[200] https://...", or "[404] https://... failed: ..." with the reason.
std::string Describe(const engine::WebResponse& response);

// None for a request that failed or an answer that is no such record.
template <class Record>
std::optional<Record> Deserialize(const engine::WebResponse& response) {
    Record record;
    if (!response.success || !engine::FromJson(response.body, record)) return std::nullopt;
    return record;
}

}  // namespace services
