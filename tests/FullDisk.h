// As long as it lives, no file of this program grows.
#pragma once

#include <sys/resource.h>
#include <csignal>

struct FullDisk {
    FullDisk() {
        getrlimit(RLIMIT_FSIZE, &usual_);
        const rlimit full{1, usual_.rlim_max};
        signal(SIGXFSZ, SIG_IGN);
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &usual_); }
    FullDisk(const FullDisk&) = delete;

private:
    rlimit usual_{};
};
