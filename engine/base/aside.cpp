/*
 * Runs errands from one queue, either on a few threads or, once helpFor has been called, on the
 * calling thread within a time budget. Both ways take the most needed errand through next, perform
 * it and then fulfil its promise, which isDone and wait look at. The mutex guards the queue and is
 * released while an errand runs, as its work may add further errands.
 */
#include "engine/base/aside.h"

#include <condition_variable>
#include <mutex>
#include <thread>

class Helpers {
public:
    ErrandRef add(std::function<void()> work) {
        auto errand = std::make_shared<Errand>(std::move(work));
        std::lock_guard lock(mutex_);
        errands_.push_back(errand);
        if (threads_.empty() && !alone_) begin();
        asked_.notify_one();
        return errand;
    }
    // Errands that haven't begun are reported as done without being run, so nobody waits for them
    // forever. Clearing alone_ lets a later add start threads again.
    void stop() {
        endThreads();
        std::lock_guard lock(mutex_);
        if (begun_) errands_.push_back(std::move(begun_));
        for (auto& errand : std::exchange(errands_, {})) errand->end_.set_value();
        alone_ = false;
    }
    void helpFor(double milliseconds) {
        if (!alone_) endThreads();
        // Overdrawn time is a debt for later calls. With 5 ms per call, an errand of 12 ms leaves
        // -7, the second call -2, and the third 3, which reports it and begins the next.
        left_ += milliseconds;
        while (left_ > 0) {
            if (begun_) begun_->end_.set_value();
            std::unique_lock lock(mutex_);
            begun_ = next();
            lock.unlock();
            // Unused time isn't saved up while the queue is empty.
            if (!begun_) return void(left_ = 0);
            double start = threadTime();
            perform(*begun_);
            left_ -= threadTime() - start;
        }
    }

private:
    // Taking the function out frees what it owns right after the run, even if the errand is held
    // for longer.
    static void perform(Errand& errand) { std::exchange(errand.work_, nullptr)(); }

    void begin() {
        constexpr unsigned Most = 3;
        unsigned count = std::clamp(std::thread::hardware_concurrency() / 2, 1u, Most);
        while (threads_.size() < count) threads_.emplace_back([this] { work(); });
    }
    void endThreads() {  // their last errands may still ask for more
        std::unique_lock lock(mutex_);
        alone_ = true;
        auto last = std::exchange(threads_, {});
        // Joining with the lock held would block an errand that calls add; alone_ keeps that add
        // from starting new threads.
        lock.unlock();
        asked_.notify_all();
        for (auto& thread : last) thread.join();
    }
    void work() {
        std::unique_lock lock(mutex_);
        while (true) {
            asked_.wait(lock, [this] { return alone_ || !errands_.empty(); });
            if (alone_) return;
            ErrandRef errand = next();
            if (!errand) continue;
            lock.unlock();
            perform(*errand);
            errand->end_.set_value();
            errand.reset();
            lock.lock();
        }
    }
    ErrandRef next() {
        // A count of 1 means that only the queue still holds the errand. The caller must hold the
        // mutex; among equally needed errands the one added first wins.
        std::erase_if(errands_, [](auto& errand) { return errand.use_count() == 1; });
        auto first = std::ranges::max_element(errands_, {}, [](auto& errand) { return errand->needed_.load(); });
        if (first == errands_.end()) return nullptr;
        ErrandRef errand = std::move(*first);
        errands_.erase(first);
        return errand;
    }

    std::mutex mutex_;
    std::condition_variable asked_;
    std::vector<ErrandRef> errands_;
    std::vector<std::thread> threads_;
    bool alone_ = false;  // there are no threads: helpFor does the work
    ErrandRef begun_;     // by helpFor; done, but not reported until there is time left for it
    double left_ = 0;
};

static Helpers& helpers() {
    static auto* all = new Helpers;  // never destroyed: static objects may still stop it
    return *all;
}

bool Errand::isDone(double patience) const {
    return ended_.wait_for(std::chrono::duration<double, std::milli>(patience)) == std::future_status::ready;
}

ErrandRef doAside(std::function<void()> work) { return helpers().add(std::move(work)); }
void stopHelpers() { helpers().stop(); }
void helpFor(double milliseconds) { helpers().helpFor(milliseconds); }

double threadTime() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return slowness * (double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6);
}
