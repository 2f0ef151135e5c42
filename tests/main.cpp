// The main function of every test program. Each run gets an empty writable folder of its own, so that programs
// which run side by side, and runs that follow each other, don't disturb one another.
#include "app/heap.h"

#include <gtest/gtest.h>
#include <cstdlib>
#include <filesystem>

extern "C" __attribute__((weak)) const char* __asan_default_options() { return SANITIZED_HEAP; }

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    std::string folder = (std::filesystem::temp_directory_path() / "wrux-test-XXXXXX").string();
    if (!mkdtemp(folder.data())) return perror(folder.c_str()), 1;
    setenv("WRUX_HOME", folder.c_str(), 1);
    setenv("SDL_VIDEODRIVER", "dummy", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    const int status = RUN_ALL_TESTS();
    std::filesystem::remove_all(folder);
    return status;
}
