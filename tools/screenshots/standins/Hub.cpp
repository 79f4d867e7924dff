#include "Hub.h"

#include <QCoreApplication>
#include <QQmlEngine>
#include <QTimer>

void CAction::SetChecked(bool checked)
{
    if (checked && group) {
        if (*group && *group != this)
            (*group)->SetChecked(false);
        *group = this;
    }
    if (checked != m_checked) {
        m_checked = checked;
        Q_EMIT CheckedChanged();
    }
}

void CAction::Trigger()
{
    QTimer::singleShot(0, this, [this] {
        if (checkable)
            SetChecked(true);
        Q_EMIT triggered();
    });
}

CMainWindow::CMainWindow()
{
    Translate();
    exitLogout.icon = "../Images/Quit";
    studentZadeve.icon = "../Images/StudentZadeve";
    calendar.icon = "../Images/Calendar";
    recentInfos.icon = "../Images/RecentInfos";
    day.icon = "../Images/Day";
    courseView.icon = "../Images/CourseView";
    week.icon = "../Images/Week";
    today.icon = "../Images/Today";
    configuration.icon = "../Images/Configuration";
    printMenuAction.icon = "../Images/Print";
    download.icon = "../Images/ExternalTest";
    for (CAction* action : {&calendar, &recentInfos, &day, &courseView, &week}) {
        action->checkable = true;
        action->group = &m_checked;
    }
    day.SetChecked(true);
    for (CAction* action : {&studentZadeve, &calendar, &recentInfos, &day, &courseView, &week, &today, &configuration,
                            &printMenuAction, &download, &exitLogout})
        toolBar.Append(action);
    exitMenu.Append(&exit);
    exitMenu.Append(&logout);
    for (CAction* action : {&print, &printPreview, &printPDF})
        printMenu.Append(action);
}

void CMainWindow::Translate()
{
    const auto set = [](CAction& action, const char* text) {
        action.setProperty("text", QCoreApplication::translate("CMainWindow", text));
    };
    set(exitLogout, "Afsluiten/Uitloggen");
    set(exit, "Afsluiten");
    set(logout, "Uitloggen");
    set(studentZadeve, "Kies agenda...");
    set(calendar, "Kalender");
    set(recentInfos, "Overzicht");
    set(day, "Dag");
    set(courseView, "Cursus");
    set(week, "Week");
    set(today, "Vandaag");
    set(configuration, "Instellingen");
    set(printMenuAction, "Afdrukken");
    set(print, "Afdrukken");
    set(printPreview, "Afdrukvoorbeeld");
    set(printPDF, "PDF");
    set(download, "Inlezen van externe opdrachten");
}

void CMainWindow::setSmallScreen(bool small)
{
    week.setProperty("visible", !small);
    courseView.setProperty("visible", !small);
}

static CAppData* instance = nullptr;

CAppData* CAppData::Instance()
{
    return instance;
}

void CAppData::RegisterTypes()
{
    const char* uri = "Zenta";
#define ZN_UNCREATABLE(Type) qmlRegisterUncreatableType<Type>(uri, 1, 0, #Type, "Type cannot be created in QML")
#define ZN_CREATABLE(Type) qmlRegisterType<Type>(uri, 1, 0, #Type)
    ZN_UNCREATABLE(CDay);
    ZN_CREATABLE(CCourse);
    ZN_UNCREATABLE(CHour);
    ZN_UNCREATABLE(CClass);
    ZN_UNCREATABLE(CCourseClass);
    ZN_UNCREATABLE(CCourseForUser);
    ZN_UNCREATABLE(CInfo);
    ZN_CREATABLE(CAlignedHours);
    ZN_CREATABLE(CEventLoop);
    ZN_CREATABLE(CMessageBox);
    ZN_CREATABLE(CProperty);
    ZN_UNCREATABLE(CStudent);
    ZN_UNCREATABLE(CMainWindow);
    ZN_CREATABLE(CAction);
    ZN_CREATABLE(CInfoConfiguration);
    ZN_CREATABLE(CDayConfiguration);
    ZN_UNCREATABLE(CAbsentType);
    ZN_UNCREATABLE(CStudentCourseScheduleModel);
    ZN_CREATABLE(CInfoModelForDay);
    ZN_UNCREATABLE(CCourseViewConfiguration);
    ZN_UNCREATABLE(CWeekConfiguration);
    ZN_CREATABLE(CRecentInfosConfiguration);
    qRegisterMetaType<CInfos*>();
    qRegisterMetaType<CInfoIterator*>();
    qRegisterMetaType<CCoursesForUser*>();
    qRegisterMetaType<CLanguageModel*>();
    qRegisterMetaType<CInfoStudentTargetModel*>();
    qRegisterMetaType<CInfoStudentTargetModelCourseClass*>();
    qRegisterMetaType<CPlanningAssistent*>();
    qRegisterMetaType<CDefaultInfo*>();
#undef ZN_UNCREATABLE
#undef ZN_CREATABLE
}

