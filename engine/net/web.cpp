#include "engine/net/web.h"

#include <curl/curl.h>

#include <algorithm>
#include <atomic>
#include <cctype>
#include <chrono>
#include <map>
#include <memory>
#include <mutex>
#include <thread>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/net/tasks.h"

namespace engine {

namespace {

constexpr std::size_t kMostBytes = 8 << 20;           // of an answer: it is read within a frame
constexpr std::chrono::milliseconds kLastWords(500);  // for what was sent while the app quits

bool IsPlain(unsigned char c) {
    return std::isalnum(c) || c == '-' || c == '_' || c == '.' || c == '~';
}

// The pairs (a, 1) and (b, x y) give "a=1&b=x%20y".
std::string FormText(const std::vector<std::pair<std::string, std::string>>& form) {
    std::string text;
    for (const auto& [name, value] : form)
        text += (text.empty() ? "" : "&") + Web::Escape(name) + "=" + Web::Escape(value);
    return text;
}

// One request on its way, used by the network thread only.
class Transfer {
public:
    // libcurl keeps pointers to this object, its error buffer and its body, so a Transfer must
    // stay where it is until its handle is cleaned up.
    Transfer(Web::Id id, WebRequest r) : id(id), request(std::move(r)), easy(curl_easy_init()) {
        response.address = request.address;
        Set(CURLOPT_URL, request.address.c_str());
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        const bool secret = request.address.starts_with("https:");  // and stays so
        Set(CURLOPT_REDIR_PROTOCOLS_STR, secret ? "https" : "http,https");
        Set(CURLOPT_FOLLOWLOCATION, request.redirectLimit > 0 ? 1L : 0L);
        Set(CURLOPT_MAXREDIRS, static_cast<long>(request.redirectLimit));
        Set(CURLOPT_TIMEOUT, static_cast<long>(request.timeoutSeconds));
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_QUICK_EXIT, 1L);  // a name that is being looked up holds up nobody once it is not wanted any more
        Set(CURLOPT_ACCEPT_ENCODING, "");
        Set(CURLOPT_ERRORBUFFER, error);
        Set(CURLOPT_PRIVATE, this);
        Set(CURLOPT_WRITEFUNCTION, &Transfer::TakeBody);
        Set(CURLOPT_WRITEDATA, this);
        Set(CURLOPT_HEADERFUNCTION, &Transfer::TakeHeader);
        Set(CURLOPT_HEADERDATA, this);
        SetHeaders();
        if (request.method == WebRequest::Method::Post) SetBody();
    }
    ~Transfer() {
        // The handle goes first, as it still refers to the headers and parts.
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
        curl_mime_free(parts);
    }
    Transfer(const Transfer&) = delete;

    // To be called once, as it moves the response out. An answer of 404 is connected but no
    // success; a transfer that broke off after a status of 200 is no success either, and carries
    // libcurl's error.
    WebResponse Finish(CURLcode result) {
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &response.status);
        response.connected = response.status != 0;
        response.success = result == CURLE_OK && response.status >= 200 && response.status < 300;
        if (result != CURLE_OK)
            response.error = *error ? error : curl_easy_strerror(result);
        else if (!response.success)
            response.error = "the server answered " + std::to_string(response.status);
        return std::move(response);
    }

    const Web::Id id;
    CURL* Handle() const { return easy; }

private:
    template <class Value>
    void Set(CURLoption option, Value value) {
        // curl_easy_setopt takes variable arguments and cannot convert them: numbers must arrive
        // as long or curl_off_t, just as the option wants.
        curl_easy_setopt(easy, option, value);
    }

    void SetHeaders() {
        for (const auto& [name, value] : request.headers) {
            if (name.empty()) continue;
            // A line break would end the header early and let its rest pass as further headers.
            if ((name + value).find_first_of("\r\n") != std::string::npos) {
                LogWarning("web request: header \"" + name + "\" has a line break and is left out");
                continue;
            }
            // libcurl takes "name:" as an order to leave the header out, and "name;" as a header
            // without a value.
            headers = curl_slist_append(headers, (value.empty() ? name + ";" : name + ": " + value).c_str());
        }
        headers = curl_slist_append(headers, "Expect:");  // some servers wait for it in vain
        Set(CURLOPT_HTTPHEADER, headers);
    }

