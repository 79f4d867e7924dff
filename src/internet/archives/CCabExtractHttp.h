#pragma once

#include "internet/archives/CCabBaseName.h"
#include "internet/archives/CCabExtract.h"

// Unpacks a downloaded cabinet. With a base name, the files are renamed and lose their subfolders.
class CCabExtractHttp : public CCabExtract, public CCabBaseName
{
protected:
    QString GetTargetName(const QString& memberName, bool isTemporary) const override
    {
        return CCabExtract::GetTargetName(HasBaseName() ? GetNameOf(memberName) : memberName, isTemporary);
    }
};
