#include "platform/files/FileDescriptor.h"

#include <unistd.h>

FileDescriptor::~FileDescriptor()
{
    if (IsOpen())
        close(m_descriptor);
}
