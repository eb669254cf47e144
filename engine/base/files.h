// Files. Two places matter: the user folder, where the client stores its data, and the asset folders, which are
// searched in order, downloaded ones before packaged ones.
//
//     writeFile(userPath(playerId + "_chatobjlist.txt"), toJson(partners));
//     auto layout = readAsset("layout/mail.xml");
//
// Names may come from outside: one that would leave its folder ("../x", "/x") gives an empty path, which no file has.
#pragma once
#include "engine/std.h"

const std::string& userFolder();  // ends with "/"; initially the environment's CLIENT_USER_FOLDER, or "user/"
void setUserFolder(std::string folder);
bool holdUserFolder();      // until this process ends; false if another one has it
std::string folderInUse();  // says so to whoever starts the game
std::string pathIn(std::string_view folder, std::string_view name);
std::string userPath(std::string_view name);

// Searched in this order; initially "assets/" and "./". Returns the previous folders.
std::vector<std::string> setAssetFolders(std::vector<std::string> folders);
std::string findAsset(std::string_view name);  // empty if no folder has it
// For texts: CSV, TXT, JSON and XML. A download that was cut off gives way to the packaged file.
std::optional<std::string> readAsset(std::string_view name);
// Names of all assets in a folder and below it, from every asset folder: {"picture/icon.txt", "picture/ui.txt"}.
std::vector<std::string> listAssets(const std::string& folder);

bool file_exists(std::string_view name);  // whether there is an asset of this name
std::optional<std::string> readFile(const std::string& path);
// Creates missing folders. After a crash or power cut the file holds either the old text or the new one, complete.
bool writeFile(const std::string& path, std::string_view text);
bool removeFile(const std::string& path);
// Names of the files in a folder and the folders in it, sorted: {"hero.xml", "mail/list.xml"}.
std::vector<std::string> listFiles(const std::string& folder);
