// Where the local server keeps everything: one SQLite file in the user folder, with texts by owner and name.
#pragma once
#include "engine/std.h"

struct sqlite3;
struct sqlite3_stmt;

struct StoreError : std::runtime_error {  // its text is for whoever runs the game
    using std::runtime_error::runtime_error;
};

class Store {
public:
    // Throws a StoreError if another process uses the file. A damaged file is set aside, and a new one begins.
    Store();
    Store(const Store&) = delete;

    struct Row {
        std::string owner, name, text;
    };
    std::map<std::string, std::string> read(const std::string& owner);  // the owner's texts, by name
    void write(const std::vector<Row>& rows);                           // all of them, or none and a StoreError
    std::int64_t commits() const { return commits_; }

    static std::string file();
    // Without waiting, a commit survives a crash of the process, but not a power cut. Tests don't wait.
    static inline bool waitsForDisk = true;

private:
    using Statement = std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>;
    bool open();  // false: the file is damaged
    bool isIntact();
    void setAside();
    int run(const char* sql);
    Statement prepare(const char* sql);
    [[noreturn]] void fail();

    std::unique_ptr<sqlite3, int (*)(sqlite3*)> database_;
    std::int64_t commits_ = 0;
};
