/*
 * Jobs run on reader threads and give back an arrival, a call that is to run later on the main
 * thread. add() queues a job, work() takes it from the front and runs it, and postArrivals() hands
 * the results to the director in portions. lock_ guards the jobs still waiting, the lock in
 * Progress what has been read.
 */
#include "stage/Preloader.h"

#include "stage/Director.h"
#include "stage/Texture.h"

#include "base/Machine.h"

#include <SDL_thread.h>
#include <atomic>

namespace stage {

static std::vector<Preloader*>& living() {
    static auto& all = *new std::vector<Preloader*>;
    return all;
}
static std::atomic<size_t> unread;    // jobs of all preloaders: a frame that a test drives ends when there are none

Preloader::Preloader(int threads) {
    // A static's initializer runs once, so the condition is registered with the first preloader
    // and not again by later ones.
    static const bool awaited = (director().awaitEachFrame([] { return unread == 0; }), true);
    (void)awaited;
    living().push_back(this);
    try {
        while (threads-- > 0) readers_.emplace_back([this](const std::stop_token& gone) { work(gone); });
    } catch (const std::system_error& trouble) {
        logError("loading", "pthread_create failed!: %d", trouble.code().value());
    }
}

// Asking every reader to stop before the first is joined lets them wind down together. clear()
// joins them, and after that jobs_ can be read without lock_; its jobs leave the count, as nobody
// will run them.
Preloader::~Preloader() {
    std::erase(living(), this);
    for (std::jthread& reader : readers_) reader.request_stop();
    readers_.clear();
    unread -= jobs_.size();
}

Preloader* Preloader::current() { return living().empty() ? nullptr : living().back(); }

void Preloader::addFrameList(const std::string& file) {
    add([this, file] {
        return [this, list = FrameList::read(file)] {
            if (list) frames().add(*list);
            ++progress_->frameLists;
        };
    });
}

// The next frame takes its share of what has been read. With the lock held.
void Preloader::postArrivals(const std::shared_ptr<Progress>& of) {
    // An empty queue must return before the exchange, or posted would stay set with no call under
    // way.
    if (of->read.empty() || std::exchange(of->posted, true)) return;
    director().post([watched = std::weak_ptr(of)] {
        constexpr size_t screenful = 640 * 1136;
        std::vector<Arrival> share;
        if (const auto progress = watched.lock()) {
            const std::lock_guard lock(progress->lock);
            for (size_t pixels = 0; !progress->read.empty(); progress->read.pop_front()) {
                pixels += progress->read.front().pixels;
                // 640 * 1136 is 727040: of two pictures of 500000 and 300000 pixels the second
                // waits for the next call, while a single one of 2000000 still goes, as the share
                // is empty.
                if (pixels > screenful && !share.empty()) break;
                share.push_back(std::move(progress->read.front().arrival));
            }
            progress->posted = false;
            postArrivals(progress);
        }
        // The lock is released by now, since an arrival may add a job that takes it. The progress
        // is looked up anew for each one, as an arrival may end the preloader.
        for (const Arrival& arrival : share) {
            const auto progress = watched.lock();
            if (!progress) return;
            arrival();
            --progress->pending;
        }
    });
}

void Preloader::add(std::function<Arrival()> job, size_t pixels) {
    ++progress_->pending;
    auto readAndPost = [this, job = std::move(job), pixels] {
        Arrival arrival = job();
        const std::lock_guard lock(progress_->lock);
        progress_->read.push_back({std::move(arrival), pixels});
        postArrivals(progress_);
    };
    // Without a reader the job runs here, in the caller's thread; its arrival is posted all the
    // same.
    if (readers_.empty()) return readAndPost();
    const std::lock_guard lock(lock_);
    ++unread;
    jobs_.push_back(std::move(readAndPost));
    added_.notify_one();
}

void Preloader::work(const std::stop_token& gone) {
    std::unique_lock lock(lock_);
    // The wait also returns true when a stop was requested while jobs are left, hence the second
    // test.
    while (added_.wait(lock, gone, [this] { return !jobs_.empty(); }) && !gone.stop_requested()) {
        const std::function<void()> job = std::move(jobs_.front());
        jobs_.pop_front();
        lock.unlock();
        job();
        // Counted down after the job has stored its arrival, so at zero nothing is still being
        // read.
        --unread;
        lock.lock();
    }
    SDL_TLSCleanup();    // SDL keeps its last error for each thread
}

}    // namespace stage
