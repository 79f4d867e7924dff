.pragma library

// Returns the moment `minutes` after midnight on a day, or the start of that day. Where summer time begins at midnight,
// `new Date` gives the evening before; this function gives the day's first real moment.
function at(year, month, day, minutes) {
    const dayOfMonth = new Date(year, month, day, 12).getDate();
    let moment = new Date(year, month, day, 0, minutes || 0);
    for (let later = 30; moment.getDate() !== dayOfMonth && later <= 120; later += 30)
        moment = new Date(year, month, day, 0, later);
    return moment;
}

// Returns the start of the day that lies `days` days after `date`.
function after(date, days) {
    return at(date.getFullYear(), date.getMonth(), date.getDate() + days);
}

function inMonth(year, month) {
    return new Date(year, month + 1, 0, 12).getDate();
}

// The start of the Monday on or before the date.
function mondayOf(date) {
    return after(date, -(date.getDay() + 6) % 7);
}
