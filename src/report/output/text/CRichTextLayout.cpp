#include "report/output/text/CRichTextLayout.h"

#include <QAbstractTextDocumentLayout>
#include <QFileInfo>
#include <QImage>
#include <QPainter>
#include <QTextBlock>
#include <QTextCursor>
#include <QTextDocument>
#include <QTextList>
#include <QTextTable>
#include <QtMath>

namespace {

// The HTML may be anybody's, and Qt would read a device or a pipe that it names to its end.
class CPrintedDocument : public QTextDocument
{
protected:
    QVariant loadResource(int type, const QUrl& name) override
    {
        const QFileInfo file(name.isLocalFile() ? name.toLocalFile() : name.path());
        if (!file.exists() || file.isFile())
            return QTextDocument::loadResource(type, name);
        QImage blank(1, 1, QImage::Format_ARGB32);
        blank.fill(Qt::transparent);
        return blank;
    }
};

std::unique_ptr<QTextDocument> MakeDocument(const QString& html, const CTextStyle& style)
{
    auto document = std::make_unique<CPrintedDocument>();
    document->setUndoRedoEnabled(false);
    document->setDefaultFont(style.font);
    document->setDefaultTextOption(style.option);
    document->setDocumentMargin(0);
    document->setHtml(html);
    // The layout exists from here on; before, each change would have laid the text out anew.
    document->documentLayout()->setPaintDevice(style.device);
    document->setTextWidth(style.width);
    return document;
}

// The outermost one; null outside tables.
QTextTable* FindTable(const QTextDocument& document, int position)
{
    QTextTable* outermost = nullptr;
    for (QTextFrame* frame = document.frameAt(position); frame; frame = frame->parentFrame()) {
        if (auto* const table = qobject_cast<QTextTable*>(frame))
            outermost = table;
    }
    return outermost;
}

void RemoveRange(QTextDocument& document, int from, int to)
{
    QTextCursor cursor(&document);
    cursor.setPosition(from);
    cursor.setPosition(to, QTextCursor::KeepAnchor);
    cursor.removeSelectedText();
}

int GetEnd(const QTextDocument& document) { return document.characterCount() - 1; }

// Up to a position outside tables. The paragraph that is then the first keeps its look; cut
// in the middle, it has had its bullet and its indent.
void RemoveStart(QTextDocument& document, int position)
{
    const QTextBlock block = document.findBlock(position);
    QTextBlockFormat format = block.blockFormat();
    if (position > block.position()) {
        format.setTextIndent(0);
        if (const QTextList* const list = block.textList()) {
            format.setIndent(format.indent() + list->format().indent());
            format.setObjectIndex(-1);
        }
    }
    RemoveRange(document, 0, position);
    QTextCursor(&document).setBlockFormat(format);
}

} // namespace

CRichTextLayout::CRichTextLayout(QString html, const CTextStyle& style) : m_html(std::move(html)), m_style(style), m_document(MakeDocument(m_html, style)) {}

CRichTextLayout::~CRichTextLayout() = default;

QSize CRichTextLayout::GetSize() const
{
    const int height = qCeil(m_document->size().height());
    return {qCeil(m_document->idealWidth()), height};
}

int CRichTextLayout::GetFirstBaseLine() const
{
    const QTextBlock block = m_document->firstBlock();
    const qreal top = m_document->documentLayout()->blockBoundingRect(block).top();
    return qRound(top + (block.layout()->lineCount() > 0 ? block.layout()->lineAt(0).ascent() : 0));
}

void CRichTextLayout::Draw(QPainter& painter, const QPoint& topLeft) const
{
    QAbstractTextDocumentLayout::PaintContext context;
    context.palette.setColor(QPalette::Text, m_style.color);
    // Paper has no theme.
    context.palette.setColor(QPalette::WindowText, m_style.color);
    painter.translate(topLeft);
    m_document->documentLayout()->draw(&painter, context);
    painter.translate(-topLeft);
}

int CRichTextLayout::FindCut(int height) const
{
    for (QTextBlock block = m_document->begin(); block.isValid(); block = block.next()) {
        const qreal top = m_document->documentLayout()->blockBoundingRect(block).top();
        for (int number = 0; number < block.layout()->lineCount(); ++number) {
            const QTextLine line = block.layout()->lineAt(number);
            if (top + line.rect().bottom() <= height)
                continue;
            const QTextTable* const table = FindTable(*m_document, block.position());
            if (!table)
                return block.position() + line.textStart();
            const int row = table->cellAt(block.position()).row();
            return row > 0 ? table->cellAt(row, 0).firstPosition() : table->firstPosition() - 1;
        }
    }
    return -1;
}

QString CRichTextLayout::CutAt(int position, Keep keep) const
{
    const std::unique_ptr<QTextDocument> document = MakeDocument(m_html, m_style);
    QTextTable* const table = FindTable(*document, position);
    const int row = table ? table->cellAt(position).row() : 0;
    if (table && keep == Keep::First) {
        RemoveRange(*document, table->lastPosition() + 1, GetEnd(*document));
        table->removeRows(row, table->rows() - row);
    } else if (table) {
        const int start = table->firstPosition() - 1;
        table->removeRows(0, row);
        RemoveRange(*document, 0, start);
    } else if (keep == Keep::First) {
        // The end of the last line would begin another.
        const QChar before = document->characterAt(position - 1);
        RemoveRange(*document, position - (before == QChar::ParagraphSeparator || before == QChar::LineSeparator), GetEnd(*document));
    } else {
        RemoveStart(*document, position);
    }
    return document->toHtml();
}

CTextSplit CRichTextLayout::SplitAt(int height) const
{
    // Margins and borders end below the last line, so a first part may need a line less.
    for (int limit = height; limit > 0;) {
        const int cut = FindCut(limit);
        if (cut < 0)
            return {CTextSplit::Status::AllFits, m_html, {}, qMin(GetSize().height(), height)};
        if (cut == 0)
            break;
        const QString first = CutAt(cut, Keep::First);
        const int firstHeight = CRichTextLayout(first, m_style).GetSize().height();
        if (firstHeight <= height)
            return {CTextSplit::Status::Split, first, CutAt(cut, Keep::Rest), firstHeight};
        limit -= firstHeight - height;
    }
    return {CTextSplit::Status::NothingFits, {}, m_html, 0};
}
