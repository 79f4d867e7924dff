#include "support/TestMain.h"

#include <QCoreApplication>
#include <QFile>
#include <QSettings>
#include <QStandardPaths>
#include <QTemporaryDir>
#include <QTest>
#if defined(QT_WIDGETS_LIB)
#include <QApplication>
#endif

#include <clocale>

std::vector<TestMain::Entry>& TestMain::Entries()
{
    static std::vector<Entry> entries;
    return entries;
}

int main(int argc, char** argv)
{
    // Settings and data of the person who runs the tests stay untouched, and tests that run
    // side by side don't meet.
    const QTemporaryDir home;
    qputenv("HOME", QFile::encodeName(home.path()));
    QStandardPaths::setTestModeEnabled(true);
    QSettings::setPath(QSettings::NativeFormat, QSettings::UserScope, home.filePath("user"));
    QSettings::setPath(QSettings::NativeFormat, QSettings::SystemScope, home.filePath("machine"));
    ZN_TEST_APPLICATION application(argc, argv);
    std::setlocale(LC_NUMERIC, "C");

    QStringList arguments = QCoreApplication::arguments();
    QString only;
    if (arguments.size() > 1 && !arguments.at(1).startsWith('-'))
        only = arguments.takeAt(1);

    int failures = 0;
    int runs = 0;
    for (const TestMain::Entry& entry : TestMain::Entries()) {
        if (!only.isEmpty() && only != QLatin1String(entry.name))
            continue;
        ++runs;
        const std::unique_ptr<QObject> test = entry.create();
        failures += QTest::qExec(test.get(), arguments);
    }
    if (runs == 0) {
        qWarning("No test named %s", qPrintable(only));
        return 1;
    }
    return failures == 0 ? 0 : 1;
}
