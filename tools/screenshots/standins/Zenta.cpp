#include "Zenta.h"

#include "Hub.h"

#include <QRegularExpression>

#include <algorithm>

void ObjectModel::Append(QObject* object)
{
    beginInsertRows({}, objects.size(), objects.size());
    objects.append(object);
    endInsertRows();
}

QVariant ObjectModel::data(const QModelIndex& index, int role) const
{
    if (role == Qt::DisplayRole)
        return m_text(objects.at(index.row()));
    if (role == 256)
        return QVariant::fromValue(objects.at(index.row()));
    if (role == checkRole)
        return checked.contains(index.row());
    return {};
}

bool ObjectModel::setData(const QModelIndex& index, const QVariant& value, int role)
{
    if (role != checkRole)
        return false;
    if (value.toBool())
        checked.insert(index.row());
    else
        checked.remove(index.row());
    Q_EMIT dataChanged(index, index, {checkRole});
    return true;
}

QHash<int, QByteArray> ObjectModel::roleNames() const
{
    return {{Qt::DisplayRole, "display"}, {256, m_objectRole}, {checkRole, checkName}};
}

QString CCourse::ClassNames() const
{
    QStringList names;
    for (const CCourseClass* group : courseClasses)
        names += group->abbreviation;
    return names.join(", ");
}

QString CInfo::TextHTML() const
{
    static const QRegularExpression address("(http[s]?://)([^ \n\t/]*)(/?[^ \n\t]*)");
    return text.toHtmlEscaped().replace(address, R"(<a href="\1\2\3">\2</a>)").replace('\n', "<br/>");
}

QString CInfo::TargetNames() const
{
    QStringList names;
    for (const CStudent* student : targets)
        names += student->firstName + ' ' + student->name;
    return names.join(", ");
}

void CInfo::addStudentTarget(CStudent* student)
{
    targets.append(student);
    target.type = 271;
    Q_EMIT TargetsChanged();
}

void CInfo::removeStudentTarget(CStudent* student)
{
    targets.removeAll(student);
    if (targets.isEmpty())
        target.type = 0x7fffffff;
    Q_EMIT TargetsChanged();
}

void CInfos::Insert(CInfo* info)
{
    const auto later = [](const CInfo* one, const CInfo* other) { return one->start < other->start; };
    infos.insert(std::lower_bound(infos.begin(), infos.end(), info, later), info);
    Q_EMIT ItemAdded(info);
}

void CInfoIterator::JumpToLowerBound(const QDateTime& key)
{
    for (position = 0; position < infos->infos.size() && infos->infos.at(position)->start < key;)
        ++position;
}

CInfo* CInfoIterator::GetNext()
{
    position = std::min(position + 1, infos->infos.size());
    return GetCurrent();
}

CInfo* CInfoIterator::GetPrevious()
{
    position = std::max(position - 1, -1);
    return position < 0 ? nullptr : GetCurrent();
}

static QString RegistrationText(QObject* object)
{
    const CStudent* student = static_cast<CAbsentRegistration*>(object)->student;
    return QString("%1 (%2)").arg(student->FullName(), student->className);
}

CAbsentRegistrationModel::CAbsentRegistrationModel(CCourse* course, CAbsentType* standard)
    : ObjectModel(nullptr, RegistrationText)
{
    for (const CCourseClass* group : course->courseClasses)
        for (CStudent* student : group->students) {
            auto* registration = new CAbsentRegistration;
            registration->setParent(this);
            registration->student = student;
            registration->type = standard;
            objects.append(registration);
        }
}

void CAbsentRegistrationModel::setTypeForAll(CAbsentType* type)
{
    for (QObject* registration : objects)
        registration->setProperty("type", QVariant::fromValue(type));
}

bool CAbsentRegistrationModel::save()
{
    isSubmitted = true;
    Q_EMIT IsSubmittedChanged();
    return true;
}

static QString StudentText(QObject* object)
{
    return static_cast<CStudent*>(object)->FullName();
}

CStudentCourseScheduleModelCourseClass::CStudentCourseScheduleModelCourseClass(CCourseClass* courseClass)
    : ObjectModel(nullptr, StudentText, "studentID")
{
    for (CStudent* student : courseClass->students) {
        checked.insert(objects.size());
        objects.append(student);
    }
    setObjectName(courseClass->abbreviation);
}

CStudentCourseScheduleModel::CStudentCourseScheduleModel(CCourse* course)
    : ObjectModel(nullptr, [](QObject* object) { return object->objectName(); })
{
    for (CCourseClass* group : course->courseClasses) {
        objects.append(new CStudentCourseScheduleModelCourseClass(group));
        objects.last()->setParent(this);
    }
}

QVariant CStudentCourseScheduleModel::data(const QModelIndex& index, int role) const
{
    if (role != 10)
        return ObjectModel::data(index, role);
    const auto* group = static_cast<ObjectModel*>(objects.at(index.row()));
    return group->checked.isEmpty() ? 0 : group->checked.size() == group->objects.size() ? 2 : 1;
}

