#include "grid/clipboard/ClipboardBuffers.h"
#include "grid/clipboard/GridCellsFormat.h"
#include "grid/editing/CGridEditor.h"
#include "grid/support/SheetGrid.h"
#include "support/TestMain.h"

#include <QClipboard>

namespace {

const QString CellsFormat = QStringLiteral("application/GridCells");

QByteArray CopyAsCells(const QString& table, int columns, int rows)
{
    SheetGrid grid(columns, rows);
    grid.Fill(table);
    grid.SelectAll();
    QMimeData data;
    return grid.CopySelection(data, {}) ? data.data(CellsFormat) : QByteArray();
}

void Paste(SheetGrid& grid, const CGridInterRect& selection, const QString& format, const QByteArray& bytes)
{
    grid.ClearSelectionRects();
    grid.AddSelectionRect(selection);
    QMimeData data;
    data.setData(format, bytes);
    grid.PasteData(&data);
}

} // namespace

class GridClipboardTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void ReadsWideTextUnitByUnit()
    {
        const QString text = ToQString(u"\uFFFEab");
        CClipboardTextW buffer;
        QMimeData data;
        data.setData(buffer.GetFormatName(), QByteArray(reinterpret_cast<const char*>(text.utf16()), 6));
        QVERIFY(buffer.ReadFromMimeData(&data));
        QCOMPARE(buffer.text.toStdU16String(), std::u16string(u"\uFFFEab"));
    }

    void CopiesText()
    {
        SheetGrid grid(3, 3);
        grid.Fill("a,b,c/d,e,f/g,h,i");
        grid.MoveColumn(2, 1);
        grid.AddSelectionRect({1, 1, 2, 2});
        grid.copyWithHeaders();
        QCOMPARE(QGuiApplication::clipboard()->text(), "\tC\tB\r\n2\tf\te\r\n3\ti\th");
        grid.cut();
        QCOMPARE(QGuiApplication::clipboard()->text(), "f\te\r\ni\th");
        QCOMPARE(grid.Dump(), "a,b,c/d,,/g,,");
        QVERIFY(grid.CanPaste());
        grid.paste();
        QCOMPARE(grid.Dump(), "a,b,c/d,e,f/g,h,i");
    }

    void CutClearsOnlyWhatItCopied()
    {
        SheetGrid grid(3, 1);
        grid.Fill("a,b,c");
        grid.AddSelectionRect({0, 0, 0, 0});
        grid.AddSelectionRect({2, 0, 2, 0});
        grid.cut();
        QCOMPARE(QGuiApplication::clipboard()->text(), "a");
        QCOMPARE(grid.Dump(), ",b,c");
    }

    void BuffersAreFilledInPlace()
    {
        CClipboardTextA narrow;
        narrow.Allocate(10);
        QCOMPARE(narrow.Size(), 5);
        CClipboardTextW wide;
        wide.Allocate(4);
        std::copy_n(u"hé", 2, static_cast<char16_t*>(wide.Data()));
        QMimeData data;
        wide.PutToMimeData(data);
        QCOMPARE(data.text(), "hé");
        CClipboardGrid cells;
        cells.SetWideText("hé");
        QCOMPARE(cells.bytes, QByteArray::fromHex("6800 e900 0000"));
        cells.Clear();
        QVERIFY(!cells.ReadFromMimeData(&data));
    }

    void WritesTheCellsFormat()
    {
        const QByteArray bytes = CopyAsCells("12", 1, 1);
        QCOMPARE(bytes, QByteArray::fromHex("02000000 02000000 01000000 01000000 01 0c000000") + QByteArray(40, 0)
                            + QByteArray::fromHex("3100 3200 0000 0000"));
    }

    void PastesTypesButNotProtection()
    {
        SheetGrid from(2, 1);
        from.At(0, 0).SetInteger(255, 16);
        from.At(0, 0).flags |= CellFlag::ReadOnly;
        from.At(0, 0).infoText = "note";
        from.At(1, 0).AssignText("new");
        from.SelectAll();
        from.copy();

        SheetGrid to(2, 1);
        to.Fill("a,kept");
        to.At(1, 0).flags |= CellFlag::ReadOnly;
        to.paste();
        QCOMPARE(to.Dump(), "ff,kept");
        QCOMPARE(to.At(0, 0).GetValue32(), 255);
        QCOMPARE(to.At(0, 0).infoText, QCString("note"));
        QVERIFY(!to.At(0, 0).IsReadOnly());
    }

    void PastesEveryForm()
    {
        const QByteArray block = CopyAsCells("a,b/c,d", 2, 2);
        const QByteArray firstVersion = QByteArray::fromHex("01000000 01000000 01000000 01 0c000000")
                                        + QByteArray(40, 0) + QByteArray::fromHex("e9 00 00");
        const QString table = "<table><thead><tr><td>head</td></tr></thead><tbody>"
                              "<TR><td>a &amp;\n <b>b</b> <i>c</i></td><td>é<br>f</td></tr>"
                              "<tr><th>label</th><td/><td class=x>g&nbsp;h</td></tr></tbody></table>";
        const struct
        {
            QString format;
            QByteArray bytes;
            CGridInterRect selection;
            const char* result;
            bool tiles = false;
        } cases[] = {
            {CellsFormat, block, {1, 1, 1, 1}, ",,/,a,b/,c,d"},
            {CellsFormat, block, {1, 2, 1, 2}, ",,/,,/,a,b"},
            {CellsFormat, block, {0, 0, 2, 2}, "a,b,a/c,d,c/a,b,a", true},
            {CellsFormat, block, {0, 0, 2, 2}, "a,b,/c,d,/,,"},
            {CellsFormat, firstVersion, {0, 0, 0, 0}, "é,,/,,/,,"},
            {CellsFormat, QByteArray(block).replace(0, 1, "\3"), {0, 0, 0, 0}, ",,/,,/,,"},
            {"text/html", table.toUtf8(), {0, 0, 0, 0}, ",,/a & b c,é f,/,g h,"},
            {"text/html", CClipboardHTML::FormatHtmlHeader("<td>é</td>") + "<td>é</td><td>behind</td>", {0, 0, 0, 0},
                "é,,/,,/,,"},
            {"text/html", "<td>Ren&eacute;&ensp;&#233;</td><td>R&D &nosuch;</td><td>&amp;lt;&lt;b&gt;</td>",
                {0, 0, 0, 0}, "René é,R&D &nosuch;,&lt;<b>/,,/,,"},
            {"text/plain", "a\t\tb\tfar\r\nc\n", {0, 0, 0, 0}, "a,,b/c,,/,,"},
            {"text/plain", "a\r\rb", {2, 0, 2, 0}, ",,a/,,/,,b"},
            {"text/plain", "a\tb\nc", {0, 0, 0, 2}, "a,,/c,,/a,,", true},
        };
        for (const auto& test : cases) {
            SheetGrid grid(3, 3);
            grid.SetState(GridState::TilePaste, test.tiles);
            Paste(grid, test.selection, test.format, test.bytes);
            QCOMPARE(grid.Dump(), QString::fromUtf8(test.result));
            QCOMPARE(grid.GetCurrentCell(), (CGridCell{0, 0}));
        }
    }

    void DamagedCellsDoNoHarm()
    {
        const QByteArray block = CopyAsCells("a,b/c,d", 2, 2);
        SheetGrid grid(2, 2);
        Paste(grid, {0, 0, 0, 0}, CellsFormat, block.chopped(3));
        QCOMPARE(grid.Dump(), "a,b/c,");

        QImage paper(100, 40, QImage::Format_RGB32);
        QmPainter painter(&paper);
        grid.Recalculate();
        for (int at = 0; at < block.size(); ++at) {
            for (const char byte : {'\x01', '\x34', '\x7f', '\xff'}) {
                QByteArray damaged = block;
                damaged[at] = byte;
                Paste(grid, {0, 0, 0, 0}, CellsFormat, damaged);
                grid.DrawOnPainter(CGridDrawArgs(&painter));
                QVERIFY(ReadGridCells(damaged).value_or(CGridCellBlock()).entries.size() <= 4);
            }
        }
    }

    void AnOpenEditorCopiesAndPastesItsOwnText()
    {
        SheetGrid grid(1, 1);
        QVERIFY(grid.Open());
        Type("abc");
        Press(Qt::Key_Left, Qt::ShiftModifier);
        grid.copy();
        Press(Qt::Key_Home);
        grid.paste();
        Type("-");
        QCOMPARE(grid.GetEditor()->text(), "c-abc");
    }
};

ZN_TEST(GridClipboardTest)
#include "GridClipboardTest.moc"
