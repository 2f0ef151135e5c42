// Files and folders of the device.
#pragma once

#include <string>

namespace NS {

struct FileUtil {
    static bool isFolderExist(const std::string& path);
    static bool createFolder(const std::string& path);    // with those around it
    static bool deleteFolder(const std::string& path);    // an empty one
    static bool deleteFile(const std::string& path);
    static bool moveFile(const std::string& from, const std::string& to);
    static std::string getHomeFolder() { return "."; }
    static std::string getTempFolder() { return "./temp"; }
};

}    // namespace NS
