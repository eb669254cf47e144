// A relay to a local server that breaks on demand: it cuts its connections, silently stops passing data on, or is slow.
#pragma once
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/std.h"

// One worker thread carries all traffic and is the only one to touch the lines while it runs. The
// test's thread steers it through the atomics alone, so no lock is needed.
class BadLine {
public:
    explicit BadLine(int server) : server_(server) {
        // Port 0 lets the system choose a free one, which getsockname then reads back for callers.
        sockaddr_in place = here(0);
        socklen_t size = sizeof place;
        bind(door_, reinterpret_cast<sockaddr*>(&place), size);
        getsockname(door_, reinterpret_cast<sockaddr*>(&place), &size);
        listen(door_, 8);
        port = ntohs(place.sin_port);
        thread_ = std::thread([this] {
            while (!over_) carry();
        });
    }
    ~BadLine() {
        over_ = true;
        // Only after the join may this thread close the lines. It comes soon, as poll waits for 20
        // ms at most.
        thread_.join();
        for (auto& line : lines_) hangUp(line);
        close(door_);
    }

    int port = 0;
    // The bytes of both directions and of all lines count together. The manner is stored before
    // the limit, so that the worker never meets the new limit with the old manner.
    void breakAfter(int bytes, bool silently) {
        silently_ = silently;
        left_ = bytes;
    }
    // From now on it is slow: it passes on only as much as the test grants it, frame by frame.
    void grant(int bytes) {
        // This replaces what is left of the last grant, so unused bytes don't add up. The wait
        // gives the worker about 10 ms or more to use them.
        granted_ = bytes;
        for (int tries = 0; granted_ > 0 && tries < 100; ++tries) usleep(100);
    }

private:
    struct Line {
        int ends[2];
        bool deaf = false;
    };
    static sockaddr_in here(int port) {
        return {.sin_family = AF_INET, .sin_port = htons(std::uint16_t(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    }
    static void hangUp(const Line& line) {
        for (int end : line.ends) close(end);
    }
    void carry() {
        // Without a grant nothing is read or accepted; the pause keeps the thread from spinning.
        if (granted_ <= 0) return void(usleep(100));
        std::vector<pollfd> ends{{door_, POLLIN, 0}};
        for (auto& line : lines_)
            for (int end : line.ends) ends.push_back({end, POLLIN, 0});
        if (poll(ends.data(), ends.size(), 20) <= 0) return;
        // Backwards, because erasing a line shifts only those behind it, which are already done.
        // New lines are welcomed last, since they have no entry in ends.
        for (std::size_t i = lines_.size(); i-- > 0;)
            for (int from : {0, 1})
                if (ends[1 + 2 * i + from].revents && !pass(lines_[i], from)) {
                    hangUp(lines_[i]);
                    lines_.erase(lines_.begin() + std::ptrdiff_t(i));
                    break;
                }
        if (ends[0].revents) welcome(accept(door_, nullptr, nullptr));
    }
    void welcome(int client) {
        sockaddr_in place = here(server_);
        Line line{{client, socket(AF_INET, SOCK_STREAM, 0)}};
        if (connect(line.ends[1], reinterpret_cast<sockaddr*>(&place), sizeof place) == 0) lines_.push_back(line);
        else hangUp(line);
    }
    // Returns false when the line has to be hung up: an end closed or failed, or a loud break is
    // due.
    bool pass(Line& line, int from) {
        char bytes[4096];
        const int most = std::min(int(sizeof bytes), granted_.load());
        if (most <= 0) return true;
        ssize_t got = recv(line.ends[from], bytes, std::size_t(most), 0);
        if (got <= 0) return false;
        // INT_MAX stands for no limit and is not counted down.
        if (granted_ < INT_MAX) granted_ -= int(got);
        // A deaf line still reads, so the sender sees an open connection that never answers.
        if (line.deaf) return true;
        // With 100 bytes left and 300 received, the first 100 are passed on and 200 are lost, so a
        // message can be cut in the middle.
        ssize_t passed = std::min<ssize_t>(got, std::max(0, left_.load()));
        // MSG_NOSIGNAL keeps a receiver that has already gone from ending the whole process with
        // SIGPIPE.
        send(line.ends[1 - from], bytes, std::size_t(passed), MSG_NOSIGNAL);
        if (passed == got) {
            left_ -= int(got);
            return true;
        }
        // Each break happens once: lifting the limit lets the next connection work. A silent break
        // keeps this line open but deaf, a loud one returns false.
        left_ = INT_MAX;
        return line.deaf = silently_;
    }

    const int server_, door_ = socket(AF_INET, SOCK_STREAM, 0);
    std::vector<Line> lines_;
    std::atomic<int> left_ = INT_MAX, granted_ = INT_MAX;
    std::atomic<bool> silently_ = false, over_ = false;
    std::thread thread_;
};
