#include "base/files/CFileErrorData.h"

#include <QCoreApplication>

QCString CFileErrorData::GetText() const
{
    const QString format = QCoreApplication::translate("CFileErrorData", "Bestandsfout %d (os-fout code=%d) in %s");
    return QCString().FormatQ(format.constData(), m_cause, m_osError, m_fileName);
}
