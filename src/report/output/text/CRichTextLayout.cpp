#include "report/output/text/CRichTextLayout.h"

#include <QAbstractTextDocumentLayout>
#include <QFileInfo>
#include <QImage>
#include <QPainter>
#include <QTextBlock>
#include <QTextCursor>
#include <QTextDocument>
#include <QtMath>

namespace {

// The HTML is not trusted. If it names a device or a pipe as a resource, Qt would read that without end, so only
// regular files are loaded.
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

// Qt scales every length of a style sheet to the device but that of a font, which would be
// a speck on a printer.
void ConvertPixelFontsToPoints(QTextDocument& document)
{
    constexpr double PointsPerPixel = 72.0 / 96;
    const auto convert = [](QTextCharFormat& format) {
        if (!format.hasProperty(QTextFormat::FontPixelSize))
            return false;
        format.setFontPointSize(qMax(format.intProperty(QTextFormat::FontPixelSize), 1) * PointsPerPixel);
        format.clearProperty(QTextFormat::FontPixelSize);
        return true;
    };
    for (QTextBlock block = document.begin(); block.isValid(); block = block.next()) {
        QTextCursor cursor(block);
        if (QTextCharFormat format = block.charFormat(); convert(format))
            cursor.setBlockCharFormat(format);
        for (QTextLayout::FormatRange range : block.textFormats()) {
            if (!convert(range.format))
                continue;
            cursor.setPosition(block.position() + range.start);
            cursor.setPosition(block.position() + range.start + range.length, QTextCursor::KeepAnchor);
            cursor.setCharFormat(range.format);
        }
    }
}

} // namespace

CRichTextLayout::CRichTextLayout(const QString& html, const CTextStyle& style)
    : m_document(std::make_unique<CPrintedDocument>()), m_color(style.color)
{
    m_document->setUndoRedoEnabled(false);
    m_document->setDefaultFont(style.font);
    m_document->setDefaultTextOption(style.option);
    m_document->setDocumentMargin(0);
    m_document->setHtml(html);
    ConvertPixelFontsToPoints(*m_document);
    // This call creates the layout. It comes late, because an existing layout is updated after every change.
    m_document->documentLayout()->setPaintDevice(style.device);
    m_document->setTextWidth(style.width);
}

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

std::vector<CTextLayout::Line> CRichTextLayout::GetLines() const
{
    std::vector<Line> lines;
    for (QTextBlock block = m_document->begin(); block.isValid(); block = block.next()) {
        const qreal top = m_document->documentLayout()->blockBoundingRect(block).top();
        // An empty paragraph is not worth a page, and one stands before and behind every table.
        for (int number = 0; block.length() > 1 && number < block.layout()->lineCount(); ++number) {
            const QTextLine line = block.layout()->lineAt(number);
            lines.push_back({qFloor(top + line.y()), qCeil(top + line.y() + line.ascent() + line.descent())});
        }
    }
    return lines;
}

void CRichTextLayout::Draw(QPainter& painter, const QPoint& topLeft, const CTextBand& band) const
{
    QAbstractTextDocumentLayout::PaintContext context;
    // The text must not take its colour from the desktop's theme.
    context.palette.setColor(QPalette::Text, m_color);
    context.palette.setColor(QPalette::WindowText, m_color);
    painter.translate(topLeft - QPoint(0, band.top));
    if (band.top > 0 || band.restTop) {
        const QRect shown(0, band.top, qCeil(m_document->size().width()), band.height);
        painter.setClipRect(shown, Qt::IntersectClip);
        // The clip is a little smaller, so that lines which only touch the band are not drawn.
        context.clip = shown.adjusted(0, 2, 0, -2);
    }
    m_document->documentLayout()->draw(&painter, context);
}