    void SetBody() {
        // Files come first, then the form, then the plain body; what stands further back is not
        // sent, except that files take the form along.
        if (!request.files.empty()) return SetParts();
        if (!request.form.empty()) request.body = FormText(request.form);
        Set(CURLOPT_POST, 1L);
        Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        // Not copied by libcurl: the text must last as long as the transfer, which is why the
        // form's text is kept in the request.
        Set(CURLOPT_POSTFIELDS, request.body.c_str());
    }

    void SetParts() {
        parts = curl_mime_init(easy);
        for (const auto& [name, value] : request.form) {
            curl_mimepart* part = curl_mime_addpart(parts);
            curl_mime_name(part, name.c_str());
            curl_mime_data(part, value.data(), value.size());
        }
        for (const WebFilePart& file : request.files) {
            curl_mimepart* part = curl_mime_addpart(parts);
            curl_mime_name(part, file.field.c_str());
            curl_mime_filename(part, file.fileName.c_str());
            if (!file.contentType.empty()) curl_mime_type(part, file.contentType.c_str());
            curl_mime_data(part, file.data.data(), file.data.size());
        }
        Set(CURLOPT_MIMEPOST, parts);
    }

    static std::size_t TakeBody(char* data, std::size_t, std::size_t size, void* self) {
        std::string& body = static_cast<Transfer*>(self)->response.body;
        if (body.size() + size > kMostBytes) return 0;  // ends the transfer with an error
        body.append(data, size);
        return size;
    }

    static std::size_t TakeHeader(char* data, std::size_t, std::size_t size, void* self) {
        auto& known = static_cast<Transfer*>(self)->response.headers;
        const std::string_view line(data, size);
        const std::size_t colon = line.find(':');
        if (line.starts_with("HTTP/")) known.clear();  // a redirect's answer came before
        // Status lines and the blank last line are passed over but still count as taken: any other
        // number would end the transfer.
        if (colon == std::string_view::npos) return size;
        known.emplace_back(LowerCase(line.substr(0, colon)), Trimmed(line.substr(colon + 1)));
        return size;
    }

    WebRequest request;
    WebResponse response;
    CURL* easy;
    curl_slist* headers = nullptr;
    curl_mime* parts = nullptr;
    char error[CURL_ERROR_SIZE] = "";
};

void Answer(Web::Id id, WebResponse response, void (*post)(std::function<void()>) = Tasks::Post);

class Network {
public:
    Network() : multi(curl_multi_init()), thread([this] { Run(); }) {}
    ~Network() {
        ending = true;
        curl_multi_wakeup(multi);
        // Run has ended all transfers when it returns, so the handle below has none left.
        thread.join();
        curl_multi_cleanup(multi);
    }
    Network(const Network&) = delete;

    void Start(Web::Id id, WebRequest request) {
        std::lock_guard lock(mutex);
        started.emplace_back(id, std::move(request));
        curl_multi_wakeup(multi);
    }
    void Cancel(Web::Id id) {
        std::lock_guard lock(mutex);
        cancelled.push_back(id);
        curl_multi_wakeup(multi);
    }

private:
    void Run() {
        while (!ending) {
            Perform();
            // A wake-up that came since Perform makes this return at once, so no order waits for
            // the whole second.
            curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
        }
        const auto end = std::chrono::steady_clock::now() + kLastWords;
        // The first Perform still takes orders given just before the end; transfers that remain at
        // the deadline are dropped without an answer.
        for (Perform(); !transfers.empty() && std::chrono::steady_clock::now() < end; Perform())
            curl_multi_poll(multi, nullptr, 0, 50, nullptr);
        while (!transfers.empty()) End(transfers.begin()->first);
    }