CAppData::CAppData()
{
    instance = this;
    for (QObject* object : {static_cast<QObject*>(&properties), static_cast<QObject*>(&infos), static_cast<QObject*>(&courses)})
        QQmlEngine::setObjectOwnership(object, QQmlEngine::CppOwnership);
    username = "An Peeters";
    login.type = showed.type = 285;
    login.id = showed.id = 1;
    testLogin.schoolname = "gemok";
    testLogin.errorMsg = "De gebruikersnaam of het wachtwoord is niet juist.";
    MakeCategories();
    MakePeople();
    MakeCourses();
    MakeInfos();
}

void CAppData::SetReady(bool nowReady)
{
    m_ready = nowReady;
    Q_EMIT UserDataReadyChanged(nowReady);
}

void CAppData::SetLanguage(const QString& code)
{
    QCoreApplication::removeTranslator(&m_translator);
    if (m_translator.load(":/Translate/Zadeve_" + code + ".qm"))
        QCoreApplication::installTranslator(&m_translator);
    Q_EMIT LanguageChanged();
}

QString CAppData::Language() const
{
    const QString name = QCoreApplication::translate("Language", "LanguageName");
    return name == "LanguageName" ? QString("Nederlands") : name;
}

void CAppData::MakeCategories()
{
    categories = new ObjectModel(this, [](QObject* category) { return static_cast<CInfoCategory*>(category)->name; });
    const QList<QPair<QString, QColor>> rows{
        {"Taak", "#e08a00"}, {"Toets", "#c62f3d"}, {"Lesonderwerp", "#2f7fc1"}, {"Notitie", "#6b7a88"},
        {"Meebrengen", "#3d9150"}, {"Uitstap", "#8a4fbf"}};
    for (const auto& row : rows) {
        auto* category = new CInfoCategory;
        category->setParent(this);
        category->name = row.first;
        category->color = row.second;
        category->isActivity = row.first == "Uitstap";
        if (!category->isActivity)
            categories->objects.append(category);
        for (CShownInfosConfiguration* view : {static_cast<CShownInfosConfiguration*>(&week), static_cast<CShownInfosConfiguration*>(&recent)}) {
            view->categories.checked.insert(view->categories.objects.size());
            view->categories.objects.append(category);
        }
    }

    defaultInfos = new CDefaultInfoModel(this);
    const QList<QPair<int, QString>> defaults{
        {0, "Oefeningen op de achterkant van de cursus afwerken"}, {4, "Geodriehoek en passer"}, {3, "Agenda laten tekenen"}};
    for (const auto& row : defaults)
        defaultInfos->Add(static_cast<CInfoCategory*>(categories->objects.at(row.first)))->text = row.second;

    absentTypes = new ObjectModel(this, [](QObject* type) { return static_cast<CAbsentType*>(type)->name; });
    const QList<QPair<QString, CAbsentType::State>> types{
        {"Aanwezig", CAbsentType::State::Present}, {"Te laat", CAbsentType::State::TooLate},
        {"Afwezig", CAbsentType::State::Absent}, {"Niet verwacht", CAbsentType::State::NotExpected}};
    for (const auto& row : types) {
        auto* type = new CAbsentType;
        type->setParent(this);
        type->name = row.first;
        type->state = row.second;
        absentTypes->objects.append(type);
    }
}

