/*
 * Runs jobs on a few worker threads and hands results back through a list of posted calls. A
 * worker takes the first job whose queue is free, runs it and posts its `done`, which Deliver then
 * runs on the thread that calls it. In simulated time no worker is involved: job and `done` become
 * one posted call. The jobs and the posted calls have a lock each, and neither is held while a job
 * or a call runs.
 */
#include "engine/net/tasks.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <iterator>
#include <mutex>
#include <set>
#include <thread>
#include <vector>

#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/core/world.h"

namespace engine {

namespace {

struct Job {
    std::string queue;
    std::function<void()> work, done;
};

void RunGuarded(const std::function<void()>& work) {
    try {
        work();
    } catch (...) {
        LogException("background work");
    }
}

class Workers {
public:
    ~Workers() { Finish(); }

    void Add(Job job) {
        std::lock_guard lock(mutex);
        if (threads.empty())
            for (int i = 0; i < kThreads; ++i) threads.emplace_back([this] { Work(); });
        jobs.push_back(std::move(job));
        changed.notify_all();
    }

    void Finish() {
        {
            std::lock_guard lock(mutex);
            ending = true;
            changed.notify_all();
        }
        // The lock is released by now, as the workers need it to take the remaining jobs.
        for (std::thread& thread : threads) thread.join();
        threads.clear();
        ending = false;
    }

private:
    static constexpr int kThreads = 3;

    // The first job whose queue is free; none while there is no such job. Called with the lock held.
    std::deque<Job>::iterator Next() {
        return std::find_if(jobs.begin(), jobs.end(),
                            [&](const Job& job) { return job.queue.empty() || !busyQueues.contains(job.queue); });
    }

    void Work() {
        std::unique_lock lock(mutex);
        while (true) {
            // While ending, a worker still waits if the jobs left belong to busy queues; the one
            // that frees a queue wakes it.
            changed.wait(lock, [&] { return Next() != jobs.end() || (ending && jobs.empty()); });
            const auto next = Next();
            if (next == jobs.end()) return;
            Job job = std::move(*next);
            jobs.erase(next);
            // Marked before the lock is released: with jobs A1, A2 and B1, the next worker passes
            // over A2 and takes B1.
            if (!job.queue.empty()) busyQueues.insert(job.queue);
            lock.unlock();
            RunGuarded(job.work);
            // Posted before the queue is freed, so that the results of one queue keep the order of
            // its jobs.
            if (job.done) Tasks::Post(std::move(job.done));
            lock.lock();
            busyQueues.erase(job.queue);
            changed.notify_all();
        }
    }

    std::mutex mutex;
    std::condition_variable changed;
    std::deque<Job> jobs;
    std::set<std::string> busyQueues;
    std::vector<std::thread> threads;
    bool ending = false;
};

struct Posted {
    std::mutex mutex;
    std::deque<std::function<void()>> calls, next;
};

Posted& TheirCalls() {
    static Posted posted;
    return posted;
}

// Takes one call and releases the lock, so that the call itself may post.
bool TakePosted(std::function<void()>& call) {
    Posted& posted = TheirCalls();
    std::lock_guard lock(posted.mutex);
    if (posted.calls.empty()) return false;
    call = std::move(posted.calls.front());
    posted.calls.pop_front();
    return true;
}

Workers& TheWorkers() {
    TheirCalls();  // made first, so that it outlives the threads
    static Workers workers;
    return workers;
}

}  // namespace

void Tasks::Run(std::function<void()> job, std::function<void()> done) {
    RunInQueue({}, std::move(job), std::move(done));
}

void Tasks::RunInQueue(const std::string& queue, std::function<void()> job, std::function<void()> done) {
    if (!Time::IsSimulated()) return TheWorkers().Add({queue, std::move(job), std::move(done)});
    Post([job = std::move(job), done = std::move(done)] {
        RunGuarded(job);
        if (done) done();
    });
}

void Tasks::Post(std::function<void()> call) {
    std::lock_guard lock(TheirCalls().mutex);
    TheirCalls().calls.push_back(std::move(call));
}

void Tasks::PostForNext(std::function<void()> call) {
    std::lock_guard lock(TheirCalls().mutex);
    TheirCalls().next.push_back(std::move(call));
}

void Tasks::Deliver() {
    Posted& posted = TheirCalls();
    {
        std::lock_guard lock(posted.mutex);
        // Moved once, before the loop: what PostForNext adds during it stays for the next Deliver.
        // Calls left over from an earlier one stand in front.
        std::move(posted.next.begin(), posted.next.end(), std::back_inserter(posted.calls));
        posted.next.clear();
    }
    std::function<void()> call;
    while (!World::IsLeaving() && TakePosted(call)) {
        try {
            call();
        } catch (...) {
            return LogException("a result of background work");
        }
    }
}

void Tasks::Finish() {
    std::function<void()> call;
    while (Time::IsSimulated() && TakePosted(call)) RunGuarded(call);  // the jobs wait there
    TheWorkers().Finish();
    // Only after the threads have ended, as their last jobs still post.
    std::lock_guard lock(TheirCalls().mutex);
    TheirCalls().calls.clear();
    TheirCalls().next.clear();
}

}  // namespace engine
