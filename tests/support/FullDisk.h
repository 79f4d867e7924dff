#pragma once

#include <csignal>
#include <sys/resource.h>

// Imitates a full disk, also for root: while this object lives, no file can grow beyond `room` bytes.
class FullDisk
{
public:
    explicit FullDisk(rlim_t room = 0)
    {
        getrlimit(RLIMIT_FSIZE, &m_usual);
        const rlimit full = {room, m_usual.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk()
    {
        setrlimit(RLIMIT_FSIZE, &m_usual);
        std::signal(SIGXFSZ, m_handler);
    }
    FullDisk(const FullDisk&) = delete;
    FullDisk& operator=(const FullDisk&) = delete;

private:
    rlimit m_usual = {};
    // A write beyond the limit would end the program.
    void (*const m_handler)(int) = std::signal(SIGXFSZ, SIG_IGN);
};