bool CStudentCourseScheduleModel::setData(const QModelIndex& index, const QVariant& value, int)
{
    auto* group = static_cast<ObjectModel*>(objects.at(index.row()));
    for (int row = 0; row < group->objects.size(); ++row)
        group->setData(group->index(row), value.toInt() == 2, 10);
    Q_EMIT dataChanged(index, index, {10});
    return true;
}

void CStudentCourseScheduleModel::CheckAll(bool checkThem)
{
    for (int row = 0; row < objects.size(); ++row)
        setData(index(row), checkThem ? 2 : 0, 10);
}

void CHour::SetCourse(CCourse* course)
{
    direct = course;
    Q_EMIT CourseChanged();
}

bool CHour::NonDeleted() const
{
    return std::any_of(infos.begin(), infos.end(), [](const CInfo* info) { return !info->deleted; });
}

QString CHour::DisplayText() const
{
    const CCourse* course = Course();
    return course ? QString("%1 (%2 - %3)").arg(course->subject->name, course->ClassNames(), course->room) : QString();
}

CCourseColor* CHour::CourseColor() const
{
    for (const CCourseForUser* course : CAppData::Instance()->courses.courses)
        if (course->course == Course())
            return course->courseColor;
    return nullptr;
}

CAbsentRegistrationModel* CHour::AbsentModel()
{
    if (!absent && Course())
        absent.reset(new CAbsentRegistrationModel(
            Course(), static_cast<CAbsentType*>(CAppData::Instance()->absentTypes->objects.first())));
    return absent.get();
}

CStudentCourseScheduleModel* CHour::ScheduleModel()
{
    if (!schedule && Course())
        schedule.reset(new CStudentCourseScheduleModel(Course()));
    return schedule.get();
}

void CHour::Insert(CInfo* info)
{
    infos.append(info);
    connect(info, &CInfo::DeletedChanged, this, &CHour::HasNonDeletedChildsChanged);
    Q_EMIT infoInserted(infos.size() - 1, info);
    Q_EMIT HasNonDeletedChildsChanged();
}

CInfo* CHour::AddInfo(CInfoCategory* pCategory)
{
    auto* info = new CInfo;
    info->setParent(this);
    info->category = pCategory;
    info->course = Course();
    info->start = start;
    info->end = end;
    info->creator.type = 285;
    info->creator.id = 1;
    Insert(info);
    CAppData::Instance()->infos.Insert(info);
    return info;
}

CInfo* CHour::AddDefaultInfo(CDefaultInfo* pDefaultInfo)
{
    CInfo* info = AddInfo(pDefaultInfo->category);
    info->setProperty("text", pDefaultInfo->text);
    return info;
}

CPlanningAssistent* CHour::GetPlanningAssistent()
{
    auto* assistent = new CPlanningAssistent;
    assistent->infos = &CAppData::Instance()->infos;
    ObjectModel& shown = assistent->configuration.global.recent.categories;
    shown.objects = CAppData::Instance()->recent.categories.objects;
    shown.checked = CAppData::Instance()->recent.categories.checked;
    return assistent;
}

void CHour::resetColor()
{
    color = QColor();
    Q_EMIT InfoColorChanged();
}

CHours::CHours(QObject* parent)
    : ObjectModel(parent, [](QObject* hour) { return static_cast<CHour*>(hour)->DisplayText(); })
{
}

CHour* CDay::AddCustomHour()
{
    auto* hour = new CHour;
    hour->setParent(this);
    hour->day = this;
    hour->start = hour->end = date;
    hours.Append(hour);
    return hour;
}

void CAlignedHours::SetSource(CHours* source)
{
    beginResetModel();
    m_source = source;
    m_rows.clear();
    for (QObject* object : source ? source->objects : QList<QObject*>()) {
        const QTime time = static_cast<CHour*>(object)->start.time();
        const int slot = (time.hour() * 60 + time.minute()) / 30;
        if (m_rows.isEmpty() || m_rows.last().first != slot)
            m_rows.append({slot, new CHours(this)});
        m_rows.last().second->objects.append(object);
    }
    endResetModel();
    Q_EMIT SourceChanged();
}

QVariant CAlignedHours::data(const QModelIndex& index, int role) const
{
    const auto& row = m_rows.at(index.row());
    return role == 256 ? QVariant::fromValue(row.second) : role == 257 ? QVariant(row.first) : QVariant();
}

CInfoModelForDay::CInfoModelForDay() : ObjectModel(nullptr, [](QObject*) { return QString(); }) {}

void CInfoModelForDay::SetDate(const QDate& date)
{
    m_date = date;
    Refresh();
}

void CInfoModelForDay::SetCourseID(int course)
{
    m_course = course;
    Refresh();
}

void CInfoModelForDay::Refresh()
{
    beginResetModel();
    objects.clear();
    for (CInfo* info : CAppData::Instance()->infos.infos)
        if (info->start.date() == m_date && (m_course == CourseIDNull || (info->course && info->course->id == m_course)))
            objects.append(info);
    endResetModel();
}

