#include "report/definitions/items/CRepeat.h"

#include "base/text/NumberText.h"
#include "report/definitions/values/Keywords.h"
#include "report/definitions/values/ValueReaders.h"
#include "report/objects/repeat/CPrintRepeat.h"
#include "report/output/run/CPrintObjects.h"

#include <algorithm>

namespace {

// Leaves the factor unchanged when the text doesn't begin with a number.
const ZnChar* ParseZoomFactor(const ZnChar* text, float& factor)
{
    constexpr double Largest = std::numeric_limits<float>::max();
    const ZnChar* end = text;
    const double number = WideToDouble(text, &end);
    if (end != text)
        factor = static_cast<float>(std::clamp(number, -Largest, Largest));
    return end;
}

} // namespace

CPrintDocumentFile::CRepeat::CRepeat() : CCollection(RepeatType)
{
    alignFlags = PrintAlign::CanGrowHeight;
    options = PrintExtent::ExtentTop;
}

void CPrintDocumentFile::CRepeat::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    const ZnChar* text = value.GetWideBuffer();
    const CPropertyText here = AtCurrentLine(value, document);
    switch (id) {
    case PrintProperty::MaxPages: maxPages = ParseUnsigned(text); break;
    case PrintProperty::PageRows:
    case PrintProperty::Part:
    case PrintProperty::Parts: partCount = ParseUnsigned(text); break;
    case PrintProperty::Column:
    case PrintProperty::ColumnWidth:
        columnWidth.Parse(text, SourceWhileReading(document));
        columnWidthLine = here.line;
        break;
    case PrintProperty::MaxZoomFactor: ParseZoomFactor(ParseZoomFactor(text, maxZoomX), maxZoomY); break;
    case PrintProperty::Order: order = here; break;
    case PrintProperty::RunOverArrayIndices: runOverArrayIndices = here; break;
    case PrintProperty::PrintProgressInfo: progressInfo = value; break;
    case PrintProperty::CalculateOnly: ParseFlag(text, CalculateOnly, flags); break;
    case PrintProperty::StartNewDocument: ParseFlag(text, StartNewDocument, flags); break;
    case PrintProperty::Filename: filename = here; break;
    case PrintProperty::AutoRedirectFilename: ParseFlag(text, NoAutoRedirect, flags, true); break;
    case PrintProperty::EmailFrom: emailFrom = here; break;
    case PrintProperty::EmailTo: emailTo = here; break;
    case PrintProperty::EmailCc: emailCc = here; break;
    case PrintProperty::EmailBcc: emailBcc = here; break;
    case PrintProperty::EmailSubject: emailSubject = here; break;
    case PrintProperty::EmailBody: emailBody = here; break;
    case PrintProperty::EmailFileAsBody: ParseFlag(text, EmailFileAsBody, flags); break;
    case PrintProperty::EmailHtmlBody: ParseFlag(text, EmailHtmlBody, flags); break;
    case PrintProperty::EmailShowDialog: ParseFlag(text, EmailShowDialog, flags); break;
    case PrintProperty::EmailFileAsPDF: ParseFlag(text, EmailFileAsPdf, flags); break;
    case PrintProperty::EmailSendMode: Keywords::MailPrograms().Read(value, mailProgram); break;
    default: CCollection::SetProperty(id, value, document);
    }
}

std::unique_ptr<CPrintObject> CPrintDocumentFile::CRepeat::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<CPrintRepeat>(context.parent);
}

void CPrintDocumentFile::CRepeat::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    auto& repeat = static_cast<CPrintRepeat&>(object);
    repeat.SetRowsPerFrame(partCount);
    repeat.SetPageLimit(maxPages);
    repeat.SetColumnWidth(columnWidth.Resolve(SourceFor(object, document, columnWidthLine)));
    repeat.SetZoomLimits(maxZoomX, maxZoomY);
    repeat.GetRepetitionCondition().Assign(condition.text, &document, &repeat, condition.line);
    ConfigureOutput(repeat, document);
    repeat.SetProgressText(progressInfo);
    repeat.SetStartNewDocument(flags & StartNewDocument);
    repeat.SetArrayName(runOverArrayIndices.text);
    repeat.SetCalculateOnly(flags & CalculateOnly);
    if (!order.IsEmpty())
        document.ParseSortOrder(order.text, &repeat, repeat.GetEnumParam(), order.line);
    CCollection::ConfigureObject(object, document);
}

void CPrintDocumentFile::CRepeat::ConfigureOutput(CPrintRepeat& repeat, CPrintDocumentFile& document) const
{
    CPrintOutputParams& output = repeat.GetOutputParams();
    output.SetFilename(filename.text, &document, &repeat, filename.line);
    if (!filename.IsEmpty())
        document.GetRoot()->GetOutputSettings().askFilename = false;
    output.SetOption(CPrintOutputParams::AutoRedirectFilename, !(flags & NoAutoRedirect));

    output.SetEmailFrom(emailFrom.text, &document, &repeat, emailFrom.line);
    output.SetEmailTo(emailTo.text, &document, &repeat, emailTo.line);
    output.SetEmailCc(emailCc.text, &document, &repeat, emailCc.line);
    output.SetEmailBcc(emailBcc.text, &document, &repeat, emailBcc.line);
    output.SetEmailSubject(emailSubject.text, &document, &repeat, emailSubject.line);
    output.SetEmailBody(emailBody.text, &document, &repeat, emailBody.line);
    output.SetOption(CPrintOutputParams::EmailHtmlBody, flags & EmailHtmlBody);
    output.SetOption(CPrintOutputParams::EmailFileAsBody, flags & EmailFileAsBody);
    output.SetOption(CPrintOutputParams::EmailShowDialog, flags & EmailShowDialog);
    output.SetOption(CPrintOutputParams::EmailFileAsPdf, flags & EmailFileAsPdf);
    output.SetSendMode(mailProgram);
}