void CAppData::MakePeople()
{
    const QStringList first{"Emma", "Lucas", "Noor", "Jules", "Lina", "Arthur", "Mila", "Victor", "Elise", "Adam",
                            "Fien", "Mathis", "Yasmina", "Seppe", "Charlotte", "Milan", "Amira", "Tuur", "Julie", "Kobe",
                            "Marie-Claire", "Stan", "Hanne", "Bram"};
    const QStringList last{"Aerts", "Boonen", "Claes", "De Backer", "De Smet", "El Amrani", "Goossens", "Hermans",
                           "Jacobs", "Janssens", "Kaya", "Lambrechts", "Maes", "Mertens", "Nijs", "Peeters",
                           "Raes", "Smets", "Thijs", "Van den Broeck-Vandenbussche", "Van Damme", "Verhoeven", "Willems", "Wouters"};
    int id = 100;
    for (const char* name : {"4A", "4B", "5C", "5D"}) {
        auto* group = new CClass;
        group->setParent(this);
        group->abbreviation = name;
        for (int row = 0; row < last.size(); ++row) {
            auto* student = new CStudent;
            student->setParent(this);
            student->id = id;
            student->name = last.at(row);
            student->firstName = first.at((row * 5 + id / 24) % first.size());
            student->className = name;
            group->students.append(student);
            ++id;
        }
        classes.append(group);
    }
}

void CAppData::MakeCourses()
{
    struct Row { const char* subject; QList<int> classes; const char* room; const char* color; };
    const QList<Row> rows{
        {"Wiskunde", {0}, "113", "#cfe3f7"}, {"Wiskunde", {1}, "113", "#d3efd8"}, {"Wiskunde", {2, 3}, "A207", "#fbe3c0"},
        {"Natuurwetenschappen", {0}, "Labo 2", "#e5d8f4"}, {"Klassenuur", {2}, "A207", ""}};
    for (const Row& row : rows) {
        auto* course = new CCourse;
        course->setParent(this);
        course->id = courses.courses.size() + 1;
        course->subject = new CSubject;
        course->subject->setParent(course);
        course->subject->name = row.subject;
        course->teacher = new CTeacher;
        course->teacher->setParent(course);
        course->teacher->name = "An Peeters";
        course->room = row.room;
        for (int index : row.classes) {
            auto* group = new CCourseClass;
            group->setParent(course);
            group->abbreviation = classes.at(index)->abbreviation;
            group->students = classes.at(index)->students;
            course->courseClasses.append(group);
        }
        auto* own = new CCourseForUser;
        own->setParent(this);
        own->course = course;
        own->courseColor = new CCourseColor;
        own->courseColor->setParent(own);
        if (*row.color)
            own->courseColor->color = QColor(row.color);
        courses.courses.append(own);
    }
}

void CAppData::AddLessons(CDay* day)
{
    // Per weekday the course of each lesson, 0 for a free one.
    static const int week[5][7] = {{1, 1, 0, 2, 3, 3, 0}, {4, 4, 1, 0, 2, 0, 0}, {3, 0, 2, 2, 0, 0, 0},
                                   {0, 1, 4, 5, 0, 3, 2}, {2, 1, 0, 3, 4, 0, 0}};
    static const char* const times[7][2] = {{"08:30", "09:20"}, {"09:20", "10:10"}, {"10:25", "11:15"}, {"11:15", "12:05"},
                                            {"13:05", "13:55"}, {"13:55", "14:45"}, {"15:00", "15:50"}};
    const int weekday = day->date.date().dayOfWeek() - 1;
    for (int row = 0; row < 7 && weekday < 5; ++row) {
        auto* hour = new CHour;
        hour->setParent(day);
        hour->day = day;
        hour->courseHour = new CCourseHour;
        hour->courseHour->setParent(hour);
        hour->courseHour->hourNumber = QString::number(row + 1);
        hour->courseHour->from = QTime::fromString(times[row][0], "hh:mm");
        hour->courseHour->to = QTime::fromString(times[row][1], "hh:mm");
        hour->start = {day->date.date(), hour->courseHour->from};
        hour->end = {day->date.date(), hour->courseHour->to};
        if (const int course = week[weekday][row])
            hour->courseHour->course = courses.courses.at(course - 1)->course;
        day->hours.objects.append(hour);
    }
}

