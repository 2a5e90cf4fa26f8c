#pragma once
// Requests to web servers. Certificates are always checked. The answer arrives on the main thread, whatever happened;
// at the end of the app requests under way have a moment to get out, and no answer is told.
//
//   WebRequest request{.address = "https://..."};
//   Web::Send(std::move(request), [](const WebResponse& response) { ... });

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

struct WebFilePart {
    std::string field;
    std::string fileName;
    std::string contentType;
    std::string data;
};

struct WebRequest {
    enum class Method { Get, Post };

    std::string address;  // http or https
    Method method = Method::Get;
    std::vector<std::pair<std::string, std::string>> headers;
    std::string body;                                       // sent as it is, with the Content-Type of the headers
    std::vector<std::pair<std::string, std::string>> form;  // instead of a body
    std::vector<WebFilePart> files;                         // makes it a multipart form together with `form`
    int timeoutSeconds = 0;                                 // of the whole request; 0: none
    int redirectLimit = 32;
};

struct WebResponse {
    std::string address;
    long status = 0;        // 0 when nothing was received
    bool success = false;   // a complete answer with a status of 200 to 299
    bool connected = true;  // false: the server was not reached
    std::string error;      // empty on success
    std::string body;
    std::vector<std::pair<std::string, std::string>> headers;  // names in lower case
};

class Web {
public:
    using Callback = std::function<void(const WebResponse&)>;
    using Id = std::uint32_t;

    static Id Send(WebRequest request, Callback callback = {});
    static void Cancel(Id request);  // without an answer

    // Answers instead of the network, in the next Tasks::Deliver. In simulated time, without one, no server is reached.
    using StandIn = std::function<WebResponse(const WebRequest&)>;
    static void SetStandIn(StandIn standIn);

    static std::string Escape(std::string_view text);  // all but letters, digits and - _ . ~
    static std::string Unescape(std::string_view text);
    static bool IsAddress(std::string_view text);  // of a web page; nothing else that comes from outside is opened
    // Nobody on the way can read or exchange what travels: https, or http to a port of this machine.
    static bool IsPrivate(std::string_view address);
    static void Shutdown();  // the app ends
};

}  // namespace engine
