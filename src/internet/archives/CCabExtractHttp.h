#pragma once

#include "internet/archives/CCabBaseName.h"
#include "internet/archives/CCabExtract.h"

// Unpacks a downloaded cabinet; with a base name, straight into its folder.
class CCabExtractHttp : public CCabExtract, public CCabBaseName
{
protected:
    QString GetTargetName(const QString& memberName, bool isTemporary) const override
    {
        return CCabExtract::GetTargetName(HasBaseName() ? GetNameOf(memberName) : memberName, isTemporary);
    }
};
