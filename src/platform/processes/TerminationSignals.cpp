#include "platform/processes/TerminationSignals.h"

#include <QSocketNotifier>

#include <cerrno>
#include <csignal>
#include <fcntl.h>
#include <unistd.h>

namespace {

// The handler writes to the second end and the event loop watches the first. Neither is
// ever closed, since a signal can come until the process is gone.
int wakePipe[2] = {-1, -1};

void WakeEventLoop(int)
{
    const int interruptedError = errno;
    // When the pipe is full, the event loop has been woken already.
    [[maybe_unused]] const ssize_t written = write(wakePipe[1], "", 1);
    errno = interruptedError;
}

bool IsIgnored(int number)
{
    struct sigaction current = {};
    return sigaction(number, nullptr, &current) == 0 && current.sa_handler == SIG_IGN;
}

} // namespace

void TerminationSignals::Catch()
{
    if (wakePipe[0] != -1 || pipe2(wakePipe, O_CLOEXEC | O_NONBLOCK) != 0)
        return;
    struct sigaction action = {};
    action.sa_handler = WakeEventLoop;
    action.sa_flags = SA_RESTART;
    sigaction(SIGTERM, &action, nullptr);
    sigaction(SIGINT, &action, nullptr);
    // Whoever starts the program with nohup wants it to outlive the terminal.
    if (!IsIgnored(SIGHUP))
        sigaction(SIGHUP, &action, nullptr);
}

TerminationSignals::TerminationSignals()
{
    Catch();
    if (wakePipe[0] == -1)
        return;
    auto* const notifier = new QSocketNotifier(wakePipe[0], QSocketNotifier::Read, this);
    connect(notifier, &QSocketNotifier::activated, this, [this, notifier] {
        notifier->setEnabled(false);
        Q_EMIT Received();
    });
}
