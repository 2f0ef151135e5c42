/*
 * Wraps the standard file system calls so that a failure comes back as false instead of an
 * exception.
 */
#include "Classes/NS_Library/FileUtil.h"

#include <filesystem>

namespace NS {

namespace fs = std::filesystem;

bool FileUtil::isFolderExist(const std::string& path) {
    std::error_code error;
    return fs::is_directory(path, error);
}

// Others on the device can't write there.
bool FileUtil::createFolder(const std::string& path) {
    if (isFolderExist(path)) return true;
    const fs::path parent = fs::path(path).parent_path();
    // Builds from the outside in: "a/b/c" first makes "a", then "a/b". A root is its own parent,
    // which ends the recursion.
    if (!parent.empty() && parent != path && !createFolder(parent)) return false;
    std::error_code error;
    // False also when the folder is there already, as with "a/b/", whose parent "a/b" has just
    // been made.
    if (!fs::create_directory(path, error)) return isFolderExist(path);
    fs::permissions(path, fs::perms::owner_all | fs::perms::group_read | fs::perms::group_exec, error);
    return !error;
}

bool FileUtil::deleteFolder(const std::string& path) {
    std::error_code error;
    return isFolderExist(path) && fs::remove(path, error);
}

bool FileUtil::deleteFile(const std::string& path) {
    std::error_code error;
    return fs::remove(path, error);
}

bool FileUtil::moveFile(const std::string& from, const std::string& to) {
    std::error_code error;
    fs::rename(from, to, error);
    return !error;
}

}    // namespace NS
