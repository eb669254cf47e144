/*
 * Finds, reads and writes files as whole texts. Assets are looked up folder by folder, and a
 * short-lived list of each folder's top level saves hopeless lookups. writeFileAside queues texts
 * for tasks that run one after another; readFile looks in that queue before it looks on the disk.
 * Each text goes to a neighbouring ".new" file that then replaces the real one. Only the main
 * thread may queue, write or remove files, while other threads may read them.
 */
#include "engine/base/files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <atomic>
#include <future>
#include <mutex>

#include "engine/base/log.h"
#include "engine/base/record.h"
#include "engine/base/write_aside.h"
#include "pugixml.hpp"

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
void setUserFolder(std::string folder) {
    // Queued writes carry full paths in the old folder, so they are completed before the switch.
    finishWrites();
    user() = asFolder(std::move(folder));
}

std::string pathIn(std::string_view folder, std::string_view name) {
    // The length 2 makes the zero byte part of the set; in a file name it would cut the path
    // short.
    bool inside = !name.empty() && name[0] != '/' && name.find_first_of(std::string_view("\\\0", 2)) == name.npos;
    for (const fs::path& part : fs::path(name)) inside = inside && part != "..";
    return inside ? asFolder(std::string(folder)) + std::string(name) : "";
}
std::string userPath(std::string_view name) { return pathIn(userFolder(), name); }

static std::atomic<int> g_filesWritten = 0;

namespace {
// Most pictures and figures have no file. A list of each folder's top level rules them out without asking the system.
class AssetFolder {
public:
    AssetFolder(std::string folder) : path(std::move(folder)) {}
    bool mayHave(std::string_view name) {
        // Shared by all folders, since a mutex as a member would make them impossible to copy into
        // the vector.
        static std::mutex mutex;  // painter threads look for files too
        std::lock_guard lock(mutex);
        // The new moment is stored as it is compared, so only the first call after a change lists
        // the folder again.
        if (Moment now{std::time(nullptr), g_filesWritten}; std::exchange(listedAt_, now) != now) listTops();
        return tops_.contains(name.substr(0, name.find('/')));
    }
    std::string path;

private:
    void listTops() {
        tops_.clear();
        std::error_code error;
        for (fs::directory_iterator at(path, error), end; at != end; at.increment(error))
            tops_.insert(at->path().filename().string());
    }
    using Moment = std::pair<std::time_t, int>;  // files by others are noticed within a second, our own at once
    Moment listedAt_;
    std::set<std::string, std::less<>> tops_;
};
}
static std::vector<AssetFolder> g_assetFolders{{"assets/"}, {"./"}};

std::vector<std::string> setAssetFolders(std::vector<std::string> folders) {
    std::vector<std::string> former;
    for (auto& folder : g_assetFolders) former.push_back(folder.path);
    g_assetFolders.assign(folders.begin(), folders.end());
    return former;
}

// Empty if the folder doesn't have it.
static std::string assetIn(AssetFolder& folder, std::string_view name) {
    if (!folder.mayHave(name)) return "";
    std::error_code error;
    std::string path = pathIn(folder.path, name);
    return fs::is_regular_file(path, error) ? path : "";
}
std::string findAsset(std::string_view name) {
    for (auto& folder : g_assetFolders)
        if (auto path = assetIn(folder, name); !path.empty()) return path;
    return "";
}
bool file_exists(std::string_view name) { return !findAsset(name).empty(); }

static bool isWhole(std::string_view name, const std::string& text) {
    if (name.ends_with(".json")) return !fromJson<Json>(text).isNull();
    if (name.ends_with(".xml")) return bool(pugi::xml_document().load_buffer(text.data(), text.size()));
    return text.ends_with('\n');
}
// Takes the first copy found and tests it only when a later folder has the file too; the last copy
// is returned untested. So a file that exists once is never parsed here.
std::optional<std::string> readAsset(std::string_view name) {
    std::optional<std::string> text;
    std::string from;
    for (auto& folder : g_assetFolders) {
        const std::string path = assetIn(folder, name);
        if (path.empty()) continue;
        if (text && isWhole(name, *text)) break;
        if (text) warning("%s is broken, so %s is used", from, path);
        text = readFile(from = path);
    }
    return text;
}

namespace {
struct Write {
    std::string path, text;
    bool begun = false;                     // until then, a newer text takes the place of this one
    std::shared_future<std::string> fault;  // empty: written successfully
    bool isOver() const { return fault.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }
};
}
// A deque, because each task refers to its entry: adding at the back and dropping the front leave
// the other entries where they are.
static std::deque<Write> g_writes;  // in progress, or not yet checked for success; only the main thread changes it
static std::mutex g_writesMutex;    // painter threads read files too