CDefaultInfoModel::CDefaultInfoModel(QObject* parent)
    : ObjectModel(parent, [](QObject* info) { return static_cast<CDefaultInfo*>(info)->text; })
{
}

CDefaultInfo* CDefaultInfoModel::Add(CInfoCategory* pCategory)
{
    auto* info = new CDefaultInfo;
    info->setParent(this);
    info->category = pCategory;
    Append(info);
    return info;
}

CShowedInfoCategoryModel::CShowedInfoCategoryModel(QObject* parent)
    : ObjectModel(parent, [](QObject* category) { return static_cast<CInfoCategory*>(category)->name; })
{
    checkName = "visible";
    checkRole = 257;
}

void CShowedInfoCategoryModel::toggleAll()
{
    const bool show = checked.size() < objects.size();
    for (int row = 0; row < objects.size(); ++row)
        setData(index(row), show, checkRole);
}

CShownInfosConfiguration::CShownInfosConfiguration()
{
    filter.accepts = [this](CInfo* info) {
        return (showRead || !info->read) && categories.checked.contains(categories.objects.indexOf(info->category));
    };
    connect(&categories, &QAbstractItemModel::dataChanged, &filter, &CBaseInfoFilter::FilterChanged);
    connect(this, &CShownInfosConfiguration::InfoOptionsChanged, &filter, &CBaseInfoFilter::FilterChanged);
}

void CDayConfiguration::SetHasLines(bool has)
{
    if (!has && HasLines()) {
        lines = 0x7fffffff;
        Q_EMIT MaxPreviewLinesChanged();
    }
}

CInfoStudentTargetModelCourseClass::CInfoStudentTargetModelCourseClass(CClass* group, CInfo* info)
    : ObjectModel(nullptr, StudentText), m_info(info)
{
    setObjectName(group->abbreviation);
    for (CStudent* student : group->students) {
        if (info->hasStudentTarget(student))
            checked.insert(objects.size());
        objects.append(student);
    }
}

Qt::CheckState CInfoStudentTargetModelCourseClass::State() const
{
    return checked.isEmpty() ? Qt::Unchecked : checked.size() == objects.size() ? Qt::Checked : Qt::PartiallyChecked;
}

void CInfoStudentTargetModelCourseClass::SetState(Qt::CheckState state)
{
    for (int row = 0; row < objects.size(); ++row)
        setData(index(row), state == Qt::Checked, 10);
}

bool CInfoStudentTargetModelCourseClass::setData(const QModelIndex& index, const QVariant& value, int role)
{
    auto* student = static_cast<CStudent*>(objects.at(index.row()));
    if (value.toBool() && !m_info->hasStudentTarget(student))
        m_info->addStudentTarget(student);
    else if (!value.toBool())
        m_info->removeStudentTarget(student);
    ObjectModel::setData(index, value, role);
    Q_EMIT CheckedChanged();
    return true;
}

static QString NameOf(QObject* object)
{
    return object->objectName();
}

CInfoStudentTargetModelClasses::CInfoStudentTargetModelClasses(QObject* parent)
    : ObjectModel(parent, NameOf, "students")
{
}

CInfoStudentTargetModelLeerjaars::CInfoStudentTargetModelLeerjaars(CInfo* info) : ObjectModel(nullptr, NameOf, "classes")
{
    for (const char* year : {"4", "5"}) {
        auto* classes = new CInfoStudentTargetModelClasses(this);
        classes->setObjectName(year);
        for (CClass* group : CAppData::Instance()->classes)
            if (group->abbreviation.startsWith(year)) {
                classes->objects.append(new CInfoStudentTargetModelCourseClass(group, info));
                classes->objects.last()->setParent(classes);
            }
        objects.append(classes);
    }
}

CInfoStudentTargetModelLeerjaars* CInfoStudentTargetModel::Leerjaars()
{
    if (!m_leerjaars)
        m_leerjaars.reset(new CInfoStudentTargetModelLeerjaars(m_info));
    return m_leerjaars.get();
}

CInfoStudentTargetModelCourseClass* CInfoStudentTargetModel::getStudentsForCourseClass(CCourseClass* pCourseClass)
{
    return new CInfoStudentTargetModelCourseClass(pCourseClass, m_info);
}

QVariant CLanguageModel::data(const QModelIndex& index, int role) const
{
    const QString names[] = {"Nederlands", QString::fromUtf8("Français")};
    if (role == Qt::DisplayRole)
        return names[index.row()];
    return role == 10 ? QVariant(CAppData::Instance()->Language() == names[index.row()]) : QVariant();
}

bool CLanguageModel::setData(const QModelIndex& index, const QVariant&, int)
{
    CAppData::Instance()->SetLanguage(index.row() == 0 ? "nl" : "fr");
    return true;
}

bool CLogin::parseLoginUrl(const QUrl& url)
{
    parsed += url;
    return url.query().contains("LoginCode");
}
