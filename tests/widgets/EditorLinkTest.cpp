#include "base/system/CRegistrySettings.h"
#include "support/TestMain.h"
#include "widgets/editor/CProcessCommunicator.h"
#include "widgets/editor/EditorLink.h"

#include <QFile>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>

#include <atomic>
#include <thread>

class EditorLinkTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void init()
    {
        m_folder = std::make_unique<QTemporaryDir>();
        m_definitions = m_folder->filePath(QStringLiteral("Lijst \"3B\".txt"));
        QFile file(m_definitions);
        QVERIFY(file.open(QIODevice::WriteOnly));
    }

    void ARunningEditorGetsTheCommand()
    {
        CProcessCommunicator editor;
        QVERIFY(editor.Create(QStringLiteral("ZentaEdit"), m_definitions));
        QSignalSpy messages(&editor, &CProcessCommunicator::messageAvailable);
        std::atomic<bool> isDelivered{false};
        std::thread planner([&] { isDelivered = SendToEditor(m_definitions.toUpper(), QStringLiteral("line:12")); });
        QTRY_COMPARE(messages.count(), 1);
        planner.join();
        QVERIFY(isDelivered);
        QCOMPARE(messages.first().first().toString(), QStringLiteral("-line:12"));

        CProcessCommunicator second;
        QTest::ignoreMessage(QtDebugMsg, "CProcessCommunicator::Create: Unable to initialise shared memory.");
        QVERIFY(!second.Create(QStringLiteral("ZentaEdit"), m_definitions));
    }

    void WithoutOneTheEditorStarts()
    {
        QVERIFY(!SendToEditor(m_definitions, QStringLiteral("line:12")));

        const QString program = m_folder->filePath(QStringLiteral("editor"));
        const QString output = m_folder->filePath(QStringLiteral("arguments"));
        QFile script(program);
        QVERIFY(script.open(QIODevice::WriteOnly));
        script.write("#!/bin/sh\nprintf '%s|' \"$@\" > arguments.new\nmv arguments.new arguments\n");
        script.close();
        script.setPermissions(QFile::ReadOwner | QFile::ExeOwner);
        CRegistrySettings settings;
        settings.Open(QStringLiteral("Zenta"), QStringLiteral("Zadeve"));
        settings.GetSettings()->setValue(QStringLiteral("ZentaEdit"), program);
        settings.GetSettings()->sync();

        QVERIFY(OpenInEditor(m_definitions, QStringLiteral("line:12")));
        QTRY_VERIFY(QFile::exists(output));
        QFile arguments(output);
        QVERIFY(arguments.open(QIODevice::ReadOnly));
        QCOMPARE(QString::fromUtf8(arguments.readAll()), QStringLiteral("-line:12|%1|").arg(m_definitions));

        QVERIFY(!OpenInEditor(m_folder->filePath(QStringLiteral("none.txt")), {}));
        QVERIFY(script.remove());
        QVERIFY(!OpenInEditor(m_definitions, {}));
    }

private:
    std::unique_ptr<QTemporaryDir> m_folder;
    QString m_definitions;
};

ZN_TEST(EditorLinkTest)
#include "EditorLinkTest.moc"
