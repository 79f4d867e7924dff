#pragma once

#include <QByteArray>
#include <QFileDevice>

#include <vector>

// The read and write buffer of the text file classes. It serves one direction at a time, and changing direction neither
// loses written bytes nor skips unread ones. The device must outlive the buffer, and nobody else may change its
// position until Settle is called.
class CLineBuffer
{
public:
    enum class Mode { None = 0, Read = 1, Write = 2 };

    CLineBuffer(QFileDevice& device, int size) : m_device(device), m_size(size) {}

    Mode GetMode() const { return m_mode; }
    void SetMode(Mode mode);
    // Drops the buffered bytes and the failure flag without touching the device.
    void Reset();

    // Reads the next block and drops any unread bytes. Returns false at the end of the file.
    bool Fill();
    bool PeekByte(char& byte);
    bool TakeByte(char& byte);
    // Reads up to and including the next LF. Returns false when nothing is left.
    bool TakeLine(QByteArray& line);
    // Takes the buffered bytes first and reads the rest straight from the device.
    qint64 Read(char* data, qint64 count);

    void PutByte(char byte);
    // Writes the pending bytes to the device. Returns false when the device refuses some of them; those are lost.
    bool Flush();
    // Flushes and moves the device to GetPosition, after which the device may be used directly.
    bool Settle();
    // True when the device has refused bytes since the last Reset.
    bool HasFailed() const { return m_failed; }
    // Records the failure of a write that bypassed the buffer.
    void SetFailed() { m_failed = true; }

    // Returns the position in the file of the next byte to be read or written.
    qint64 GetPosition() const;
    // Returns how many bytes of the buffer have been read, or are waiting to be written.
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
