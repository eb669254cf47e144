// What the client is handling right now: an answer, a notice, or a complete reload of the player's data. Code that runs
// because of a tap is handling nothing.
//
//     Taking taking({.unasked = true});  // holds until the end of its scope, then the previous one holds again
//     if (!isUnasked()) selectTab(0);    // otherwise the selected tab, the list position and other choices stay
#pragma once
#include <utility>

struct Arrival {
    int message = 0;            // number of the answer or notice, if any
    bool unasked = false;       // the player didn't ask for it
    bool opensNothing = false;  // no window may open or close: nobody is waiting for it any more
};

class Taking {
public:
    explicit Taking(Arrival how) : before_(std::exchange(now_, how)) {}
    explicit Taking(int message)  // part of what is being handled already
        : Taking({message, now_.unasked, now_.opensNothing}) {}
    ~Taking() { now_ = before_; }
    Taking(const Taking&) = delete;

    static const Arrival& now() { return now_; }

private:
    static inline Arrival now_;
    const Arrival before_;
};
inline bool isUnasked() { return Taking::now().unasked; }
inline bool opensNothing() { return Taking::now().opensNothing; }
