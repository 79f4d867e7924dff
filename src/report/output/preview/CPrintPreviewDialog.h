#pragma once

#include <QDialog>
#include <QPageLayout>

class CPrintPreviewWidget;
class CPrinterPreview;
class CToolInfo;
class QActionGroup;
class QComboBox;
class QLabel;
class QLineEdit;
class QPrinter;
class QToolBar;

// The window of the print preview: the pages below a tool bar. It asks for the pages when it is
// shown first, closes when it has printed, and deletes itself when it is closed.
//
// The receiver of paintRequested may handle events while it paints. The tool bar is disabled meanwhile, and a window
// that is closed stays alive until the painting has returned.
class CPrintPreviewDialog : public QDialog
{
    Q_OBJECT

public:
    // The printer outlives the dialog.
    explicit CPrintPreviewDialog(CPrinterPreview& printer, QWidget* parent = nullptr);

    void SetDummyPage(bool on);
    // The signal mouseMovedOnPage is emitted only while this is on.
    void SetMouseForwarding(bool on) { m_forwardsMouse = on; }
    // The printer is set to this orientation before it prints.
    void SetDocumentOrientation(QPageLayout::Orientation orientation) { m_documentOrientation = orientation; }
    // The position is a mouse position as mouseMovedOnPage reports it.
    void ShowToolTip(const QPoint& position, const QString& text);

    void setVisible(bool visible) override;
    void done(int result) override;

Q_SIGNALS:
    void paintRequested(QPrinter* printer);
    void mouseMovedOnPage(int page, const QPointF& ptOnPage, const QPoint& mousePos);

private:
    class CBusyScope;

    QAction* AddAction(QActionGroup* group, const QString& text, const char* name);
    void AddFitTools();
    void AddZoomTools();
    void AddNavigationTools();
    void AddModeTools();
    void AddPrinterTools();

    void SetFitMode(bool on);
    void fit(const QAction* action);
    void zoomIn();
    void zoomOut();
    void zoomFactorChanged();
    void navigate(const QAction* action);
    void pageNumEdited();
    void setMode(const QAction* action);
    void pageSetup();
    void print();
    bool AskExportFile();
    void Paint(QPrinter* printer);
    void onMouseMovedOnPage(int page, const QPointF& percentPos, const QPoint& mousePos);

    void previewChanged();
    void UpdateNavigation();
    void UpdatePageCount();
    void ShowZoomFactor();

    CPrinterPreview& m_printer;
    QPageLayout::Orientation m_documentOrientation = QPageLayout::Portrait;
    bool m_forwardsMouse = false;
    bool m_wasShown = false;
    int m_busyCount = 0;
    bool m_isClosed = false;

    // The dialog owns these as their Qt parent.
    CPrintPreviewWidget* m_preview;
    QToolBar* m_toolBar;
    QComboBox* m_zoomBox = nullptr;
    QLineEdit* m_pageEditor = nullptr;
    QLabel* m_pageCount = nullptr;
    CToolInfo* m_toolInfo = nullptr;
    QActionGroup* m_fitGroup = nullptr;
    QActionGroup* m_navigationGroup = nullptr;
    QAction* m_fitWidth = nullptr;
    QAction* m_fitPage = nullptr;
    QAction* m_firstPage = nullptr;
    QAction* m_previousPage = nullptr;
    QAction* m_nextPage = nullptr;
    QAction* m_lastPage = nullptr;
    QAction* m_facingMode = nullptr;
    QAction* m_overviewMode = nullptr;
};