void CAppData::MakeInfos()
{
    const QDate monday(2026, 1, 12);
    struct Row { int day, hour, category; const char* text; };
    const QList<Row> rows{
        {0, 0, 2, "Stelling van Pythagoras: bewijs en eerste toepassingen"},
        {0, 0, 0, "Oefeningen 12 tot 15 op blz. 84 afwerken. Wie klaar is, begint aan de herhaling op https://oefenen.example.org/pythagoras/4a"},
        {0, 3, 1, "Toets: merkwaardige producten"},
        {0, 4, 4, "Grafisch rekentoestel"}, {0, 4, 2, "Afgeleiden: rekenregels"},
        {1, 0, 2, "Practicum dichtheid\nLabojas en veiligheidsbril verplicht"}, {1, 2, 0, "Verbetering taak 3"},
        {1, 4, 3, "Lina en Arthur tonen hun inhaalwerk"}, {2, 0, 1, "Herhalingstoets hoofdstuk 3: functies en grafieken"},
        {2, 2, 2, "Vergelijkingen van de tweede graad"}, {3, 1, 0, "Blz. 86, oefening 3"}, {3, 2, 1, "Mondelinge overhoring"},
        {3, 3, 3, "Oudercontact: briefje meegeven"}, {3, 5, 2, "Verloop van functies"}, {4, 0, 0, "Werkblad 7"},
        {4, 1, 2, "Toepassingen in de ruimte"}, {4, 3, 3, "Groepswerk: verdeling maken"},
        {7, 0, 1, "Toets: Pythagoras"}, {7, 3, 0, "Taak 4 indienen"}, {8, 0, 2, "Verslag practicum"}, {10, 2, 0, "Oefeningenbundel"},
        {14, 0, 2, "Goniometrie: inleiding"}, {15, 2, 1, "Toets dichtheid"}, {-3, 1, 0, "Blz. 82"}};
    for (const Row& row : rows) {
        auto* hour = static_cast<CHour*>(GetDay(monday.addDays(row.day))->hours.objects.at(row.hour));
        CInfo* info = hour->AddInfo(static_cast<CInfoCategory*>(categories->objects.at(row.category)));
        info->text = row.text;
        info->read = row.day < 0 || (row.day == 0 && row.hour == 0 && row.category == 2);
        if (row.day == 1 && row.hour == 4)
            for (int index : {4, 5, 6})
                info->addStudentTarget(classes.at(1)->students.at(index));
    }
    auto* first = static_cast<CHour*>(GetDay(monday)->hours.objects.first());
    first->AbsentModel()->isSubmitted = true;
    CHour* meeting = GetDay(monday)->AddCustomHour();
    meeting->start = {monday, QTime(16, 0)};
    meeting->end = {monday, QTime(17, 0)};
    meeting->AddInfo(static_cast<CInfoCategory*>(categories->objects.at(3)))->text = "Vakgroepvergadering wiskunde, lokaal B12";
}

CDay* CAppData::GetDay(const QDate& date)
{
    CDay*& day = m_days[date];
    if (!day) {
        day = new CDay;
        day->setParent(this);
        day->date = date.startOfDay();
        AddLessons(day);
    }
    return day;
}

bool CAppData::ShowStudent(CStudent* student)
{
    calls += "ShowStudent";
    showed.type = 17;
    showed.id = student->id;
    username = student->firstName + ' ' + student->name;
    SetReady(false);
    SetReady(true);
    return true;
}

void CAppData::ShowOwn()
{
    showed.type = login.type;
    showed.id = login.id;
    username = "An Peeters";
    SetReady(false);
    SetReady(true);
}

void CAppData::copy()
{
    calls += "copy";
    setProperty("copyInfo", QVariant::fromValue<CInfo*>(nullptr));
}
