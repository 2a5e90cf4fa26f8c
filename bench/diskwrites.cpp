/*
 * Counts the flushes and written bytes of the whole program: fsync, fdatasync and write are
 * defined here, add to shared atomic counters and then make the system call themselves.
 */
#include "bench/diskwrites.h"

#include <sys/syscall.h>
#include <unistd.h>

#include <atomic>

static std::atomic<std::size_t> flushes, bytes;

DiskWrites CountDiskWrites() {
    return {flushes, bytes};
}

// In the place of the C library's.
extern "C" {
int fsync(int file) {
    ++flushes;
    return static_cast<int>(syscall(SYS_fsync, file));
}
int fdatasync(int file) {
    ++flushes;
    return static_cast<int>(syscall(SYS_fdatasync, file));
}
ssize_t write(int file, const void* data, std::size_t size) {
    // Adds the size asked for, so a short or failed write counts in full.
    bytes += size;
    return syscall(SYS_write, file, data, size);
}
}
