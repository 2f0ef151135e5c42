// Reads files on a thread of its own, so that neither a loading screen nor a page halts. While one lives, every picture that is
// loaded for a window is decoded there, whoever asks for it: a window has one, and loading screens another. Who draws a picture
// before its turn waits for it, but only a moment in each frame: the rest of a large page comes with the next ones.
#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace stage {

class Preloader {
public:
    explicit Preloader(int threads = 1);    // with one, everything arrives in the order in which it was added
    ~Preloader();                           // drops what hasn't arrived
    static Preloader* current();            // the newest one, or null

    void addFrameList(const std::string& file);    // registered in a later frame
    size_t frameListsRead() const { return progress_->frameLists; }
    bool isDone() const { return progress_->pending == 0; }

    using Arrival = std::function<void()>;    // runs on the main thread, with what its job has read
    // Handing pixels to the window takes time, too: of the jobs that bring some, a frame takes only a screenful.
    void add(std::function<Arrival()> job, size_t pixels = 0);

private:
    void work(const std::stop_token&);

    struct Read {
        Arrival arrival;
        size_t pixels;
    };
    struct Progress {
        size_t pending = 0, frameLists = 0;    // counted on the main thread
        std::mutex lock;                       // of the rest
        std::deque<Read> read;
        bool posted = false;
    };
    static void postArrivals(const std::shared_ptr<Progress>&);
    const std::shared_ptr<Progress> progress_ = std::make_shared<Progress>();

    std::mutex lock_;
    std::condition_variable_any added_;
    std::deque<std::function<void()>> jobs_;
    std::vector<std::jthread> readers_;
};

}    // namespace stage
