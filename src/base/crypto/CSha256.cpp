#include "base/crypto/CSha256.h"

#include "base/crypto/CEncryptionSignature.h"

#include <algorithm>
#include <stdexcept>

void CSha256::AddData(const void* bytes, int length)
{
    if (length <= 0)
        throw std::runtime_error("ZudoRazoz ERROR: in CExceptionSHA::AddData(), Data Length should be > 0!");
    m_hash.addData(static_cast<const char*>(bytes), length);
    m_hasData = true;
}

void CSha256::FinalDigest(CEncryptionSignature& signature)
{
    if (!m_hasData)
        throw std::runtime_error("ZudoRazoz ERROR: in CExceptionSHA::FinalDigest(), No data Added before call!");
    const QByteArray digest = m_hash.result();
    std::copy(digest.begin(), digest.end(), signature.GetData());
    signature.SetLength(digest.size());
    Reset();
}

void CSha256::Reset()
{
    m_hash.reset();
    m_hasData = false;
}
