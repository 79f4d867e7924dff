#pragma once

// Takes the bytes of a reply as they come.
class CHttpGenericFile
{
public:
    virtual ~CHttpGenericFile() = default;

    // Writes all the bytes or throws.
    virtual void Write(const void* bytes, int count) = 0;
};
