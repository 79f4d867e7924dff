#pragma once

// Takes the bytes of a reply as they come.
class CHttpGenericFile
{
public:
    virtual ~CHttpGenericFile() = default;

    // All of them; a failure is thrown.
    virtual void Write(const void* bytes, int count) = 0;
};
