<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="nl_BE" sourcelanguage="nl_BE">
<context>
    <name>Language</name>
    <message>
        <source>LanguageName</source>
        <translation>Nederlands</translation>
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
