/*
 * Keeps every record in one SQLite table, each with a checksum over its owner, name and text. The
 * constructor opens the file, and the file is checked as a whole before anything is written to it.
 * If the check fails, the file is renamed and opening is tried once more on an empty path. After
 * that, read and write share the one connection in database_, which also holds the lock on the
 * file. SQLite errors that can't be handled end in fail, which rolls back and throws a StoreError.
 */
#include "server/common/store.h"

#include <sqlite3.h>

#include "engine/base/files.h"
#include "engine/base/log.h"

namespace fs = std::filesystem;

// SQLite's default page size, and no other is set here. A database file is a whole number of
// pages, so a remainder shows that it was cut off.
constexpr int PageSize = 4096;

// SQLite checks its own structure, but not the texts in it.
static std::int64_t checksum(std::string_view owner, std::string_view name, std::string_view text) {
    // The sums are stored in the file. With another start, multiplier or order of the parts,
    // isIntact would find existing records damaged and the whole world would be set aside.
    std::uint64_t sum = 14695981039346656037u;
    for (std::string_view part : {owner, name, text})
        for (char c : part) sum = (sum ^ std::uint8_t(c)) * 1099511628211u;
    // SQLite integers are signed, so the same bits are stored as a signed number. Sums are only
    // compared for equality.
    return std::int64_t(sum);
}

// The view points into SQLite's own memory and ends with the next step, reset or finalize of the
// statement. A NULL column gives an empty view.
static std::string_view column(sqlite3_stmt* row, int index) {
    auto text = reinterpret_cast<const char*>(sqlite3_column_text(row, index));
    return {text ? text : "", std::size_t(sqlite3_column_bytes(row, index))};
}

// SQLITE_STATIC makes SQLite keep the pointer instead of a copy, so the text must outlive the
// steps that use it. Indexes begin at 1.
static void bindText(sqlite3_stmt* statement, int index, const std::string& text) {
    sqlite3_bind_text(statement, index, text.data(), int(text.size()), SQLITE_STATIC);
}

std::string Store::file() { return userPath("server/world.db"); }

Store::Store() : database_(nullptr, sqlite3_close) {
    std::error_code ignored;  // opening the file reports what is wrong
    fs::create_directories(fs::path(file()).parent_path(), ignored);
    if (open()) return;
    setAside();
    if (!open()) fail();
}

bool Store::open() {
    std::error_code missing;
    // Asked before sqlite3_open, which may create the file. For a missing file the result is the
    // largest value, which counts as new below.
    auto size = fs::file_size(file(), missing);
    sqlite3* opened = nullptr;
    int result = sqlite3_open(file().c_str(), &opened);
    // Taken over before the result is checked: a failed open usually leaves a handle too, which
    // must be closed and from which fail reads the message.
    database_.reset(opened);
    if (result != SQLITE_OK) fail();
    fs::permissions(file(), fs::perms::owner_read | fs::perms::owner_write, missing);
    // Nothing is written to the file before it is known to be intact, not even on closing it.
    sqlite3_db_config(opened, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);

    // The lock lasts until the file is closed. If the process dies, the system releases it.
    result = run("PRAGMA locking_mode = EXCLUSIVE; BEGIN EXCLUSIVE; COMMIT");
    if (result == SQLITE_BUSY) throw StoreError(folderInUse());
    if (result == SQLITE_NOTADB || result == SQLITE_CORRUPT) return false;
    if (result != SQLITE_OK) fail();
    bool isNew = size == 0 || size == std::uintmax_t(-1);
    // A file of 10000 bytes leaves 1808 after two pages of 4096 and counts as damaged without a
    // look inside.
    if (!isNew && (size % PageSize || !isIntact())) return false;

    // The file has passed its checks, so closing it may again move the write-ahead log into it.
    sqlite3_db_config(opened, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 0, nullptr);
    run(waitsForDisk ? "PRAGMA synchronous = FULL" : "PRAGMA synchronous = OFF");
    if (run("PRAGMA journal_mode = WAL;"
            "CREATE TABLE IF NOT EXISTS records (owner TEXT, name TEXT, sum INTEGER, json TEXT,"
            "                                    PRIMARY KEY (owner, name))") != SQLITE_OK)
        fail();
    return true;
}

