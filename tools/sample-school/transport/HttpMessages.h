#pragma once

#include <QByteArray>
#include <QMap>
#include <QPair>
#include <QUrl>
#include <QVector>

struct HttpRequest
{
    QByteArray method;
    QByteArray target;
    QByteArray version;
    QMap<QByteArray, QByteArray> headers; // names in lower case
    QByteArray body;

    QUrl Url() const { return QUrl::fromEncoded(target); }
};

struct HttpReply
{
    // How the reply reaches the client. All but Whole are faults: half the body and a
    // proper end, half the body and a reset, a reset without a reply, or nothing at all.
    enum class Delivery { Whole, CutOff, Reset, ResetAtOnce, Never };

    int status = 200;
    QVector<QPair<QByteArray, QByteArray>> headers;
    QByteArray body;
    Delivery delivery = Delivery::Whole;

    void AddHeader(const QByteArray& name, const QByteArray& value) { headers.append(qMakePair(name, value)); }
};
