#include "base/strings/CGuid.h"
#include "base/system/CExpandFilename.h"
#include "base/system/CModuleVersion.h"
#include "expression/functions/CExpressionBinaryFoos.h"

namespace {

class CExpressionFooCreateGuidString : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        return target.SetFromString(CGuid::New().ToHexSeparated('-'));
    }
};

class CExpressionFooExpandFilename : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        QCString path;
        return Read(0, path) && target.SetFromString(CExpandFilename().ExpandPath(path));
    }
};

// ModuleVersion() gives the version of this program, and ModuleVersion(path) that of a program file.
class CExpressionFooModuleVersion : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        CModuleVersion version;
        QCString path;
        if (GetCount() > 1 || !ReadOptional(0, path))
            return false;
        const bool isKnown = GetCount() == 0 ? version.LoadOwnModule() : version.Load(path);
        return isKnown && target.SetFromString(version.GetFileVersion());
    }
};

} // namespace

void RegisterSystemFunctions(CExpressionBinaryFoos& functions)
{
    functions.RegisterBuiltin("CreateGuidString",
        CreateFunction<CExpressionFooCreateGuidString, ExpressionType::String>);
    functions.RegisterBuiltin("ExpandFilename", CreateFunction<CExpressionFooExpandFilename, ExpressionType::String>);
    functions.RegisterBuiltin("ModuleVersion", CreateFunction<CExpressionFooModuleVersion, ExpressionType::String>);
}
