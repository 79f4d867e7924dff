#pragma once

#include <QBasicTimer>
#include <QDoubleValidator>
#include <QGraphicsView>
#include <QLineEdit>

namespace PrintPreviewWidget {

// The scrolling view that shows the pages.
class GraphicsView : public QGraphicsView
{
    Q_OBJECT
public:
    explicit GraphicsView(QWidget* parent);

Q_SIGNALS:
    void resized();
    void mouseMovedInScene(const QPoint& mousePos, const QPointF& scenePos);

protected:
    void mouseMoveEvent(QMouseEvent* event) override;
    void resizeEvent(QResizeEvent* event) override;
    void showEvent(QShowEvent* event) override;
};

// An edit field that restores its former text when the user leaves it with a text that the validator refuses.
class LineEdit : public QLineEdit
{
    Q_OBJECT
public:
    explicit LineEdit(QWidget* parent = nullptr);

protected:
    void focusInEvent(QFocusEvent* event) override;
    void focusOutEvent(QFocusEvent* event) override;

private:
    void handleReturnPressed() { m_formerText = text(); }

    QString m_formerText;
};

} // namespace PrintPreviewWidget

// Accepts a percentage, with or without the per cent sign. A number of up to four digits is accepted even when it is
// out of range, so that Return reaches the dialog, which clamps it.
class ZoomFactorValidator : public QDoubleValidator
{
public:
    static constexpr double Lowest = 1;
    static constexpr double Highest = 1000;

    explicit ZoomFactorValidator(QObject* parent) : QDoubleValidator(Lowest, Highest, 1, parent) {}

    State validate(QString& input, int& position) const override;
};

// A tooltip that stays for fifteen seconds, wherever the mouse goes.
class CToolInfo : public QWidget
{
    Q_OBJECT
public:
    explicit CToolInfo(QWidget* parent) : QWidget(parent, Qt::ToolTip | Qt::BypassGraphicsProxyWidget) {}

    // An empty text leaves the window as it is.
    void ShowText(const QPoint& globalPosition, const QString& text);
    const QString& GetText() const { return m_text; }

protected:
    void paintEvent(QPaintEvent* event) override;
    void timerEvent(QTimerEvent* event) override;

private:
    QString m_text;
    QSize m_margin;
    QBasicTimer m_hideTimer;
};
