/*
 * Runs HTTP transfers with a curl multi handle on a worker thread and hands the replies to the
 * main thread. send stores the callback under a number and queues a Transfer; the worker gives it
 * to curl, and finish posts the reply, whose number leads back to the callback. The mutex guards
 * the queue, counter and closing flag are atomic, and the callbacks need no lock because they stay
 * on the main thread.
 */
#include "stage/Http.h"

#include "stage/Director.h"

#include "base/Machine.h"

#include <curl/curl.h>
#include <atomic>
#include <cstdlib>
#include <map>
#include <memory>
#include <mutex>
#include <thread>

namespace stage {

namespace {

constexpr size_t largestBody = 64 << 20;

// Without what may be secret: the query, and names before the host.
std::string publicPart(const std::string& url) {
    const std::string plain = url.substr(0, url.find_first_of("?#"));
    const size_t host = plain.find("://"), at = plain.rfind('@');
    return host == plain.npos || at == plain.npos || at < host ? plain : plain.substr(0, host + 3) + plain.substr(at + 1);
}

// Curl holds pointers to the headers, body and error buffer in here, so a Transfer must stay in
// place until its easy handle is gone.
struct Transfer {
    HttpRequest request;
    uint32_t number;
    long timeout;
    HttpReply reply;
    curl_slist* headers = nullptr;
    char error[CURL_ERROR_SIZE] = "";
    ~Transfer() { curl_slist_free_all(headers); }
};

size_t receive(char* bytes, size_t, size_t count, void* to) {
    auto& body = static_cast<Transfer*>(to)->reply.body;
    // Taking fewer bytes than offered makes curl end the transfer with a write error.
    if (body.size() + count > largestBody) return 0;
    body.append(bytes, count);
    return count;
}

// All transfers run side by side on one thread. Callbacks stay on the main thread: a reply finds its own by number.
class CurlHttp : public Http {
public:
    CurlHttp() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi_ = curl_multi_init();
        // Started last in the setup, since work uses multi_ from its first round.
        thread_ = std::thread([this] { work(); });
        director().awaitEachFrame([this] { return underWay_ == 0; });
        static CurlHttp* const self = this;
        // Exit handlers run in reverse order, so the thread is joined before handlers registered
        // earlier run. The lambda can't capture, hence the static self.
        std::atexit([] { self->close(); });    // before the libraries below clean up
    }

    void send(const HttpRequest& request, const Callback<const HttpReply&>& reply) override {
        auto transfer = std::make_unique<Transfer>();
        transfer->request = request;
        transfer->number = ++lastNumber_;
        // Copied here so that the worker never reads timeout_; later changes leave this transfer
        // alone.
        transfer->timeout = timeout_;
        if (reply) waiting_[lastNumber_] = reply;
        // Counted before the worker can see the transfer, or its decrement could come first.
        ++underWay_;
        {
            const std::lock_guard lock(mutex_);
            added_.push_back(std::move(transfer));
        }
        // Ends the worker's poll, which could otherwise sleep up to a second before it looks at
        // the queue.
        curl_multi_wakeup(multi_);
    }
    void setReadTimeout(int seconds) override { timeout_ = seconds; }

private:
    void close() {
        // Set before the wakeup, so that the woken worker sees it and leaves its loop.
        closing_ = true;
        curl_multi_wakeup(multi_);
        if (thread_.joinable()) thread_.join();
    }

    void work() {
        while (!closing_) {
            std::vector<std::unique_ptr<Transfer>> added;
            {
                const std::lock_guard lock(mutex_);
                // Swapping keeps the lock short; the handles are set up without it.
                added.swap(added_);
            }
            for (auto& transfer : added) begin(std::move(transfer));
            int running, left;
            curl_multi_perform(multi_, &running);
            // finish removes the handle, which invalidates the message, so its values are passed
            // as arguments.
            while (const CURLMsg* message = curl_multi_info_read(multi_, &left))
                if (message->msg == CURLMSG_DONE) finish(message->easy_handle, message->data.result);
            curl_multi_poll(multi_, nullptr, 0, 1000, nullptr);
        }
    }

    void begin(std::unique_ptr<Transfer> t) {
        CURL* easy = curl_easy_init();
        const HttpRequest& r = t->request;
        for (const std::string& header : r.headers) t->headers = curl_slist_append(t->headers, header.c_str());
        curl_easy_setopt(easy, CURLOPT_URL, r.url.c_str());
        curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");    // certificates are checked by default
        curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
        // Curl's timeouts must not use signals in a program with several threads.
        curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT, 30L);
        // In seconds, for the whole transfer including the connection.
        curl_easy_setopt(easy, CURLOPT_TIMEOUT, t->timeout);
        curl_easy_setopt(easy, CURLOPT_HTTPHEADER, t->headers);
        curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, t->error);
        curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, receive);
        curl_easy_setopt(easy, CURLOPT_WRITEDATA, t.get());
        if (r.post) {
            // The explicit size lets a body contain zero bytes. Curl doesn't copy the body, it
            // reads the one in the Transfer.
            curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(r.body.size()));
            curl_easy_setopt(easy, CURLOPT_POSTFIELDS, r.body.c_str());
        }
        // From here the easy handle carries the Transfer, until finish takes it back.
        curl_easy_setopt(easy, CURLOPT_PRIVATE, t.release());
        curl_multi_add_handle(multi_, easy);
    }

    void finish(CURL* easy, CURLcode result) {
        char* kept = nullptr;
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_PRIVATE, &kept);
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        const std::shared_ptr<Transfer> t(reinterpret_cast<Transfer*>(kept));
        curl_multi_remove_handle(multi_, easy);
        curl_easy_cleanup(easy);

        HttpReply& reply = t->reply;
        reply.tag = t->request.tag;
        reply.status = int(status);
        reply.success = result == CURLE_OK && status >= 200 && status < 300;
        // Curl may leave its buffer empty, then the general text for the code serves. An answer of
        // 404 is no curl error and gives "status 404".
        if (result != CURLE_OK) reply.error = *t->error ? t->error : curl_easy_strerror(result);
        else if (!reply.success) reply.error = format("status %d", status);
        logInfo("http", "%s %s: %s", t->request.post ? "POST" : "GET", publicPart(t->request.url),
                reply.success ? "ok" : reply.error);
        director().post([this, t] {
            // Taken out of the map before the call, so the callback runs once and may send again.
            // Requests without a callback have no entry.
            if (const auto entry = waiting_.extract(t->number)) entry.mapped()(t->reply);
        });
        // Lowered after the post: when the count reaches 0, the replies are already queued.
        --underWay_;
    }

    CURLM* multi_;
    std::thread thread_;
    std::mutex mutex_;
    std::vector<std::unique_ptr<Transfer>> added_;
    std::atomic<int> underWay_ = 0;
    std::atomic<bool> closing_ = false;
    // on the main thread only
    std::map<uint32_t, Callback<const HttpReply&>> waiting_;
    uint32_t lastNumber_ = 0;
    int timeout_ = 60;
};

}    // namespace

Http& http() {
    static auto& one = *new CurlHttp;
    return one;
}

}    // namespace stage
