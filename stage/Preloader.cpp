#include "stage/Preloader.h"

#include "stage/Director.h"
#include "stage/Texture.h"

#include "base/Machine.h"

#include <SDL_thread.h>
#include <atomic>

namespace stage {

static Preloader* newest;
static std::atomic<size_t> unread;    // jobs of all preloaders: a frame that a test drives ends when there are none

Preloader::Preloader() {
    static const bool awaited = (director().awaitEachFrame([] { return unread == 0; }), true);
    (void)awaited;
    newest = this;
    try {
        reader_ = std::jthread([this](const std::stop_token& gone) { work(gone); });
    } catch (const std::system_error& trouble) {
        logError("loading", "pthread_create failed!: %d", trouble.code().value());
    }
}

Preloader::~Preloader() {
    if (newest == this) newest = nullptr;
    reader_ = {};
    unread -= jobs_.size();
}

Preloader* Preloader::current() { return newest; }

void Preloader::addFrameList(const std::string& file) {
    add([this, file] {
        return [this, list = FrameList::read(file)] {
            if (list) frames().add(*list);
            ++progress_->frameLists;
        };
    });
}

void Preloader::add(std::function<Arrival()> job) {
    ++progress_->pending;
    auto readAndPost = [job = std::move(job), watched = std::weak_ptr(progress_)] {
        director().post([arrival = job(), watched] {
            const auto progress = watched.lock();
            if (!progress) return;
            arrival();
            --progress->pending;
        });
    };
    if (!reader_.joinable()) return readAndPost();
    const std::lock_guard lock(lock_);
    ++unread;
    jobs_.push_back(std::move(readAndPost));
    added_.notify_one();
}

void Preloader::work(const std::stop_token& gone) {
    std::unique_lock lock(lock_);
    while (added_.wait(lock, gone, [this] { return !jobs_.empty(); }) && !gone.stop_requested()) {
        const std::function<void()> job = std::move(jobs_.front());
        jobs_.pop_front();
        lock.unlock();
        job();
        --unread;
        lock.lock();
    }
    SDL_TLSCleanup();    // SDL keeps its last error for each thread
}

}    // namespace stage
