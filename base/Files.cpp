#include "base/Files.h"

#include "base/Machine.h"

#include <dlfcn.h>
#include <fcntl.h>
#include <signal.h>
#include <sys/stat.h>
#include <unistd.h>
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <memory>
#include <mutex>

namespace files {

namespace {

constexpr int64_t largest = 1 << 30;    // nothing of ours comes near it

std::vector<std::string> folders;
std::mutex foldersLock;    // the game sets them while other threads read files

std::string findWritablePath() {
    const char* named = std::getenv("WRUX_HOME");
    const char* home = std::getenv("HOME");
    const std::string path = named && *named ? std::string(named) : std::string(home ? home : ".") + "/.local/share/wrux";
    std::error_code ignored;    // whoever writes there reports that it can't
    std::filesystem::create_directories(path, ignored);
    return path.ends_with('/') ? path : path + "/";
}

// The build puts the package beside the programs, and beside the library that a phone loads.
std::string findPackage() {
    std::error_code error;
    Dl_info own{};
    dladdr(reinterpret_cast<void*>(findPackage), &own);
    const std::filesystem::path library = own.dli_fname ? own.dli_fname : "";
    const std::filesystem::path program =
        library.filename() == "libwrux.so" ? library : std::filesystem::read_symlink("/proc/self/exe", error);
    return (program.parent_path() / "package").string() + "/";
}

bool isFile(const std::string& path) {
    struct stat about;
    return stat(path.c_str(), &about) == 0 && S_ISREG(about.st_mode);
}

// The path of an existing file, or nothing.
std::string locate(const std::string& name) {
    static const std::string package = findPackage();
    if (name.starts_with('/')) return isFile(name) ? name : "";
    for (const std::string& folder : searchPaths())
        if (std::string path = folder + name; isFile(path)) return path;
    std::string path = package + name;
    return isFile(path) ? path : "";
}

// Several games may share the folder: each writes a file of its own before it takes the place of the old one.
std::string freshPath(const std::string& path, int process) { return format("%s.%d.new", path, process); }

// A game that was killed while it wrote leaves its piece behind, and its number seldom comes again.
void removePiecesOfDeadGames(const std::filesystem::path& path) {
    const std::string start = path.filename().string() + '.';
    std::error_code failed;
    std::vector<std::filesystem::path> left;
    for (std::filesystem::directory_iterator file(path.parent_path(), failed), end; !failed && file != end;
         file.increment(failed)) {
        const std::string name = file->path().filename().string();
        const int process = name.starts_with(start) ? std::atoi(name.c_str() + start.size()) : 0;
        if (process > 0 && name == freshPath(path.filename().string(), process) && kill(process, 0) != 0 && errno == ESRCH)
            left.push_back(file->path());
    }
    for (const std::filesystem::path& piece : left) std::filesystem::remove(piece, failed);
}

}    // namespace

std::string writablePath() {
    static const std::string path = findWritablePath();
    return path;
}

void setSearchPaths(std::vector<std::string> paths) {
    for (std::string& path : paths)
        if (!path.empty() && !path.ends_with('/')) path += '/';
    const std::lock_guard lock(foldersLock);
    folders = std::move(paths);
}

std::vector<std::string> searchPaths() {
    const std::lock_guard lock(foldersLock);
    return folders;
}

std::string fullPath(const std::string& name) {
    std::string path = locate(name);
    return path.empty() ? name : path;
}

bool exists(const std::string& name) { return !locate(name).empty(); }

std::optional<std::string> read(const std::string& name) {
    const std::string path = locate(name);
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(path.empty() ? nullptr : std::fopen(path.c_str(), "rb"),
                                                               std::fclose);
    struct stat about;
    if (!file || fstat(fileno(file.get()), &about) != 0 || about.st_size > largest) return {};
    std::string bytes(size_t(about.st_size), 0);
    if (std::fread(bytes.data(), 1, bytes.size(), file.get()) != bytes.size()) return {};
    return bytes;
}

bool write(const std::string& name, std::string_view bytes) {
    const std::string path = writablePath() + name, fresh = freshPath(path, getpid());
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
    removePiecesOfDeadGames(path);
    std::filesystem::remove(fresh, ignored);    // it may have other rights
    const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    bool written = file >= 0;
    while (written && !bytes.empty()) {
        const ssize_t count = ::write(file, bytes.data(), bytes.size());
        written = count > 0;
        if (written) bytes.remove_prefix(size_t(count));
    }
    written = written && fsync(file) == 0;
    if (file >= 0) close(file);
    if (written && std::rename(fresh.c_str(), path.c_str()) == 0) return true;
    logError("files", "can't write %s: %s", path, std::strerror(errno));
    std::filesystem::remove(fresh, ignored);    // on a full disk every piece counts
    return false;
}

std::string beside(std::string_view file, std::string_view name) {
    return std::string(file.substr(0, file.rfind('/') + 1)).append(name);
}

}    // namespace files
