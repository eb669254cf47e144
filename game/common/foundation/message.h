// Sending requests and handling what comes back.
//
//     send(GS_Mail_GetList_Req{.open = true});
//
//     ON_ACK(GS_Activity_Sign, change, PUT_IN(ActivityInfo, DailySign), Event_Activity_Ack)
//     ON_ACK(GS_Mail_GetList, [](auto& ack, auto& req) { ... })
//     ON_NTF(GS_Game_SyncMsg, [](auto& ntf) { ... })
//
// The steps of an answer run in the given order, so events come last, when their listeners can read the new data. A
// step is an event to send, or a function that takes the answer and its request, the answer alone or nothing. Each
// request carries a number that its answer or refusal repeats, so the steps know what was asked. Members of a request
// below its FIELDS stay with the client.
//
// Code that greys a button or blocks the screen until an answer comes must also listen for a failure:
//
//     onEvent(Event_Failed<GS_Mail_GetList_Req>, [this] { enable("get"); });
#pragma once
#include "engine/base/log.h"
#include "game/common/foundation/event.h"
#include "game/common/foundation/taking.h"
#include "protocol/data_change.h"

struct Request {
    int id = 0;
    std::string name, text;              // the record as JSON
    std::shared_ptr<const void> record;  // for the steps of its answer
    bool quiet = false;                  // shows no waiting overlay
    void (*failed)(const Request&, int code) = nullptr;
    bool unasked = false;  // it follows from what the server has told by itself

    void fail(int code) const {
        if (failed) failed(*this, code);
    }
};
inline std::function<void(Request)> g_gameRoad, g_directoryRoad;  // set by the two message handlers
void sendRequest(Request request);

// The server refused the request, with an EErrorCode, or didn't answer in time. The player has already been told. A
// late answer is still handled as usual.
inline constexpr int NoAnswer = -1;
template <class Req>
inline Event<Req, int> Event_Failed{"Event_Failed"};

template <class Req>
Request makeRequest(Req record, bool quiet) {
    std::string text = toJson(record);
    auto failed = [](const Request& request, int code) {
        Event_Failed<Req>.send(*static_cast<const Req*>(request.record.get()), code);
    };
    return {msgId<Req>(), msgName<Req>(), std::move(text), std::make_shared<Req>(std::move(record)),
            quiet,        failed,         isUnasked()};
}

struct Quiet {};
template <class Req>
void send(Req request) {
    sendRequest(makeRequest(std::move(request), false));
}
template <class Req>
void send(Req request, Quiet) {
    sendRequest(makeRequest(std::move(request), true));
}

// `request` is null for a notice, and for an answer whose request is no longer known.
using AnswerHandler = std::function<void(const Json& message, const void* request)>;
void setAnswerHandler(const std::string& message, AnswerHandler);
// `asked` is the request that it answers, if any. Returns false if nothing handles that message.
bool handleAnswer(int id, const Json& message, const Request* asked = nullptr);

// For listeners to the player's data: whether one of these answers is causing the current change.
//
//     onEvent(Event_Update_Hero, [this] { if (isChangedBy<GS_Hero_StarUpgrade_Ack>()) celebrate(); });
template <class... Acks>
bool isChangedBy() {
    return ((Taking::now().message == msgId<Acks>()) || ...);
}

// Applies the answer's data change and shows its awards.
struct ApplyChange {
    void operator()(const Changed& answer) const { apply(answer); }
    static void (*apply)(const Changed&);
};
inline constexpr ApplyChange change;

template <class Ack, class Req, class Step>
void runStep(Step& step, Ack& ack, const Req& req) {
    if constexpr (std::is_invocable_v<Step&, Ack&, const Req&>) step(ack, req);
    else if constexpr (std::is_invocable_v<Step&, Ack&>) step(ack);
    else if constexpr (std::is_invocable_v<Step&>) step();
    else {
        static_assert(std::is_same_v<Step, Event<>*>,
                      "This step can't take the answer. `change` takes those that are derived from Changed.");
        step->send();
    }
}
template <class F>
F keepStep(F step) {
    return step;
}
inline Event<>* keepStep(Event<>& event) { return &event; }

template <class T, class Value>
void putSection(const Section<T>& section, Value value) {
    if constexpr (std::is_assignable_v<T&, Value>) section.edit() = std::move(value);
    else if (value) section.edit() = std::move(*value);
    else warning("an answer came without %s", section.name());
}

struct NoRequest {};
template <class Ack, class Req>
struct OnAck {
    template <class... Steps>
    explicit OnAck(Steps&&... given) {
        setAnswerHandler(msgName<Ack>(), [... steps = keepStep(std::forward<Steps>(given))](const Json& message,
                                                                                            const void* asked) mutable {
            static const Req nothing{};
            Ack ack{};
            readJson(ack, message, {.whole = true});
            const Req& req = asked ? *static_cast<const Req*>(asked) : nothing;
            (runStep(steps, ack, req), ...);
        });
    }
};

#define ON_ACK(Name, ...) static const OnAck<Name##_Ack, Name##_Req> on_##Name{__VA_ARGS__};
#define ON_NTF(Name, ...) static const OnAck<Name##_Ntf, NoRequest> on_##Name##_Ntf{__VA_ARGS__};
// Stores a member of the answer in the player's data: as the section of that name, or as a member of a section. If an
// optional one is missing, the section stays as it is.
#define PUT(Name) [](auto& ack) { putSection(g_GameData::Name, std::move(ack.Name)); }
#define PUT_IN(Section, Name) [](auto& ack) { g_GameData::Section.edit().Name = std::move(ack.Name); }
