#include "agendareport/PrintedSchool.h"
#include "support/TestMain.h"

#include <QDir>
#include <QTest>

#include <map>

namespace {

// A sheet for each student and then one for each teacher, as a school would write it.
const char* const Catalogue = R"([Documents]
Document1=Lessen
;;>Document9=Stijl

[Document9]
#proc Persoon(Soort, Naam)
{ Repeat
  Name=Personen
  Items=Soort
  StartNewDocument=Yes
  Filename="Lessen/" + Naam
  { Edit
    Rect=0 0 FromRight 0 200
    Align=PageBreakBefore
    Extent=ExtentTop
    Expression=Naam
  }
  { Repeat
    Name=Dagen
    Items=Day
    Join=Personen
    { Grid
      Extent=ExtentTop
      DefaultInnerMargin=No
      { Column
        Width=400
        { Header
          Height=100
          Formula=%1<%d/%m>
          Expression=Day.Date
        }
        #call Lessen(Hour.Course.Subject.Name)
      }
      { Column
        Width=FitPageMargin
        #call Lessen(Hour.Course.Teacher.FullName)
      }
    }
  }
}
#endproc
#proc Lessen(Waarde)
{ Repeat
  Items=Hour
  Join=Dagen
  Condition=!IsNull(Hour.Course)
  { Cell
    Height=300
    Expression=Waarde
  }
}
#endproc
{ PageSetup
  Papersize=A5
  Margin=100 200 100 300
}

[Document1]
#include Stijl
{ Edit
  Rect=500 FromBottom 100 FromRight 0 FromBottom 0
  Extent=ExtentBottom RepeatIfAny
  Formula=%1/%2
  { EditField
    Expression=Page.Number
  }
  { EditField
    Expression=Page.Count
  }
}
#call Persoon(Student, Student.FirstName)
#call Persoon(Teacher, Teacher.FullName)
)";

const QStringList People{"Aerts An", "Denis Dirk", "Ann"};

// Returns each text, in reading order, with its distance from the paper's corner in centimetres.
QString Describe(const PaintedPage& page)
{
    std::map<std::pair<int, int>, QString> texts;
    for (const PaintedText& piece : page.Pieces())
        texts[{qRound(piece.rect.top() / 10), qRound(piece.rect.left() / 10)}] += piece.text;
    QStringList places;
    for (const auto& [place, text] : texts)
        places += QString("%1 %2,%3").arg(text).arg(place.second).arg(place.first);
    return places.join(" | ");
}

} // namespace

class SmallCatalogueTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void EveryTextIsOnItsPageAndInItsPlace()
    {
        PrintedSchool school;
        AgendaReport report(school, Catalogue, People);
        QVERIFY2(report.Render(), qPrintable(report.Messages().join('\n')));
        QStringList pages;
        for (int number = 1; number <= report.PageCount(); ++number)
            pages += Describe(report.Page(number));
        const QStringList expected{
            "An 1,2 | 07/10 1,4 | Wiskunde 1,5 | Ann 5,5 | Frans 1,8 | Bo 5,8 | Statistiek 1,11 | Ann 5,11 | 1/4 6,17",
            "08/10 1,2 | Wiskunde 1,3 | Ann 5,3 | 2/4 6,17",
            "Dirk 1,2 | 07/10 1,4 | Statistiek 1,5 | Ann 5,5 | 3/4 6,17",
            "Ann 1,2 | 07/10 1,4 | Wiskunde 1,5 | Ann 5,5 | Statistiek 1,8 | Ann 5,8 | 08/10 1,11 | Wiskunde 1,12 | "
            "Ann 5,12 | 4/4 6,17",
        };
        QCOMPARE(pages.join('\n'), expected.join('\n'));
    }

    void EverybodyGetsAFileWithHisOwnPages()
    {
        PrintedSchool school;
        AgendaReport report(school, Catalogue, People);
        QVERIFY2(report.WritePdf(report.PathOf("all.pdf")), qPrintable(report.Messages().join('\n')));
        QStringList files;
        for (const QString& path : report.GetOutputFiles()) {
            QFile file(path);
            QVERIFY(file.open(QIODevice::ReadOnly));
            const int pages = file.readAll().count("/Type /Page\n");
            files += QDir(report.PathOf({})).relativeFilePath(path) + ' ' + QString::number(pages);
        }
        QCOMPARE(files, (QStringList{"Lessen/An.pdf 2", "Lessen/Dirk.pdf 1", "Lessen/Ann.pdf 1"}));
    }
};

ZN_TEST(SmallCatalogueTest)
#include "SmallCatalogueTest.moc"
