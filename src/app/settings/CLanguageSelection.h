#pragma once

#include <QObject>
#include <QVector>

// The languages to choose from.
class CLanguageSelection : public QObject
{
    Q_OBJECT
public:
    struct Entry
    {
        // In the language itself.
        QString name;
        QString translationFile;
    };

    explicit CLanguageSelection(QObject* parent = nullptr);

    const QVector<Entry>& GetEntries() const { return m_entries; }
    // The one in use.
    bool IsCurrent(int index) const;
    void Select(int index);

Q_SIGNALS:
    // The program loads the file.
    void Selected(const QString& translationFile);
    // The program tells that it did.
    void LanguageChanged();

private:
    QVector<Entry> m_entries;
    // None was chosen in this run.
    int m_current = -1;
};
