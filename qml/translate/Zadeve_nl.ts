<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="nl_BE" sourcelanguage="nl_BE">
<context>
    <name>CCellDropDown</name>
    <message>
        <source>Item not in list</source>
        <translation>Item moet uit de list gekozen worden</translation>
    </message>
</context>
<context>
    <name>CCondition</name>
    <message>
        <source>Invalid condition %s</source>
        <translation>Ongeldige voorwaarde %s</translation>
    </message>
</context>
<context>
    <name>CGridBasic</name>
    <message>
        <source>Number is out of range.</source>
        <translation>Het getal ligt buiten het bereik.</translation>
    </message>
    <message>
        <source>It is not a valid number.</source>
        <translation>Dit is geen geldig getal.</translation>
    </message>
    <message>
        <source>It is a wrong date format.</source>
        <translation>Dit is geen geldige datum.</translation>
    </message>
    <message>
        <source>Please terminate input first - press Enter or Esc.</source>
        <translation>Beëindig eerst de invoer: druk op Enter of Esc.</translation>
    </message>
    <message>
        <source>Failed to retrieve clipboard data.</source>
        <translation>Het klembord kon niet worden gelezen.</translation>
    </message>
    <message>
        <source>Generic Application Title</source>
        <translation>Toepassing</translation>
    </message>
</context>
<context>
    <name>CPrintDocumentFile</name>
    <message>
        <source>Failed to open print definition file `%s`</source>
        <translation>De afdrukdefinitie `%s` kon niet worden geopend</translation>
    </message>
</context>
<context>
    <name>CPrintFilename</name>
    <message>
        <source>Invalid Filename title</source>
        <translation>Ongeldige bestandsnaam</translation>
    </message>
    <message>
        <source>Invalid filename &quot;%s&quot;=&quot;%s&quot;
%s</source>
        <translation>Ongeldige bestandsnaam &quot;%s&quot;=&quot;%s&quot;
%s</translation>
    </message>
</context>
<context>
    <name>CPrintPreviewDialog</name>
    <message>
        <source>Print Preview</source>
        <translation>Afdrukvoorbeeld</translation>
    </message>
    <message>
        <source>Fit width</source>
        <translation>Breedtevullend</translation>
    </message>
    <message>
        <source>Fit page</source>
        <translation>Paginavullend</translation>
    </message>
    <message>
        <source>Zoom out</source>
        <translation>Uitzoomen</translation>
    </message>
    <message>
        <source>Zoom in</source>
        <translation>Inzoomen</translation>
    </message>
    <message>
        <source>First page</source>
        <translation>Eerste pagina</translation>
    </message>
    <message>
        <source>Previous page</source>
        <translation>Vorige pagina</translation>
    </message>
    <message>
        <source>Next page</source>
        <translation>Volgende pagina</translation>
    </message>
    <message>
        <source>Last page</source>
        <translation>Laatste pagina</translation>
    </message>
    <message>
        <source>Show single page</source>
        <translation>Toon één enkele pagina</translation>
    </message>
    <message>
        <source>Show facing pages</source>
        <translation>Toon tegenoverliggende pagina</translation>
    </message>
    <message>
        <source>Show overview of all pages</source>
        <translation>Toon een overzicht van alle pagina&apos;s</translation>
    </message>
    <message>
        <source>Page setup</source>
        <translation>Pagina instellingen</translation>
    </message>
    <message>
        <source>Print</source>
        <translation>Afdrukken</translation>
    </message>
    <message>
        <source>Export to PDF</source>
        <translation>Exporteer naar PDF</translation>
    </message>
</context>
<context>
    <name>CPrintReadDef</name>
    <message>
        <source>Unknown prepared procedure</source>
        <translation>Onbekende voorbereide procedure</translation>
    </message>
    <message>
        <source>Infinite recursion in %s</source>
        <translation>Eindeloze recursie in %s</translation>
    </message>
    <message>
        <source>on line</source>
        <translation>op lijn</translation>
    </message>
    <message>
        <source>Called from line </source>
        <translation>Aangeroepen op lijn </translation>
    </message>
    <message>
        <source>No proc name</source>
        <translation>De procedure heeft geen naam</translation>
    </message>
    <message>
        <source>Invalid proc argument</source>
        <translation>Ongeldig argument van een procedure</translation>
    </message>
    <message>
        <source>Nested proc not supported</source>
        <translation>Geneste procedures worden niet ondersteund</translation>
    </message>
    <message>
        <source>Proc %s has no end</source>
        <translation>Procedure %s heeft geen einde</translation>
    </message>
    <message>
        <source>Proc %s not found</source>
        <translation>Procedure %s is niet gevonden</translation>
    </message>
</context>
<context>
    <name>CPrintTextFieldAsk</name>
    <message>
        <source>OK	Cancel</source>
        <translation>OK	Annuleer</translation>
    </message>
</context>
<context>
    <name>Language</name>
    <message>
        <source>LanguageName</source>
        <translation>Nederlands</translation>
    </message>
</context>
<context>
    <name>QObject</name>
    <message>
        <source>File exception</source>
        <translation>Bestandsfout</translation>
    </message>
    <message>
        <source>Unspecified error occured.</source>
        <translation>Er is een onbekende fout opgetreden.</translation>
    </message>
    <message>
        <source>File</source>
        <translation>Bestand</translation>
    </message>
    <message>
        <source>not found</source>
        <translation>niet gevonden</translation>
    </message>
    <message>
        <source>Bad path to</source>
        <translation>Ongeldig pad naar </translation>
    </message>
    <message>
        <source>Too many files are open during opening of</source>
        <translation>Te veel open bestanden bij het openen van</translation>
    </message>
    <message>
        <source>Access denied to</source>
        <translation>Geen toegang tot</translation>
    </message>
    <message>
        <source>Invalid File</source>
        <translation>Ongeldig bestand</translation>
    </message>
    <message>
        <source>Failure in removing current directory for</source>
        <translation>De huidige map kan niet worden verwijderd voor</translation>
    </message>
    <message>
        <source>Directory is full when writing to </source>
        <translation>De map is vol bij het schrijven naar</translation>
    </message>
    <message>
        <source>Bad seek to</source>
        <translation>Ongeldige positie in</translation>
    </message>
    <message>
        <source>Hardware error </source>
        <translation>Hardwarefout bij</translation>
    </message>
    <message>
        <source>Sharing violation to</source>
        <translation>Een ander programma gebruikt</translation>
    </message>
    <message>
        <source>Lock violation to</source>
        <translation>Een ander programma vergrendelt</translation>
    </message>
    <message>
        <source>disk full when operating to</source>
        <translation>De schijf is vol bij het schrijven naar</translation>
    </message>
    <message>
        <source>End of file reached for</source>
        <translation>Het einde is bereikt van</translation>
    </message>
    <message>
        <source>Internal file handle to</source>
        <translation>De interne verwijzing naar</translation>
    </message>
    <message>
        <source>is invalid</source>
        <translation>is ongeldig</translation>
    </message>
    <message>
        <source>File Exception file error</source>
        <translation>Bestandsfout</translation>
    </message>
    <message>
        <source>os-error</source>
        <translation>systeemfout</translation>
    </message>
    <message>
        <source>not found.</source>
        <translation>niet gevonden.</translation>
    </message>
</context>
<context>
    <name>WorkingMessage</name>
    <message>
        <source>Cancel</source>
        <translation>Annuleren</translation>
    </message>
</context>
</TS>
