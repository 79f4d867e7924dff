import QtQuick 2.15
import "Days.js" as Days

// A field for a date, typed as day/month or day/month/year. A text that isn't a date is replaced by the previous value.
// Up and Down move by a day, also from a date that was just typed.
ValueFieldZenta {
    id: control

    property date date

    signal dateEdited(date date)

    implicitWidth: stylesheet.px(112)
    inputMethodHints: Qt.ImhDate
    valueText: Qt.formatDate(date, "dd/MM/yyyy")

    function parse(text) {
        const parts = text.split(/[^0-9]+/).filter(part => part !== "").map(Number);
        if (parts.length < 2 || parts.length > 3)
            return undefined;
        const year = parts.length === 2 ? nearestYear(parts[0], parts[1] - 1)
            : parts[2] < 100 ? 2000 + parts[2] : parts[2];
        const day = Days.at(year, parts[1] - 1, parts[0]);
        return day.getDate() === parts[0] && day.getMonth() === parts[1] - 1 ? day : undefined;
    }
    // Returns the year in which a day comes nearest to the date that is shown; half a year away, the later one.
    function nearestYear(dayOfMonth, month) {
        const latest = Days.at(date.getFullYear(), date.getMonth() + 6, date.getDate());
        return latest.getFullYear() - (Days.at(latest.getFullYear(), month, dayOfMonth) > latest ? 1 : 0);
    }
    // A year before 1901 or after 2099 is a slip, and would take what has the date out of everybody's sight.
    function edit(day) {
        const isAccepted = day !== undefined && day.getFullYear() > 1900 && day.getFullYear() < 2100;
        if (isAccepted && day.getTime() !== date.getTime())
            dateEdited(day);
        finish(isAccepted);
    }
    function move(days) {
        const from = isHalfTyped ? parse(text) : date;
        edit(from && Days.after(from, days));
    }

    onTyped: edit(parse(text))
    Keys.onUpPressed: if (!readOnly) move(1)
    Keys.onDownPressed: if (!readOnly) move(-1)
}
