#include "engine/base/files.h"

#include <fcntl.h>
#include <unistd.h>

#include "engine/base/log.h"

namespace fs = std::filesystem;

static std::string asFolder(std::string folder) {
    if (!folder.ends_with('/')) folder += '/';
    return folder;
}

static std::string firstUserFolder() {
    auto chosen = std::getenv("CLIENT_USER_FOLDER");
    return asFolder(chosen && *chosen ? chosen : "user");
}
static std::string& user() {
    static std::string folder = firstUserFolder();
    return folder;
}
const std::string& userFolder() { return user(); }
void setUserFolder(std::string folder) { user() = asFolder(std::move(folder)); }

std::string pathIn(std::string_view folder, std::string_view name) {
    bool inside = !name.empty() && name[0] != '/' && name.find_first_of(std::string_view("\\\0", 2)) == name.npos;
    for (auto& part : fs::path(name)) inside = inside && part != "..";
    return inside ? asFolder(std::string(folder)) + std::string(name) : "";
}
std::string userPath(std::string_view name) { return pathIn(userFolder(), name); }

static std::vector<std::string> g_assetFolders{"assets/", "./"};
std::vector<std::string> setAssetFolders(std::vector<std::string> folders) {
    return std::exchange(g_assetFolders, std::move(folders));
}
std::string findAsset(std::string_view name) {
    std::error_code error;
    for (auto& folder : g_assetFolders)
        if (auto path = pathIn(folder, name); fs::is_regular_file(path, error)) return path;
    return "";
}
bool file_exists(std::string_view name) { return !findAsset(name).empty(); }

std::optional<std::string> readFile(const std::string& path) {
    std::error_code error;
    const auto size = fs::file_size(path, error);  // only a regular file has one
    if (error) return {};
    std::ifstream file(path, std::ios::binary);
    std::string text(size, '\0');
    if (!file.read(text.data(), std::streamsize(size))) return {};
    return text;
}

static bool writeAll(int file, std::string_view text) {
    while (!text.empty()) {
        auto written = write(file, text.data(), text.size());
        if (written < 0 && errno != EINTR) return false;
        text.remove_prefix(std::max<ssize_t>(written, 0));
    }
    return fsync(file) == 0;
}

bool writeFile(const std::string& path, std::string_view text) {
    std::error_code error;
    auto folder = fs::path(path).parent_path();
    if (!folder.empty()) fs::create_directories(folder, error);
    auto fresh = path + ".new";
    int file = path.empty() ? -1 : open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    bool written = file >= 0 && writeAll(file, text);
    if (file >= 0) written = close(file) == 0 && written;
    written = written && rename(fresh.c_str(), path.c_str()) == 0;
    if (!written)
        warning("%s cannot be written: %s", path, path.empty() ? "not a name for a file" : std::strerror(errno));
    return written;
}

bool removeFile(const std::string& path) {
    std::error_code error;
    return fs::remove(path, error);
}

std::vector<std::string> listFiles(const std::string& folder) {
    std::vector<std::string> names;
    std::error_code error;
    for (fs::recursive_directory_iterator at(folder, error), end; at != end; at.increment(error))
        if (at->is_regular_file(error)) names.push_back(at->path().lexically_relative(folder).string());
    std::sort(names.begin(), names.end());
    return names;
}

std::vector<std::string> listAssets(const std::string& folder) {
    std::set<std::string> names;
    for (auto& assets : g_assetFolders)
        for (auto& name : listFiles(asFolder(assets) + folder)) names.insert(folder + "/" + name);
    return {names.begin(), names.end()};
}
