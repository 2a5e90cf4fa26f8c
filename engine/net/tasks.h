#pragma once
// Work in the background, and the way back to the main thread.
//
// Everything that touches objects runs on the main thread. In simulated time jobs run on the main thread too, where
// their results are handed over, so that tests see the same order every time.

#include <functional>
#include <string>

namespace engine {

class Tasks {
public:
    // Runs the job on a worker, then `done` on the main thread, also after a job that threw (which is logged). Jobs
    // start in the order of these calls.
    static void Run(std::function<void()> job, std::function<void()> done = {});
    // The same, but one at a time and in order among all jobs of the queue: for work on one file.
    static void RunInQueue(const std::string& queue, std::function<void()> job, std::function<void()> done = {});
    // From any thread: runs the call on the main thread in the next Deliver, in the order of posting.
    static void Post(std::function<void()> call);
    // The same, but never in the Deliver that runs now: for what may ask for itself again.
    static void PostForNext(std::function<void()> call);

    // Called by the main loop once a frame: runs what has been posted, also what is posted meanwhile. A call that
    // throws is logged and ends this frame's share, as does one that leaves the scene; the rest follows in the next
    // one.
    static void Deliver();
    // Finishes all jobs, so that nothing is half written, and drops what was posted: the app ends.
    static void Finish();
};

}  // namespace engine
