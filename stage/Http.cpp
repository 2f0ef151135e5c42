#include "stage/Http.h"

#include "stage/Director.h"

#include <atomic>
#include <curl/curl.h>
#include <map>
#include <memory>
#include <mutex>
#include <thread>

namespace stage {

namespace {

struct Job {
    uint64_t number;
    HttpRequest request;
    int seconds;        // until it counts as failed
    HttpReply reply;
    curl_slist* headers = nullptr;
};

size_t receive(char* bytes, size_t size, size_t count, void* to) {
    static_cast<std::string*>(to)->append(bytes, size * count);
    return size * count;
}

// All transfers run in one thread. Callbacks stay on the main thread, which finds them by the number of the job.
class CurlHttp : public Http {
public:
    CurlHttp() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        transfers_ = curl_multi_init();
        std::thread(&CurlHttp::run, this).detach();
        director().awaitEachFrame([this] { return idle(); });
    }

    void send(const HttpRequest& request, const Callback<const HttpReply&>& done) override {
        const uint64_t number = ++last_;
        if (done) callbacks_.emplace(number, done);
        ++running_;
        {
            const std::lock_guard lock(mutex_);
            waiting_.push_back(std::make_unique<Job>(Job{number, request, timeout_, {}}));
        }
        curl_multi_wakeup(transfers_);
    }
    void setReadTimeout(int seconds) override { timeout_ = seconds; }
    bool idle() const override { return running_ == 0; }

private:
    [[noreturn]] void run() {
        while (true) {
            std::vector<std::unique_ptr<Job>> fresh;
            {
                const std::lock_guard lock(mutex_);
                fresh.swap(waiting_);
            }
            for (auto& job : fresh) start(job.release());
            int active = 0, left = 0;
            curl_multi_perform(transfers_, &active);
            while (const CURLMsg* m = curl_multi_info_read(transfers_, &left))
                if (m->msg == CURLMSG_DONE) finish(m->easy_handle, m->data.result);
            curl_multi_poll(transfers_, nullptr, 0, 60000, nullptr);
        }
    }

    void start(Job* job) {
        CURL* easy = curl_easy_init();
        const HttpRequest& r = job->request;
        const auto set = [easy](CURLoption option, auto value) { curl_easy_setopt(easy, option, value); };
        set(CURLOPT_PRIVATE, job);
        set(CURLOPT_URL, r.url.c_str());
        set(CURLOPT_PROTOCOLS, long(CURLPROTO_HTTP | CURLPROTO_HTTPS));
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_CONNECTTIMEOUT, 10L);
        set(CURLOPT_TIMEOUT, long(job->seconds));
        set(CURLOPT_WRITEFUNCTION, receive);
        set(CURLOPT_WRITEDATA, &job->reply.body);
        if (r.post) {
            set(CURLOPT_POST, 1L);
            set(CURLOPT_POSTFIELDSIZE, long(r.body.size()));
            set(CURLOPT_POSTFIELDS, r.body.data());
        }
        for (const std::string& header : r.headers) job->headers = curl_slist_append(job->headers, header.c_str());
        set(CURLOPT_HTTPHEADER, job->headers);
        curl_multi_add_handle(transfers_, easy);
    }

    void finish(CURL* easy, CURLcode result) {
        void* pointer = nullptr;
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_PRIVATE, &pointer);
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        const std::unique_ptr<Job> job(static_cast<Job*>(pointer));
        job->reply.status = int(status);
        job->reply.success = result == CURLE_OK && status / 100 == 2;
        if (result != CURLE_OK) job->reply.error = curl_easy_strerror(result);
        job->reply.tag = job->request.tag;
        curl_multi_remove_handle(transfers_, easy);
        curl_easy_cleanup(easy);
        curl_slist_free_all(job->headers);
        director().post([this, number = job->number, reply = std::move(job->reply)] { deliver(number, reply); });
        --running_;        // the next frame delivers it
    }

    void deliver(uint64_t number, const HttpReply& reply) {
        if (const auto call = callbacks_.extract(number)) call.mapped()(reply);
    }

    CURLM* transfers_;
    std::map<uint64_t, Callback<const HttpReply&>> callbacks_;
    uint64_t last_ = 0;
    int timeout_ = 60;
    std::atomic<int> running_ = 0;

    std::mutex mutex_;
    std::vector<std::unique_ptr<Job>> waiting_;
};

Http* replacement = nullptr;

}        // namespace

Http& http() {
    if (replacement) return *replacement;
    static CurlHttp& one = *new CurlHttp;        // its thread runs to the end
    return one;
}

void setHttp(Http* h) { replacement = h; }

}        // namespace stage
