#pragma once

#include <sys/resource.h>

// While it exists, no file can be opened: the process has as many open as the system allows.
class NoFileHandles {
public:
    NoFileHandles() {
        getrlimit(RLIMIT_NOFILE, &m_Before);
        const rlimit none{0, m_Before.rlim_max};
        setrlimit(RLIMIT_NOFILE, &none);
    }
    ~NoFileHandles() { setrlimit(RLIMIT_NOFILE, &m_Before); }

private:
    rlimit m_Before{};
};
