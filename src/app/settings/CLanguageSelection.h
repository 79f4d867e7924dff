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
        // The language's name in that language.
        QString name;
        QString translationFile;
    };

    explicit CLanguageSelection(QObject* parent = nullptr);

    const QVector<Entry>& GetEntries() const { return m_entries; }
    // True for the language that is in use.
    bool IsCurrent(int index) const;
    void Select(int index);

Q_SIGNALS:
    // Emitted when the user chooses a language; the hub then loads the file.
    void Selected(const QString& translationFile);
    // Emitted when the hub has loaded a language.
    void LanguageChanged();

private:
    QVector<Entry> m_entries;
    // The index of the chosen language; -1 until one is chosen in this run.
    int m_current = -1;
};
