/*
 * Runs work in the background and hands results back through Deliver on the calling thread. The
 * tests cover the order within a named queue, a posted callback that throws, and Finish, which
 * completes the work but drops the results.
 */
#include "engine/net/tasks.h"

#include <gtest/gtest.h>

#include <atomic>
#include <chrono>
#include <stdexcept>
#include <thread>
#include <vector>

#include "engine/core/log.h"

namespace engine {
namespace {

// Results arrive only while somebody calls Deliver, so waiting has to pump it; a condition that
// never comes true waits forever.
void WaitFor(const std::function<bool()>& done) {
    while (!done()) {
        Tasks::Deliver();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

TEST(Tasks, WorkOfOneQueueNeverOverlapsAndKeepsItsOrder) {
    std::atomic<int> inside = 0;
    bool overlapped = false;
    std::vector<int> order, results;
    for (int i = 0; i < 50; ++i)
        Tasks::RunInQueue(
            "save",
            [&, i] {
                overlapped |= ++inside > 1;
                order.push_back(i);
                // Uneven lengths, from 300 microseconds at i = 6 to none at i = 7, would let a
                // later job overtake if the queue allowed it.
                std::this_thread::sleep_for(std::chrono::microseconds(i % 7 * 50));
                --inside;
            },
            [&, i] { results.push_back(i); });
    WaitFor([&] { return results.size() == 50; });
    EXPECT_FALSE(overlapped);
    EXPECT_TRUE(std::is_sorted(order.begin(), order.end()));
    EXPECT_TRUE(std::is_sorted(results.begin(), results.end()));
}

TEST(Tasks, FaultEndsTheDeliveryButLosesNothing) {
    std::string text;
    Tasks::Post([&] {
        text += "a";
        Tasks::Post([&] { text += "d"; });
    });
    Tasks::Post([] { throw std::runtime_error("no"); });
    Tasks::Post([&] { text += "c"; });
    Tasks::Deliver();
    EXPECT_EQ(text, "a");
    // The throwing callback ended the first delivery after "a". The rest waits in order, and "d",
    // posted from inside the first callback, comes behind "c".
    Tasks::Deliver();
    EXPECT_EQ(text, "acd");
    EXPECT_EQ(TakeLoggedErrors().size(), 1u);
}

TEST(Tasks, FinishCompletesTheWorkAndDropsTheResults) {
    std::atomic<int> written = 0;
    int told = 0;
    for (int i = 0; i < 20; ++i) Tasks::Run([&] { ++written; }, [&] { ++told; });
    Tasks::Finish();
    Tasks::Deliver();
    EXPECT_EQ(written, 20);
    EXPECT_EQ(told, 0);
}

}  // namespace
}  // namespace engine
