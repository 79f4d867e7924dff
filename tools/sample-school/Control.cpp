#include "sample-school/Control.h"

#include <cstdio>

#include <unistd.h>

Control::Control(Service& service) : m_service(service), m_notifier(STDIN_FILENO, QSocketNotifier::Read)
{
    connect(&m_notifier, &QSocketNotifier::activated, this, &Control::Read);
}

void Control::Read()
{
    char bytes[4096];
    const ssize_t size = read(STDIN_FILENO, bytes, sizeof bytes);
    if (size <= 0) {
        m_notifier.setEnabled(false);
        Q_EMIT Closed();
        return;
    }
    m_received.append(bytes, int(size));
    for (int end = m_received.indexOf('\n'); end >= 0; end = m_received.indexOf('\n')) {
        std::puts(Obey(QString::fromUtf8(m_received.left(end)).trimmed()) ? "ok" : "?");
        std::fflush(stdout);
        m_received.remove(0, end + 1);
    }
}

bool Control::Obey(const QString& command)
{
    const QString name = command.section(' ', 0, 0);
    const QString arguments = command.section(' ', 1);
    if (name == "fail")
        return m_service.Fail(arguments);
    if (name == "installer") {
        m_service.OfferInstaller(arguments.section(' ', 1), arguments.section(' ', 0, 0));
        return true;
    }
    return false;
}
