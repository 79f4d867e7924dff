#include "DefinitionFile.h"

#include <QFile>

DefinitionFile::DefinitionFile(const QString& text)
{
    QFile file(Path());
    if (!file.open(QIODevice::WriteOnly) || file.write(text.toLatin1()) < 0)
        qFatal("The definition file can't be written");
    file.close();

    m_document = std::make_unique<CPrintDocumentFile>(nullptr, "Documents", "Zadeve", Path(), nullptr);
    m_document->GetReader().SetErrorHandler([this](const CDefinitionError& error) { errors.push_back(error); });
    m_document->ReadCatalogue();
}

QString DefinitionFile::WithCatalogue(const QString& definition, const QString& moreCatalogue)
{
    return "[Document1]" + definition + "\n[Documents]\nDocument1=Main\n" + moreCatalogue;
}

CPrintObjects& DefinitionFile::Load()
{
    m_root = std::make_unique<CPrintObjects>();
    isLoaded = m_root->LoadDefinition(Entry());
    return *m_root;
}

QString DefinitionFile::Messages() const
{
    QStringList messages;
    for (const CDefinitionError& error : errors)
        messages += QString::number(error.line) + ": " + error.message;
    return messages.join(" | ");
}
