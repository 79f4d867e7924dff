#include "sync/request/CHttpErrorData.h"

#include "base/strings/Formatter.h"
#include "internet/CHttpResult.h"
#include "internet/transport/InternetError.h"

#include <QCoreApplication>

namespace {

constexpr struct
{
    int code;
    const char* text;
} resultTexts[] = {
    {CHttpResult::Success, ""},
    {CHttpResult::AccessDenied, QT_TRANSLATE_NOOP("CHttpResultError", "Internet toegang verboden")},
    {CHttpResult::InternetFailure, QT_TRANSLATE_NOOP("CHttpResultError", "Fout op het internet")},
    {CHttpResult::BadHeaders, QT_TRANSLATE_NOOP("CHttpResultError", "Fout in het Internet-hoofding")},
    {CHttpResult::UnknownMode, QT_TRANSLATE_NOOP("CHttpResultError", "Ongekende internetmode")},
    {CHttpResult::FileFailure, QT_TRANSLATE_NOOP("CHttpResultError", "Internet bestandsfout")},
    {CHttpResult::Aborted, QT_TRANSLATE_NOOP("CHttpResultError", "Internetactie verbroken")},
    {CHttpResult::HeaderNotAdded,
        QT_TRANSLATE_NOOP("CHttpResultError", "Internet hoofding kon niet worden toegevoegd")},
    {CHttpResult::UnknownStatus, QT_TRANSLATE_NOOP("CHttpResultError", "Ongekende Internet-status")},
    {CHttpResult::NoRequest, QT_TRANSLATE_NOOP("CHttpResultError", "Internetbestand kon niet worden geopend")},
    {CHttpResult::NotOpened, QT_TRANSLATE_NOOP("CHttpResultError", "niet geopend")},
    {CHttpResult::NoSession, QT_TRANSLATE_NOOP("CHttpResultError", "Niet-bestaande internetsessie")},
    {CHttpResult::Offline, QT_TRANSLATE_NOOP("CHttpResultError", "Internet explorer staat offline")},
    {CHttpResult::InternetException, QT_TRANSLATE_NOOP("CHttpResultError", "Internet uitzondering")},
    {CHttpResult::UnknownFailure, QT_TRANSLATE_NOOP("CHttpResultError", "Ongekende fout")},
    {CHttpResult::BadCabinet, QT_TRANSLATE_NOOP("CHttpResultError", "Fout in het cab-formaat")},
    {CHttpResult::FileNotOpened, QT_TRANSLATE_NOOP("CHttpResultError", "Bestand kon niet worden geopend")},
    {CHttpResult::EncryptionFailure, QT_TRANSLATE_NOOP("CHttpResultError", "Encryptiefout")},
    {CHttpResult::CompressionFailure, QT_TRANSLATE_NOOP("CHttpResultError", "Compressiefout")},
};

QString Translate(const char* context, const char* text)
{
    return QCoreApplication::translate(context, text);
}

} // namespace

QCString CHttpResultError::GetText() const
{
    for (const auto& entry : resultTexts) {
        if (entry.code == m_code)
            return *entry.text ? Translate("CHttpResultError", entry.text) : QString();
    }
    return Translate("CHttpResultError", QT_TRANSLATE_NOOP("CHttpResultError", "Een onbepaalde http fout:"))
           + QString::number(m_code);
}

QCString CHttpInternetErrorData::GetText() const
{
    const QString format = Translate("CHttpInternetErrorData",
        QT_TRANSLATE_NOOP("CHttpInternetErrorData", "Internet fout %d in context %d"));
    return QCString().Format(ToZnChars(format), m_code, m_context);
}

bool CHttpInternetErrorData::IsWithoutConnection() const
{
    return m_code == InternetError::UnknownHost || m_code == InternetError::CannotConnect
           || m_code == InternetError::TimedOut;
}

QCString CHttpPageStatus::GetText() const
{
    const QString format =
        Translate("CHttpPageStatus", QT_TRANSLATE_NOOP("CHttpPageStatus", "Internet pagina status: %d"));
    return QCString().Format(ToZnChars(format), m_status);
}
