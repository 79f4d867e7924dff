#include "internet/transport/CInternetException.h"

#include "base/strings/SafeString.h"
#include "internet/transport/InternetError.h"

#include <QCoreApplication>

namespace {

constexpr struct
{
    int code;
    const char* text;
} messages[] = {
    {InternetError::NotOpen, QT_TRANSLATE_NOOP("CInternetException", "Er is geen verbinding met de server")},
    {InternetError::TimedOut, QT_TRANSLATE_NOOP("CInternetException", "De server antwoordt niet")},
    {InternetError::BadAddress, QT_TRANSLATE_NOOP("CInternetException", "Het internetadres is ongeldig")},
    {InternetError::UnknownHost, QT_TRANSLATE_NOOP("CInternetException", "De server is niet gevonden")},
    {InternetError::Stopped, QT_TRANSLATE_NOOP("CInternetException", "De internetactie is afgebroken")},
    {InternetError::CannotConnect,
        QT_TRANSLATE_NOOP("CInternetException", "Er kan geen verbinding met de server worden gemaakt")},
    {InternetError::ConnectionLost,
        QT_TRANSLATE_NOOP("CInternetException", "De verbinding met de server is verbroken")},
    {InternetError::UntrustedCertificate,
        QT_TRANSLATE_NOOP("CInternetException", "Het certificaat van de server wordt niet vertrouwd")},
    {InternetError::NoStatus, QT_TRANSLATE_NOOP("CInternetException", "Het antwoord van de server heeft geen status")},
    {InternetError::BadReply, QT_TRANSLATE_NOOP("CInternetException", "Het antwoord van de server is ongeldig")},
    {InternetError::NoSecureChannel,
        QT_TRANSLATE_NOOP("CInternetException", "Er kan geen beveiligde verbinding met de server worden gemaakt")},
};

QString FindMessage(int code)
{
    for (const auto& message : messages) {
        if (message.code == code)
            return QCoreApplication::translate("CInternetException", message.text);
    }
    return {};
}

} // namespace

bool CInternetException::GetErrorMessage(ZnChar* buffer, int size, unsigned* helpContext) const
{
    if (helpContext)
        *helpContext = 0;
    if (size <= 0)
        return false;
    const bool hasDescription = m_code == InternetError::ServerText;
    QCString text = hasDescription ? m_description : FindMessage(m_code);
    if (hasDescription && text.size() >= size)
        text.clear();
    CopyWideBounded(buffer, size, text.GetWideBuffer(), size, true);
    return hasDescription || !text.isEmpty();
}