    void Perform() {
        TakeOrders();
        int running = 0, left = 0;
        curl_multi_perform(multi, &running);
        while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            Transfer* transfer = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
            // The result must be read before End, since removing the handle makes the message
            // invalid.
            Answer(transfer->id, transfer->Finish(message->data.result));
            End(transfer->id);
        }
    }

    void TakeOrders() {
        std::lock_guard lock(mutex);
        for (auto& [id, request] : started) {
            auto& transfer = transfers[id] = std::make_unique<Transfer>(id, std::move(request));
            curl_multi_add_handle(multi, transfer->Handle());
        }
        // After the new ones, so that a request cancelled before it was taken up is never
        // performed.
        for (Web::Id id : cancelled) End(id);
        started.clear();
        cancelled.clear();
    }

    void End(Web::Id id) {
        const auto found = transfers.find(id);
        if (found == transfers.end()) return;
        curl_multi_remove_handle(multi, found->second->Handle());
        transfers.erase(found);
    }

    CURLM* multi;
    std::map<Web::Id, std::unique_ptr<Transfer>> transfers;
    std::mutex mutex;
    std::vector<std::pair<Web::Id, WebRequest>> started;
    std::vector<Web::Id> cancelled;
    std::atomic<bool> ending = false;
    // Last, so that every other member is ready when the thread starts running.
    std::thread thread;
};

// Of the main thread: an answer that finds no callback here was cancelled.
struct Requests {
    std::map<Web::Id, Web::Callback> callbacks;
    Web::StandIn standIn;
    std::unique_ptr<Network> network;
};
AppStatic<Requests> requests;

void Answer(Web::Id id, WebResponse response, void (*post)(std::function<void()>)) {
    post([id, response = std::move(response)] {
        const auto found = requests->callbacks.find(id);
        if (found == requests->callbacks.end()) return;
        const Web::Callback callback = std::move(found->second);
        // Removed before the call, so that the callback can change the map itself by sending
        // again.
        requests->callbacks.erase(found);
        if (callback) callback(response);
    });
}

}  // namespace

Web::Id Web::Send(WebRequest request, Callback callback) {
    static Id lastId = 0;
    const Id id = ++lastId;
    requests->callbacks[id] = std::move(callback);
    if (requests->standIn) {
        Answer(id, requests->standIn(request), Tasks::PostForNext);
    } else if (Time::IsSimulated()) {
        Answer(id, {.address = request.address, .connected = false, .error = "no network in simulated time"},
               Tasks::PostForNext);
    } else {
        if (!requests->network) requests->network = std::make_unique<Network>();
        requests->network->Start(id, std::move(request));
    }
    return id;
}

void Web::Cancel(Id request) {
    if (requests->callbacks.erase(request) && requests->network) requests->network->Cancel(request);
}

bool Web::IsAddress(std::string_view text) {
    const std::string start = LowerCase(text.substr(0, 8));
    return start.starts_with("http://") || start == "https://";
}

bool Web::IsPrivate(std::string_view address) {
    constexpr std::string_view kHere = "http://127.0.0.1:";
    if (!address.starts_with(kHere)) return address.starts_with("https://");
    // The digits of the port are passed over: "8080" and "8080/x" go through, "8080.x" does not.
    const std::size_t end = address.find_first_not_of("0123456789", kHere.size());
    return end == address.npos || address[end] == '/';  // not "PORT@host"
}

void Web::SetStandIn(StandIn standIn) {
    requests->standIn = std::move(standIn);
}

void Web::Shutdown() {
    *requests = {};
}

std::string Web::Escape(std::string_view text) {
    static constexpr char kDigits[] = "0123456789ABCDEF";
    std::string escaped;
    // Unsigned, so that the shift gives 0 to 15: a space, 32, becomes "%20", and the byte 195
    // becomes "%C3".
    for (unsigned char c : text) {
        if (IsPlain(c))
            escaped += static_cast<char>(c);
        else
            (escaped += '%') += {kDigits[c >> 4], kDigits[c & 15]};
    }
    return escaped;
}

std::string Web::Unescape(std::string_view text) {
    auto digit = [&](std::size_t i) {
        const char c = i < text.size() ? text[i] : ' ';
        return std::isxdigit(static_cast<unsigned char>(c)) ? (c <= '9' ? c - '0' : (c | 32) - 'a' + 10) : -1;
    };
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const int high = digit(i + 1), low = digit(i + 2);
        // "%4A" gives 4 and 10, thus 74, the letter J. An incomplete "%4" stays as it is.
        if (text[i] != '%' || high < 0 || low < 0) {
            plain += text[i];
            continue;
        }
        plain += static_cast<char>(high * 16 + low);
        i += 2;
    }
    return plain;
}

}  // namespace engine
