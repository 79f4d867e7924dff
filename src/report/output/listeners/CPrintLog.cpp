#include "report/output/listeners/CPrintLog.h"

#include "base/core/IsGuiThread.h"

void CPrintLog::SetLogFile(const QString& path)
{
    if (!path.isEmpty() && !m_file) {
        m_file.emplace(path);
    } else if (path.isEmpty() && m_file) {
        m_file->Clear();
        m_file.reset();
    }
}

void CPrintLog::BeginSection(const QCString& name)
{
    Q_ASSERT(IsGuiThread());
    if (m_file)
        m_file->Append({CPrintLogFile::Kind::Open, name, {}});
    Tell(&CPrintNotifier::OnBeginSection, name);
}

void CPrintLog::EndSection(const QCString& name)
{
    if (m_file)
        m_file->Append({CPrintLogFile::Kind::Close, name, {}});
    Tell(&CPrintNotifier::OnEndSection, name);
}

void CPrintLog::AddValue(const QCString& name, const QCString& value)
{
    if (m_file)
        m_file->SetValue(name, value, false);
    Tell(&CPrintNotifier::OnValue, name, value);
}

void CPrintLog::SetDocument(const QCString& title)
{
    if (m_file)
        m_file->SetValue(QStringLiteral("Document"), title, true);
    Tell(&CPrintNotifier::OnDocument, title);
}

void CPrintLog::SetPrintKwotel(const QCString& catalogue)
{
    if (m_file)
        m_file->SetValue(QStringLiteral("PrintKwotel"), catalogue, true);
    Tell(&CPrintNotifier::OnPrintKwotel, catalogue);
}

void CPrintLog::Discard()
{
    if (m_file)
        m_file->Clear();
    Tell(&CPrintNotifier::OnDiscard);
}

void CPrintLog::Commit()
{
    Q_ASSERT(IsGuiThread());
    if (m_file)
        m_file->Write();
    Tell(&CPrintNotifier::OnCommit);
}
