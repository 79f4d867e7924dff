#pragma once

#include <QTemporaryDir>

// While it lives the process has settings, data and a shared folder that are empty at
// first and that no other process sees.
class PrivateProfile
{
public:
    PrivateProfile();
    ~PrivateProfile();

private:
    QTemporaryDir m_folder;
};
