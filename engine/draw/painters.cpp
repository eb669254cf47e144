/*
 * Runs paintings on up to three threads that share one locked queue, and hands the asker a future
 * for each result. The first paintAside starts the threads; they take jobs from the front until
 * stopPainters ends them, and a later call starts new ones. The pointer to them has no lock, so
 * the two functions must not run at the same time.
 */
#include "engine/draw/painters.h"

#include <condition_variable>
#include <mutex>
#include <thread>

namespace {

constexpr unsigned MostPainters = 3;

class Painters {
public:
    Painters() {
        // Half the cores: 8 give 3 painters and 2 give 1. An unknown number of cores is reported
        // as 0 and also gives 1.
        unsigned count = std::clamp(std::thread::hardware_concurrency() / 2, 1u, MostPainters);
        while (threads_.size() < count) threads_.emplace_back([this](std::stop_token stop) { work(stop); });
    }

    std::future<Pixels> add(Painting painting) {
        std::lock_guard lock(mutex_);
        asked_.notify_one();
        return jobs_.emplace_back(std::move(painting)).get_future();
    }

private:
    using Job = std::packaged_task<Pixels()>;

    void work(std::stop_token stop) {
        for (Job job = next(stop); job.valid(); job = next(stop)) job();
    }
    Job next(std::stop_token stop) {
        std::unique_lock lock(mutex_);
        asked_.wait(lock, stop, [this] { return !jobs_.empty(); });
        // An empty job isn't valid, which ends the loop in work. Jobs still queued are destroyed
        // unrun, and their futures then throw broken_promise.
        if (stop.stop_requested()) return {};
        Job job = std::move(jobs_.front());
        jobs_.pop_front();
        return job;
    }

    std::mutex mutex_;
    std::condition_variable_any asked_;
    std::deque<Job> jobs_;
    std::vector<std::jthread> threads_;  // the last member: they end before what they use
};

std::unique_ptr<Painters> painters;

}

std::future<Pixels> paintAside(Painting painting) {
    if (!painters) painters = std::make_unique<Painters>();
    return painters->add(std::move(painting));
}

void stopPainters() { painters.reset(); }
