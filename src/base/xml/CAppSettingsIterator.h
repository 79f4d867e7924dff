#pragma once

#include "base/xml/CAppSettingsClass.h"

// Walks the properties of one class of settings in their order. The class must outlive the walk
// and lose no property meanwhile.
class CAppSettingsIterator
{
public:
    explicit CAppSettingsIterator(const CAppSettingsClass* walked = nullptr) { Attach(walked); }

    // A null class has no properties.
    void Attach(const CAppSettingsClass* walked);
    void Restart();

    // Null after the last property.
    const CAppSettingsProperty* Next();
    // False after the last property; name and value then stay as they are.
    bool NextPair(QString& name, QString& value);

private:
    const CAppSettingsClass* m_class = nullptr;
    std::list<CAppSettingsProperty>::const_iterator m_next;
};
