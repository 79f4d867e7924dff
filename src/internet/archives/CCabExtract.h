#pragma once

#include <QByteArrayList>
#include <QStringList>

struct mscab_decompressor;
struct mscabd_cabinet;
struct mscabd_file;

// Extracts every file of a cabinet (.cab) archive, and of the cabinets that follow it in a set, into the first
// cabinet's folder.
class CCabExtract
{
public:
    enum Result { Done = 0, NoPath = 1, NoDecompressor = 2, NotOpened = 3, NoCabinet = 4, Failed = 7 };

    virtual ~CCabExtract() = default;

    // When on, the cabinet is deleted after all its files are extracted. It is off by default.
    void SetDeleteCabinet(bool on) { m_deletesCabinet = on; }

    // Nothing is written when a cabinet of the set is missing, or a name leads out of the folder or
    // onto a cabinet. After another failure the files that were complete stay.
    Result Extract(const QString& path);
    // Returns the files that were written, under the names that they have in the cabinet.
    const QStringList& GetExtractedFiles() const { return m_extractedFiles; }

protected:
    // Returns the path that a file of the cabinet gets, or the temporary path at which it is written first.
    virtual QString GetTargetName(const QString& memberName, bool isTemporary) const;

private:
    [[nodiscard]] bool AppendNextCabinets(mscab_decompressor& decompressor, mscabd_cabinet& first);
    bool MayWrite(const QString& memberName) const;
    Result ExtractAll(mscab_decompressor& decompressor, mscabd_cabinet& cabinet);
    [[nodiscard]] bool ExtractMember(mscab_decompressor& decompressor, mscabd_file& member);

    bool m_deletesCabinet = false;
    QString m_folder; // with a separator at its end, or empty
    // The paths of the open cabinets. The decompressor keeps pointers into them.
    QByteArrayList m_cabinets;
    QStringList m_extractedFiles;
};