bool Store::isIntact() {
    Statement check = prepare("PRAGMA quick_check");
    // quick_check answers with the single row "ok", or with rows that describe problems.
    if (sqlite3_step(check.get()) != SQLITE_ROW || column(check.get(), 0) != "ok") return false;
    Statement tables = prepare("SELECT name FROM sqlite_schema");
    if (sqlite3_step(tables.get()) == SQLITE_DONE) return true;  // the very first start was cut short

    Statement rows = prepare("SELECT owner, name, json, sum FROM records");
    sqlite3_stmt* row = rows.get();
    int result;
    while ((result = sqlite3_step(row)) == SQLITE_ROW)
        if (checksum(column(row, 0), column(row, 1), column(row, 2)) != sqlite3_column_int64(row, 3)) return false;
    // The loop also ends on an error, such as a null statement when the table is missing.
    // SQLITE_DONE alone says that all rows were read and matched.
    return result == SQLITE_DONE;
}

void Store::setAside() {
    // Closing releases the lock, and some systems refuse to rename an open file.
    database_.reset();
    std::string aside;
    int number = 0;
    do aside = format("%s.damaged%d", file(), ++number);
    while (fs::exists(aside));
    std::error_code error;
    // The log can hold commits that the main file lacks, so it moves along under the matching
    // name. If that fails, the main file stays where it is.
    if (fs::exists(file() + "-wal")) fs::rename(file() + "-wal", aside + "-wal", error);
    if (!error) fs::rename(file(), aside, error);
    if (error) throw StoreError(format("%s is damaged and cannot be set aside: %s", file(), error.message()));
    warning("%s is damaged. It is kept as %s, and the local server begins with a new world", file(), aside);
}

std::map<std::string, std::string> Store::read(const std::string& owner) {
    Statement rows = prepare("SELECT name, json FROM records WHERE owner = ?");
    bindText(rows.get(), 1, owner);
    std::map<std::string, std::string> texts;
    int result;
    while ((result = sqlite3_step(rows.get())) == SQLITE_ROW)
        texts.emplace(column(rows.get(), 0), column(rows.get(), 1));
    if (result != SQLITE_DONE) fail();
    return texts;
}

void Store::write(const std::vector<Row>& rows) {
    if (rows.empty()) return;
    // The primary key on owner and name decides between insert and update. If a pair occurs twice
    // in the rows, the later text wins.
    Statement put = prepare("INSERT INTO records VALUES (?, ?, ?, ?)"
                            "ON CONFLICT DO UPDATE SET sum = excluded.sum, json = excluded.json");
    if (run("BEGIN") != SQLITE_OK) fail();
    for (auto& [owner, name, text] : rows) {
        bindText(put.get(), 1, owner);
        bindText(put.get(), 2, name);
        sqlite3_bind_int64(put.get(), 3, checksum(owner, name, text));
        bindText(put.get(), 4, text);
        if (sqlite3_step(put.get()) != SQLITE_DONE) fail();
        // A statement that has been stepped takes no new values until it is reset.
        sqlite3_reset(put.get());
    }
    if (run("COMMIT") != SQLITE_OK) fail();
    ++commits_;
}

int Store::run(const char* sql) { return sqlite3_exec(database_.get(), sql, nullptr, nullptr, nullptr); }

// The statement is finalized when its owner goes out of scope. That has to happen before the
// database is closed, because sqlite3_close refuses while statements are left.
Store::Statement Store::prepare(const char* sql) {
    sqlite3_stmt* statement = nullptr;  // stays null on an error; stepping it then fails
    sqlite3_prepare_v2(database_.get(), sql, -1, &statement, nullptr);
    return {statement, sqlite3_finalize};
}

void Store::fail() {
    // The message is built first, because the ROLLBACK would replace SQLite's last error.
    StoreError error(format("%s: %s", file(), sqlite3_errmsg(database_.get())));
    run("ROLLBACK");
    throw error;
}
