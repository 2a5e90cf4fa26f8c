#pragma once
// Brings what is saved to the disk, by a thread of its own: flushing takes milliseconds.
//
// A save goes into the journal, which is flushed once: from then on all of it is valid, whatever happens. The files
// follow when the journal has grown or finds no room, when everything is finished, and at the start after a kill. Until
// they do, and as long as the disk is full, the contents are kept here and whoever reads the files gets them. What
// failed is tried again.

#include <condition_variable>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

#include "engine/data/journal.h"

namespace engine {

class Saver {
public:
    static Saver& Get();

    void Open(const std::filesystem::path& journal);  // forgets what it holds, and takes over what a killed game left
    void Add(SavedFiles save);
    std::optional<std::string> Find(const std::filesystem::path& file);  // what the disk does not hold yet
    bool Finish();  // now, and in their files; false when something could not be written

private:
    void Wake();
    void Run();
    bool Write(bool finish);
    bool WriteJournal();
    bool WriteFiles();
    void Tell(bool written);

    std::mutex disk;  // held by who writes; `mutex` only for moments: the game waits for it
    Journal journal;
    std::string problem;
    bool isFailing = false;

    std::mutex mutex;                        // changes of what follows
    SavedFiles waiting, writing, journaled;  // from the newest to the oldest
    bool filesDue = false;
    std::condition_variable changed;
    std::thread thread;
};

}  // namespace engine
