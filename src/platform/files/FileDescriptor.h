#pragma once

#include <utility>

// Owns what the system gave for an open file or folder, and closes it.
class FileDescriptor
{
public:
    // Takes the result of a call that failed as well.
    explicit FileDescriptor(int descriptor = -1) : m_descriptor(descriptor) {}
    FileDescriptor(FileDescriptor&& other) noexcept : m_descriptor(other.Release()) {}
    FileDescriptor& operator=(FileDescriptor&& other) noexcept
    {
        std::swap(m_descriptor, other.m_descriptor);
        return *this;
    }
    ~FileDescriptor();

    bool IsOpen() const { return m_descriptor >= 0; }
    int Get() const { return m_descriptor; }
    // The caller closes it from now on.
    int Release() { return std::exchange(m_descriptor, -1); }

private:
    int m_descriptor;
};
