// The channel: the app shop that this client came from, with its accounts, store and statistics. It reports through
// flags and texts that the game checks every frame; only iOS calls back, after a purchase, and in the game's thread. A
// shop that answers in a thread of its own has to lock what the game reads.
#pragma once
#include "engine/std.h"

std::string getChannelType();  // "googleplay"; empty: this build has accounts of its own

// The current login, whether through the channel, as a guest or with an account of our own.
bool getLoginState();
void setLoginState(bool on);  // off: the player has to log in again
std::string getUserId();
std::string getUserToken();
std::string getLoginChannel();
void setLoginUserData(std::string_view token, std::string_view userId, std::string_view channel);
void loginGame(std::string_view kind);  // opens the channel's login: "1", on Huawei phones "2"; "logout" logs out

// Binds a guest account to one of the channel's.
void bindAccount(std::string_view kind);
bool getBindState();  // whether a binding has finished
void setBindState(bool on);
std::string getBindId();
std::string getBindToken();
std::string getBindChannel();

// Purchases. The content of the texts depends on the channel: see game/entry/channel/pay.cpp.
struct EPayState {
    static constexpr int None = 0, Bought = 1, BoughtById = 2, Buying = 100;
};
int getPayOrderState();
void setPayOrderState(int state);
std::string getPayOrderId();
std::string getPayOrderInfo();
void payOrderInfoSend(std::string_view first, std::string_view second);
void RegisterIapCreateOrderCallback(std::function<void(const std::string& purchase)> bought);  // iOS

void submitRoleData(std::string_view first, std::string_view second);  // for the channel's statistics

// Functions that only some channels have, by name: "gameoption" with "queryPurchase", "deleteOrder" and an order,
// "req_permmisions" or "gotoappsetting"; "openurl" with an address, without one the app's page in the shop;
// "appreview"; "hideNavigation".
void GameCallSDKFunction(std::string_view name, std::string_view first = {}, std::string_view second = {});
