#pragma once

#include <utility>

// Owns the descriptor of an open file or folder, and closes it.
class FileDescriptor
{
public:
    // The descriptor may be the -1 of a failed call; IsOpen is false then.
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
    // Hands the descriptor over to the caller, who must close it.
    int Release() { return std::exchange(m_descriptor, -1); }

private:
    int m_descriptor;
};
