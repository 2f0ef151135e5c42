#include "base/Files.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <memory>
#include <sys/stat.h>

namespace files {

namespace {

std::vector<std::string> folders;

std::string findWritablePath() {
    const char* named = std::getenv("WRUX_HOME");
    const char* home = std::getenv("HOME");
    const std::string path = named && *named ? std::string(named) : std::string(home ? home : ".") + "/.local/share/wrux";
    std::error_code ignored;        // whoever writes there reports that it can't
    std::filesystem::create_directories(path, ignored);
    return path.ends_with('/') ? path : path + "/";
}

// The build puts the package beside the programs.
std::string findPackage() {
    std::error_code error;
    return (std::filesystem::read_symlink("/proc/self/exe", error).parent_path() / "package").string() + "/";
}

bool isFile(const std::string& path) {
    struct stat about;
    return stat(path.c_str(), &about) == 0 && S_ISREG(about.st_mode);
}

// The path of an existing file, or nothing.
std::string locate(const std::string& name) {
    static const std::string package = findPackage();
    if (name.starts_with('/')) return isFile(name) ? name : "";
    for (const std::string& folder : folders)
        if (std::string path = folder + name; isFile(path)) return path;
    std::string path = package + name;
    return isFile(path) ? path : "";
}

}        // namespace

std::string writablePath() {
    static const std::string path = findWritablePath();
    return path;
}

void setSearchPaths(std::vector<std::string> paths) {
    for (std::string& path : paths)
        if (!path.empty() && !path.ends_with('/')) path += '/';
    folders = std::move(paths);
}

const std::vector<std::string>& searchPaths() { return folders; }

std::string fullPath(const std::string& name) {
    std::string path = locate(name);
    return path.empty() ? name : path;
}

bool exists(const std::string& name) { return !locate(name).empty(); }

std::optional<std::string> read(const std::string& name) {
    const std::string path = locate(name);
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(path.empty() ? nullptr : std::fopen(path.c_str(), "rb"), std::fclose);
    struct stat about;
    if (!file || fstat(fileno(file.get()), &about) != 0) return {};
    std::string bytes(size_t(about.st_size), 0);
    if (std::fread(bytes.data(), 1, bytes.size(), file.get()) != bytes.size()) return {};
    return bytes;
}

std::string beside(std::string_view file, std::string_view name) {
    return std::string(file.substr(0, file.rfind('/') + 1)).append(name);
}

}        // namespace files