// Waits without the mutex, which a task needs before it can begin; holding it here would block
// both forever.
static void waitForWritesOf(const std::string& path) {
    for (const Write& write : g_writes)
        if (write.path == path) write.fault.wait();
}

static std::optional<std::string> textOnItsWayTo(const std::string& path) {
    std::optional<std::string> text;
    std::lock_guard lock(g_writesMutex);
    // The last match counts: behind a write in progress a newer text for the same path may wait.
    for (const Write& write : g_writes)
        if (write.path == path && !write.isOver()) text = write.text;
    return text;
}

std::optional<std::string> readFile(const std::string& path) {
    if (auto text = textOnItsWayTo(path)) return text;
    std::error_code error;
    const auto size = fs::file_size(path, error);  // only a regular file has one
    if (error) return {};
    std::ifstream file(path, std::ios::binary);
    std::string text(size, '\0');
    if (!file.read(text.data(), std::streamsize(size))) return {};
    return text;
}

// The descriptor must stay open, since closing it would release the lock. If the lock file can't
// be opened, the folder counts as held.
bool holdUserFolder() {
    std::error_code ignored;
    fs::create_directories(userFolder(), ignored);
    int file = open(userPath("lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    return file < 0 || flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;  // not every disk knows locks
}
std::string folderInUse() {
    return "The game runs already with the folder " + userFolder() +
           ". Close it, or name another one in the environment's CLIENT_USER_FOLDER.";
}

// write() may take only part of the text or be interrupted by a signal, hence the loop. fsync
// brings the data to the disk before the caller renames the file.
static bool writeAll(int file, std::string_view text) {
    while (!text.empty()) {
        auto written = write(file, text.data(), text.size());
        if (written < 0 && errno != EINTR) return false;
        text.remove_prefix(std::max<ssize_t>(written, 0));
    }
    return fsync(file) == 0;
}

// Returns what went wrong, if anything.
static std::string replaceFile(const std::string& path, std::string_view text) {
    if (path.empty()) return "not a name for a file";
    std::error_code error;
    auto folder = fs::path(path).parent_path();
    if (!folder.empty()) fs::create_directories(folder, error);
    // In the same folder, because rename() replaces a file in one step only within one file
    // system.
    auto fresh = path + ".new";
    int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    bool written = file >= 0 && writeAll(file, text);
    if (file >= 0) written = close(file) == 0 && written;
    written = written && rename(fresh.c_str(), path.c_str()) == 0;
    // Counted after the renaming, so that the next asset lookup lists the folders with the new
    // file in them.
    ++g_filesWritten;
    return written ? "" : std::generic_category().message(errno);
}

static bool wentWell(const std::string& path, const std::string& fault) {
    if (!fault.empty()) warning("%s cannot be written: %s", path, fault);
    return fault.empty();
}

bool writeFile(const std::string& path, std::string_view text) {
    // Otherwise an older queued text could land after this one and replace it.
    waitForWritesOf(path);
    return wentWell(path, replaceFile(path, text));
}

static void dropOldestWrite() {
    // get() waits for the task, which needs the mutex to begin, so the lock comes afterwards.
    wentWell(g_writes.front().path, g_writes.front().fault.get());
    std::lock_guard lock(g_writesMutex);
    g_writes.pop_front();
}

void writeFileAside(std::string path, std::string text) {
    while (!g_writes.empty() && g_writes.front().isOver()) dropOldestWrite();
    auto before = g_writes.empty() ? std::shared_future<std::string>() : g_writes.back().fault;
    std::unique_lock lock(g_writesMutex);
    // While the first of three quick saves is being written, the second waits and the third
    // replaces its text: two writes instead of three.
    for (Write& write : g_writes)
        if (write.path == path && !write.begun) return void(write.text = std::move(text));
    Write& write = g_writes.emplace_back(std::move(path), std::move(text));
    // The task can't mark itself as begun until the mutex is released below, when its future is in
    // place.
    write.fault = std::async(std::launch::async | std::launch::deferred, [before, &write]() mutable {
        if (before.valid()) std::exchange(before, {}).wait();
        std::unique_lock lock(g_writesMutex);
        write.begun = true;
        lock.unlock();
        return replaceFile(write.path, write.text);
    });
    lock.unlock();
    // A deferred task runs only when somebody waits for it, and it locks the mutex itself, so this
    // comes after unlock().
    const bool isDeferred = write.fault.wait_for(std::chrono::seconds(0)) == std::future_status::deferred;
    if (isDeferred) write.fault.wait();  // no memory for another thread, so this one writes
}

void finishWrites() {
    while (!g_writes.empty()) dropOldestWrite();
}

bool removeFile(const std::string& path) {
    // A write still in the queue would bring the file back.
    waitForWritesOf(path);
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
        for (auto& name : listFiles(asFolder(assets.path) + folder)) names.insert(folder + "/" + name);
    return {names.begin(), names.end()};
}
