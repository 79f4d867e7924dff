#pragma once

#include <QByteArray>
#include <QFileDevice>

#include <vector>

// A window of bytes in front of a device, for one direction at a time. Changing the
// direction neither loses written bytes nor skips unread ones. The device must outlive
// it and be moved through it alone.
class CLineBuffer
{
public:
    enum class Mode { None = 0, Read = 1, Write = 2 };

    CLineBuffer(QFileDevice& device, int size) : m_device(device), m_size(size) {}

    Mode GetMode() const { return m_mode; }
    void SetMode(Mode mode);
    // Forgets everything without touching the device.
    void Reset();

    // Replaces what is left unread; false at the end of the file.
    bool Fill();
    bool PeekByte(char& byte);
    bool TakeByte(char& byte);
    // Up to and with the next LF; false when nothing is left.
    bool TakeLine(QByteArray& line);
    // What is left in the window, then straight from the device.
    qint64 Read(char* data, qint64 count);

    void PutByte(char byte);
    // Hands the pending bytes to the device; those that it refuses are gone. True when
    // nothing was pending.
    bool Flush();
    // Flushes, and moves the device to GetPosition: afterwards it may be used directly.
    bool Settle();
    // Whether the device refused bytes since the last Reset.
    bool HasFailed() const { return m_failed; }
    // For bytes that went past the window, straight to the device, and were refused.
    void SetFailed() { m_failed = true; }

    // Of the next byte to read or write.
    qint64 GetPosition() const;
    // Bytes handed out or pending in the window.
    int GetBufferedCount() const { return m_cursor; }

private:
    QFileDevice& m_device;
    int m_size;
    Mode m_mode = Mode::None;
    std::vector<char> m_buffer;
    int m_cursor = 0;
    int m_end = 0;
    bool m_failed = false;
};
