#pragma once

#include <QObject>

namespace Zadeve {

// Which parts of an info line a list shows. Used on the GUI thread.
class CInfoConfiguration : public QObject
{
    Q_OBJECT
    Q_PROPERTY(Parts visibleParts READ GetVisibleParts WRITE SetVisibleParts NOTIFY VisiblePartsChanged)
public:
    enum Part {
        P_None = 0,
        P_DayOfWeek = 1,
        P_Date = 2,
        P_Hour = 4,
        P_Category = 8,
        P_Subject = 16,
        P_Info = 32,
        P_Creator = 64,
        // Infos of a teacher stand out.
        P_ColorCreator = 128,
        P_Class = 256
    };
    Q_DECLARE_FLAGS(Parts, Part)
    Q_FLAG(Parts)

    explicit CInfoConfiguration(QObject* parent = nullptr);

    Parts GetVisibleParts() const { return m_visibleParts; }
    void SetVisibleParts(Parts parts);
    // By default the classes are shown to everybody but teachers.
    void SetDefaults();

Q_SIGNALS:
    void VisiblePartsChanged();

private:
    Parts m_visibleParts;
};

Q_DECLARE_OPERATORS_FOR_FLAGS(CInfoConfiguration::Parts)

} // namespace Zadeve
